"""The peerless stages: a run through chapters of three, each stage at one of three difficulties, which is as many stars. After a chapter
there is a box for its stars, and a property to choose, which is paid with them. The run ends with the first fight that is lost."""
import random

from game import CURRENCY, GOLD, ITEM, Bonus, Part, Refusal, answer, tables
from rules import battles, counters, mall, quests
from rules.activities import PEERLESS_DAY, with_more
from rules.heroes import COUNTS_AS, power
from rules.role import MOST_STARS

FIGHT, BOX, CHOICE, FINISH_BONUS, FINISHED = range(5)  # what is to be done next
RESETS = 6                   # counter
FARTHEST = 446               # a number that the client knows by this key
CHAPTER = 3                  # stages
HARD = 3                     # the last difficulty, and its stars
STONE = 32                   # is for sale at the end
TIERS = range(3)             # of properties
BOXES = 9, 6                 # stars for the third and the second
THINGS = 40                  # in a box at most
THREE_STARS, AT_ONCE = 60, 61  # functions
KNOWN_AT_FIRST = 6           # stages that can be passed at once, so that there is something to try
STRENGTHENS = {"301*": "phyAtk", "303*": "hpMax"}


class Peerless(Part):
    """The run, {stage: its stars} of what was passed, and how far one can go without fights. Properties are [number, tier]."""

    def new(self, role):
        return {**new_run(), "known": 0 if role.world.newcomers else KNOWN_AT_FIRST}

    def tell(self, role, now):
        role.tell("GC_KINGDOM_INFO", maxRaidId=len(now["stars"]), **stars(role, now), **now["bonus"], status=now["status"],
                  extraProps=describe(now["props"]), chooseProps=describe(now["offers"]), maxUninterrCount=now["known"],
                  curRaids=[{"id": stage, "star": star} for stage, star in now["stars"].items()])

    def tell_change(self, role, before, now):
        """The rules tell what they change, each with an event of its own."""


def new_run():
    return {"status": FIGHT, "stars": {}, "props": [], "offers": [], "bonus": {}}


def stars(role, run):
    won = sum(run["stars"].values())
    return {"curStar": won, "maxStar": role.properties.get(MOST_STARS, 0), "useableStar": won - sum(price(tier) for _, tier in run["props"])}


def price(tier):
    return (tier + 1) * 3


def describe(props):
    return [{"propTempId": number, "starIndex": tier} for number, tier in props]


def expect(role, status):
    if role.peerless["status"] != status:
        raise Refusal("Something else comes first.")
    return role.peerless


def turn_to(role, status):
    role.peerless["status"] = status
    role.tell("GC_UPDATE_STATUS", status=status)


# Fights

@answer("CG_ATTACK_KINGDOM")
def fight(role, ask):
    run = expect(role, FIGHT)
    if ask.id != len(run["stars"]) + 1 or ask.star not in range(1, HARD + 1):
        raise Refusal("Another stage comes first.")
    battles.start(role, battles.Kind.kKingdom, army(role, ask.id, ask.star), lambda won: end(role, ask.id, ask.star, won), own_side(role))


def army(role, stage, star):
    row = vars(tables.Kingdom_KingdomRaidTemplateVO[stage])
    enemy = battles.asking_army(role, row[f"battles_npcArmy{star - 1}"], row[f"battles_needForce{star - 1}"])
    return battles.led_by(row["icon"], enemy)


def own_side(role):
    """The role's heroes, with what the properties of this run give."""
    side, props = battles.side(role), tables.Kingdom_KingdomPropTemplateVO
    for number, tier in role.peerless["props"]:
        row = props[number]
        value = STRENGTHENS[COUNTS_AS.get(row.amendKey, row.amendKey)]
        for unit in side["battleUnits"]:
            unit[value] = int(unit[value] * (1 + float(getattr(row, f"amendValues{tier}"))))
    for unit in side["battleUnits"]:
        unit["hpCur"] = unit["hpMax"]
    return side


def end(role, stage, star, won):
    rewards, run = [], role.peerless
    if run["status"] != FIGHT or stage != len(run["stars"]) + 1:
        return  # the run went on without this fight
    if won:
        rewards = [bonus for bonus, _ in rewards_of(star)]
        role.add(rewards)
        win(role, star)
        role.tell("GC_ATTACK_KINGDOM_SUCCESS", id=stage, star=star, maxRaidId=stage, **stars(role, run), status=run["status"])
    else:
        finish(role)
    battles.tell_result(role, battles.Kind.kKingdom, won, rewards)


def win(role, star):
    run = role.peerless
    run["stars"][len(run["stars"]) + 1] = star
    passed = len(run["stars"])
    if passed % CHAPTER == 0:
        run["status"] = BOX
    if all(star == HARD for star in run["stars"].values()):
        run["known"] = max(run["known"], passed)
    for key, value in ((MOST_STARS, sum(run["stars"].values())), (FARTHEST, passed)):
        role.properties[key] = max(role.properties.get(key, 0), value)
    quests.reach(role, quests.STARS, role.properties[MOST_STARS])
    quests.advance(role, quests.PEERLESS)
    quests.advance(role, quests.STARS_WON, star)


def rewards_of(star):
    """Each with its luck: 0, or 1 to 3 when it comes out larger."""
    row = tables.Kingdom_KingdomBattleBonusTemplateVO[star]
    return [lucky(row, place) for place in (1, 2)]


