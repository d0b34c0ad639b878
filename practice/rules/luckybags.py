"""The lucky bags of the fair: points buy a prize of a small or a big bag, which has each of them once."""
import random

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables, times
from rules import counters, vip
from rules.fair import LUCKY_BAGS, gain, panel, spend

SMALL, BIG = 1, 2
OPEN, FILL = 1, 2
COUNTERS = {SMALL: 43, BIG: 44}
FIRST_POINTS = 500


class LuckyBags(Part):
    """{bag: the prizes drawn from it}, and {goods: how many were bought}."""

    def new(self, role):
        return {"since": role.fair["since"], "drawn": {SMALL: [], BIG: []}, "bought": {}}

    def arrive(self, role, now):
        if not role.world.newcomers:
            gain(role, LUCKY_BAGS, FIRST_POINTS)

    def begin_day(self, role, now):
        if now["since"] != role.fair["since"]:
            now |= self.new(role)


@panel(LUCKY_BAGS)
def show(role):
    now = role.luckybags
    role.tell("GC_RICH_LUCKY_BAG_INFO", smallBagGain=now["drawn"][SMALL], bigBagGain=now["drawn"][BIG],
              buyItems=[{"id": id, "buyCount": count} for id, count in now["bought"].items()])


def prize(row):
    return Bonus(row.bonusType, row.bonusId, row.bonusCount)


@answer("CG_LUCKY_BAG_OPER")
def use(role, ask):
    if ask.bagType not in COUNTERS:
        raise Refusal("There is no such bag.")
    drawn, price = role.luckybags["drawn"][ask.bagType], tables.Rich_RichLuckyBagCostTemplateVO[ask.bagType]
    if ask.operType == OPEN:
        left = [row for row in tables.Rich_RichLuckyBagItemTemplateVO.values() if row.bagId == ask.bagType and row.key not in drawn]
        if not left:
            raise Refusal("This bag is empty. Have it filled again.")
        counters.count(role, COUNTERS[ask.bagType])
        spend(role, LUCKY_BAGS, price.costScore)
        row = random.choices(left, [one.ratio for one in left])[0]
        drawn.append(row.key)
        role.give([prize(row)])
    elif ask.operType == FILL and drawn:
        role.pay([Bonus(CURRENCY, GOLD, price.resetCost)])
        drawn.clear()
    else:
        raise Refusal("The bag is full.")
    show(role)


@answer("CG_BUY_LUCKY_BAG_SHOP")
def buy(role, ask):
    row, bought = tables.Rich_RichLuckyBagShopTemplateVO.get(ask.id), role.luckybags["bought"]
    if not row or not 0 < ask.count <= row.buyCount - bought.get(ask.id, 0):
        raise Refusal("That is sold out.")
    spend(role, LUCKY_BAGS, row.cost * ask.count)
    bought[ask.id] = bought.get(ask.id, 0) + ask.count
    role.give(times([prize(row)], ask.count))
    role.tell("GC_BUY_LUCKY_BAG_SHOP_SUCC", id=ask.id, count=ask.count)


vip.top_ups.append(lambda role, row: gain(role, LUCKY_BAGS, row.diamondNum))
