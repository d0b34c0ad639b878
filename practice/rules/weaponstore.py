"""What becomes of god weapons in storage: the handbook knows them, fragments make new ones, and simple ones can be sold."""
from game import CURRENCY, ITEM, SILVER, Bonus, Refusal, answer, tables
from rules import bags
from rules.quests import WEAPONS, advance
from rules.weapons import DARK_GOLD, remember, use_up

HANDBOOK = 1    # of god weapons; other things have one, too
FRAGMENTS = 21  # the bag


@answer("CG_GENERAL_HANDBOOK_INFO")
def show_handbook(role, ask):
    if ask.handbookType != HANDBOOK:
        raise Refusal("There is no such handbook.")
    remember(role)
    role.tell("GC_GENERAL_HANDBOOK_INFO", handbookType=HANDBOOK, haveTargetId=role.weapons["had"])


@answer("CG_GOD_WEAPON_DARK_GOLD_COMPOSITION")
def compose(role, ask):
    fragment = bags.find(role, FRAGMENTS, ask.itemIndex)["templateId"]
    row = tables.Item_ItemTemplateVO[fragment]
    role.pay([Bonus(ITEM, fragment, row.composeNeedCount)])
    role.tell("GC_GOD_WEAPON_DARK_GOLD_COMPOSITION", itemIndex=ask.itemIndex)
    role.give([Bonus(ITEM, row.composeTargetId, 1)])
    advance(role, WEAPONS)


@answer("CG_GOD_WEAPON_SALE")
def sell(role, ask):
    sold = use_up(role, ask.rebornItemIndex)
    if any(weapon["quality"] >= DARK_GOLD for weapon in sold):
        raise Refusal("Nobody could pay for such a weapon.")
    role.give([Bonus(CURRENCY, SILVER, sum(tables.Godweapon_GodWeaponStageTemplateVO[weapon["quality"]].saleGiveSilver for weapon in sold))])
