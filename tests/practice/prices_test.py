import unittest

import practising  # noqa: F401: the game's tables
from game import GOLD, Bonus, tables
from rules import mall

# What offers tell their goods to have cost before: goods, currency and old price
OFFERS = {
    "LimitedBuy_LimitbuyShopItem": lambda row: (row.bonuses("bonusList"), row.currencyType, row.oldPrice),
    "Groupbuy_GroupBuy": lambda row: (row.bonuses("sellItem"), row.currencyType, row.normalPrice),
    "Overcome_OvercomeShopGoods": lambda row: (row.bonuses("goodBonus"), row.costCurrencyType, row.originalPrice),
    "Vip_VipMall": lambda row: (row.bonuses("bonus"), GOLD, row.showPrice),
    "Vip_VipGift": lambda row: (row.bonuses("bonus"), GOLD, row.showPrice),
    "Rich_RichDiscoverShop": lambda row: ([Bonus(row.bonusType, row.bonusId, row.bonusCount)], GOLD, row.showPrice),
    **{f"Heroback_{shop}ShopItem": lambda row: (row.bonuses("shopItem"), *row.bonuses("cost")[0][1:]) for shop in ("HeroBack", "GoldBonusBack")}}


def sold():
    """What is always or often for sale: goods, currency and price."""
    for goods, row in tables.Tmall_MallItemTemplateVO.items():
        yield row.bonuses("shopItem")[0], GOLD, mall.price(goods, 1)
    for row in tables.Shop_HeroShopItemTemplateVO.values():
        yield row.bonuses("shopItem")[0], row.costCurrencys_key0, row.costCurrencys_value0
    for key, row in tables.Store_HeroNewShopItemTemplateVO.items():
        price = tables.Store_HeroNewShopItemPriceTemplateVO[key]
        yield row.bonuses("bonus")[0], price.timeOfPrices_bonusId20, price.timeOfPrices_bonusCount20


class PricesTest(unittest.TestCase):
    def test_no_offer_claims_an_old_price_above_that_of_the_shops(self):
        pieces = {}
        for (kind, id, count), money, price in sold():
            pieces[kind, int(id), money] = min(price / count, pieces.get((kind, int(id), money), price))
        known, wrong = 0, []
        for table, describe in OFFERS.items():
            for key, row in getattr(tables, f"{table}TemplateVO").items():
                goods, money, old = describe(row)
                prices = [pieces.get((kind, int(id), int(money)), 0) * count for kind, id, count in goods]
                if all(prices):
                    known += 1
                    wrong += [(table, key, old, sum(prices))] if old > sum(prices) + 0.01 else []
        self.assertEqual(wrong, [])
        self.assertGreater(known, 20)

    def test_the_sale_takes_off_what_it_says(self):
        for key, row in tables.LimitedBuy_LimitbuyShopItemTemplateVO.items():
            self.assertEqual(row.currentPrice * 10, row.oldPrice * row.discount, key)


if __name__ == "__main__":
    unittest.main()
