"""The sale: goods that are there once a day, and bonuses for those who buy a lot."""
from game import CURRENCY, Bonus, Part, Refusal, answer, tables
from rules.role import LEVEL

POINTS = 100  # that fill the bar


class Sale(Part):
    """The goods of the day, by their place, and what was bought and claimed in all."""

    def new(self, role):
        level = role.properties[LEVEL]
        goods = [row.key for row in tables.LimitedBuy_LimitbuyShopItemTemplateVO.values() if row.minLevel <= level <= row.maxLevel]
        return {"goods": goods, "bought": [], "count": 0, "points": 0, "claimed": []}

    def begin_day(self, role, now):
        now |= {"goods": self.new(role)["goods"], "bought": []}

    def tell(self, role, now):
        role.tell("GC_LIMIT_BUY", points=now["points"], boughtCount=now["count"], claimedBonuses=now["claimed"],
                  items=[{"itemId": goods, "hasBought": goods in now["bought"]} for goods in now["goods"]])


@answer("CG_REQUEST_LIMIT_BUY")
def open_sale(role, ask):
    role.show("sale")


@answer("CG_BUY_LIMIT_SHOP_ITEM")
def buy(role, ask):
    sale = role.sale
    if ask.itemIndex not in range(len(sale["goods"])) or sale["goods"][ask.itemIndex] in sale["bought"]:
        raise Refusal("That has been sold.")
    row = tables.LimitedBuy_LimitbuyShopItemTemplateVO[sale["goods"][ask.itemIndex]]
    role.pay([Bonus(CURRENCY, row.currencyType, row.currentPrice)])
    sale["bought"].append(row.key)
    sale["count"] += 1
    sale["points"] = min(sale["points"] + row.point, POINTS)
    role.give(row.bonuses("bonusList"))


@answer("CG_CLAIM_LIMIT_SHOP_BONUS")
def claim(role, ask):
    row = tables.LimitedBuy_LimitbuyBonusTemplateVO.get(ask.bonusID)
    if not row or row.key in role.sale["claimed"] or role.sale["count"] < row.targetCount:
        raise Refusal("You have not bought enough yet.")
    role.sale["claimed"].append(row.key)
    role.give(row.bonuses("bonusList"))
