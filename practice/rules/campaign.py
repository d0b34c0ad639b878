"""The campaign and the elite campaign: chapters of stages that are won one after the other, with boxes for their stars. Guests from outside
sit down in elite chapters that are finished."""
import random

from game import CURRENCY, EXP, FOOD, GOLD, SILVER, Bonus, Part, Refusal, answer, tables, times
from rules import battles
from rules.activities import CAMPAIGN_DAY, ELITE_DAY, with_more
from rules.bags import draw, merge
from rules.heroes import learn_in_fight
from rules.quests import BATTLES, STAGES, advance, reach
from rules.role import LEVEL
from rules.titles import travel

NORMAL, ELITE = 1, 2
LOCKED, OPEN, PASSED = range(3)  # stages
ALL = 3                          # stars
BOXES = {NORMAL: 9, ELITE: 3}    # places for them in a chapter
FIRST_STEPS = 1001               # no chapter
MAIN_STORY = 1                   # the client may have to tell how a stage ends
# How strong the enemies are, as battles.weigh() has it, before the first chapter and at the end of each. A beginner alone is 270, on level
# 15 still below 900, but 1900 with three companions. Who uses all that is open needs three weeks for the campaign, and two months for the
# elite one.
STRENGTH = {NORMAL: (110, 480, 900, 1900, 3900, 6000, 15_000, 37_000, 78_000),
            ELITE: (3500, 6000, 10_000, 17_000, 28_000, 45_000, 72_000, 108_000, 165_000)}
KNOWN_AT_FIRST = {NORMAL: 25, ELITE: 5}  # stages that are won, so that there is something to sweep and to take


class Campaign(Part):
    """{stage: its stars, today's fights and resets, and whether its box was taken}, the boxes that were taken for stars, the chapters
    whose end was rewarded, and who sits where. No two stages or chapters have the same number, whichever campaign they are of."""

    def new(self, role):
        won = [] if role.world.newcomers else [
            stage for kind, count in KNOWN_AT_FIRST.items() for stage in [stage for row in plan(kind) for stage in stages_of(row)][:count]]
        return {"stages": {stage: fresh(ALL - (stage % 4 == 3)) for stage in won}, "boxes": [], "ends": [], "guests": visit(won)}

    def arrive(self, role, now):
        count_stages(role)

    def begin_day(self, role, now):
        for own in now["stages"].values():
            own.update(fights=0, resets=0)
        now["guests"] = visit(now["stages"])

    def tell(self, role, now):
        for kind in BOXES:
            known = chapters(now, kind) if now["stages"] else []
            role.tell("GC_RAID_DATA", raidType=kind, chapters=known)
            for chapter in chapters(now, kind)[len(known):]:  # that is new: the client tells how it begins
                role.tell("GC_CHAPTER_INFO", raidType=kind, chapter=chapter)
        tell_guests(role, now)

    def tell_change(self, role, before, now):
        for kind in BOXES:
            known = {chapter["id"]: chapter for chapter in chapters(before, kind)}
            for chapter in reversed(chapters(now, kind)):  # the client hears first what is new, and then what opened it
                tell_chapter(role, kind, known.get(chapter["id"]), chapter)
        if before["guests"] != now["guests"]:
            tell_guests(role, now)


def count_stages(role):
    reach(role, STAGES, sum(kind_of(stage) == NORMAL for stage in role.campaign["stages"]))
    travel(role, sum(role.campaign["stages"].keys() >= set(stages_of(row)) for row in plan(NORMAL)))


def tell_chapter(role, kind, before, now):
    if not before or before["finishBonusStatus"] != now["finishBonusStatus"]:
        return role.tell("GC_CHAPTER_INFO", raidType=kind, chapter=now)
    for stage in now["raids"]:
        if stage not in before["raids"]:
            role.tell("GC_RAID_INFO", raidType=kind, raid=stage)
    if before["starBonusStatus"] != now["starBonusStatus"]:
        role.tell("GC_CHAPTER_STAR_CHANGE", raidType=kind, chapter=now["id"], starBonusStatus=now["starBonusStatus"])


def tell_guests(role, now):
    role.tell("GC_FOREIGN_ENEMY_INVADE", invadeInfo=[{"key": chapter, "value": guest} for chapter, guest in now["guests"].items()])


def fresh(star=0):
    return {"star": star, "fights": 0, "resets": 0, "taken": 0}


def kind_of(stage):
    return ELITE if stage in tables.Eliteraid_EliteRaidTemplateVO else NORMAL


def plan(kind):
    """The rows of its chapters."""
    table = tables.Eliteraid_EliteChapterTemplateVO if kind == ELITE else tables.Raid_ChapterTemplateVO
    return [row for row in table.values() if kind == ELITE or row.key != FIRST_STEPS]


