"""Shops in which all goods are always there, some of them only so often a day or only for the best."""
import math

from game import ITEM, Part, Refusal, answer, tables, times, today, week
from rules.guilds import guild_of, in_guild
from rules.role import BREACH_SCORE, CHASE_HONOUR, CHASE_SCORE, CONQUEST_SCORE, GOLD_PURSES, LEVEL, MOST_STARS, TEAM_HONOUR, VIP

# Their goods, by the kind of shop
GOODS = {
    1: "Arena_ArenaShopItem", 2: "Kingdom_KingdomShopItem", 3: "Alliance_GuildShopItem", 4: "Rebel_RebelExploitShopItem",
    5: "Contend_ContendBattleShopItem", 6: "Teamfight_CrossTeamShopItem", 7: "Godbook_GodHeroBookBattleShop", 8: "Breach_BreachShopItem",
    9: "Alliance_GuildActShopItem", 10: "Heroback_GoldBonusBackShopItem", 11: "Heroback_HeroBackShopItem", 12: "Holyanimals_BeastShopItem",
    13: "Smithy_SmithShop", 14: "Generalbook_ZhengZhanShopItem", 15: "Generalbook_ZhengZhanShopItem", 16: "Tianxia_ZhuLuShopItem",
    17: "Assault_ChongFengCommonShop", 18: "Battlefield_BattleFieldCommonShop", 19: "Rioting_RiotingShop"}

DAY, WEEK = 1, 2  # cycles of purchases; 0: there is no limit
FRAGMENT = 3  # of these, everybody may buy as many as they like
# What goods ask of their buyers: numbers of the role, and what is done by the day
MEASURES = {1: LEVEL, 2: VIP, 3: GOLD_PURSES[2], 5: MOST_STARS, 7: TEAM_HONOUR, 8: BREACH_SCORE, 13: CONQUEST_SCORE, 14: CHASE_SCORE,
            15: CHASE_HONOUR}
COUNTERS = {11: 64, 12: 65}
ARENA_RANK, GUILD_LEVEL = 4, 6


class CommonShops(Part):
    """{(shop, goods): how often they were bought in their cycle}."""

    def begin_day(self, role, now):
        over = (DAY, WEEK) if week(today()) != week(role.about["day"]) else (DAY,)
        for shop, goods in [*now]:
            if goods not in rows(shop) or rows(shop)[goods].buyCycle in over:
                del now[shop, goods]

    def tell_change(self, role, before, now):
        for shop, goods in before.keys() | now.keys():
            if now.get((shop, goods)) != before.get((shop, goods)) and goods in rows(shop):
                role.tell("GC_BATTLE_SHOP_UPDATE", shopType=shop, buyInfo=describe(role, shop, goods))


def rows(shop):
    if shop not in GOODS:
        raise Refusal("There is no such shop.")
    return getattr(tables, f"{GOODS[shop]}TemplateVO")


def describe(role, shop, goods):
    row, count = rows(shop)[goods], role.commonshops.get((shop, goods), 0)
    return {"goodsId": goods, "curCount": count, "canBuy": serves(role, row), "buyFull": count >= limit(row)}


def serves(role, row):
    if row.buyCondType == ARENA_RANK:
        return role.arena["best"] <= row.buyCondParam
    return not row.buyCondType or measure(role, row.buyCondType) >= row.buyCondParam


def measure(role, type):
    if type == GUILD_LEVEL:
        return guild_of(role)["level"] if in_guild(role) else 0
    return role.counters.get(COUNTERS[type], 0) if type in COUNTERS else role.properties.get(MEASURES.get(type), 0)


def limit(row):
    goods = row.bonuses("shopItem")[0]
    endless = not row.buyCycle or goods.bonusType == ITEM and tables.Item_ItemTemplateVO[goods.bonusId].identityTypeId == FRAGMENT
    return math.inf if endless else row.buyCount


@answer("CG_BATTLE_SHOP_INFO")
def open_shop(role, ask):
    shop = ask.shopType
    role.tell("GC_BATTLE_SHOP_INFO", shopType=shop, buyInfoList=[describe(role, shop, goods) for goods in rows(shop)])


@answer("CG_BATTLE_SHOP_BUY_ITEM")
def buy(role, ask):
    row = rows(ask.shopType).get(ask.goodsId)
    bought = role.commonshops.get((ask.shopType, ask.goodsId), 0) + ask.buyCount
    if not row or ask.buyCount < 1 or not serves(role, row) or bought > limit(row):
        raise Refusal("You cannot buy that now.")
    tenths = min(10, int(getattr(row, "discount", 0) or 10))  # one shop has them as a text
    role.pay([price._replace(bonusCount=math.ceil(price.bonusCount * tenths / 10)) for price in times(row.bonuses("cost"), ask.buyCount)])
    role.commonshops[ask.shopType, ask.goodsId] = bought
    role.give(times(row.bonuses("shopItem"), ask.buyCount))
