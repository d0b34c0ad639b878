"""The events that run: one of each kind that the client knows."""
from game import CURRENCY, GOLD, ITEM, SILVER, Bonus, Refusal, tables, times, today
from rules import vip
from rules.activities import (ARENA_DAY, ARENA_FIGHTS, ARENA_LADDER, ARENA_RANK, BUYS, CAMPAIGN_DAY, CHOICE, DAY, DAYS, ELITE_DAY,
                              PEERLESS_DAY, PEERLESS_WINS, REACHED, REWARDS_TAKEN, ROLE_LEVEL, TAKEN, TOP_UP, TOP_UPS_MADE, UNFINISHED,
                              DayOfMode, Event, Target, midnight)
from rules.mails import FROM_SERVER, letter, post

DAILY_GIFT, TOP_UPS, JOIN, OFFERS, SINGLE_TOP_UPS, LUXURY = 2, 5, 6, 11, 12, 13
LANTERNS, RACE, REBATE = 15, 17, 21
STONE, FLASK, CHEST = 31, 301, 302  # items
PURSE = 2  # an offer that brings 300 gold
NEW, HOT = 1, 2  # marks
FIGHTER, SETTLED = 10, 6  # levels: of those who know the arena, and of those who know what gold is for


def gold(count):
    return Bonus(CURRENCY, GOLD, count)


class Offers(Event):
    """Goods that each player may buy so often."""

    def progress(self, now, number):
        return {BUYS: self.count(now, number)}

    def state(self, now, number):
        return REACHED if self.count(now, number) < self.targets[number].asks[BUYS] else TAKEN

    def claim(self, role, number, wishes):
        count = wishes.get(2, 1)
        if number not in self.targets or not 0 < count <= self.targets[number].asks[BUYS] - self.count(role.activities, number):
            raise Refusal("That is sold out.")
        role.pay(times(self.targets[number].costs, count))
        self.add(role, number, count)
        self.give(role, number, wishes, count)


class SingleTopUps(Event):
    """Each top-up of an offer earns its reward once more, up to a number."""

    def progress(self, now, number):
        return {TOP_UP: self.targets[number].asks[TOP_UPS_MADE], TOP_UPS_MADE: self.count(now, ("made", number)),
                REWARDS_TAKEN: self.count(now, number)}

    def state(self, now, number):
        have = self.progress(now, number)
        return TAKEN if have[REWARDS_TAKEN] >= have[TOP_UP] else REACHED if have[REWARDS_TAKEN] < have[TOP_UPS_MADE] else UNFINISHED

    def top_up(self, role, row):
        for number, target in self.targets.items():
            if target.asks[TOP_UP] == row.key and self.count(role.activities, ("made", number)) < target.asks[TOP_UPS_MADE]:
                self.add(role, ("made", number))


class Ladder(Event):
    """Its screen has nothing to take: each step pays by itself, and a letter tells."""

    def notice(self, role):
        for number in self.targets:
            if self.state(role.activities, number) == REACHED:
                self.add(role, number)
                self.pay(role, number, "The next step of the ladder is yours. So is what lay on it; look into your bags.")

    def pay(self, role, number, words):
        self.give(role, number, {})
        post(role, letter(FROM_SERVER, self.name, "The Council", words))


class Race(Ladder):
    """Pays once, when it ends, for the best rank that the player has had."""

    def notice(self, role):
        pass

    def end(self, role):
        best = role.arena["best"]
        step = next((number for number, target in self.targets.items() if best <= target.asks[ARENA_RANK]), None)
        if step:
            self.pay(role, step, f"The race is over, and {best} is your best rank. The reward is in your bags.")


class Rebate(Event):
    """The days before the other events are reached. Who tops up as much as a purse holds reaches today, and takes today's choice. Who has
    reached enough days has the extra one."""

    extra_gift, enough = 8, 3

    def period(self, now):
        start = midnight(now["since"] - now["before"])
        return start, start + 7 * DAY

    def has_reached(self, now, day):
        return day <= now["before"] or self.count(now, ("reached", day)) > 0

    def state(self, now, number):
        days = sum(self.has_reached(now, day) for day in range(1, self.extra_gift))
        reached = days >= self.enough if number == self.extra_gift else self.has_reached(now, number)
        return TAKEN if self.count(now, number) else REACHED if reached else UNFINISHED

    def top_up(self, role, row):
        day = today() - role.activities["since"] + role.activities["before"] + 1
        self.add(role, ("gold", day), row.diamondNum)
        is_enough = self.count(role.activities, ("gold", day)) >= tables.Charge_ChargeTemplateVO[PURSE].diamondNum
        if is_enough and not self.has_reached(role.activities, day):
            self.add(role, ("reached", day))


