"""God weapons: what they are made of, and who wears them. The rules of each part of the feature stand in files of their own, such as
weaponwear.py. A rule finds a weapon, changes it and says so:

    weapon = find(role, ask.itemIndex, ask.uuid)
    rows(weapon)["trans"] = [draw_row(weapon["quality"]), EMPTY]
    changed(role, weapon)"""
import random

from game import Part, Refusal, tables
from rules import bags
from rules.heroes import gain, settler

BAG = 11
SWORD, HAMMER, BOW, STAFF = 50000, 50100, 50200, 50300  # and the quality from 1 to 9
DARK_GOLD, COLOURED_GOLD, ATLAS = 7, 8, 9               # qualities from which on they are that, or fit for the atlas
EMPTY = 0                                               # a row without a property; others are [property, grade, value]
GRADES = "white", "green", "blue", "purple", "orange", "red", "gold"
ORANGE, RED = 4, 5
PER_ROW, PER_ORANGE_ROW = 6000, 28_000                  # what rows add to the score
WHOLE = 10_000                                          # shares are told in ten-thousandths


class Weapons(Part):
    """Enough to stage up, refine, compose and fill the atlas."""

    things = {30: 200, 31: 500, 32: 500, 40: 200, 72: 200,
              **{SWORD + quality: 5 for quality in range(1, 6)}, SWORD + 7: 1, SWORD + 8: 1, SWORD + 9: 3, HAMMER + 4: 1, BOW + 4: 1,
              STAFF + 4: 1, **{kind + weapon: 120 for kind in (52400, 52700, 52800, 52900) for weapon in range(1, 5)}}

    def new(self, role):
        """The kinds that the role has had: see remember()"""
        return {"had": []}


# What a weapon is made of

def begin(weapon):
    """What a new one has. From dark gold on, all its rows are orange, and there is one to practise."""
    quality = tables.Item_ItemTemplateVO[weapon["templateId"]].quality
    count = tables.Godweapon_GodWeaponPropertySlotOpenTemplateVO[quality].openSlotCount
    dark = quality >= DARK_GOLD
    weapon |= {"quality": quality, "weared": False, "columnIndex": -1, "starLv": 0, "extraInfo": {"gwSlots": {
        "prop": [draw_row(quality, ORANGE) for _ in range(count)] if dark else [draw_row(quality)] + [EMPTY] * (count - 1), "trans": []}}}
    if dark:
        weapon["extraInfo"]["bgSlot"] = {"practise": [draw_practice()], "practiseTrans": [EMPTY]}
    rate(weapon)


bags.beginnings[BAG] = begin


def rows(weapon):
    """Its rows, `prop`, and those that wait to be taken, `trans`."""
    return weapon["extraInfo"]["gwSlots"]


def practice(weapon):
    """The same of rows to practise, from dark gold on: `practise` and `practiseTrans`."""
    return weapon["extraInfo"]["bgSlot"]


def filled(list):
    return [row for row in list if row != EMPTY]


def draw_row(quality, grade=None):
    table = tables.Godweapon_GodWeaponTransmutePropertyTemplateVO
    chances = tables.Godweapon_GodWeaponTransmuteQualityRatioTemplateVO[quality]
    if grade is None:
        grade = random.choices(range(5), [chances.whiteRatio, chances.greenRatio, chances.blueRatio, chances.purple, chances.orange])[0]
    return draw_value(table[random.choice([*table])], grade)


def draw_practice(way=1):
    """For oil or, the second way, for red stones. The last number is how far it was practised."""
    table = tables.Godweapon_GodWeaponDarkGoldPropertyTemplateVO
    chances = vars(tables.Godweapon_GodWeaponDarkGoldPropertyRatioTemplateVO[way])
    grade = random.choices(range(7), [chances[f"passives{grade}"] for grade in range(7)])[0]
    return draw_value(table[random.choice([*table])], grade) + [0]


def draw_value(property, grade):
    low, high = (vars(property)[f"{GRADES[grade]}{end}"] for end in ("Low", "Height"))
    whole = WHOLE if is_share(property) else 1
    return [property.key, grade, random.randint(round(low * whole), round(high * whole))]


def steps(row):
    """How practice strengthens the property of this row."""
    code = tables.Godweapon_GodWeaponDarkGoldPropertyTemplateVO[row[0]].amendType
    return next(steps for steps in tables.Godweapon_GodWeaponTransmuteSeniorTemplateVO.values() if steps.amendType == code)


def is_share(property):
    return property.amendFullValue < 1


def worth(list, table):
    """Each row, by how near it is to the best."""
    return sum(value / (WHOLE if is_share(table[key]) else 1) / table[key].amendFullValue * PER_ROW for key, _, value, *_ in filled(list))


def score(weapon, prop, practise=()):
    base = tables.Godweapon_GodWeaponStageTemplateVO[weapon["quality"]].baseScore
    high = sum(row[1] >= ORANGE for row in filled(prop))
    return round(base + max(0, len(filled(prop)) - 1) * PER_ROW + worth(prop, tables.Godweapon_GodWeaponTransmutePropertyTemplateVO)
                 + high * PER_ORANGE_ROW + worth(practise, tables.Godweapon_GodWeaponDarkGoldPropertyTemplateVO))


