"""The atlas: halls where god weapons rest and help all heroes. Fragments raise a hall's star, as far as the stars of its weapons allow."""
from game import CURRENCY, GOLD, ITEM, Bonus, Part, Refusal, answer, tables
from rules import bags, weapons
from rules.heroes import gain_all, settler
from rules.weapons import BAG
from rules.weaponstore import FRAGMENTS

FREE = -1         # a place without a weapon
BRIGHT = 8        # the least quality of fragments that halls take
HIGHEST = 10
PUT_IN, TAKE_OUT = 1, 2
RESET = [Bonus(CURRENCY, GOLD, 100)]


class Atlas(Part):
    """{hall: the slots of its weapons, its star and how high that can be, the fragments fed to this star, and all that were fed}"""

    def new(self, role):
        return {hall: {"weapons": [FREE] * row.needGodWeaponCount, "star": 0, "most": 0, "fed": 0, "all": {}}
                for hall, row in tables.Godweapon_GodWeaponAtlasListTemplateVO.items()}

    def tell(self, role, now):
        role.tell("GC_UPDATE_GOD_WEAPON_ATLAS_INFO", godWeaponAtlasMsgInfo=[
            {"atlasId": number, "slot": hall["weapons"], "activate": FREE not in hall["weapons"], "star": hall["star"], "maxStar": hall["most"],
             "costFragmentCount": hall["fed"], "bonusInfos": returned(hall)} for number, hall in now.items()])


def returned(hall):
    return [Bonus(ITEM, fragment, count) for fragment, count in hall["all"].items()]


def find(role, number):
    if number not in role.atlas:
        raise Refusal("There is no such hall.")
    return role.atlas[number]


def star(number, which):
    return tables.Godweapon_GodWeaponAtlasTemplateVO[number * 10_000 + which]


@settler
def settle(role):
    """What the weapons in the halls allow, and what the halls give."""
    gains = []
    for number, hall in role.atlas.items():
        hall["most"] = 0
        if FREE not in hall["weapons"]:
            hall["most"] = min(HIGHEST, 1 + min(role.bags[BAG][slot]["starLv"] for slot in hall["weapons"]))
            gains += gives(number, hall)
    gain_all(role, "atlas", *gains)


def gives(number, hall):
    reached = min(hall["star"], hall["most"])
    for which in range(reached + 1):
        row = star(number, which)
        yield row.amends("onceAttribute", hall["fed"] if which == hall["star"] else row.costFragmentCount)
    yield star(number, reached).amends("upgradeExtraAttribute")


def resting(role):
    return {slot for hall in role.atlas.values() for slot in hall["weapons"]} - {FREE}


weapons.needed.append(resting)
weapons.followers.append(settle)


@answer("CG_GOD_WEAPON_ATLAS_SLOT_OPERATION")
def move(role, ask):
    there, weapon = find(role, ask.atlasId)["weapons"], weapons.find(role, ask.itemIndex, ask.uuid)
    if ask.slotIndex not in range(len(there)):
        raise Refusal("This hall has no such place.")
    if ask.operationType == PUT_IN and weapon["quality"] >= weapons.ATLAS and ask.itemIndex not in resting(role):
        there[ask.slotIndex] = ask.itemIndex
    elif ask.operationType == TAKE_OUT and there[ask.slotIndex] == ask.itemIndex:
        there[ask.slotIndex] = FREE
    else:
        raise Refusal("This weapon cannot go there.")
    settle(role)


@answer("CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT")
def feed(role, ask):
    hall, slots, counts = find(role, ask.atlasId), ask.costItemIndex, ask.costItemCounts
    if FREE in hall["weapons"]:
        raise Refusal("This hall still lacks a weapon.")
    if not slots or len(slots) != len(counts) or len(set(slots)) != len(slots):
        raise Refusal("Choose fragments that you have.")
    if hall["fed"] + sum(counts) > star(ask.atlasId, hall["star"]).costFragmentCount:
        raise Refusal("This star does not need so many.")
    for slot, count in zip(slots, counts):
        fragment = bags.find(role, FRAGMENTS, slot, count)["templateId"]
        if tables.Item_ItemTemplateVO[fragment].quality < BRIGHT:
            raise Refusal("These fragments are too plain.")
        bags.take_from(role.bags[FRAGMENTS], slot, count)
        hall["all"][fragment] = hall["all"].get(fragment, 0) + count
        hall["fed"] += count
    settle(role)


@answer("CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR")
def raise_star(role, ask):
    hall = find(role, ask.atlasId)
    if hall["star"] >= hall["most"] or hall["fed"] < star(ask.atlasId, hall["star"]).costFragmentCount:
        raise Refusal("This star cannot rise yet.")
    hall |= {"star": hall["star"] + 1, "fed": 0}
    settle(role)


@answer("CG_GOD_WEAPON_ATLAS_RESET")
def reset(role, ask):
    hall = find(role, ask.atlasId)
    if not hall["all"]:
        raise Refusal("Nothing was fed to this hall.")
    role.pay(RESET)
    role.give(returned(hall))
    hall |= {"star": 0, "fed": 0, "all": {}}
    settle(role)
