"""What fragments of heroes and equipment become. Fragments of other things stand with their features."""
from game import HERO, ITEM, Bonus, Refusal, answer, tables
from rules import bags
from rules.heroes import join

HEROES, EQUIPMENT = 53, 51  # kinds of fragments
EQUIPMENT_BAG = 3


def use_up(role, fragment, kind, count):
    """Gives back what they become."""
    row = tables.Item_ItemTemplateVO.get(fragment)
    if not row or row.typeId != kind or not row.composeTargetId or count < 1:
        raise Refusal("Nothing can be made of that.")
    role.pay([Bonus(ITEM, fragment, row.composeNeedCount * count)])
    return row.composeTargetId


@answer("CG_BATCH_COMPOSITION_HERO")
def compose_heroes(role, ask):
    compose_hero(role, ask, ask.count)


@answer("CG_COMPOSITION_HERO")
def compose_hero(role, ask, count=1):
    """Also one who is there already."""
    hero = use_up(role, ask.itemId, HEROES, count)
    join(role, hero, count)
    role.tell("GC_GAIN_ITEM_POPUP", gainItems=[Bonus(HERO, hero, count)])


@answer("CG_BATCH_EQUIP_COMPOSITION")
def compose_equipment(role, ask):
    compose_one(role, ask, ask.count)


@answer("CG_EQUIP_COMPOSITION")
def compose_one(role, ask, count=1):
    fragment = bags.find(role, EQUIPMENT_BAG, ask.itemIndex)["templateId"]
    role.give([Bonus(ITEM, use_up(role, fragment, EQUIPMENT, count), count)])
