"""Who wears which god weapon."""
from game import Refusal, answer, tables
from rules.weapons import BAG, can_wear, fit

WORN = 10  # where things lie that heroes wear, as the client calls it


@answer("CG_MOVE_ITEM")
def move(role, ask):
    weapon = role.bags[BAG].get(ask.fromIndex)
    if not weapon or {ask.fromBagId, ask.toBagId} != {BAG, WORN}:
        raise Refusal("You do not have this any more.")
    if ask.toBagId == WORN:
        put_on(role, weapon, ask.wearerIndex)
    elif weapon["weared"]:
        weapon["weared"] = False
    else:
        raise Refusal("Nobody wears this weapon.")
    fit(role)


def put_on(role, weapon, column):
    hero = next((hero for hero in role.heroes.values() if column and hero["column"] == column), None)
    if not hero or not can_wear(hero, weapon):
        raise Refusal("This hero cannot wear that.")
    if hero["level"] < tables.Godweapon_GodWeaponStageTemplateVO[weapon["quality"]].needHeroLevel:
        raise Refusal("This hero needs a higher level for that.")
    for other in role.bags[BAG].values():
        other["weared"] &= other["columnIndex"] != column
    weapon |= {"weared": True, "columnIndex": column}
