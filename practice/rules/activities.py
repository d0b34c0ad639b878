"""Events that run for some days, and one rule for all that they give. They are listed in events.py:

    Event(FUNC_JOIN_COUNT, "Days of the arena", {1: Target({ARENA_FIGHTS: 5}, [Bonus(ITEM, 302, 1)])})

An event with ways of its own is a class. It says how its targets stand, and what happens when the player claims."""
import re

from game import CURRENCY, Bonus, Part, Refusal, answer, tables, today
from rules import quests, vip
from rules.role import LEVEL
from rules.role import VIP as VIP_LEVEL

OPEN = 2                             # states of events
UNFINISHED, REACHED, TAKEN = 0, 1, 2  # and of their targets
# What targets can ask for
ROLE_LEVEL, ARENA_FIGHTS, PEERLESS_WINS, DAYS, BUYS, VIP, TOP_UP, TOP_UPS_MADE, REWARDS_TAKEN, ARENA_LADDER, ARENA_RANK = (
    4, 7, 11, 26, 27, 39, 40, 44, 45, 49, 50)
PLACES = {quests.ARENA: (ARENA_FIGHTS, ARENA_LADDER), quests.PEERLESS: (PEERLESS_WINS,)}
CHOICE = 7                           # the kind of a bonus of which the player takes one thing
LASTS, DAY = 5, 86400                # then all begin anew
BEFORE = 2                           # days that some have run already, for those who practise

# Events of a mode that brings more, one of them a day
MODES = CAMPAIGN_DAY, ARENA_DAY, PEERLESS_DAY, ELITE_DAY = range(7, 11)
MORE = 1.5

events = {}  # by their numbers


class Target:
    def __init__(self, asks, gives, costs=()):
        self.asks, self.gives, self.costs = asks, gives, costs


class Event:
    def __init__(self, type, name="", targets=None, about="", mark=0, tells_date=False, number=1, level=1):
        self.type, self.name, self.targets, self.about, self.mark = type, name, targets or {}, about, mark
        self.level = level  # of the role, from which on it can take part
        self.extra = {"1": 0} if tells_date else None
        self.id = type * 10 + number
        events[self.id] = self

    def count(self, now, what):
        return now["marks"].get((self.id, what), 0)

    def add(self, role, what, times=1):
        role.activities["marks"][self.id, what] = self.count(role.activities, what) + times

    def period(self, now):
        """Until the last second of a day."""
        return midnight(now["since"]), midnight(now["since"] + LASTS) - 1

    def progress(self, now, number):
        return {key: now["counts"].get(key, 0) for key in self.targets[number].asks}

    def state(self, now, number):
        if self.count(now, number):
            return TAKEN
        have = self.progress(now, number)
        return REACHED if all(have[key] >= self.needed(key, value) for key, value in self.targets[number].asks.items()) else UNFINISHED

    def needed(self, key, value):
        """Top-ups are named by what was bought."""
        return tables.Charge_ChargeTemplateVO[value].diamondNum if key == TOP_UP else value

    def note(self, now, number):
        """What the client wants to know of a target besides."""

    def notice(self, role):
        """The player has done something that events count."""

    def end(self, role):
        """The event is over, and begins anew for this role."""

    def claim(self, role, number, wishes):
        """Wishes: {1: what the player chooses, 2: how many he buys}."""
        if number not in self.targets or self.state(role.activities, number) != REACHED:
            raise Refusal("You are not there yet.")
        self.add(role, number)
        self.give(role, number, wishes)

    def give(self, role, number, wishes, times=1):
        bonuses = [chosen(bonus, wishes) if bonus.bonusType == CHOICE else bonus for bonus in self.targets[number].gives]
        role.give([bonus._replace(bonusCount=bonus.bonusCount * times) for bonus in bonuses])


class DayOfMode(Event):
    def period(self, now):
        return midnight(today()), midnight(today() + 1) - 1


def is_today(type):
    return type not in MODES or type == MODES[today() % len(MODES)]


