"""What a role owns, bag by bag, and what can be done with it there."""
import math
import random

import wire
from game import CURRENCY, ITEM, Bonus, Goods, Part, Refusal, answer, tables, times
from rules.heroes import can_learn, learn
from rules.quests import TEACHING, advance
from rules.role import LEVEL

# The bag of each kind of item; all others are in the first
BAGS = {**dict.fromkeys((1, 2, 3, 4), 2), 51: 3, 5: 5, 6: 5, 53: 7, 21: 8, 56: 9, **dict.fromkeys((57, 58, 59, 60), 11), 63: 12, 55: 13,
        **dict.fromkeys((85, 86, 87, 88), 14), 84: 18, **dict.fromkeys((89, 90, 91, 92, 93, 94), 19), 62: 20, 54: 21, 95: 22}
ALL = sorted({1, *BAGS.values()})
SINGLE = 2, 5, 11  # whose items grow, each for itself
beginnings = {}    # {bag: begin(item)}, which gives a new thing there what else it has
CAPACITY = 300
WELCOME = 324  # what newcomers find in their bag

# Of things that belong to no feature in particular. The others stand with their features, as Part.things.
START = {201: 10, 211: 10, 2: 5, 231: 50, 232: 20, 234: 20, 241: 5, 301: 5, 302: 3, 305: 1, 321: 5, 323: 2, 325: 1, 331: 1, 27: 5,
         31: 100, 34: 20, 20311: 1, 20312: 1, 20313: 1, 20314: 1, 20411: 1, 40412: 60, 30351: 1, 30361: 1, 61001: 240, 62003: 30,
         450001: 10, 81111: 2, 54001: 5, 91001: 2}

TRAINS, DRAWN, CHOSEN = 11, 20, 21  # effects of items; smaller ones are the currency that the item gives


class Bags(Part):
    """{bag: {slot: item}}, slots from 1 on."""

    things = START

    def new(self, role):
        return {bag: {} for bag in ALL}

    def arrive(self, role, now):
        if role.world.newcomers:
            put(now, WELCOME, 1)

    def wake(self, role, now):
        keep_known(now)

    def tell(self, role, now):
        for bag, items in now.items():
            first, *others = wire.portions("BagItem", [describe(bag, slot, item) for slot, item in items.items()])
            role.tell("GC_BAG_UPDATE", bagId=bag, capacity=CAPACITY, items=first)
            for more in others:
                role.tell("GC_BAG_UPDATE_EXTRA", bagId=bag, capacity=CAPACITY, items=more)

    def tell_change(self, role, before, now):
        for bag, items in now.items():
            for slot in before.get(bag, {}).keys() - items.keys():
                role.tell("GC_REMOVE_ITEM", bagId=bag, index=slot)
            for slot, item in items.items():
                if before.get(bag, {}).get(slot) != item:
                    role.tell("GC_ITEM_UPDATE", item=describe(bag, slot, item))


def keep_known(bags):
    for bag in ALL:
        bags.setdefault(bag, {})
    for items in bags.values():
        for slot in [slot for slot, item in items.items() if item["templateId"] not in tables.Item_ItemTemplateVO]:
            del items[slot]
    for bag, begin in beginnings.items():
        for item in bags[bag].values():
            if item.keys() == made(0, 0).keys():
                begin(item)


def describe(bag, slot, item):
    row = tables.Item_ItemTemplateVO[item["templateId"]]
    return {"bagId": bag, "index": slot, "quality": row.quality, "canEnhance": bool(row.canEnhance), "enhanceLevel": 1, "columnIndex": -1,
            "canComposeNow": 0 < row.composeNeedCount <= item["count"], "useFunctionJumpId": row.useFunctionJumpId, **item}


class Item(Goods, kind=ITEM):
    def count(self, role, id):
        return sum(item["count"] for items in role.bags.values() for item in items.values() if item["templateId"] == id)

    def add(self, role, id, count):
        (put if count > 0 else take)(role.bags, id, abs(count))


