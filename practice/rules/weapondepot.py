"""The weapon depot: engines of war that are put together from pieces, and grow each time."""
import random

from game import Part, Refusal, answer, tables

PIECES, HIGHEST = 3, 10  # the bag, and a weapon's level


class Depot(Part):
    """How many there are of each piece, and {weapon: [level, experience]}."""

    def new(self, role):
        return {"pieces": {101: 3, 102: 2, 103: 2, 201: 1, 203: 1, 301: 2}, "weapons": {}}

    def tell(self, role, now):
        role.tell("GC_ID_TO_COUNT_BAG_INFO", id2CountBagType=PIECES,
                  id2CountInfo=[{"templateId": piece, "count": count} for piece, count in now["pieces"].items()])


def components(weapon):
    cells = vars(tables.Battlefield_WeaponDepotTemplateVO[weapon])
    return [int(cells[f"componentIds{place}"]) for place in range(6) if int(cells.get(f"componentIds{place}") or 0)]


def find_piece(role):
    """Who wins on the battlefield brings one home."""
    piece = random.choice([*tables.Battlefield_WeaponDepotComponentTemplateVO])
    role.depot["pieces"][piece] = role.depot["pieces"].get(piece, 0) + 1


def bonus_of_weapons(role, property):
    """What all that are built add to one of a hero's properties."""
    bonus = 0
    for weapon, (level, _) in role.depot["weapons"].items():
        times = float(tables.Battlefield_WeaponDepotLevelTemplateVO[weapon * 100 + level].levelUpPropertyCoefficient)
        bonus += tables.Battlefield_WeaponDepotTemplateVO[weapon].amends("properties", times).get(property, 0)
    return bonus


def describe(role, weapon):
    level, exp = role.depot["weapons"][weapon]
    return {"weaponId": weapon, "level": level, "curExp": exp}


@answer("CG_WEAPON_DEPOT_OPEN")
def show_depot(role, ask):
    role.tell("GC_WEAPON_DEPOT_OPEN", weaponInfo=[describe(role, weapon) for weapon in role.depot["weapons"]])


@answer("CG_WEAPON_DEPOT_ASSEMBLE")
def assemble(role, ask):
    row, own = tables.Battlefield_WeaponDepotTemplateVO.get(ask.templateId), role.depot
    level, exp = own["weapons"].get(ask.templateId, [0, 0])
    if not row or ask.count < 1 or level >= HIGHEST:
        raise Refusal("You cannot build that.")
    if any(own["pieces"].get(piece, 0) < ask.count for piece in components(row.key)):
        raise Refusal("You need more pieces.")
    for piece in components(row.key):
        own["pieces"][piece] -= ask.count
    exp += int(row.assembleGiveExp) * ask.count
    level = level or 1
    while level < HIGHEST and exp >= (need := need_of(row.key, level)):
        level, exp = level + 1, exp - need
    own["weapons"][row.key] = [level, exp]
    role.tell("GC_WEAPON_DEPOT_ASSEMBLE_UPDATE", weaponInfo=[describe(role, row.key)])


def need_of(weapon, level):
    """Experience for the next one."""
    return int(tables.Battlefield_WeaponDepotLevelTemplateVO[weapon * 100 + level].levelUpNeedExp)