def with_more(mode, bonuses):
    """What a mode earns, with more money on its day."""
    if not is_today(mode):
        return bonuses
    return [bonus._replace(bonusCount=int(bonus.bonusCount * MORE)) if bonus.bonusType == CURRENCY else bonus for bonus in bonuses]


def midnight(day):
    return day * DAY - 8 * 3600


def chosen(box, wishes):
    things = tables.Dropgroup_CharChooseBoxTemplateVO[box.bonusId].bonuses("bonusInfo")
    if wishes.get(1) not in range(len(things)):
        raise Refusal("There is no such thing to choose.")
    return things[wishes[1]]


class Activities(Part):
    """Since which day the events run, what the player has done meanwhile, and what each event has noted: {(event, what): number}."""

    def new(self, role):
        counts = {ROLE_LEVEL: role.properties[LEVEL], VIP: role.properties[VIP_LEVEL], DAYS: 1}
        return {"since": today(), "before": 0 if role.world.newcomers else BEFORE, "counts": counts, "marks": {}}

    def begin_day(self, role, now):
        if today() - now["since"] >= LASTS:
            for event in events.values():
                event.end(role)
            now |= self.new(role)
        else:
            now["counts"][DAYS] += 1

    def rise(self, role, now):
        now["counts"] |= {ROLE_LEVEL: role.properties[LEVEL], VIP: role.properties[VIP_LEVEL]}

    def tell(self, role, now):
        for type in {event.type: None for event in events.values()}:
            tell_list(role, now, type)

    def tell_change(self, role, before, now):
        for type in {event.type: None for event in events.values()}:
            running = of(type, now)
            changed = [event for event in running if describe(event, before) != describe(event, now)]
            is_new_day = type in MODES and before["counts"][DAYS] != now["counts"][DAYS]
            if is_new_day or running != of(type, before) or any(event.period(before) != event.period(now) for event in running):
                tell_list(role, now, type)
            elif changed:
                role.tell("GC_UPDATE_ACTIVITY", activityType=type, updateList=[describe(event, now) for event in changed])


def of(type, now):
    return [event for event in events.values() if event.type == type and is_today(type) and now["counts"][ROLE_LEVEL] >= event.level]


def tell_list(role, now, type):
    role.tell("GC_ACTIVITY_LIST", activityType=type, activityList=[describe(event, now) for event in of(type, now)],
              activityTempList=[introduce(event, now) for event in of(type, now)])


def describe(event, now):
    return {"id": event.id, "actState": OPEN, "extraInfo": event.extra, "targetList": [
        {"targetId": number, "curState": event.state(now, number), "extraInfo": event.note(now, number),
         "condList": [{"condKey": key, "condVal": value} for key, value in event.progress(now, number).items()]}
        for number in event.targets]}


def introduce(event, now):
    start, end = event.period(now)
    return {"actId": event.id, "mark": event.mark, "actName": event.name, "actContent": event.about, "startTime": start, "endTime": end,
            "targetMsgInfo": [{"targetId": number, "targetKey": [*target.asks], "targetValue": [*target.asks.values()],
                               "targetBonusList": target.gives, "allCostInfo": target.costs} for number, target in event.targets.items()]}


@answer("CG_ACTIVITY_INFO")
def list_events(role, ask):
    tell_list(role, role.activities, ask.activityType)


@answer("CG_GAIN_ACTIVITY_BONUS")
def claim(role, ask):
    if ask.activityId not in events:
        raise Refusal("This event is over.")
    wishes = {int(wish): int(value) for wish, value in re.findall(r'"?(\d+)"?\s*:\s*(\d+)', ask.param)}  # {2:5} is no JSON
    events[ask.activityId].claim(role, ask.targetId, wishes)
    role.tell("GC_GAIN_BONUS_SUCCESS")


def note(role, place, times):
    for key in PLACES.get(place, ()):
        role.activities["counts"][key] = role.activities["counts"].get(key, 0) + times
    for event in events.values():
        event.notice(role)


def top_up(role, row):
    role.activities["counts"][TOP_UP] = role.activities["counts"].get(TOP_UP, 0) + row.diamondNum


quests.watchers.append(note)
vip.top_ups.append(top_up)
