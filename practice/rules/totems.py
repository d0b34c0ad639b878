"""Totems, and the battle patterns in their slots, which strengthen all heroes."""
from game import CURRENCY, ITEM, SILVER, Bonus, Part, Refusal, answer, tables
from rules import bags
from rules.heroes import gain_all, settler

BAG = 19
FREE = -1  # a slot without a pattern
FIRST = 91001
STONE, BURINS = 81, (82, 83, 84)
STONES_OF_A_BURIN = 5
RESET = 50  # silver
HIGHEST = 12


class Totems(Part):
    """{totem: the pattern in each of its slots}. The first is open. Patterns of all kinds and several levels, and what opens stones and
    decomposes patterns, are there to try."""

    things = {STONE: 2000, 82: 30, 83: 30, 84: 30, **{kind * 1000 + level: 2 for kind in range(91, 97) for level in (0, 1, 4)}}

    def new(self, role):
        return {1: [FREE if role.world.newcomers else FIRST, FREE, FREE]}

    def tell(self, role, now):
        role.tell("GC_TOTEM_PANLE", totems=[{"id": totem, "battlePatterns": patterns} for totem, patterns in now.items()])

    def tell_change(self, role, before, now):
        for totem, patterns in now.items():
            if before.get(totem) != patterns:
                role.tell("GC_SINGLE_TOTEM_UPDATE", id=totem, battlePatterns=patterns)


def slots_of(totem):
    return [FREE] * len(kinds(totem))


def kinds(totem):
    row = vars(tables.Totem_TotemTemplateVO[totem])
    return [row[f"slots{slot}"] for slot in range(6) if row.get(f"slots{slot}")]


def level(pattern):
    return tables.Totem_TotemBattlePatternTemplateVO[pattern].level


@settler
def settle(role):
    """What the patterns and the talents of all totems give."""
    gains = []
    for totem, patterns in role.totems.items():
        for kind, pattern in zip(kinds(totem), patterns):
            if pattern != FREE:
                row = tables.Item_ItemTemplateVO[pattern]
                gains.append(row.amends("baseAttributes", 2 if row.typeId == kind else 1))
        levels = [level(pattern) for pattern in patterns if pattern != FREE]
        gains += [talent.amends("baseAttributes") for talent in tables.Totem_TotemTalentTemplateVO.values()
                  if talent.battlePattern == totem and sum(one >= talent.equipLevel for one in levels) >= talent.equipCount]
    gain_all(role, "totems", *gains)


def find(role, ask):
    """The patterns of a totem that has the slot."""
    patterns = role.totems.get(ask.totemId, [])
    if ask.slotIndex not in range(len(patterns)):
        raise Refusal("This totem has no such slot.")
    return patterns


@answer("CG_OPEN_TOTEM_PANLE")
def show(role, ask):
    Totems().tell(role, role.totems)


@answer("CG_ACTIVATE_TOTEM")
def open_totem(role, ask):
    if ask.tempId != len(role.totems) + 1 or ask.tempId not in tables.Totem_TotemTemplateVO:
        raise Refusal("This totem cannot be opened now.")
    role.pay(tables.Totem_TotemTemplateVO[ask.tempId].bonuses("openCost"))
    role.totems[ask.tempId] = slots_of(ask.tempId)


@answer("CG_EQUIP_BATTLE_PATTERN")
def set_pattern(role, ask):
    patterns, new = find(role, ask), FREE
    if ask.bagIndex != FREE:
        new = bags.find(role, BAG, ask.bagIndex)["templateId"]
        bags.take_from(role.bags[BAG], ask.bagIndex, 1)
    old, patterns[ask.slotIndex] = patterns[ask.slotIndex], new
    if old != FREE:
        bags.put(role.bags, old, 1)
    settle(role)


@answer("CG_BATTLE_PATTERN_LEVEL")
def raise_pattern(role, ask):
    patterns = find(role, ask)
    pattern = patterns[ask.slotIndex]
    if pattern == FREE or level(pattern) >= HIGHEST:
        raise Refusal("This pattern cannot rise.")
    role.pay(tables.Totem_TotemBattlePatternTemplateVO[pattern].bonuses("levelCost"))
    patterns[ask.slotIndex] = pattern + 1
    settle(role)


# Patterns in the bag

def decomposed(role, stacks):
    """What these stacks, {slot: how many}, give."""
    stones = sum(tables.Totem_TotemBattlePatternTemplateVO[bags.find(role, BAG, slot, count)["templateId"]].decomposeBonusCount * count
                 for slot, count in stacks.items())
    return [Bonus(ITEM, STONE, int(stones))]


def decompose(role, stacks):
    gained = decomposed(role, stacks)
    for slot, count in stacks.items():
        bags.take_from(role.bags[BAG], slot, count)
    role.give(gained)


def whole_stacks(role, slots):
    if not slots:
        raise Refusal("Choose patterns that you have.")
    return {slot: bags.find(role, BAG, slot)["count"] for slot in slots}


@answer("CG_SINGLE_BATTLE_PATTERN_DECOMPOSE")
def decompose_some(role, ask):
    decompose(role, {ask.bagIndex: ask.count})


@answer("CG_SHOW_BATCH_BATTLE_PATTERN_DECOMPOSE")
def preview(role, ask):
    role.tell("GC_SHOW_BATCH_BATTLE_PATTERN_DECOMPOSE", bonus=decomposed(role, whole_stacks(role, ask.bagIndexes)))


@answer("CG_BATCH_BATTLE_PATTERN_DECOMPOSE")
def decompose_many(role, ask):
    decompose(role, whole_stacks(role, ask.bagIndexes))
    role.tell("GC_BATCH_BATTLE_PATTERN_DECOMPOSE_SUCCEED")


@answer("CG_BATTLE_PATTERN_REBORN")
def make_simple(role, ask):
    """Gives back the simplest pattern of its kind, and what its levels cost."""
    pattern = bags.find(role, BAG, ask.bagIndex, ask.count)["templateId"]
    if not level(pattern):
        raise Refusal("This pattern is as simple as can be.")
    simplest = pattern - level(pattern)
    role.pay([Bonus(CURRENCY, SILVER, RESET * ask.count)])
    bags.take_from(role.bags[BAG], ask.bagIndex, ask.count)
    costs = [cost for one in range(simplest, pattern) for cost in tables.Totem_TotemBattlePatternTemplateVO[one].bonuses("levelCost")]
    role.give(bags.merge([Bonus(ITEM, simplest, 1), *costs] * ask.count))


@answer("CG_BURIN_DECOMPOSE")
def exchange(role, ask):
    if ask.tempId not in BURINS or ask.count < 1:
        raise Refusal("Only burins become stones.")
    role.pay([Bonus(ITEM, ask.tempId, ask.count)])
    role.give([Bonus(ITEM, STONE, STONES_OF_A_BURIN * ask.count)])
