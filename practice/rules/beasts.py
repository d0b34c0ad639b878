"""Holy beasts. Calls bring pieces of them, enough pieces the beast itself; food raises its level, more pieces its stars."""
import json
import random

from game import CURRENCY, GOLD, ITEM, SILVER, Bonus, Part, Refusal, answer, tables
from rules import counters, quests
from rules.functions import NUMBERS
from rules.heroes import gain

FIRST, LEVEL, STARS = (501, 503, 504), 20, 2
FREE_CALLS = {1: 62, 2: 63}        # the daily counter of plain calls, and of good ones
PRICES = {(1, 0): 60, (2, 0): 61, (1, 1): 62, (2, 1): 63}  # the places of the prices among the server's numbers
SOULS = 27                         # currency: what each call brings besides, for the beasts' shop
GREAT = 601                        # eats everything
EVERYTHING = range(52, 64)


class Beasts(Part):
    """{"own": {beast: its level, star and experience}, "calls": how many there were of each type}"""

    things = {450002: 20, 450003: 25, **dict.fromkeys(EVERYTHING, 30)}

    def new(self, role):
        first = () if role.world.newcomers else FIRST
        return {"own": {beast: {"level": LEVEL, "star": STARS, "exp": 0} for beast in first}, "calls": {1: 0, 2: 0}}

    def arrive(self, role, now):
        fighting = [hero for hero in role.heroes.values() if hero["column"]]
        for hero, beast in zip(fighting, now["own"]):
            hero["beast"] = beast
        strengthen(role)

    def tell(self, role, now):
        role.tell("GC_BEAST_LIST", beasts=[describe(*beast) for beast in now["own"].items()])

    def tell_change(self, role, before, now):
        for beast, state in now["own"].items():
            if beast not in before["own"]:
                role.tell("GC_BEAST_ADD", beast=describe(beast, state))
            elif before["own"][beast] != state:
                role.tell("GC_BEAST_UPDATE", beast=describe(beast, state))


def strengthen(role):
    """Beasts lend their strength to those whom they help."""
    for hero in role.heroes.values():
        gain(hero, "beast", *gifts(role, hero.get("beast")))


def gifts(role, beast):
    state = role.beasts["own"].get(beast)
    if not state:
        return ()
    row = tables.Holyanimals_BeastStartLevelTemplateVO[beast * 10 + state["star"]]
    return row.amends("baseAmends"), row.amends("starEffectSouleLevelAmends", state["level"])


def describe(beast, state):
    return {"beastTemplateId": beast, "soulForceLevel": state["level"], "star": state["star"], "soulForceCurExp": state["exp"]}


def totals(role):
    return json.dumps({"juniorTotalCount": role.beasts["calls"][1], "seniorTotalCount": role.beasts["calls"][2]})


@answer("CG_BEAST_RECRUIT_INFO")
def tell_calls(role, ask):
    role.tell("GC_BEAST_RECRUIT_INFO", recruitInfos=[{"recruitType": type} for type in FREE_CALLS], extraInfo=totals(role))


@answer("CG_BEAST_RECRUIT")
def call(role, ask):
    if (ask.recruitType, ask.countType) not in PRICES:
        raise Refusal("No beast knows this call.")
    if ask.countType == 0 and counters.left(role, FREE_CALLS[ask.recruitType]):
        counters.count(role, FREE_CALLS[ask.recruitType])
    else:
        role.pay([Bonus(CURRENCY, GOLD, NUMBERS[PRICES[ask.recruitType, ask.countType]])])
    times = 5 if ask.countType else 1
    role.beasts["calls"][ask.recruitType] += times
    rows = [row for row in tables.Holyanimals_BeastRecruitTemplateVO.values() if row.lotteryPrizeType == ask.recruitType]
    pieces = [Bonus(ITEM, piece_of(row.beastId), row.count) for row in random.choices(rows, [row.ratio for row in rows], k=times)]
    role.add([Bonus(CURRENCY, SOULS, 10 * times)])
    role.give(pieces)
    role.tell("GC_BEAST_RECRUIT_RESULT", recruitType=ask.recruitType, countType=ask.countType, extraInfo=totals(role),
              visaTemplateId=[piece._asdict() for piece in pieces])