class LuxuryLogin(Event):
    """Two tiers. To try it at once, a top-up ends the sale yesterday, so that the first day is today."""

    def period(self, now):
        start, end = super().period(now)
        return start, self.count(now, "end") or end

    def state(self, now, number):
        return REACHED if now["counts"].get(TOP_UP, 0) >= self.targets[number].asks[TOP_UP] else UNFINISHED

    def note(self, now, number):
        return {"2": self.count(now, number)}  # a bit for each day that was taken

    def day(self, role):
        end = self.count(role.activities, "end")
        return today() - (end + 8 * 3600) // DAY if end else 0

    def claim(self, role, number, wishes):
        day, taken = self.day(role), self.count(role.activities, number)
        if number not in self.targets or day < 1 or self.state(role.activities, number) != REACHED or taken >> day - 1 & 1:
            raise Refusal("There is nothing to take today.")
        rows = [row for row in tables.Luxurylanding_LuxuryLoginBonusTemplateVO.values() if row.chargeId == number]
        if day > len(rows):
            raise Refusal("These presents are over.")
        self.add(role, number, 1 << day - 1)
        role.give(rows[day - 1].bonuses("bonus"))

    def top_up(self, role, row):
        if not self.count(role.activities, "end") and self.state(role.activities, 1) == REACHED:
            self.add(role, "end", midnight(today()) - 1)


Event(DAILY_GIFT, "Come and see us", {
    1: Target({DAYS: 1}, [gold(20)]), 2: Target({DAYS: 2}, [gold(30)]), 3: Target({DAYS: 3}, [Bonus(ITEM, CHEST, 1)])}, mark=NEW)
Event(TOP_UPS, "Gold for gold", {
    1: Target({TOP_UP: PURSE}, [Bonus(ITEM, FLASK, 5)]), 2: Target({TOP_UP: 3}, [Bonus(CHOICE, 3, 1)])},
    "Gold that you top up while this event runs is added up.", level=SETTLED)
Event(JOIN, "Days of the arena", {
    1: Target({ARENA_FIGHTS: 1}, [Bonus(CURRENCY, SILVER, 20_000)]), 2: Target({ARENA_FIGHTS: 5}, [Bonus(ITEM, CHEST, 1)]),
    3: Target({PEERLESS_WINS: 5}, [Bonus(ITEM, STONE, 20)]), 4: Target({ROLE_LEVEL: 20, ARENA_FIGHTS: 10}, [gold(100)])},
    "Fight in the arena, and come back here for your reward.", mark=HOT, level=FIGHTER)
Ladder(JOIN, "Arena ladder", {
    number: Target({ARENA_LADDER: fights}, [Bonus(CURRENCY, SILVER, fights * 1000), Bonus(ITEM, STONE, fights)])
    for number, fights in enumerate((1, 5, 10, 20, 50), 1)}, number=2, level=FIGHTER)
DayOfMode(CAMPAIGN_DAY, "Campaign day", tells_date=True)
DayOfMode(ARENA_DAY, "Arena day", level=FIGHTER)
DayOfMode(PEERLESS_DAY, "Peerless day", level=18)
DayOfMode(ELITE_DAY, "Elite day", level=28)
Offers(OFFERS, "Bargains", {
    1: Target({BUYS: 10}, [Bonus(ITEM, CHEST, 1)], [gold(60)]), 2: Target({BUYS: 5}, [Bonus(ITEM, FLASK, 2)], [Bonus(CURRENCY, SILVER, 6_000)]),
    3: Target({BUYS: 1}, [Bonus(CHOICE, 3, 1)], [gold(200)]), 4: Target({BUYS: 1}, [gold(10)])}, "Each of you can buy these so often.")
single = SingleTopUps(SINGLE_TOP_UPS, "Every purse counts", {
    1: Target({TOP_UP: PURSE, TOP_UPS_MADE: 3}, [Bonus(ITEM, CHEST, 1)]), 2: Target({TOP_UP: 3, TOP_UPS_MADE: 2}, [Bonus(ITEM, CHEST, 4)])}, level=SETTLED)
luxury = LuxuryLogin(LUXURY, "Luxury login", {1: Target({TOP_UP: 300}, []), 2: Target({TOP_UP: 980}, [])}, level=SETTLED)
Event(LANTERNS, "Lanterns")
Race(RACE, "Race of the arena", {
    number: Target({ARENA_RANK: rank}, [gold(prize)]) for number, (rank, prize) in enumerate(((1, 500), (2, 400), (10, 300), (100, 200)), 1)},
     level=FIGHTER)
rebate = Rebate(REBATE, "Top-up rebate", {
    row.key: Target({}, row.bonuses("bonus")) for row in tables.Activity_TianTianFanLiTemplateVO.values()}, level=SETTLED)
vip.top_ups += [single.top_up, rebate.top_up, luxury.top_up]
