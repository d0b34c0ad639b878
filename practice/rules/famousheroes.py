"""The battles of famous heroes: chapters of four stages, each with a prize for all of them."""
import random

from game import CURRENCY, EXP, FOOD, SILVER, Bonus, Part, Refusal, answer, tables
from rules import battles, counters
from rules.bags import draw
from rules.quests import FAMOUS, advance
from rules.role import LEVEL

FIGHTS = 20  # counter
LOCKED, OPEN, PASSED = range(3)
FIRST_STRENGTH, MORE_STRENGTH = 2400, 350  # of the enemies: a line of level 22 beats the first, one of level 60 the last


class Famous(Part):
    """The stages that were won, and the chapters whose prize was taken."""

    def new(self, role):
        return {"won": [], "taken": []}

    def tell(self, role, now):
        role.tell("GC_FAMOUS_RAID_DATA", chapters=[describe(now, row) for row in chapters(now)])

    def tell_change(self, role, before, now):
        for row in chapters(now):
            if row not in chapters(before) or describe(now, row) != describe(before, row):
                role.tell("GC_FAMOUS_CHAPTER_INFO", chapter=describe(now, row))


def stages(chapter):
    return [int(stage) for place in range(4) if (stage := getattr(chapter, f"raidIds{place}"))]


def is_passed(now, chapter):
    return all(stage in now["won"] for stage in stages(chapter))


def chapters(now):
    """Those that are open."""
    all = tables.Famous_FamousRaidChapterTemplateVO
    return [row for row in all.values() if not row.preChapterId or is_passed(now, all[row.preChapterId])]


def state(now, chapter, stage):
    """Who has won one may fight for the next, and again for those before it."""
    if stage in now["won"]:
        return PASSED
    return OPEN if all(before in now["won"] for before in stages(chapter) if before < stage) else LOCKED


def describe(now, chapter):
    return {"id": chapter.key, "passState": PASSED if is_passed(now, chapter) else OPEN, "boxBonusStatus": int(chapter.key in now["taken"]),
            "raids": [{"id": stage, "status": state(now, chapter, stage)} for stage in stages(chapter)]}


@answer("CG_ATTACK_FAMOUS_RAID")
def fight(role, ask):
    chapter = next((row for row in chapters(role.famous) if ask.raidId in stages(row)), None)
    if not chapter or state(role.famous, chapter, ask.raidId) == LOCKED:
        raise Refusal("Beat the one before him first.")
    stage = tables.Famous_FamousRaidTemplateVO[ask.raidId]
    counters.count(role, FIGHTS)
    role.pay([Bonus(CURRENCY, FOOD, int(stage.costFood))])
    strength = FIRST_STRENGTH + MORE_STRENGTH * [*tables.Famous_FamousRaidTemplateVO].index(stage.key)
    army = battles.strong_army(int(stage.npcGroupId), strength)
    battles.start(role, battles.Kind.kFamousRaid, battles.led_by(int(stage.modelId), army), lambda won: end(role, stage, won))


def end(role, stage, won):
    """Also a lost fight was one."""
    rewards = worth(role, stage) if won else []
    advance(role, FAMOUS)
    if won and stage.key not in role.famous["won"]:
        role.famous["won"].append(stage.key)
    role.add(rewards)
    battles.tell_result(role, battles.Kind.kFamousRaid, won, rewards)


def worth(role, stage):
    level, cells = tables.Hero_HeroLevelUpTemplateVO[role.properties[LEVEL]], vars(stage)
    gains = [*stage.bonuses("regiestBonusList"), Bonus(CURRENCY, SILVER, int(level.raidCoin * stage.passSilverFactor)),
             Bonus(EXP, 0, int(level.raidExp * stage.passExpFactor))]
    for place in range(3):
        kind, id, low, high = (int(cells[f"extralBonus_{part}{place}"]) for part in ("type", "id", "countLow", "countHight"))
        if kind:
            gains.append(Bonus(kind, id, random.randint(low, high)))
    return gains


@answer("CG_GET_RAID_BOX_BONUS")
def take_prize(role, ask):
    chapter = tables.Famous_FamousRaidChapterTemplateVO.get(ask.chapterId)
    if not chapter or ask.chapterId in role.famous["taken"] or not is_passed(role.famous, chapter):
        raise Refusal("There is nothing to take.")
    role.famous["taken"].append(ask.chapterId)
    role.give(draw(chapter.passBox))
