"""The mall, whose prices rise with each purchase of a day."""
from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables, times
from rules.role import LEVEL, VIP

BANDS = range(40)  # of a price list
MOST = 999         # at once


class Mall(Part):
    """{goods: how often they were bought today}."""

    def begin_day(self, role, now):
        now.clear()

    def tell(self, role, now):
        role.tell("GC_MALL_SHOP_ITEM_UPDATE", buyInfo=[
            {"goodsId": goods, "curCount": now.get(goods, 0)} for goods in tables.Tmall_MallItemTemplateVO])


def price(goods, purchase):
    """Of the first purchase, the second and so on. The last price stays."""
    row = tables.Tmall_MallItemPriceTemplateVO[goods]
    found = 0
    for band in BANDS:
        low, cost = getattr(row, f"priceOfTimes_timeLow{band}"), getattr(row, f"priceOfTimes_price{band}")
        if 0 < low <= purchase:
            found = cost
    return found


def price_of(item):
    """Of one piece, at the first purchase of a day."""
    return next(price(goods, 1) / count for goods, row in tables.Tmall_MallItemTemplateVO.items()
                for _, id, count in row.bonuses("shopItem") if id == item)


@answer("CG_MALL_SHOP_BUY_ITEM")
def buy(role, ask):
    row, bought = tables.Tmall_MallItemTemplateVO.get(ask.goodsId), role.mall.get(ask.goodsId, 0)
    if not row or not 1 <= ask.buyCount <= MOST or not row.levelLow <= role.properties[LEVEL] <= row.levelHight:
        raise Refusal("You cannot buy that now.")
    if row.hasBuyCountLimit and bought + ask.buyCount > getattr(row, f"vipBuyCount{min(role.properties[VIP], 12)}"):
        raise Refusal("That was all for today.")
    role.pay([Bonus(CURRENCY, GOLD, sum(price(ask.goodsId, bought + more) for more in range(1, ask.buyCount + 1)))])
    role.mall[ask.goodsId] = bought + ask.buyCount
    role.give(times(row.bonuses("shopItem"), ask.buyCount))
