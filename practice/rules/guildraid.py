"""The guild's raid: chapters of four stages, whose enemies keep their wounds. All members fight through them together."""
import random
import time
from types import SimpleNamespace

from game import Bonus, Part, Refusal, Shared, answer, every, is_over, tables, today
from rules import battles, counters
from rules.guilds import VICE, guild_of, number_of, office_of
from rules.people import FIRST, NAMES, made_up, person
from rules.quests import GUILD_RAID, advance

LEFT, PURCHASES = 461, 22            # property: challenges left; counter
MOST, MORE = 5, 300                  # challenges, and seconds until there is one more
CONTRIBUTION, ITEMS = 7, 4           # currency; in a chapter's box
READY, TAKEN, NOT_PASSED = range(1, 4)
OPEN_BOX, EMPTY_BOX = 1, 2


class Raids(Shared):
    """{guild: how far it is}. The others of a guild have fought before the role came."""

    def new(self, world):
        return {number: {"chapter": 2, "begun": 2, "next": 2, "day": today(), "lost": {201: 1 << 40, 202: 1 << 40}, "hits": {},
                         "boxes": {101: {4 * place + 1: [2 + place % 4, made_up(one)["name"]] for place, one in enumerate(first_of(guild))}}}
                for number, guild in world.guilds.items()}


def first_of(guild):
    return [one for one in guild["members"] if one in range(FIRST, FIRST + len(NAMES))][:5]


class Raid(Part):
    def new(self, role):
        role.properties.setdefault(LEFT, MOST)
        return {"next": 0, "rewarded": [], "opened": {}}  # {stage: on which day its box was opened, in whatever guild}


def raid_of(role):
    guild_of(role)
    raid = role.world.raids.setdefault(number_of(role), Raids().new(role.world)[next(iter(role.world.guilds))])
    if raid["day"] != today():
        kept = {stage: opened for stage, opened in raid["boxes"].items() if tables.Guildraid_GuildRaidSessionTemplateVO[stage].chapter < raid["next"]}
        raid.update(day=today(), chapter=raid["next"], begun=raid["next"], lost={}, boxes=kept)
    return raid


def stages(chapter):
    return [row for row in tables.Guildraid_GuildRaidSessionTemplateVO.values() if row.chapter == chapter]


def lost(raid, stage):
    """What its enemy has lost. Those of earlier chapters are beaten."""
    return stage.totalHp if stage.chapter < raid["chapter"] else raid["lost"].get(stage.key, 0)


def is_won(raid, stage):
    return lost(raid, stage) >= stage.totalHp


def can_be_opened(raid, chapter):
    """The boxes of a chapter, when all who stand there are beaten."""
    return all(is_won(raid, stage) for stage in stages(chapter))


def has_opened(role, raid, stage):
    """Today, or ever if the guild was past its chapter when the day began."""
    day = role.raid["opened"].get(stage.key)
    return day == today() or day is not None and stage.chapter < raid.get("begun", raid["next"])


@every(10)
def recover(role):
    if role.properties[LEFT] < MOST and is_over(role.raid["next"], MORE):
        role.properties[LEFT] += 1
        role.raid["next"] = int(time.time()) + MORE


@answer("CG_OPEN_GUILD_RAID_PANEL")
def open_map(role, ask):
    raid, chapters = raid_of(role), tables.Guildraid_GuildRaidChapterTemplateVO
    current = stages(raid["chapter"])
    done = sum(min(1, lost(raid, stage) / stage.totalHp) for stage in current)
    passed = range(1, raid["chapter"])
    role.tell("GC_OPEN_GUILD_RAID_PANEL", chapterIds=[raid["chapter"] - 1 or 1, raid["chapter"]], nextRecoverCountTime=role.raid["next"],
              nextChapterId=raid["next"], currBattleChapter={"id": raid["chapter"], "rateOfProgress": int(100 * done / len(current))},
              receiveChapterBonus=any(chapter not in role.raid["rewarded"] for chapter in passed),
              receiveChapterTeamBonusId=[chapter for chapter in chapters if can_be_opened(raid, chapter)
                                         and not all(has_opened(role, raid, stage) for stage in stages(chapter))])


