"""Refining of god weapons: their rows, and from dark gold on those to practise. A result waits until the player takes it."""
import random

from game import CURRENCY, GOLD, ITEM, Bonus, Refusal, answer, tables
from rules import bags, weapons
from rules.weaponrewards import refined
from rules.weapons import COLOURED_GOLD, DARK_GOLD, EMPTY, ORANGE, RED, changed, draw_practice, draw_row, filled, find, practice, rows
from rules.weaponstore import FRAGMENTS

OIL = [Bonus(ITEM, 40, 5)]
LOCK = Bonus(CURRENCY, GOLD, 50)  # for each row that stays
PURPLE = 3
PLAIN, FINE, RED_STONES = 1, 2, 8  # what refining a single row costs
CASTING = 4
CASTABLE = 3                       # the least quality for casting, and for single rows
RED_QUALITY, RED_SCORE = 6, 260_000
LUCK = 0.1                         # how often red stones bring the best that there is


def costs():
    return tables.Godweapon_GodWeaponCostTemplateVO


def find_row(list, index):
    if index not in range(len(list)) or list[index] == EMPTY:
        raise Refusal("This row has no property yet.")
    return list[index]


# All rows

@answer("CG_GOD_WEAPON_TRANSMUTATION")
def refine_all(role, ask):
    weapon = find(role, ask.itemIndex, ask.uuid)
    now, locked = rows(weapon)["prop"], set(ask.lockedIndex)
    for index in locked:
        find_row(now, index)
    if len(locked) == len(filled(now)):
        raise Refusal("There is no row to refine.")
    role.pay(OIL + [LOCK._replace(bonusCount=LOCK.bonusCount * len(locked))])
    rows(weapon)["trans"] = [row if index in locked or row == EMPTY else draw_row(weapon["quality"]) for index, row in enumerate(now)]
    refined(role)
    changed(role, weapon)


@answer("CG_GOD_WEAPON_TRANSMUTATION_REPLACE")
def take(role, ask):
    weapon = find(role, ask.itemIndex, ask.uuid)
    if not rows(weapon)["trans"]:
        raise Refusal("No result waits.")
    rows(weapon).update(prop=rows(weapon)["trans"], trans=[])
    changed(role, weapon)


@answer("CG_GOD_WEAPON_CLEAR_TRANSMUTATION")
def drop(role, ask):
    """Also when there is nothing to drop."""
    weapon = find(role, ask.itemIndex, ask.uuid)
    rows(weapon)["trans"] = []
    changed(role, weapon)


@answer("CG_GOD_WEAPON_CAST")
def cast(role, ask):
    weapon = find(role, ask.itemIndex, ask.uuid)
    now = rows(weapon)["prop"]
    if weapon["quality"] < CASTABLE or EMPTY not in now:
        raise Refusal("This weapon has no row to cast.")
    role.pay([price for cost in costs().values() if (cost.costCatalog, cost.extraParam) == (CASTING, now.count(EMPTY))
              for price in cost.bonuses("costBonus")])
    now[now.index(EMPTY)] = draw_row(weapon["quality"])
    rows(weapon)["trans"] = []
    refined(role)
    changed(role, weapon)


# One row

@answer("CG_GOD_WEAPON_REFINE_ROW")
def refine_row(role, ask):
    weapon = find(role, ask.itemIndex, ask.uuid)
    now = rows(weapon)["prop"]
    find_row(now, ask.rowIndex)
    if weapon["quality"] < CASTABLE or ask.refineType not in (PLAIN, FINE):
        raise Refusal("This weapon cannot be refined so.")
    cost = costs()[ask.refineType]
    role.pay(cost.bonuses("costBonus"))
    chance = random.uniform(0, 100)
    grade = ORANGE if chance < cost.refineOrangeRatio else PURPLE if chance < cost.refineOrangeRatio + cost.refinePurpleRatio else None
    rows(weapon)["trans"] = [draw_row(weapon["quality"], grade) if index == ask.rowIndex else row for index, row in enumerate(now)]
    refined(role)
    changed(role, weapon)


@answer("CG_GOD_WEAPON_RED_REFINE")
def refine_red(role, ask):
    """The row keeps its property and is red at once."""
    weapon = find(role, ask.itemIndex, ask.uuid)
    now = rows(weapon)["prop"]
    key, grade, *_ = find_row(now, ask.rowIndex)
    if weapon["quality"] < RED_QUALITY or weapon["score"] < RED_SCORE or grade < ORANGE:
        raise Refusal("Red stones would harm this weapon.")
    role.pay(costs()[RED_STONES].bonuses("costBonus"))
    lucky = random.random() < LUCK
    new = [weapons.draw_value(tables.Godweapon_GodWeaponTransmutePropertyTemplateVO[key], RED) for _ in range(50 if lucky else 1)]
    now[ask.rowIndex] = max(new)
    role.tell("GC_GOD_WEAPON_RED_REFINE", isBoom=lucky, propertyType=1)
    refined(role)
    changed(role, weapon)


# Rows to practise

def find_practised(role, ask, least=DARK_GOLD):
    weapon = find(role, ask.itemIndex, ask.uuid)
    if weapon["quality"] < least:
        raise Refusal("This weapon has no rows to practise.")
    find_row(practice(weapon)["practise"], ask.rowIndex)
    return weapon


@answer("CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION")
def refine_practice(role, ask):
    weapon = find_practised(role, ask)
    way = tables.Godweapon_GodWeaponDarkGoldPropertyRatioTemplateVO.get(ask.refineType)
    if not way:
        raise Refusal("There is no such stone.")
    role.pay(way.bonuses("bonusInfo"))
    practice(weapon)["practiseTrans"][ask.rowIndex] = draw_practice(ask.refineType)
    refined(role)
    changed(role, weapon)


@answer("CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION_CONFIRM")
def take_practice(role, ask):
    """How far the row was practised stays."""
    weapon = find_practised(role, ask)
    now, waiting = practice(weapon)["practise"], practice(weapon)["practiseTrans"]
    *new, _ = find_row(waiting, ask.rowIndex)
    now[ask.rowIndex], waiting[ask.rowIndex] = [*new, now[ask.rowIndex][-1]], EMPTY
    changed(role, weapon)


@answer("CG_GOD_WEAPON_COLORED_GOLD_TRANSMUTATION_UP")
def practise(role, ask):
    """Each fragment of a dark weapon is a step."""
    weapon = find_practised(role, ask, COLOURED_GOLD)
    row = practice(weapon)["practise"][ask.rowIndex]
    if ask.uplevel < 1 or row[3] + ask.uplevel > weapons.steps(row).amendLevel:
        raise Refusal("This row cannot be practised so far.")
    fragment = tables.Item_ItemTemplateVO.get(ask.costItemTemplateIds)
    if not fragment or fragment.quality != DARK_GOLD or bags.BAGS.get(fragment.typeId) != FRAGMENTS:
        raise Refusal("This row wants fragments of dark weapons.")
    role.pay([Bonus(ITEM, ask.costItemTemplateIds, ask.uplevel)])
    row[3] += ask.uplevel
    refined(role)
    changed(role, weapon)
