"""What fragments of heroes and equipment become. Fragments of other things stand with their features."""
from game import HERO, ITEM, Bonus, Refusal, answer, tables
from rules import bags

HEROES, EQUIPMENT = 53, 51  # kinds of fragments
EQUIPMENT_BAG = 3


def compose(role, fragment, kind, becomes, count):
    row = tables.Item_ItemTemplateVO.get(fragment)
    if not row or row.typeId != kind or not row.composeTargetId or count < 1:
        raise Refusal("Nothing can be made of that.")
    role.pay([Bonus(ITEM, fragment, row.composeNeedCount * count)])
    role.give([Bonus(becomes, row.composeTargetId, count)])


@answer("CG_BATCH_COMPOSITION_HERO")
def compose_heroes(role, ask):
    compose(role, ask.itemId, HEROES, HERO, ask.count)


@answer("CG_COMPOSITION_HERO")
def compose_hero(role, ask):
    compose(role, ask.itemId, HEROES, HERO, 1)


@answer("CG_BATCH_EQUIP_COMPOSITION")
def compose_equipment(role, ask):
    compose(role, bags.find(role, EQUIPMENT_BAG, ask.itemIndex)["templateId"], EQUIPMENT, ITEM, ask.count)


@answer("CG_EQUIP_COMPOSITION")
def compose_one(role, ask):
    compose(role, bags.find(role, EQUIPMENT_BAG, ask.itemIndex)["templateId"], EQUIPMENT, ITEM, 1)
