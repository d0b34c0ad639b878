"""Fights, which the client plays from a record of both sides."""
import hmac
import random
import secrets

import wire
from game import Refusal, answer, tables
from rules.formations import place_of, strengthen
from rules.heroes import ATTACK, COLUMNS, DEFENCE, HEALTH, MAGIC_DEFENCE, power, properties
from rules.people import FIRST, person

DUEL, ARENA, SCORE_MATCH, CHAMPIONSHIP = 1, 2, 5, 6  # kinds of fights, as the client knows them
ATTACKER = 0
HEROES = [country + hero for country in (61000, 62000, 63000, 64000) for hero in range(1, 11)]
EMPTY = 2 * 2  # bytes that a signature and extraInfo take while there is nothing in them


def new_key(role):
    """Signs the role's fights until the next login."""
    role.battle_key = secrets.token_hex()
    return role.battle_key


def start(role, kind, enemy, end):
    """The role fights as the attacker, and end(won) tells what comes of it. Each kind of fight has its own scenery."""
    record = {"battleType": kind, "backGround": kind, "randomSeed": str(random.getrandbits(31)), "attackerAndDefender": [side(role), enemy]}
    role.fights[record["randomSeed"]] = end
    signed = wire.event("GC_BATTLE_VS_INFO", record)[wire.HEADER:-EMPTY]
    role.tell("GC_BATTLE_VS_INFO", **record, sign=hmac.new(role.battle_key.encode(), signed, "sha256").hexdigest())


def tell_result(role, kind, won, rewards=(), change=()):
    """change: the role's rank or score before the fight, and now"""
    role.tell("GC_BATTLE_RESULT", battleSmallType=kind, victoryType=won, finishBonuses=rewards, extraInformation=change)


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


def stand_in(role, person):
    """Who is made up has as many heroes as the role. Together they are as strong as he is said to be."""
    enemy, leader, share = side(role), person["icon"], person["firstAtk"] / power(role.heroes)
    for unit, template in zip(enemy["battleUnits"], [leader, *random.Random(leader).sample(HEROES, len(COLUMNS))]):
        unit |= describe(template)
        unit |= {value: int(unit[value] * share) for value in ("phyAtk", "phyDef", "MagDef", "hpMax", "hpCur")}
    return enemy


@answer("CG_CLIENT_BATTLE_RESULT")
def end(role, ask):
    """The client is believed, once for each fight."""
    tell = role.fights.pop(ask.randomSeed, None)
    if tell:
        tell(ask.winSide == ATTACKER)


@answer("CG_BATTLE_CANCEL")
def cancel(role, ask):
    role.fights.clear()
    role.tell("GC_BATTLE_CANCEL")


@answer("CG_START_DUEL")
def start_duel(role, ask):
    other = person(role.world, ask.roleId)
    if ask.roleId == role.id or not other:
        raise Refusal("There is nobody to fight with.")
    enemy = stand_in(role, other) if ask.roleId >= FIRST else side(role.world.load(ask.roleId))
    start(role, DUEL, enemy, lambda won: tell_result(role, DUEL, won))
