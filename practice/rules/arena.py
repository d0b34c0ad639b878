"""The arena: players fight for each other's ranks. The ranks that no player has belong to people who are made up."""
import json
import math
import random

from game import CURRENCY, ENERGY, EXP, ITEM, SILVER, Bonus, Part, Refusal, Shared, answer, tables, times
from rules import battles
from rules.activities import ARENA_DAY, with_more
from rules.heroes import power
from rules.people import NAMES, face
from rules.quests import ARENA as QUESTS
from rules.quests import OUTRANKED, advance, reach
from rules.role import LEVEL, TITLE
from rules.titles import earn

ENTRANCE = 6  # function
LAST = 2000  # where everybody begins
LISTED = 50  # among the best
COST = [Bonus(CURRENCY, ENERGY, 2)]
FIRST = 1 << 61  # number of the best of those who are made up
WON, LOST = 1, 2  # keys of the rewards
LUCK = 0.8, 1.25
SWEEPS = 100      # at once, at most
COFFEE, STRONG = 2, 10  # the item that brings energy back, and how much
TITLES = {1: 101, 3: 102, 10: 103}  # the last rank that has each
winners = []      # what else hears of a fight that was won: rule(role)
DROPS = Bonus(CURRENCY, SILVER, 1000), Bonus(EXP, 0, 200), Bonus(ITEM, COFFEE, 1), Bonus(ITEM, 31, 2)  # one for each sweep that is won


class Arena(Part):
    def new(self, role):
        return {"rank": LAST, "best": LAST}

    def tell(self, role, now):
        pass  # the client asks

    def tell_change(self, role, before, now):
        role.tell("GC_RANK_CHANGE")

    def begin_day(self, role, now):
        row = row_of(tables.Arena_ArenaRankBonusTemplateVO, now["rank"])
        if ENTRANCE in role.functions and row:
            role.give(row.bonuses("bonusList"))
        honour(role)


class Beaten(Shared):
    """{rank: the place where somebody made up stood at first, who is there since a player took his rank}"""


def row_of(table, rank):
    """None: this rank earns nothing."""
    return next((row for row in table.values() if row.lowerRank <= rank <= row.upperRank), None)


def holder(world, rank):
    """The player who has this rank; None: he is made up."""
    return next((role for role in world.all() if role.arena["rank"] == rank < LAST), None)


def describe(world, rank):
    role = holder(world, rank)
    return describe_role(role) if role else make_up(world.beaten.get(rank, rank)) | {"rank": rank, "title": title_of(rank)}


def describe_role(role):
    hero = role.about["hero"]
    return {"charId": role.id, "name": role.name, "firstAtk": power(role.heroes), "level": role.properties[LEVEL], "icon": hero,
            "quality": 2, "rank": role.arena["rank"], "masterTempId": hero, "realCharacter": True, "title": role.properties[TITLE]}


def make_up(rank):
    """The same person each time."""
    dice = random.Random(rank)
    name = " ".join((dice.choice(NAMES).rsplit(" ", 1)[0], dice.choice(NAMES).rsplit(" ", 1)[1]))
    hero = face(name, dice.randrange(20))
    level = 110 - 13.2 * math.log(rank)  # 10 for the last, who are as strong as somebody who comes here for the first time
    strength = 1300 * level - 7000 + 80 * max(0, level - 20) ** 2  # players grow faster and faster
    return {"charId": FIRST + rank, "name": name, "firstAtk": int(strength), "level": max(10, int(level)),
            "icon": hero, "quality": 1 + dice.randrange(5), "rank": rank, "masterTempId": hero, "title": title_of(rank)}


def title_of(rank):
    """0: none"""
    return next((title for last, title in TITLES.items() if rank <= last), 0)


def honour(role):
    """Who stays among the best keeps the title."""
    if title_of(role.arena["rank"]):
        earn(role, title_of(role.arena["rank"]))


def rivals(rank):
    """The ranks that are shown to this one: the ten best, and those near it."""
    rule = next(row for row in tables.Arena_ArenaChallengeRankTemplateVO.values() if row.floorRank <= rank <= row.topRank)
    near = range(-rule.upParam, rule.downParam + 1)
    return sorted({*range(1, 11), *(rank + step * rule.intervalRank for step in near)} & {*range(1, LAST + 1)})