def lucky(row, place):
    bonus, columns = row.bonuses(f"bonusInfo{place}")[0], vars(row)
    chances = [int(columns[f"bonusCrit{place}_critRate{luck}"]) for luck in range(3)]
    luck = random.choices(range(4), [100 - sum(chances), *chances])[0]
    factor = float(columns[f"bonusCrit{place}_critCoeff{luck - 1}"]) if luck else 1
    return with_more(PEERLESS_DAY, [bonus._replace(bonusCount=int(bonus.bonusCount * factor))])[0], luck


# After a chapter

@answer("CG_GET_CHAPTER_BONUS")
def open_box(role, ask):
    expect(role, BOX)
    role.give(draw_box(role))
    go_on(role)


def draw_box(role):
    """Of the chapter that was passed last."""
    passed = len(role.peerless["stars"])
    won = sum(role.peerless["stars"][passed - place] for place in range(CHAPTER))
    place = next((2 - place for place, needed in enumerate(BOXES) if won >= needed), 0)
    row = tables.Kingdom_KingdomChapterBonusTemplateVO[passed // CHAPTER]
    box = vars(tables.Dropgroup_AllDropBoxTemplateVO[getattr(row, f"bonuses_dropBox{place}")])
    return [Bonus(box[f"boxItems_bonusType{one}"], box[f"boxItems_bonusId{one}"],
                  random.randint(box[f"boxItems_bonusMinCount{one}"], box[f"boxItems_bonusMaxCount{one}"]))
            for one in range(THINGS) if random.randrange(100) < box[f"boxItems_rate{one}"]]


def go_on(role):
    """To the choice, if there is anything left to be strong for."""
    run = role.peerless
    if len(run["stars"]) == len(tables.Kingdom_KingdomRaidTemplateVO):
        return finish(role)
    offer(run)
    role.tell("GC_CHOOSE_EXTRA_PROPS", chooseProps=describe(run["offers"]))
    turn_to(role, CHOICE)


def offer(run):
    run["offers"] = [[number, tier] for number, tier in zip(random.sample([*tables.Kingdom_KingdomPropTemplateVO], len(TIERS)), TIERS)]


@answer("CG_CHOOSE_EXTRA_PROPS")
def choose(role, ask):
    run = expect(role, CHOICE)
    take(role, ask.star - 1)
    role.tell("GC_ALL_KINGDOM_PROPS", useableStar=stars(role, run)["useableStar"], extraProps=describe(run["props"]))
    turn_to(role, FIGHT)


def take(role, tier):
    run = role.peerless
    chosen = next((one for one in run["offers"] if one[1] == tier), None)
    if not chosen or stars(role, run)["useableStar"] < price(tier):
        raise Refusal("You have too few stars for that.")
    run["props"].append(chosen)
    run["offers"] = []


# Without fights

@answer("CG_SWIPE_KINGDOM")
def pass_chapter(role, ask):
    """The rest of a chapter, for those who are as strong as it asks."""
    run = expect(role, FIGHT)
    first = len(run["stars"]) + 1
    last = first + -first % CHAPTER
    if THREE_STARS not in role.functions or power(role.heroes) < tables.Kingdom_KingdomRaidTemplateVO[last].battles_needForce2:
        raise Refusal("You are not strong enough to pass this chapter without a fight.")
    won = {stage: rewards_of(HARD) for stage in range(first, last + 1)}
    for _ in won:
        win(role, HARD)
    box = draw_box(role)
    role.add([*box, *(bonus for rewards in won.values() for bonus, _ in rewards)])
    role.tell("GC_SWIPE_KINGDOM_RESULT", chapterBonus=box,
              **{f"bonus{1 + (stage - 1) % CHAPTER}": [bonus._asdict() | {"extraInfo": f'{{"luck":{luck}}}'} for bonus, luck in rewards]
                 for stage, rewards in won.items()})
    go_on(role)
    role.show("peerless")


@answer("CG_START_THREE_KINGDOM_SWEEP")
def rush(role, ask):
    """Through all that was once passed with three stars each. Of the properties on the way, the player gets the best."""
    run, won = expect(role, FIGHT), []
    if AT_ONCE not in role.functions or len(run["stars"]) >= run["known"]:
        raise Refusal("You have not come further than this with three stars each.")
    while len(run["stars"]) < run["known"]:
        if run["offers"]:
            take(role, max(tier for _, tier in run["offers"] if stars(role, run)["useableStar"] >= price(tier)))
        run["status"] = FIGHT
        won += [bonus for bonus, _ in rewards_of(HARD)]
        win(role, HARD)
        if run["status"] == BOX:
            won += draw_box(role)
            offer(run)
    role.add(won)
    role.tell("GC_START_THREE_KINGDOM_SWEEP", bonus=won)
    if run["status"] == BOX:
        go_on(role)
    role.show("peerless")


# The end

def finish(role):
    run = role.peerless
    count = 2 + sum(run["stars"].values()) // 3
    usual = int(count * mall.price_of(STONE))
    run["bonus"] = {"finishBonus": Bonus(ITEM, STONE, count)._asdict(), "showPrice": usual, "realPrice": usual // 2}
    role.tell("GC_KINGDOM_FINISH_BONUS", **run["bonus"])
    turn_to(role, FINISH_BONUS)


@answer("CG_BUY_FINISH_BONUS")
def buy_bonus(role, ask):
    offer = expect(role, FINISH_BONUS)["bonus"]
    role.pay([Bonus(CURRENCY, GOLD, offer["realPrice"])])
    role.give([Bonus(**offer["finishBonus"])])
    turn_to(role, FINISHED)


@answer("CG_RESET_KINGDOM")
def begin_anew(role, ask):
    if role.peerless["status"] not in (FINISH_BONUS, FINISHED):
        raise Refusal("Your run is not over yet.")
    counters.buy(role, RESETS, 1)
    role.peerless |= new_run()
    role.show("peerless")