def rate(weapon):
    """Its scores, now and with what waits."""
    extra, now = weapon["extraInfo"], rows(weapon)
    practised = extra.get("bgSlot", {"practise": [], "practiseTrans": []})
    waiting = [new or old for old, new in zip(practised["practise"], practised["practiseTrans"])]
    weapon["score"] = score(weapon, now["prop"], practised["practise"])
    weapon["openPropertySlot"] = len(now["prop"])
    extra["transScore"] = score(weapon, now["trans"], practised["practise"]) if filled(now["trans"]) else 0
    extra["bgScore"] = score(weapon, now["prop"], waiting)


def gives(weapon):
    """What its wearer gets, as Row.amends() has it."""
    quality, level, star = weapon["quality"], weapon.get("darkGoldGodWeaponLevel", 0), weapon["starLv"]
    if quality < DARK_GOLD:
        yield tables.Godweapon_GodWeaponStageTemplateVO[quality].amends("stageBaseAmend")
    else:
        yield tables.Godweapon_GodWeaponDarkGoldLevelTemplateVO[quality * 100 + level].amends("redRefineAmend")
        yield tables.Godweapon_GodWeaponDarkGoldStarTemplateVO[quality * 100 + star + 1].amends("redRefineAmend")
    for list, table in ((rows(weapon)["prop"], tables.Godweapon_GodWeaponTransmutePropertyTemplateVO),
                        (weapon["extraInfo"].get("bgSlot", {}).get("practise", []), tables.Godweapon_GodWeaponDarkGoldPropertyTemplateVO)):
        for key, _, value, *_ in filled(list):
            yield {table[key].amendType: value / (WHOLE if is_share(table[key]) else 1)}
    for row in filled(weapon["extraInfo"].get("bgSlot", {}).get("practise", [])):
        yield {steps(row).amendType: steps(row).amendLvValue * row[3]}
    red = sum(row[1] == RED for row in filled(rows(weapon)["prop"]))
    tiers = [row for row in tables.Godweapon_GodWeaponRedRefineTemplateVO.values() if row.needPropertyCount <= red]
    if tiers:
        yield tiers[-1].amends("redRefineAmend")
    titles = [row for row in tables.Godweapon_GodWeaponTitleAndAmendTemplateVO.values()
              if row.needOpenSlotCount <= len(filled(rows(weapon)["prop"]))]
    if titles:
        yield titles[-1].amends("amendOfTitle")


# Weapons of a role

def find(role, slot, uuid):
    weapon = role.bags[BAG].get(slot)
    if not weapon or weapon["uuid"] != uuid:
        raise Refusal("You do not have this weapon any more.")
    return weapon


def kind(weapon):
    return tables.Item_ItemTemplateVO[weapon["templateId"]].typeId


def changed(role, weapon):
    """Whoever refines waits for an answer, also when all is as it was: so something always differs."""
    weapon["extraInfo"]["turn"] = weapon["extraInfo"].get("turn", 0) + 1
    rate(weapon)
    fit(role)
    for follow in followers:
        follow(role)


followers = []  # functions of the role: what else depends on its weapons


def remember(role):
    """The handbook has all kinds of weapons that the role has ever had."""
    role.weapons["had"] = sorted({*role.weapons["had"], *(weapon["templateId"] for weapon in role.bags[BAG].values())})


# Who needs weapons where they are: functions of the role that give their slots
needed = [lambda role: {slot for slot, weapon in role.bags[BAG].items() if weapon["weared"]}]


def use_up(role, slots):
    """Takes these weapons away, and gives them."""
    if not slots or len(set(slots)) != len(slots) or any(slot not in role.bags[BAG] for slot in slots):
        raise Refusal("Choose weapons that you have.")
    if any(set(slots) & need(role) for need in needed):
        raise Refusal("One of these weapons is still needed.")
    remember(role)
    return [role.bags[BAG].pop(slot) for slot in slots]


def can_wear(hero, weapon):
    is_known = weapon["templateId"] in tables.Item_ItemTemplateVO  # the game may have lost it
    return is_known and tables.Hero_HeroTemplateVO[hero["template"]].godWeaponItemType == kind(weapon)


@settler
def fit(role):
    """A column's weapon strengthens the hero who stands there. If he can't wear it, it comes off."""
    there = {hero["column"]: hero for hero in role.heroes.values() if hero["column"]}
    worn = {}
    for weapon in role.bags[BAG].values():
        column = weapon["columnIndex"]
        if weapon["weared"] and column in there and can_wear(there[column], weapon):
            worn[column] = weapon
        else:
            weapon |= {"weared": False, "columnIndex": -1}
    for hero in role.heroes.values():
        weapon = worn.get(hero["column"])
        if weapon:
            gain(hero, "weapon", *gives(weapon))
            hero["weapon"] = weapon["uuid"]
        else:
            hero.pop("weapon", None)
            hero.get("gains", {}).pop("weapon", None)