def piece_of(beast):
    return (40 + beast // 100) * 10000 + beast % 100


@answer("CG_COMPOSITION_BEAST")
def compose(role, ask):
    piece = tables.Item_ItemTemplateVO.get(ask.itemId)
    beast = piece.composeTargetId if piece else 0
    if beast not in tables.Holyanimals_BeastTemplateVO or piece_of(beast) != ask.itemId or beast in role.beasts["own"]:
        raise Refusal("No beast comes of that.")
    role.pay([Bonus(ITEM, ask.itemId, piece.composeNeedCount)])
    role.beasts["own"][beast] = {"level": 1, "star": 0, "exp": 0}
    quests.advance(role, quests.BEASTS)


def own(role, ask):
    if ask.beastTemplateId not in role.beasts["own"]:
        raise Refusal("This beast isn't yours.")
    return role.beasts["own"][ask.beastTemplateId]


@answer("CG_BEAST_GO_ASSIST")
def help_hero(role, ask):
    """A beast helps one hero, and a hero has one beast."""
    own(role, ask)
    hero = role.heroes.get(ask.masterHeroId)
    if not hero or not hero["column"]:
        raise Refusal("Beasts only help who fights.")
    for other in role.heroes.values():
        if other.get("beast") == ask.beastTemplateId:
            other["beast"] = 0
    hero["beast"] = ask.beastTemplateId
    strengthen(role)


@answer("CG_BEAST_DOWN_ASSIST")
def leave_hero(role, ask):
    for hero in role.heroes.values():
        if hero["column"] == ask.columnIndex:
            hero["beast"] = 0
    strengthen(role)


def eats(beast):
    row = tables.Holyanimals_BeastTemplateVO[beast]
    return EVERYTHING if beast >= GREAT else (row.likeItem0, row.likeItem1, row.likeItem2)


def need(beast, level):
    quality = tables.Holyanimals_BeastTemplateVO[beast].qualityIndex
    return getattr(tables.Holyanimals_BeastSoulForceLevelTemplateVO[level], f"qualityOfExp{quality - 2}")


def highest(beast):
    return max((row.openLevel for row in tables.Holyanimals_BeastGiftTemplateVO.values() if row.beastTemplateId == beast), default=100)


def feed(role, beast, food, count):
    """It eats what it likes, and grows as long as it can."""
    state = role.beasts["own"][beast]
    if food not in eats(beast) or count < 1 or state["level"] >= highest(beast):
        raise Refusal("It isn't hungry.")
    role.pay([Bonus(ITEM, food, count)])
    quests.advance(role, quests.FEEDING, count)
    state["exp"] += count * int(tables.Item_ItemTemplateVO[food].useEffectParam0)
    while state["level"] < highest(beast) and state["exp"] >= need(beast, state["level"]):
        state["exp"] -= need(beast, state["level"])
        state["level"] += 1
    strengthen(role)


@answer("CG_BEAST_LEVEL_UP")
def level_up(role, ask):
    own(role, ask)
    feed(role, ask.beastTemplateId, ask.expItem, ask.itemCount)


@answer("CG_BEAST_BATCH_LEVEL_UP")
def level_up_at_once(role, ask):
    state, beast = own(role, ask), ask.beastTemplateId
    goal = min(state["level"] + ask.levelCount, highest(beast))
    if goal <= state["level"]:
        raise Refusal("It can't grow any further.")
    for food in eats(beast):
        while state["level"] < goal and role.has(ITEM, food):
            feed(role, beast, food, 1)
    if state["level"] < goal:
        raise Refusal("You have too little food.")


@answer("CG_BEAST_LEVEL_UP_STAR")
def add_star(role, ask):
    state, beast = own(role, ask), ask.beastTemplateId
    price = tables.Holyanimals_BeastStartLevelTemplateVO[beast * 10 + state["star"]]
    if beast * 10 + state["star"] + 1 not in tables.Holyanimals_BeastStartLevelTemplateVO:
        raise Refusal("It has all its stars.")
    role.pay([Bonus(CURRENCY, SILVER, price.upStarCostSilver), Bonus(ITEM, piece_of(beast), price.costSelfFragment)])
    state["star"] += 1
    strengthen(role)
