"""The market patrol of the fair: it finds things and meets people, who wait for an hour or two."""
import random
import time

from game import CURRENCY, FOOD, GOLD, Bonus, Part, Refusal, answer, tables
from rules import fair, functions, vip
from rules.bags import draw, merge
from rules.role import LEVEL

FREE, PAID = 41, 42          # counters of patrols
SHOP, OFFER, HANDS, FIGHT, BOXES = range(1, 6)
TABLES = {SHOP: "Shop", OFFER: "Charge", HANDS: "RPS", BOXES: "Treasure"}
BUY, REFRESH = 1, 2
REMOVE = -1
FIGHT_COST = 10                  # food
REFRESH_COST = functions.NUMBERS[6]
ENCOUNTERS = 0.35                # so many patrols of one meet somebody


def table(kind):
    return getattr(tables, f"Rich_RichDiscover{TABLES[kind]}TemplateVO")


def choose(rows):
    rows = list(rows)
    return random.choices(rows, [getattr(row, "ratio", 1) for row in rows])[0]


class Patrol(Part):
    """Rewards for points that were taken, and who waits: {number: {"kind", "row", "facts", "until"}}. One of each kind is there at once."""

    def new(self, role):
        events = {number: meet(role, kind) for number, kind in enumerate(range(SHOP, BOXES + 1), 1)}
        return {"since": role.fair["since"], "taken": [], "events": events, "next": len(events) + 1}

    def begin_day(self, role, now):
        if now["since"] != role.fair["since"]:
            now |= self.new(role)

    def tell(self, role, now):
        """The screen asks for it."""

    def tell_change(self, role, before, now):
        show_patrol(role)


def meet(role, kind):
    lasts = next(row.lastTime for row in tables.Rich_RichDiscoverEventTemplateVO.values() if row.eventType == kind)
    if kind == FIGHT:
        level = role.properties[LEVEL]
        monsters = tables.Rich_RichDiscoverMonsterTemplateVO.values()
        row = next((row for row in monsters if row.levelMin <= level <= row.levelMax), max(monsters, key=lambda row: row.levelMax))
    else:
        row = choose(table(kind).values())
    return {"kind": kind, "row": row.key, "facts": {OFFER: [0], BOXES: [0, 0]}.get(kind, []), "until": int(time.time() + lasts)}


def describe(number, event, status=0):
    return {"eventId": number, "eventStatus": status, "eventType": event["kind"], "eventTempId": event["row"], "eventParam": event["facts"]}


def whole(number, event):
    return describe(number, event) | {"finishTime": event["until"]}


@fair.panel(fair.MARKET_PATROL)
def show_patrol(role):
    now = role.patrol
    role.tell("GC_RICH_DISCOVER_INFO", scoreBonus=now["taken"],
              events=[whole(number, event) for number, event in now["events"].items() if event["until"] > time.time()])


@answer("CG_START_RICH_DISCOVER")
def send_out(role, ask):
    if ask.discoverType not in (1, 2):
        raise Refusal("You cannot send out so many.")
    now, count = role.patrol, 10 if ask.discoverType == 2 else 1
    fair.pay_turns(role, count, FREE, PAID)
    finds = [choose(tables.Rich_RichDiscoverItemTemplateVO.values()) for _ in range(count)]
    met = {}
    for _ in range(count):
        if random.random() < ENCOUNTERS:
            met[now["next"]] = meet(role, choose(tables.Rich_RichDiscoverEventTemplateVO.values()).eventType)
            now["next"] += 1
    bonuses, score = merge(Bonus(row.bonusType, row.bonusId, row.bonusCount) for row in finds), int(sum(row.score for row in finds))
    now["events"] = {number: event for number, event in now["events"].items() if event["until"] > time.time()} | met
    role.add(bonuses)
    fair.gain(role, fair.MARKET_PATROL, score)
    role.tell("GC_RICH_DISCOVER_RESULT", discoverType=ask.discoverType, score=score, bonuses=bonuses,
              events=[whole(number, event) for number, event in met.items()])


# What the player does with whom he has met. Each rule says whether that is over.

def trade(role, event, what):
    row = table(SHOP)[event["row"]]
    if what == REFRESH:
        role.pay([Bonus(CURRENCY, GOLD, REFRESH_COST)])
        event["row"] = choose(other for other in table(SHOP).values() if other.key != row.key).key
        return False
    role.pay([Bonus(CURRENCY, GOLD, row.truePrice)])
    fair.gain(role, fair.MARKET_PATROL, int(row.score))
    role.give([Bonus(row.bonusType, row.bonusId, row.bonusCount)])
    return True


def take_offer(role, event, what):
    if not event["facts"][0]:
        raise Refusal("Top up first.")
    role.give(table(OFFER)[event["row"]].bonuses("bonuses"))
    return True


def play(role, event, hand):
    row = table(HANDS)[event["row"]]
    outcome = random.choices(range(3), [row.winRate, row.drawRate, row.loseRate])[0]
    event["facts"] = [hand, outcome]
    role.give([row.bonuses("bonuses")[outcome]])
    return True


def fight(role, event, what):
    role.pay([Bonus(CURRENCY, FOOD, FIGHT_COST)])
    role.give(tables.Rich_RichDiscoverMonsterTemplateVO[event["row"]].bonuses("bonuses"))
    return True


def open_box(role, event, box):
    row = table(BOXES)[event["row"]]
    if event["facts"][box - 1]:
        raise Refusal("It is empty.")
    if box == 2:
        role.pay([Bonus(CURRENCY, GOLD, row.cost)])
        fair.gain(role, fair.MARKET_PATROL, int(row.score))
    role.give(draw(row.freeBag if box == 1 else row.misteryBag))
    event["facts"][box - 1] = 1
    return all(event["facts"])


OPERATIONS = {SHOP: (trade, (BUY, REFRESH)), OFFER: (take_offer, (0,)), HANDS: (play, (1, 2, 3)), FIGHT: (fight, (0,)), BOXES: (open_box, (1, 2))}


@answer("CG_RICH_DISCOVER_EVENT_OPERATION")
def operate(role, ask):
    events = role.patrol["events"]
    event = events.get(ask.eventId)
    if not event or event["until"] <= time.time():
        raise Refusal("Nobody is there any more.")
    if ask.eventParam == REMOVE:
        del events[ask.eventId]
        return
    rule, choices = OPERATIONS[event["kind"]]
    if ask.eventParam not in choices:
        raise Refusal("You cannot do that here.")
    is_over = rule(role, event, ask.eventParam)
    if is_over:
        del events[ask.eventId]
    role.tell("GC_RICH_DISCOVER_EVENT_UPDATE", events=describe(ask.eventId, event, int(is_over)))


@answer("CG_GET_DISCOVER_SCORE_BONUS")
def take_reward(role, ask):
    row, taken = tables.Rich_RichDiscoverQuestTemplateVO.get(ask.id), role.patrol["taken"]
    if not row or row.score > role.fair["won"][fair.MARKET_PATROL] or row.key in taken:
        raise Refusal("You cannot take this.")
    taken.append(row.key)
    role.give([Bonus(row.bonusType, row.bonusId, row.bonusCount)])
    role.tell("GC_GET_DISCOVER_SCORE_BONUS_SUCC", id=row.key)


def note_top_up(role, row):
    """The patrons who wait are content with one that is large enough."""
    for event in role.patrol["events"].values():
        if event["kind"] == OFFER and table(OFFER)[event["row"]].money <= row.diamondNum:
            event["facts"] = [1]


vip.top_ups.append(note_top_up)
