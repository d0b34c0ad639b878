"""Fights, which the client plays from a record of both sides. One of a feature, against an army of the game's tables:

    battles.start(role, Kind.TOMB, battles.army(row.npcArmy), lambda won: end(role, row, won))

end() rewards the winner and tells the result. Who leaves a fight, or begins another one, has lost it: end() is called then, too."""
import hmac
import random
import re
import secrets
from types import SimpleNamespace

import wire
from game import Refusal, answer, tables
from rules.formations import place_of, strengthen
from rules.heroes import ATTACK, COLUMNS, DEFENCE, HEALTH, MAGIC_DEFENCE, power, properties
from rules.people import FIRST, known, listed_heroes, person

KINDS = (wire.ROOT / "script/brimvale/enum/kBattleSmallType.h").read_text(encoding="utf-8")
Kind = SimpleNamespace(**{name: number for number, name in enumerate(re.findall(r"^ {8}(\w+)", KINDS, re.M), 1)})  # as the client has them
DUEL, ARENA, SCORE_MATCH = Kind.DUEL, Kind.PVP_ARENA, Kind.CROSS_CONTEND_SCORE_MATCH
CHAMPIONSHIP = Kind.CROSS_CONTEND_CHAMPTIONSHIP_BATTLE
ATTACKER = 0
FIRST_MEMBER = 1  # of a company leads it
RESULTS = "GC_BATTLE_RESULT", "GC_CROSS_TEAM_BATTLE_RESULT"
RESERVE = 0.8  # of the power that a fight asks for, its army has
EMPTY = 2 * 2  # bytes that a signature and extraInfo take while there is nothing in them


def new_key(role):
    """Signs the role's fights until the next login."""
    role.battle_key = secrets.token_hex()
    return role.battle_key


def start(role, kind, enemy, end, own=None):
    """The role fights as the attacker, and end(won) tells what comes of it. Meanwhile role.report has what the client says of the
    fight, such as the health that is left. Each kind of fight has its own scenery, and may strengthen the role's own side."""
    lose_all(role)
    record = {"battleType": kind, "backGround": kind, "randomSeed": str(random.getrandbits(31)), "attackerAndDefender": [own or side(role), enemy]}
    role.fights[record["randomSeed"]] = end
    signed = wire.event("GC_BATTLE_VS_INFO", record)[wire.HEADER:-EMPTY]
    role.tell("GC_BATTLE_VS_INFO", **record, sign=hmac.new(role.battle_key.encode(), signed, "sha256").hexdigest())


def tell_result(role, kind, won, rewards=(), change=(), **more):
    """change: the role's rank or score before the fight, and now"""
    role.tell("GC_BATTLE_RESULT", battleSmallType=kind, victoryType=won, finishBonuses=rewards, extraInformation=change, **more)


def side(role):
    return {"battleUnits": [fighter(role, hero) for hero in role.heroes.values() if hero["column"]]}


def fighter(role, hero):
    values = {one["key"]: one["value"] for one in properties(hero)}
    strengthen(role, hero, values)
    return describe(hero["template"]) | {"postion": place_of(role, hero), "phyAtk": values[ATTACK], "phyDef": values[DEFENCE],
                                         "MagDef": values[MAGIC_DEFENCE], "hpMax": values[HEALTH], "hpCur": values[HEALTH]}


def describe(template):
    row = tables.Hero_HeroTemplateVO[template]
    return {"heroTemplateId": template, "quality": row.heroQuality, "skillIds": [row.attackSkillId]}


def party(leader):
    """Whom somebody brings who is made up."""
    return [known(leader), *random.Random(leader).sample(listed_heroes(), len(COLUMNS))]


def stand_in(role, person):
    """Who is made up has as many heroes as the role. Together they are as strong as he is said to be."""
    enemy, share = side(role), person["firstAtk"] / power(role.heroes)
    for unit, template in zip(enemy["battleUnits"], party(person["icon"])):
        unit |= describe(template)
        unit |= {value: int(unit[value] * share) for value in ("phyAtk", "phyDef", "MagDef", "hpMax", "hpCur")}
    return enemy


def army(number, share=1):
    """Enemies from the game's tables: the key of a package, and how strong they are, compared with what stands there."""
    npcs = [value for column, value in vars(tables.Npc_NpcPackageTemplateVO[number]).items() if column.startswith("npcs") and value]
    return {"battleUnits": [soldier(tables.Npc_NpcTemplateVO[int(npc)], place, share) for place, npc in enumerate(npcs, 1)]}


def soldier(row, place, share):
    health, attack, defence, magic = (max(1, int(value * share)) for value in (row.initHp, row.initAttack, row.initPhyDef, row.initMagDef))
    return {"postion": place, "heroOrNpc": 1, "heroTemplateId": row.key, "isLeader": row.key // 100 % 10 == FIRST_MEMBER,
            "quality": row.quality, "skillIds": [int(row.skill)],
            "phyAtk": attack, "phyDef": defence, "MagDef": magic, "hpMax": health, "hpCur": health}


def led_by(hero, army):
    """One of the heroes whom everybody knows stands in the place of the strongest. If there is no such hero, it is their own leader."""
    if hero in tables.Hero_HeroTemplateVO:
        strongest = max(army["battleUnits"], key=lambda unit: unit["hpMax"])
        strongest |= {"heroTemplateId": hero, "heroOrNpc": 0, "isLeader": 1}
    return army


def weigh(side):
    """How strong a side is, to compare it with others."""
    return sum(unit["phyAtk"] * unit["hpMax"] for unit in side["battleUnits"]) ** 0.5


def strong_army(number, strength):
    """The same people, but as strong as weigh() shall say: whoever comes too early loses."""
    return army(number, strength / weigh(army(number)))


def rival_army(role, number, share=0.5):
    """The same people, but as strong as the role, or a share of that: for features whose tables leave the strength to the player's."""
    return strong_army(number, share * weigh(side(role)))


def asking_army(role, number, asked):
    """The same people, for who has the power that the game tells him to have."""
    return rival_army(role, number, RESERVE * asked / power(role.heroes))


@answer("CG_CLIENT_BATTLE_RESULT")
def end(role, ask):
    """The client is believed, once for each fight."""
    tell = role.fights.pop(ask.randomSeed, None)
    if tell:
        role.report = ask
        tell(ask.winSide == ATTACKER)


@answer("CG_CLIENT_CROSS_BATTLE_RESULT")
def end_between_servers(role, ask):
    end(role, ask)


def lose_all(role):
    """Nobody sees the results of fights that were left."""
    words, role.report = role.events, None
    while role.fights:
        role.events = []
        role.fights.popitem()[1](False)
        words += [event for event in role.events if event[0] not in RESULTS]
    role.events = words


@answer("CG_BATTLE_CANCEL")
def cancel(role, ask):
    lose_all(role)
    role.tell("GC_BATTLE_CANCEL")


@answer("CG_START_DUEL")
def start_duel(role, ask):
    other = person(role.world, ask.roleId)
    if ask.roleId == role.id or not other:
        raise Refusal("There is nobody to fight with.")
    enemy = stand_in(role, other) if ask.roleId >= FIRST else side(role.world.load(ask.roleId))
    start(role, DUEL, enemy, lambda won: tell_result(role, DUEL, won))