@answer("CG_OPEN_CHAPTER_PANEL")
def open_chapter(role, ask):
    raid = raid_of(role)

    def box(stage):
        return EMPTY_BOX if has_opened(role, raid, stage) else OPEN_BOX if can_be_opened(raid, ask.id) else 0
    role.tell("GC_OPEN_CHAPTER_PANEL", leftHps=[lost(raid, stage) for stage in stages(ask.id)],
              receiveState=[box(stage) for stage in stages(ask.id)])


@answer("CG_START_CHALLENGE")
def fight(role, ask):
    raid, stage = raid_of(role), tables.Guildraid_GuildRaidSessionTemplateVO.get(ask.missionId)
    if not stage or stage.chapter != raid["chapter"] or is_won(raid, stage) or role.properties[LEFT] < 1:
        raise Refusal("You cannot fight there now.")
    if role.properties[LEFT] == MOST:
        role.raid["next"] = int(time.time()) + MORE
    role.properties[LEFT] -= 1
    strength = 0.7 + 0.1 * (stages(stage.chapter).index(stage) + 1)  # beside the role's
    enemy = battles.stand_in(role, {"icon": stage.modelId, "firstAtk": strength * battles.power(role.heroes)})
    battles.start(role, battles.Kind.kGuildRaid, enemy, lambda won: end(role, stage, won))


def end(role, stage, won):
    """Who loses has hurt the enemy, too."""
    raid = raid_of(role)
    hurt = int(stage.totalHp * (0.4 if won else 0.25))
    raid["lost"][stage.key] = min(stage.totalHp, raid["lost"].get(stage.key, 0) + hurt)
    best, fights = raid["hits"].get(role.id, [0, 0])
    raid["hits"][role.id] = [max(best, hurt), fights + 1]
    rewards = [Bonus(1, CONTRIBUTION, int(stage.challengeContribute + stage.killContribute * is_won(raid, stage)))]
    role.add(rewards)
    advance(role, GUILD_RAID)
    battles.tell_result(role, battles.Kind.kGuildRaid, won, rewards)
    role.tell("GC_START_CHALLENGE", costHp=min(hurt, (1 << 31) - 1), leftHp=stage.totalHp - lost(raid, stage))
    if all(is_won(raid, other) for other in stages(stage.chapter)) and stages(stage.chapter + 1):
        raid["chapter"] += 1
        open_map(role, None)
    open_chapter(role, SimpleNamespace(id=stage.chapter))


@answer("CG_BUY_CHALLENGE_COUNT")
def buy(role, ask):
    if ask.count < 1:
        raise Refusal("You cannot buy that.")
    bought = role.counters.get(PURCHASES, 0)
    counters.count(role, PURCHASES, ask.count)
    prices = tables.Guildraid_GuildRaidBuyChallengeTemplateVO.values()
    cost = sum(row.costMoney for number in range(bought + 1, bought + ask.count + 1) for row in prices if row.minValue <= number <= row.maxValue)
    role.pay([Bonus(1, 1, int(cost))])
    role.properties[LEFT] += ask.count
    role.tell("GC_BUY_CHALLENGE_COUNT", leftChallengeCount=role.properties[LEFT])


@answer("CG_RESET_CHAPTER")
def choose_start(role, ask):
    if office_of(role) < VICE or not 1 <= ask.id <= raid_of(role)["chapter"]:
        raise Refusal("You cannot choose this chapter.")
    raid_of(role)["next"] = ask.id
    open_map(role, ask)


@answer("CG_OPEN_FINISH_CHAPTER_PANEL")
def show_first_victories(role, ask):
    raid = raid_of(role)
    role.tell("GC_OPEN_FINISH_CHAPTER_PANEL", bonusReceiveTypes=[
        TAKEN if chapter in role.raid["rewarded"] else READY if chapter < raid["chapter"] else NOT_PASSED
        for chapter in tables.Guildraid_GuildRaidChapterTemplateVO])


