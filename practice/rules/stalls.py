"""Shops in which a few goods stand at a time, each to be bought once."""
import random
import time

from game import CURRENCY, GOLD, ITEM, Bonus, Part, Refusal, answer, tables
from rules.counters import CAMP_SHOP_REFRESH, SHOP_REFRESH, count, price
from rules.quests import GENERAL_SHOP, advance
from rules.role import LEVEL

GENERAL, CAMP = 1, 8    # the shop that everybody knows, and the one in the own camp; all others have a table together
PLACES, HOURS = 8, 2    # in each shop; until it has other goods
BELL = 27               # item that calls for other goods; gold does the same
ON_SALE, SOLD = 1, 0


class Stalls(Part):
    """{shop: until when its goods stand there, which they are, and the places where they were bought}."""


def rows(shop):
    table = tables.Shop_HeroShopItemTemplateVO if shop == GENERAL else tables.Shop_WorldWarShopItemTemplateVO
    return {key: row for key, row in table.items() if row.timeShopType == shop}


def set_out(role, shop):
    """Fills the places of a shop, with rare goods now and then."""
    fitting = [row for row in rows(shop).values() if row.floorLevel <= role.properties[LEVEL] <= row.topLevel]
    if not fitting:
        raise Refusal("This shop has nothing for you yet.")
    chosen = sorted(fitting, key=lambda row: random.random() ** (1 / row.ratio), reverse=True)[:PLACES]
    role.stalls[shop] = {"until": int(time.time()) + HOURS * 3600, "goods": [row.key for row in chosen], "sold": []}


@answer("CG_OPEN_SHOP")
def open_shop(role, ask):
    stall = role.stalls.get(ask.shopType, {"until": 0, "goods": []})
    if stall["until"] <= time.time() or not rows(ask.shopType).keys() >= {*stall["goods"]}:  # the game may have changed meanwhile
        set_out(role, ask.shopType)
    tell(role, ask.shopType)


def tell(role, shop):
    stall = role.stalls[shop]
    places = [place(stall, index) for index in range(len(stall["goods"]))]
    role.tell("GC_SHOP_INFO", shopType=shop, curRefreshTime=stall["until"], shopItems=places)


def place(stall, index):
    return {"itemIndex": index, "itemState": SOLD if index in stall["sold"] else ON_SALE, "goodsId": stall["goods"][index]}


@answer("CG_REFRESH_SHOP")
def refresh(role, ask):
    if ask.shopType == CAMP:
        count(role, CAMP_SHOP_REFRESH)
    else:
        gold = price(SHOP_REFRESH, role.counters.get(SHOP_REFRESH, 0))
        count(role, SHOP_REFRESH)
        role.pay([Bonus(ITEM, BELL, 1) if role.has(ITEM, BELL) else Bonus(CURRENCY, GOLD, gold)])
    set_out(role, ask.shopType)
    tell(role, ask.shopType)


@answer("CG_BUY_SHOP_ITEM")
def buy(role, ask):
    stall = role.stalls.get(ask.shopType)
    if not stall or ask.itemIndex not in range(len(stall["goods"])) or ask.itemIndex in stall["sold"]:
        raise Refusal("Somebody was faster.")
    row = rows(ask.shopType)[stall["goods"][ask.itemIndex]]
    tenths = row.discount or 10
    role.pay([Bonus(CURRENCY, currency, value * tenths // 10) for currency, value in (
        (row.costCurrencys_key0, row.costCurrencys_value0), (row.costCurrencys_key1, row.costCurrencys_value1)) if currency])
    stall["sold"].append(ask.itemIndex)
    role.tell("GC_SHOP_POSITION_UPDATE", shopType=ask.shopType, shopItems=place(stall, ask.itemIndex))
    role.give(row.bonuses("shopItem"))
    if ask.shopType == GENERAL:
        advance(role, GENERAL_SHOP)
