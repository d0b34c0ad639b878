"""The treasures behind the six doors, which strengthen all heroes. Pieces bring them and add stars."""
from game import ITEM, Bonus, Part, Refusal, answer, tables
from rules.heroes import gain_all, settler

PIECE_OF = 600_000  # and the treasure
RED, DARK_GOLD = 5, 7


class SixDoors(Part):
    """{treasure: its star}, of those that the role has"""

    things = {600101: 60, 600102: 140, 600201: 60, 600301: 30, 600402: 20, 111: 300}

    def tell(self, role, now):
        role.tell("GC_SIX_DOOR_INFO", sixDoorInfos=[describe(*treasure) for treasure in now.items()])

    def tell_change(self, role, before, now):
        for treasure, star in now.items():
            if before.get(treasure) != star:
                role.tell("GC_UPDATE_SIX_DOOR_TREASURE_INFO", sixDoorInfo=describe(treasure, star))


def describe(treasure, star):
    return {"treasureTemplateId": treasure, "star": star}


def row(treasure, star):
    return tables.Sixdoor_SixDoorUpgradeConsumeTemplateVO.get(tables.Sixdoor_SixDoorTemplateVO[treasure].upgradeConsumeId + star)


@settler
def settle(role):
    gain_all(role, "treasures", *(row(treasure, star).amends("addAtts") for treasure, star in role.sixdoors.items()))


@answer("CG_SIX_DOOR_INFO")
def show(role, ask):
    SixDoors().tell(role, role.sixdoors)


@answer("CG_ACTIVATION_SIX_DOOR_TREASURE")
def take(role, ask):
    treasure = ask.treasureTemplateId
    if treasure not in tables.Sixdoor_SixDoorTemplateVO or treasure in role.sixdoors:
        raise Refusal("There is no such treasure to take.")
    role.pay([Bonus(ITEM, PIECE_OF + treasure, tables.Item_ItemTemplateVO[PIECE_OF + treasure].composeNeedCount)])
    role.sixdoors[treasure] = 0
    settle(role)


@answer("CG_UP_STAR_SIX_DOOR_TREASURE")
def add_star(role, ask):
    treasure = ask.treasureTemplateId
    star = role.sixdoors.get(treasure)
    if star is None or not row(treasure, star + 1):
        raise Refusal("This treasure gets no further star.")
    costs = row(treasure, star)
    chosen = dict(zip(ask.costItemTemplateIds, ask.costItemCounts))
    if len(ask.costItemTemplateIds) != len(ask.costItemCounts) or len(chosen) != len(ask.costItemCounts) or \
            any(count < 1 for count in chosen.values()) or \
            sums(chosen) != {RED: costs.redFragmentCount, DARK_GOLD: costs.darkGoldFragmentCount}:
        raise Refusal("Choose the pieces that this star takes.")
    role.pay([*costs.bonuses("costBonus"), Bonus(ITEM, PIECE_OF + treasure, costs.ownerFragmentCount)])
    role.pay([Bonus(ITEM, piece, count) for piece, count in chosen.items()])
    role.sixdoors[treasure] += 1
    settle(role)


def sums(chosen):
    """How many pieces these are, by the quality of their treasures."""
    count = {RED: 0, DARK_GOLD: 0}
    for piece, number in chosen.items():
        treasure = tables.Sixdoor_SixDoorTemplateVO.get(piece - PIECE_OF)
        if not treasure:
            raise Refusal("These are no pieces of a treasure.")
        count[treasure.quality] += number
    return count
