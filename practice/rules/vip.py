"""What VIP levels and month cards bring."""
import time

from game import CURRENCY, GOLD, VIP_EXP, Bonus, Part, Refusal, answer, tables
from rules.counters import VIP_BONUS
from rules.role import GIFTS_BOUGHT, MALL_BOUGHT, VIP

top_ups = []  # what else hears of one: rule(role, its row)
DAYS = 30  # for which who practises has the first card
LAST_DAY = (1 << 31) - 1
PAID_GOLD = 2  # a currency


class Cards(Part):
    """Month cards: when they end, and whether today's gold waits."""

    def new(self, role):
        return {} if role.world.newcomers else {1: {"end": int(time.time()) + DAYS * 86400, "waits": True}}

    def wake(self, role, now):
        """Cards that the game no longer has are gone."""
        for card in now.keys() - {row.monthCardType for row in tables.Charge_ChargeTemplateVO.values()}:
            del now[card]

    def begin_day(self, role, now):
        for card in now.values():
            card["waits"] = card["end"] > time.time()

    def tell(self, role, now):
        role.tell("GC_MONTH_CARD_STATUS_LIST", cards=[describe(*card) for card in now.items()])

    def tell_change(self, role, before, now):
        for id, card in now.items():
            role.tell("GC_MONTH_CARD_STATUS", cards=describe(id, card))


def offer(card):
    return next(row for row in tables.Charge_ChargeTemplateVO.values() if row.monthCardType == card)


def describe(id, card):
    return {"chargeId": offer(id).key, "cardId": id, "endTime": card["end"], "todayStatus": not card["waits"]}


@answer("CG_GET_MONTH_CARD")
def draw_card(role, ask):
    card = role.cards.get(ask.cardId)
    if not card or not card["waits"]:
        raise Refusal("There is nothing to take today.")
    card["waits"] = False
    role.give([Bonus(CURRENCY, GOLD, offer(ask.cardId).dailyGain)])


class FirstTopUp(Part):
    """Whether one was made, and whether its reward was taken."""

    def new(self, role):
        return {"made": role.properties[VIP] > 0, "taken": False}

    def tell(self, role, now):
        role.tell("GC_FIRST_CHARGE_BONUS_STATE", showOrHide=not now["taken"], canDraw=now["made"] and not now["taken"])


@answer("CG_DRAW_FIRST_CHARGE_BONUS")
def draw_first(role, ask):
    if not role.firsttopup["made"] or role.firsttopup["taken"]:
        raise Refusal("It is for your first top-up, and only once.")
    role.firsttopup["taken"] = True
    role.give([Bonus(row.bonusType, row.bonusId, row.bonusCount) for row in tables.Activity_FirstChargeGiftTemplateVO.values()])


@answer("CG_BUY_VIP_MALL_ITEM")
def buy_goods(role, ask):
    buy(role, tables.Vip_VipMallTemplateVO, MALL_BOUGHT, ask.vipLevel)


@answer("CG_BUY_VIP_GIFT")
def buy_gift(role, ask):
    buy(role, tables.Vip_VipGiftTemplateVO, GIFTS_BOUGHT, ask.vipLevel)


def buy(role, table, bought, level):
    """Once for each level."""
    row = find(table, level)
    if not row or level > role.properties[VIP]:
        raise Refusal("Your VIP level does not allow that.")
    mark(role.properties, bought, level)
    role.pay([Bonus(CURRENCY, GOLD, row.realPrice)])
    role.give(row.bonuses("bonus"))


def find(table, level):
    return next((row for row in table.values() if row.vipLevel == level), None)


def mark(numbers, key, level):
    """Each level is a bit."""
    if numbers.get(key, 0) & 1 << level:
        raise Refusal("You have it already.")
    numbers[key] = numbers.get(key, 0) | 1 << level


@answer("CG_GET_VIP_DAILY_BONUS")
def draw_daily(role, ask):
    level = role.properties[VIP]
    mark(role.counters, VIP_BONUS, level)
    role.give(find(tables.Vip_VipDailyBonusTemplateVO, level).bonuses("bonus"))


@answer("CG_CHARGE_EXCHANGE")
def buy_gold(role, ask):
    """Money is no object here."""
    row = tables.Charge_ChargeTemplateVO.get(ask.chargeID)
    if not row or not row.diamondNum:  # a dinner wants an order
        raise Refusal("Nobody sells that.")
    if row.monthCardType:
        begins = max(int(time.time()), role.cards.get(row.monthCardType, {"end": 0})["end"])
        role.cards[row.monthCardType] = {"end": min(begins + (row.monthCardDay or 9999) * 86400, LAST_DAY), "waits": True}
    role.firsttopup["made"] = True
    role.add([Bonus(VIP_EXP, 0, row.vipScore)])
    role.give([Bonus(CURRENCY, PAID_GOLD, row.diamondNum + row.extraGain)])
    for rule in top_ups:
        rule(role, row)