def put(bags, id, count):
    bag = BAGS.get(tables.Item_ItemTemplateVO[id].typeId, 1)
    most = 1 if bag in SINGLE else tables.Item_ItemTemplateVO[id].maxOverlap or 9999
    for item in bags[bag].values():
        if item["templateId"] == id and count:
            added = min(count, most - item["count"])
            item["count"] += added
            count -= added
    while count:
        slot = next(slot for slot in range(1, 1 << 15) if slot not in bags[bag])
        bags[bag][slot] = made(id, min(count, most))
        if bag in beginnings:
            beginnings[bag](bags[bag][slot])
        count -= min(count, most)


def made(id, count):
    return {"uuid": f"{random.getrandbits(64):016X}", "templateId": id, "count": count}


def take(bags, id, count):
    for items in bags.values():
        for slot in [slot for slot, item in items.items() if item["templateId"] == id]:
            taken = min(count, items[slot]["count"])
            take_from(items, slot, taken)
            count -= taken


def take_from(items, slot, count):
    items[slot]["count"] -= count
    if not items[slot]["count"]:
        del items[slot]


def find(role, bag, slot, count=1):
    item = role.bags.get(bag, {}).get(slot)
    if not item or not 0 < count <= item["count"]:
        raise Refusal("You do not have that any more.")
    return item


# Using and selling

@answer("CG_USE_ITEM")
def use(role, ask, count=1):
    row = tables.Item_ItemTemplateVO[find(role, ask.bagId, ask.index, count)["templateId"]]
    if not row.canUse or row.useLevel > role.properties[LEVEL]:
        raise Refusal("You cannot use this now.")
    if row.useEffectId == TRAINS:
        count = min(count, math.ceil(can_learn(role, ask.heroUUID) / row.useEffectParam0))  # the others are for somebody else
        learn(role, role.heroes[ask.heroUUID], row.useEffectParam0 * count)
        take_from(role.bags[ask.bagId], ask.index, count)
        return advance(role, TEACHING, count)
    take_from(role.bags[ask.bagId], ask.index, count)
    role.give(merge(bonus for _ in range(count) for bonus in effect(row, getattr(ask, "param", ""))))


@answer("CG_USE_ITEM_MULTI")
def use_many(role, ask):
    use(role, ask, ask.usenum)


@answer("CG_BATCH_USE_ITEM")
def use_batch(role, ask):
    use(role, ask, ask.useCount)


def effect(row, choice):
    if row.useEffectId == DRAWN:
        return draw(row.useEffectParam0)
    if row.useEffectId == CHOSEN:
        things = tables.Dropgroup_CharChooseBoxTemplateVO[row.useEffectParam0].bonuses("bonusInfo")
        if choice not in map(str, range(len(things))):
            raise Refusal("Please choose one first.")
        return [things[int(choice)]]
    return [Bonus(CURRENCY, row.useEffectId, row.useEffectParam0)]


def draw(box):
    """All that is always in a box, and one of the other things."""
    rows = [row for row in tables.Dropgroup_SingleDropBoxTemplateVO.values() if row.boxId == box]
    sure, others = [row for row in rows if row.ratio == 100], [row for row in rows if row.ratio != 100]
    drawn = sure + (random.choices(others, [row.ratio for row in others]) if others else [])
    return [Bonus(row.bonusType, row.bonusId, random.randint(row.minCount, row.maxCount)) for row in drawn]


def merge(bonuses):
    counts = {}
    for type, id, count in bonuses:
        counts[type, id] = counts.get((type, id), 0) + count
    return [Bonus(*what, count) for what, count in counts.items()]


@answer("CG_SELL_TREASURE_ITEM")
def sell(role, ask):
    earned = []
    for slot in ask.index:
        item = find(role, ask.bagId, slot)
        row = tables.Item_ItemTemplateVO[item["templateId"]]
        if not row.canSell or item.get("weared"):
            raise Refusal("Nobody would buy that.")
        earned += times(row.bonuses("sellGiveBonusList"), item["count"])
        del role.bags[ask.bagId][slot]
    role.give(merge(earned))