def stages_of(row):
    return [int(stage) for place in range(30) if (stage := vars(row).get(f"raidIds{place}"))]


def is_passed(now, row):
    return all(stage in now["stages"] for stage in stages_of(row))


def chapters(now, kind):
    """Those that are open: each follows the one before it."""
    open = []
    for row in plan(kind):
        boxes = [int([row.key, star_box(row, place)[0]] in now["boxes"]) for place in range(BOXES[kind])]
        open.append({"id": row.key, "starBonusStatus": boxes, "raids": describe(now, row),
                     "finishBonusStatus": int(row.key in now["ends"])})
        if not is_passed(now, row):
            break
    return open


def describe(now, row):
    raids, status = [], OPEN
    for stage in stages_of(row):
        own = now["stages"].get(stage)
        raids.append({"id": stage, "status": PASSED if own else status, "star": own["star"] if own else 0,
                      "dailyCount": own["fights"] if own else 0, "resetCount": own["resets"] if own else 0,
                      "bonusStatus": own["taken"] if own else 0})
        status = status if own else LOCKED
    return raids


def star_box(row, place):
    return [int(vars(row).get(f"bonuses_{part}{place}") or 0) for part in ("star", "bonusBagId")]


# Fights

def row_of(stage):
    return (tables.Eliteraid_EliteRaidTemplateVO if kind_of(stage) == ELITE else tables.Raid_RaidTemplateVO)[stage]


def find(role, stage, count=1):
    """A stage that can be fought so often now."""
    state = next((raid for chapter in chapters(role.campaign, kind_of(stage)) for raid in chapter["raids"] if raid["id"] == stage), None)
    if not state or state["status"] == LOCKED:
        raise Refusal("Win the stage before it first.")
    if count < 1 or state["dailyCount"] + count > row_of(stage).raidDailyLimit:
        raise Refusal("That was all for today.")
    return row_of(stage)


def cost(row):
    return [Bonus(CURRENCY, FOOD, int(row.costStamina))]


def loot(role, row):
    """What a stage earns at the role's level, and what lies about there."""
    earns = tables.Hero_HeroLevelUpTemplateVO[role.properties[LEVEL]]
    box, mode = (row.dropItemBagCommon, ELITE_DAY) if kind_of(row.key) == ELITE else (row.dropItemBag, CAMPAIGN_DAY)
    return with_more(mode, [Bonus(EXP, 0, int(earns.raidExp)), Bonus(CURRENCY, SILVER, int(earns.raidCoin))]), draw(box)


@answer("CG_ATTACK_RAID")
def fight(role, ask):
    row, is_elite = find(role, ask.raidId), kind_of(ask.raidId) == ELITE
    role.pay(cost(row))
    number = int(row.npcGroupId if is_elite else row.battleInfos0)
    kind = battles.Kind.kEliteRaid if is_elite else battles.Kind.kRaid
    boss = int(row.modelId if is_elite else row.bossSymbolHelfImage)
    army = battles.led_by(boss, battles.strong_army(number, strength_at(ask.raidId)))
    battles.start(role, kind, army, lambda won: end(role, row, kind, won))


def strength_at(stage):
    """It grows evenly in each chapter."""
    steps, kind = STRENGTH[kind_of(stage)], kind_of(stage)
    chapter, stages = next((place, stages) for place, stages in enumerate(map(stages_of, plan(kind))) if stage in stages)
    return steps[chapter] + (steps[chapter + 1] - steps[chapter]) * (stages.index(stage) + 1) / len(stages)


def end(role, row, kind, won):
    star, rewards = 0, []
    if won:
        star = max(1, ALL - sum(health <= 0 for health in role.report.actCurHps))
        own = role.campaign["stages"].setdefault(row.key, fresh())
        own.update(star=max(star, own["star"]), fights=own["fights"] + 1)
        rewards = merge(sum(loot(role, row), []))
        role.add(rewards)
        learn_in_fight(role, sum(bonus.bonusCount for bonus in rewards if bonus.bonusType == EXP))
        advance(role, BATTLES)
        count_stages(role)
    battles.tell_result(role, kind, won, rewards, [row.key], showStar=won, star=star,
                        battleType=MAIN_STORY if kind == battles.Kind.kRaid else 0)


