"""Challenge platforms. Who beats a platform's guardian may come back, and stand there until somebody beats him or the race is over."""
import time

from game import ITEM, Bonus, Part, Refusal, Shared, answer, every, is_over, tables
from rules import battles
from rules.bags import draw
from rules.counters import count, left
from rules.people import FIRST, NAMES, made_up, person

REWARDS = 94       # counter
DROP = 73          # item that standing there earns
RACE, REST = 1, 2  # states
GUARDIAN, OWNER = 1, 2
PAUSE = 30         # seconds after a lost fight with an owner
NOBODY = 0


class Platforms(Shared):
    """{platform: who stands there, whether there is a race, and until when}"""

    def new(self, world):
        now = int(time.time())
        return {key: {"owner": FIRST + place if place % 2 else NOBODY, "state": RACE, "until": now + min(300 + 20 * place, row.stageRaceTime)}
                for place, (key, row) in enumerate(tables.Match_StageInfoTemplateVO.items())}

    def tell_change(self, role, before, now):
        for key in now.keys() & before.keys():
            if now[key] != before[key]:
                tell_platform(role, key)
                if now[key]["owner"] not in (NOBODY, before[key]["owner"]):
                    one = person(role.world, now[key]["owner"])
                    role.tell("GC_GET_STAGE_OWNER", ownerName=one["name"], templateId=key, quality=one["quality"])


class Race(Part):
    """The platforms whose guardian the role has beaten, and when it may attack an owner again."""

    def new(self, role):
        return {"open": [], "pause": 0}


@every(5)
def go_on(role):
    """Races and pauses follow each other. Who stands on a platform at the end of a race is paid by the minute."""
    world = role.world
    world.platforms = {key: world.platforms.get(key, new) for key, new in Platforms().new(world).items()}  # the game may have others now
    for key, platform in world.platforms.items():
        row = tables.Match_StageInfoTemplateVO[key]
        if not is_over(platform["until"], {RACE: row.stageRaceTime, REST: row.stageRestTime}[platform["state"]]):
            continue
        if platform["state"] == RACE:
            owner = world.load(platform["owner"]) if platform["owner"] < FIRST else None
            if owner:
                owner.give(rewards_of(row))
            platform |= {"state": REST, "until": int(time.time()) + row.stageRestTime, "owner": NOBODY}
        else:
            platform |= {"state": RACE, "until": int(time.time()) + row.stageRaceTime, "owner": FIRST + key % len(NAMES)}


def rewards_of(row):
    return [Bonus(ITEM, DROP, row.dropNum), *draw(row.randomDropId)]


def owned(role):
    """0: none"""
    return next((key for key, platform in role.world.platforms.items() if platform["owner"] == role.id), 0)


@answer("CG_LEITAI_PANEL")
def open_panel(role, ask):
    role.tell("GC_LEITAI_PANEL", cdTime=role.race["pause"] * 1000, extraInfo={"myStage": owned(role)},
              stageObjectInfo=[{"id": key, "ifOpen": key in role.race["open"]} for key in role.world.platforms])


def tell_platform(role, key):
    platform = role.world.platforms[key]
    one = person(role.world, platform["owner"]) if platform["owner"] else None
    owner = one and {"roleUUID": one["charId"], "hairImg": one["icon"]} | {
        field: one[field] for field in ("name", "level", "icon", "firstAtk", "quality")}
    role.tell("GC_RESPONSE_LEITAI_INFO", roleInfo=owner, stageInfo={
        "templateId": key, "raceState": platform["state"], "endTime": platform["until"] * 1000, "ownerId": platform["owner"]})


@answer("CG_REQUEST_LEITAI_INFO")
def open_platform(role, ask):
    if ask.templateId not in role.world.platforms:
        raise Refusal("There is no such platform.")
    tell_platform(role, ask.templateId)


@answer("CG_GET_STAGE_OWNER")
def take(role, ask):
    platform = role.world.platforms.get(ask.templateId)
    if not platform or platform["state"] != RACE or platform["owner"] or ask.templateId not in role.race["open"] or owned(role):
        raise Refusal("You cannot stand there now.")
    platform["owner"] = role.id


@answer("CG_VS_STAGE_OWNER")
def fight(role, ask):
    platform = role.world.platforms.get(ask.templateId)
    if not platform or platform["state"] != RACE:
        raise Refusal("There is no race on this platform now.")
    if ask.battleType == GUARDIAN:
        if not left(role, REWARDS):
            raise Refusal("You have no rewards left today.")
        row = tables.Match_StageInfoTemplateVO[ask.templateId]
        army = battles.asking_army(role, row.npcIndexId, int(row.recommentApk))
        return battles.start(role, battles.Kind.kMatchPve, army, lambda won: end_guardian(role, ask.templateId, won))
    owner = platform["owner"]
    if ask.templateId not in role.race["open"] or owner in (NOBODY, role.id) or role.race["pause"] > time.time() or owned(role):
        raise Refusal("You cannot fight for this platform now.")
    enemy = battles.stand_in(role, made_up(owner)) if owner >= FIRST else battles.side(role.world.load(owner))
    battles.start(role, battles.Kind.kMatchPvp, enemy, lambda won: end(role, ask.templateId, owner, won))


def end_guardian(role, key, won):
    rewards = []
    if won:
        count(role, REWARDS)
        rewards = rewards_of(tables.Match_StageInfoTemplateVO[key])
        role.add(rewards)
        if key not in role.race["open"]:
            role.race["open"].append(key)
    battles.tell_result(role, battles.Kind.kMatchPve, won, rewards)
    open_panel(role, None)


def end(role, key, owner, won):
    """Somebody may have been faster."""
    if not won:
        role.race["pause"] = int(time.time()) + PAUSE
    elif role.world.platforms[key]["owner"] == owner:
        role.world.platforms[key]["owner"] = role.id
    battles.tell_result(role, battles.Kind.kMatchPvp, won)
    open_panel(role, None)