@answer("CG_RECEIVE_FIRST_PASS_CHAPTER")
def reward_first_victory(role, ask):
    if ask.id not in range(1, raid_of(role)["chapter"]) or ask.id in role.raid["rewarded"]:
        raise Refusal("There is nothing to take.")
    role.raid["rewarded"].append(ask.id)
    show_first_victories(role, ask)
    open_map(role, ask)
    box = tables.Dropgroup_AllDropBoxTemplateVO[tables.Guildraid_GuildRaidChapterTemplateVO[ask.id].firstPassDropBoxId]
    role.give(bonuses_of(box))


def bonuses_of(box):
    cells = vars(box)
    return [Bonus(int(cells[f"boxItems_bonusType{place}"]), int(cells[f"boxItems_bonusId{place}"]), int(cells[f"boxItems_bonusMinCount{place}"]))
            for place in range(ITEMS) if cells.get(f"boxItems_bonusId{place}")]


def boxes_of(stage):
    """How many of each kind, and how much is in one."""
    cells = vars(tables.Guildraid_GuildRaidBoxTemplateVO[stage.teamBoxId])
    return [(int(cells[f"boxes_totalCount{kind}"]), int(cells[f"boxes_bonusCount{kind}"])) for kind in range(5)]


@answer("CG_OPEN_TEAM_BOX_PANEL")
def show_boxes(role, ask):
    raid, stage = raid_of(role), tables.Guildraid_GuildRaidSessionTemplateVO.get(ask.missionId)
    if not stage:
        raise Refusal("There is no such stage.")
    opened = raid["boxes"].get(stage.key, {})
    role.tell("GC_OPEN_TEAM_BOX_PANEL", selfReceive=has_opened(role, raid, stage),
              boxs=[{"index": place, "boxId": kind, "playerName": name} for place, (kind, name) in opened.items()])


@answer("CG_PREVIEW_TEAM_BOX")
def preview_boxes(role, ask):
    kinds = [kind for kind, _ in raid_of(role)["boxes"].get(ask.missionId, {}).values()]
    role.tell("GC_PREVIEW_TEAM_BOX", openedBoxCounts=[kinds.count(kind) for kind in range(1, 6)])


@answer("CG_RECEIVE_TEAM_BOX_BONUS")
def open_box(role, ask):
    raid, stage = raid_of(role), tables.Guildraid_GuildRaidSessionTemplateVO.get(ask.missionId)
    kinds = boxes_of(stage) if stage else []
    if not stage or not can_be_opened(raid, stage.chapter) or has_opened(role, raid, stage) or not 0 <= ask.index < sum(count for count, _ in kinds):
        raise Refusal("You cannot open this box.")
    opened = raid["boxes"].setdefault(stage.key, {})
    if ask.index in opened:
        raise Refusal("Somebody else has opened this box.")
    taken = [kind for kind, _ in opened.values()]
    kind = random.choice([kind for kind, (count, _) in enumerate(kinds, 1) for _ in range(count - taken.count(kind))])
    opened[ask.index] = [kind, role.name]
    role.raid["opened"][stage.key] = today()
    show_boxes(role, ask)
    open_chapter(role, SimpleNamespace(id=stage.chapter))
    row = tables.Guildraid_GuildRaidBoxTemplateVO[stage.teamBoxId]
    role.give([Bonus(int(row.bonusType), int(row.bonusId), kinds[kind - 1][1])])


@answer("CG_MAX_DAMAGE_RANK_PANEL")
def show_damage(role, ask):
    raid = raid_of(role)
    others = {number: [int(9e6 * 0.9 ** place), 1 + place % 4] for place, number in enumerate(guild_of(role)["members"]) if number != role.id}
    order = sorted((others | raid["hits"]).items(), key=lambda one: -one[1][0])
    own, fights = raid["hits"].get(role.id, [0, 0])
    role.tell("GC_MAX_DAMAGE_RANK_PANEL", selfMaxDamage=own, selfAttackCount=fights,
              selfRank=next((rank for rank, (number, _) in enumerate(order, 1) if number == role.id), -1),
              rankCharacters=[{field: value for field, value in person(role.world, number).items()
                               if field in ("charId", "name", "icon", "quality", "level", "firstAtk")} | {
                                   "maxDamage": damage, "attackCount": count} for number, (damage, count) in order[:30]])
