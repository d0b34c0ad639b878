"""The sale: goods that are there once a day, bonuses for those who buy a lot, and more gold for a top-up when the bar is full."""
import random
import time

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables
from rules.role import LEVEL
from rules.vip import top_ups

POINTS = 100  # that fill the bar
TOP_UP = 300  # gold, that the offer asks for
LASTS = 3600
NEW_GOODS, BONUS_WAITS = 2, 3  # red dots


class Sale(Part):
    """The goods of the day, by their place, whether they were seen, and what was bought and claimed in all. `offer`: when it ends, and
    the gold that it adds."""

    def new(self, role):
        level = role.properties[LEVEL]
        goods = [row.key for row in tables.LimitedBuy_LimitbuyShopItemTemplateVO.values() if row.minLevel <= level <= row.maxLevel]
        return {"goods": goods, "bought": [], "count": 0, "points": 0, "claimed": [], "offer": None, "seen": role.world.newcomers}

    def begin_day(self, role, now):
        now |= {"goods": self.new(role)["goods"], "bought": [], "seen": False}

    def tell(self, role, now):
        end, extra = now["offer"] or (0, 0)
        role.tell("GC_LIMIT_BUY", points=now["points"], boughtCount=now["count"], claimedBonuses=now["claimed"],
                  items=[{"itemId": goods, "hasBought": goods in now["bought"]} for goods in now["goods"]],
                  leftChargeTimeInSeconds=max(1, end - int(time.time())) if end else 0, needChargeGold=TOP_UP, extraBonusGold=extra)
        role.tell("GC_LIMIT_BUY_CHARGE_ID", chargeTemplateID=offered().key if end else 0, extraGold=extra)
        role.tell("GC_GAME_NOTIFICATION", notifID=[NEW_GOODS], show=not now["seen"])
        role.tell("GC_GAME_NOTIFICATION", notifID=[BONUS_WAITS], show=any(can_claim(now, row) for row in bonuses().values()))


def bonuses():
    return tables.LimitedBuy_LimitbuyBonusTemplateVO


def can_claim(sale, row):
    return row.key not in sale["claimed"] and sale["count"] >= row.targetCount


def offered():
    return next(row for row in tables.Charge_ChargeTemplateVO.values() if row.diamondNum == TOP_UP)


@answer("CG_REQUEST_LIMIT_BUY")
def open_sale(role, ask):
    role.sale["seen"] = True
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
    if sale["points"] == POINTS and not sale["offer"]:
        make_offer(role)


def make_offer(role):
    rows = [row for row in tables.LimitedBuy_LimitbuyChargeTemplateVO.values() if row.terminalType == 1]
    row = random.choices(rows, [row.weight for row in rows])[0]
    end = int(time.time()) + LASTS
    role.sale["offer"] = end, TOP_UP * random.randint(row.minReturn, row.maxReturn) // 100
    role.after(LASTS, end_offer, end)


def end_offer(role, end):
    """It may have been taken, and the next one may be there."""
    if role.sale["offer"] and role.sale["offer"][0] == end:
        role.sale.update(offer=None, points=0)


def top_up(role, row):
    if role.sale["offer"] and row.diamondNum >= TOP_UP:
        role.give([Bonus(CURRENCY, GOLD, role.sale["offer"][1])])
        role.sale.update(offer=None, points=0)


top_ups.append(top_up)


@answer("CG_CLAIM_LIMIT_SHOP_BONUS")
def claim(role, ask):
    row = bonuses().get(ask.bonusID)
    if not row or not can_claim(role.sale, row):
        raise Refusal("You have not bought enough yet.")
    role.sale["claimed"].append(row.key)
    role.give(row.bonuses("bonusList"))
