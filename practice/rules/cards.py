"""The card flip of the fair. Eight cards are shown, shuffled, and turned over one by one or all together; then come the next."""
import random

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables, times
from rules import counters
from rules.fair import CARD_FLIP, gain, panel
from rules.functions import NUMBERS

FREE, PAID = 45, 46        # counters of turned cards; the second has the price list
ALL_PERCENT = NUMBERS[51]  # of the price of eight single cards
DEALT, SHUFFLED = 0, 1
SHUFFLE, TURN, BUY_ALL, REFRESH = range(1, 5)
CARDS = 8
CHIPS = {307: 60, 308: 20, 309: 5}  # that everybody begins with


class Deal(Part):
    """The cards on the table, the places of those that lie open once they were shuffled, and what was bought in the shop."""

    things = CHIPS

    def new(self, role):
        return {"cards": deal(), "status": DEALT, "open": [], "bought": {}}

    def begin_day(self, role, now):
        now["bought"] = {}


def deal():
    """[(key of the card, its score)]"""
    rounds = [*tables.Rich_RichChooseCardTemplateVO.values()]
    row = vars(random.choices(rounds, [one.ratio for one in rounds])[0])
    cards = []
    for place in range(3):
        kinds = [card for card in tables.Rich_RichChooseCardItemTemplateVO.values() if card.quality == row[f"bonuses_quality{place}"]]
        drawn = random.choices(kinds, [card.ratio for card in kinds], k=row[f"bonuses_count{place}"])
        cards += [(card.key, row[f"bonuses_score{place}"]) for card in drawn]
    random.shuffle(cards)
    return cards


@panel(CARD_FLIP)
def show(role):
    now = role.deal
    role.tell("GC_RICH_CHOOSE_CARD_INFO", status=now["status"], bonus=[
        describe(key) if now["status"] == DEALT or place in now["open"] else {} for place, (key, score) in enumerate(now["cards"])],
        buyItems=[{"id": id, "buyCount": count} for id, count in now["bought"].items()])


def describe(key):
    card = tables.Rich_RichChooseCardItemTemplateVO[key]
    return {**prize(card)._asdict(), "extraInfo": {"quality": card.quality}}


def prize(card):
    return Bonus(card.bonusType, card.bonusId, card.bonusCount)


def turn(role, places):
    for place in places:
        key, score = role.deal["cards"][place]
        role.add([prize(tables.Rich_RichChooseCardItemTemplateVO[key])])
        gain(role, CARD_FLIP, score)
    role.deal["open"] += places
    if len(role.deal["open"]) == CARDS:
        show(role)
        begin_again(role)


def begin_again(role):
    role.deal |= {"cards": deal(), "status": DEALT, "open": []}


@answer("CG_CHOOSE_CARD_OPER")
def play(role, ask):
    now = role.deal
    if (ask.operType == SHUFFLE) != (now["status"] == DEALT):
        raise Refusal("This cannot be done now.")
    if ask.operType == SHUFFLE:
        random.shuffle(now["cards"])
        now["status"] = SHUFFLED
    elif ask.operType == TURN and ask.chooseIndex in range(CARDS) and ask.chooseIndex not in now["open"]:
        counters.count(role, FREE) if counters.left(role, FREE) else counters.buy(role, PAID, 1)
        turn(role, [ask.chooseIndex])
    elif ask.operType == BUY_ALL and not now["open"]:
        bought = role.counters.get(PAID, 0)
        whole = sum(counters.price(PAID, purchase) for purchase in range(bought, bought + CARDS))
        counters.count(role, PAID, CARDS)
        role.pay([Bonus(CURRENCY, GOLD, -(-whole * ALL_PERCENT // 100))])
        turn(role, [*range(CARDS)])
    elif ask.operType == REFRESH and now["open"]:
        begin_again(role)
    else:
        raise Refusal("This cannot be done now.")
    show(role)


@answer("CG_BUY_CARD_SHOP_ITEM")
def buy(role, ask):
    row = tables.Rich_RichChooseCardShopTemplateVO.get(ask.id)
    bought = role.deal["bought"]
    if not row or not 0 < ask.count <= row.buyCount - bought.get(ask.id, 0):
        raise Refusal("That is sold out.")
    role.pay(times(row.bonuses("costs"), ask.count))
    bought[ask.id] = bought.get(ask.id, 0) + ask.count
    role.give(times([prize(row)], ask.count))
    show(role)
