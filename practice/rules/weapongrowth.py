"""How god weapons grow: by others of their kind up to quality 6, and from dark gold on by levels, stars and the rows of others."""
from game import CURRENCY, ITEM, SILVER, Bonus, Refusal, answer, tables
from rules import weapons
from rules.quests import WEAPONS, advance
from rules.weapons import DARK_GOLD, changed, find, kind, practice, rows, use_up

HIGHEST_STAGE, HIGHEST_LEVEL, HIGHEST_STAR = 6, 6, 5
BEST_FODDER = 5  # for dark gold
MOST = 4         # weapons at a time


def eat(role, weapon, slots):
    """Uses these weapons up, and gives the experience that they bring."""
    others = [role.bags[weapons.BAG].get(slot) for slot in slots]
    best = BEST_FODDER if weapon["quality"] >= DARK_GOLD else weapon["quality"]
    if len(slots) > MOST or any(other is weapon or other and (kind(other) != kind(weapon) or other["quality"] > best) for other in others):
        raise Refusal("These weapons do not help this one.")
    stages = tables.Godweapon_GodWeaponStageTemplateVO
    eaten = use_up(role, slots)
    role.pay([Bonus(CURRENCY, SILVER, sum(int(stages[other["quality"]].costSilver) for other in eaten))])
    return sum(int(stages[other["quality"]].supportExp) + other.get("stageExp", 0) for other in eaten)


def find_dark(role, ask):
    weapon = find(role, ask.itemIndex, ask.uuid)
    if weapon["quality"] < DARK_GOLD:
        raise Refusal("Only weapons of dark gold do that.")
    return weapon


@answer("CG_GOD_WEAPON_UP_STAGE")
def raise_stage(role, ask):
    weapon = find(role, ask.itemIndex, ask.uuid)
    if weapon["quality"] >= HIGHEST_STAGE:
        raise Refusal("This weapon has its highest stage.")
    experience = weapon.get("stageExp", 0) + eat(role, weapon, ask.costSameTaxaItemIndex)
    while weapon["quality"] < HIGHEST_STAGE and experience >= (need := need_of_stage(weapon)):
        experience -= need
        weapon["quality"] += 1
        weapon["templateId"] += 1
        open_rows(weapon)
        rows(weapon)["trans"] = []
        advance(role, WEAPONS)
    weapon["stageExp"] = experience
    changed(role, weapon)


def need_of_stage(weapon):
    return int(tables.Godweapon_GodWeaponStageTemplateVO[weapon["quality"]].upStateNeedExp)


def open_rows(weapon):
    now = rows(weapon)["prop"]
    now += [weapons.EMPTY] * (int(tables.Godweapon_GodWeaponPropertySlotOpenTemplateVO[weapon["quality"]].openSlotCount) - len(now))


@answer("CG_GOD_WEAPON_DARK_GOLD_UP_LEVEL")
def raise_level(role, ask):
    weapon = find_dark(role, ask)
    level = weapon.get("darkGoldGodWeaponLevel", 0)
    if level >= HIGHEST_LEVEL:
        raise Refusal("This weapon has its highest level.")
    experience = weapon.get("darkGoldGodWeaponExp", 0) + eat(role, weapon, ask.costSameTaxaItemIndex)
    levels = tables.Godweapon_GodWeaponDarkGoldLevelTemplateVO
    while level < HIGHEST_LEVEL and experience >= (need := int(levels[weapon["quality"] * 100 + level].needExp)):
        experience -= need
        level += 1
    weapon |= {"darkGoldGodWeaponLevel": level, "darkGoldGodWeaponExp": experience}
    changed(role, weapon)


@answer("CG_GOD_WEAPON_DARK_GOLD_UP_STAR")
def add_star(role, ask):
    """Opens rows to practise, which have a property at once."""
    weapon = find_dark(role, ask)
    if weapon["starLv"] >= HIGHEST_STAR:
        raise Refusal("This weapon has all its stars.")
    stars, key = tables.Godweapon_GodWeaponDarkGoldStarTemplateVO, weapon["quality"] * 100 + weapon["starLv"] + 1
    fragment = int(tables.Item_ItemTemplateVO[weapon["templateId"]].compositionNeedItemIds)
    role.pay([Bonus(ITEM, fragment, int(stars[key].needFragmentCount))])
    weapon["starLv"] += 1
    while len(practice(weapon)["practise"]) < stars[key + 1].slotCount:
        practice(weapon)["practise"].append(weapons.draw_practice())
        practice(weapon)["practiseTrans"].append(weapons.EMPTY)
    changed(role, weapon)


@answer("CG_GOD_WEAPON_DARK_GOLD_INJECT")
def inject(role, ask):
    weapon, other = find_dark(role, ask), find(role, ask.eatItemIndex, ask.eatUuid)
    if other is weapon or kind(other) != kind(weapon) or other["quality"] >= weapon["quality"]:
        raise Refusal("This weapon cannot be injected.")
    if any(row[3] for row in weapons.filled(practice(weapon)["practise"])):
        raise Refusal("A practised weapon keeps its rows.")
    use_up(role, [ask.eatItemIndex])
    new = weapons.filled(rows(other)["prop"])
    rows(weapon).update(prop=new + [weapons.EMPTY] * (len(rows(weapon)["prop"]) - len(new)), trans=[])
    changed(role, weapon)