@answer("CG_SWIPE_RAID")
def sweep(role, ask):
    row = find(role, ask.raidId, ask.swipeCount)
    own = role.campaign["stages"].get(row.key)
    if not own or own["star"] < ALL or ask.swipeCount > row.raidSwipeCount:
        raise Refusal("Win it with three stars first.")
    role.pay(times(cost(row), ask.swipeCount))
    own["fights"] += ask.swipeCount
    fights = [loot(role, row) for _ in range(ask.swipeCount)]
    role.tell("GC_SWIPE_RESULT", swipeResultPiece=[
        {"count": number, "finishBonuses": earned, "battleDrops": found} for number, (earned, found) in enumerate(fights, 1)])
    rewards = [bonus for earned, found in fights for bonus in earned + found]
    role.add(rewards)  # the client hears of a new level after the result
    learn_in_fight(role, sum(bonus.bonusCount for bonus in rewards if bonus.bonusType == EXP))
    advance(role, BATTLES, ask.swipeCount)


@answer("CG_RESET_RAID")
def reset(role, ask):
    """Today's fights there begin anew."""
    own = role.campaign["stages"].get(ask.raidId)
    if not own or not own["fights"] or own["resets"] >= row_of(ask.raidId).resetTimes:
        raise Refusal("You cannot begin there anew.")
    prices = tables.Raid_RaidResetTemplateVO.values()
    role.pay([Bonus(CURRENCY, GOLD, next(int(row.cost) for row in prices if row.min <= own["resets"] <= row.max))])
    own.update(fights=0, resets=own["resets"] + 1)


# Boxes

@answer("CG_GET_RAID_BONUS")
def open_stage_box(role, ask):
    """A boss leaves one."""
    own = role.campaign["stages"].get(ask.raidId)
    box = vars(row_of(ask.raidId)).get("raidBonusBag") if own else None
    if not box or own["taken"]:
        raise Refusal("There is nothing to take.")
    own["taken"] = 1
    role.give(draw(box))


def passed_chapter(role, kind, key):
    """An open chapter, as the client knows it, and its row."""
    state = next((chapter for chapter in chapters(role.campaign, kind) if chapter["id"] == key), None) if kind in BOXES else None
    if not state:
        raise Refusal("You are not there yet.")
    return state, next(row for row in plan(kind) if row.key == key)


@answer("CG_GET_STAR_BONUS")
def open_star_box(role, ask):
    state, row = passed_chapter(role, ask.raidType, ask.chapter)
    box = next((box for place in range(BOXES[ask.raidType]) for star, box in [star_box(row, place)] if box and star == ask.star), None)
    if not box or [row.key, ask.star] in role.campaign["boxes"] or sum(raid["star"] for raid in state["raids"]) < ask.star:
        raise Refusal("There is nothing to take.")
    role.campaign["boxes"].append([row.key, ask.star])
    role.give(draw(box))


@answer("CG_FINISH_CHAPTER_BONUS")
def open_last_box(role, ask):
    """Only chapters of the elite campaign have one."""
    _, row = passed_chapter(role, ELITE, ask.chapterId)
    if row.key in role.campaign["ends"] or not is_passed(role.campaign, row):
        raise Refusal("There is nothing to take.")
    role.campaign["ends"].append(row.key)
    role.give(draw(row.passChapterBoxId))


# Guests

def visit(won):
    """{chapter: who sits there}. One comes a day, as soon as a chapter is finished."""
    finished = [row.key for row in plan(ELITE) if all(stage in won for stage in stages_of(row))]
    return {random.choice(finished): random.choice([*tables.Eliteraid_ForeignEnemyTemplateVO])} if finished else {}


def strength(chapter):
    """They are stronger in later chapters: the place in the guest's row."""
    rule = vars(tables.Eliteraid_ForeignEnemyAggressionRegulaTemplateVO[1])
    return next((place for place in range(3) if chapter <= rule[f"chapterRatioList_chapterIdHight{place}"]), 2)


@answer("CG_ATTACK_FOREIGN_ENEMY")
def drive_out(role, ask):
    guest = role.campaign["guests"].get(ask.chapterId)
    if not guest:
        raise Refusal("Nobody sits there.")
    place, row = strength(ask.chapterId), vars(tables.Eliteraid_ForeignEnemyTemplateVO[guest])
    army, food, type, id, least, most = (int(row[f"foreignEnemy_{part}{place}"])
                                         for part in ("npcId", "costFoodOfAttack", "bonusType", "bonusId", "countFloor", "countTop"))
    role.pay([Bonus(CURRENCY, FOOD, food)])

    def end(won):
        rewards = [Bonus(type, id, random.randint(least, most))] if won else []
        role.add(rewards)
        if won:
            role.campaign["guests"].pop(ask.chapterId, None)
        battles.tell_result(role, battles.Kind.kEliteRaid, won, rewards)
    battles.start(role, battles.Kind.kEliteRaid, battles.rival_army(role, army), end)