@answer("CG_ARENA_INFO")
def show_arena(role, ask):
    rank = role.arena["rank"]
    role.tell("GC_ARENA_INFO", selfRankInfo={"rank": rank, "historyMaxRank": role.arena["best"]},
              challengeList=[describe_role(role) if other == rank else describe(role.world, other) for other in rivals(rank)])


@answer("CG_TOP_RANK_LIST")
def show_best(role, ask):
    role.tell("GC_TOP_RANK_LIST", challengeList=[describe(role.world, rank) for rank in range(1, LISTED + 1)])


@answer("CG_CHALLENGE_BATTLE")
def fight(role, ask):
    check(role, ask)
    role.pay(COST)
    advance(role, QUESTS)
    battles.start(role, battles.ARENA, line_up(role, ask.targetRank), lambda won: end(role, ask.targetRank, won))


def tell_winners(role):
    for rule in winners:
        rule(role)


def line_up(role, rank):
    other = holder(role.world, rank)
    return battles.side(other) if other else battles.stand_in(role, describe(role.world, rank))


def earned(won):
    return with_more(ARENA_DAY, tables.Arena_ArenaChallengeBonusTemplateVO[WON if won else LOST].bonuses("bonusList"))


def end(role, target, won):
    rank, other = role.arena["rank"], holder(role.world, target)
    rewards = earned(won)
    role.add(rewards)
    if won:
        tell_winners(role)
    if won and target < rank:
        if other:
            other.arena["rank"] = rank
        elif rank < LAST:
            role.world.beaten[rank] = role.world.beaten.get(target, target)
        climb(role, target)
    battles.tell_result(role, battles.ARENA, won, rewards, [rank, role.arena["rank"]])


def check(role, ask):
    """What the player has seen is still so."""
    rank, target = role.arena["rank"], ask.targetRank
    if ask.selfRank != rank or target == rank or target not in rivals(rank) or target <= 10 and rank > 20:
        raise Refusal("The ranks have changed. Choose again.", GC_RANK_CHANGE={})


def wins(role, rank):
    return power(role.heroes) * random.uniform(*LUCK) > describe(role.world, rank)["firstAtk"]


@answer("CG_SWEEP_ARENA")
def sweep(role, ask):
    """Many fights with somebody weaker. The player may let coffee bring back the energy that is missing."""
    check(role, ask)
    if ask.targetRank < role.arena["rank"]:
        raise Refusal("Only those below you can be fought in passing.")
    count, drinks = read_wish(ask.extraInfo)
    price = times(COST, count)
    missing = max(0, price[0].bonusCount - role.has(CURRENCY, ENERGY))
    coffees = -(-missing // STRONG) if drinks else 0
    role.pay([Bonus(ITEM, COFFEE, coffees)])
    role.add([Bonus(CURRENCY, ENERGY, coffees * STRONG)])
    role.pay(price)
    advance(role, QUESTS, count)
    fights = [fight_in_passing(role, ask.targetRank) for _ in range(count)]
    role.tell("GC_SWEEP_ARENA_RESULT", sweepArenaResultPiece=fights, extraInfo={"duKangCount": coffees})


def read_wish(text):
    try:
        wish = json.loads(text)
        count, drinks = int(wish["times"]), bool(wish["useDuKang"])
    except (ValueError, TypeError, KeyError):
        count, drinks = 0, False
    if not 1 <= count <= SWEEPS:
        raise Refusal(f"Choose from 1 to {SWEEPS} fights.")
    return count, drinks


def fight_in_passing(role, rank):
    won = wins(role, rank)
    if won:
        tell_winners(role)
    rewards = earned(won)
    drops = [random.choice(DROPS)] if won else []
    role.add(rewards + drops)
    return {"winFlag": won, "finishBonuses": rewards, "battleDrops": drops}


def climb(role, rank):
    """A new best rank earns gold for each place that it passes."""
    places = tables.Arena_ArenaMaxRankBonusTemplateVO
    passed = [row.bonuses("bonusList")[0] for place in range(rank, min(role.arena["best"], 1001)) if (row := row_of(places, place))]
    role.add([Bonus(*passed[0][:2], int(sum(bonus.bonusCount for bonus in passed)))] if passed else [])
    role.arena["rank"] = rank
    role.arena["best"] = min(rank, role.arena["best"])
    honour(role)
    reach(role, OUTRANKED, LAST - role.arena["best"])
