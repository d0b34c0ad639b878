"""The dice board of the fair: 35 blocks and a gate, where a round begins and ends."""
import random

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables, times
from rules import fair, quests
from rules.bags import draw, merge

FREE, PAID = 47, 48           # counters of throws
ONE, TEN, CHOSEN = 1, 2, 3    # ways to throw
PLACES = 36
FIND, LUCK, SHOP, SHORT_CUT, SOMEBODY = range(1, 6)
FIRST_SHOP = 1                # is there from the start
DICE = 3                      # of which a new role may choose the face


def goods():
    return tables.Rich_RichTravelShopTemplateVO


class DiceBoard(Part):
    """Where the piece stands, rounds and which of their rewards were taken, and the shop that was met last: {goods: how many were bought}."""

    def new(self, role):
        return {"since": role.fair["since"], "place": 0, "rounds": 0, "taken": [], "dice": DICE, "shop": stock(FIRST_SHOP)}

    def begin_day(self, role, now):
        if now["since"] != role.fair["since"]:
            now |= self.new(role)

    def tell(self, role, now):
        """The screen asks for it."""

    def tell_change(self, role, before, now):
        show_board(role)


@fair.panel(fair.DICE_BOARD)
def show_board(role):
    now = role.diceboard
    role.tell("GC_RICH_TRAVEL_INFO", diceCount=now["dice"], pos=now["place"], round=now["rounds"], roundBonus=now["taken"], shopItems=[
        {"itemId": id, "maxCount": goods()[id].buyCount, "buyCount": bought} for id, bought in now["shop"].items()])


def stock(shop):
    return {row.key: 0 for row in goods().values() if row.shopId == shop}


def move(now, steps):
    now["rounds"] += now["place"] + steps >= PLACES
    now["place"] = (now["place"] + steps) % PLACES


def meet(role, face):
    """What the block brings where the piece stops: one more move, whom one meets, and what one gets."""
    now = role.diceboard
    move(now, face)
    block = tables.Rich_RichTravelRoadTemplateVO.get(now["place"])
    kind, what = (block.eventType, int(block.eventParam)) if block else (0, 0)
    if kind == FIND:
        return 0, 0, draw(what)
    if kind == LUCK:
        extra = random.choice((-2, -1, 1, 2))
        move(now, extra)
        return extra, 0, []
    if kind == SHORT_CUT:
        move(now, what)
        return what, 0, []
    if kind == SHOP:
        now["shop"] = stock(what)
    if kind == SOMEBODY:
        return 0, what, draw(tables.Rich_RichTravelDialogueTemplateVO[what].dropBag)
    return 0, 0, []


@answer("CG_START_RICH_TRAVEL")
def throw(role, ask):
    if ask.travelType not in (ONE, TEN, CHOSEN) or ask.travelType == CHOSEN and not (role.diceboard["dice"] and 1 <= ask.chooseMove <= 6):
        raise Refusal("You cannot throw like that.")
    count = 10 if ask.travelType == TEN else 1
    if ask.travelType == CHOSEN:
        role.diceboard["dice"] -= 1
    else:
        fair.pay_turns(role, count, FREE, PAID)
    quests.advance(role, quests.DICE, count)
    faces = [ask.chooseMove if ask.travelType == CHOSEN else random.randint(1, 6) for _ in range(count)]
    met = [meet(role, face) for face in faces]
    bonuses = merge(bonus for _, _, found in met for bonus in found)
    role.add(bonuses)
    fair.gain(role, fair.DICE_BOARD, sum(faces))
    extra, somebody, _ = met[0]
    single = ask.travelType != TEN
    role.tell("GC_RICH_TRAVEL_RESULT", travelType=ask.travelType, round=role.diceboard["rounds"], score=sum(faces), bonuses=bonuses,
              moves=[*faces, extra] if single and extra else faces, events=[somebody] if single and somebody else [])


@answer("CG_GET_ROUND_BONUS")
def take_reward(role, ask):
    row, now = tables.Rich_RichTravelQuestTemplateVO.get(ask.id), role.diceboard
    if not row or row.neadCount > now["rounds"] or row.key in now["taken"]:
        raise Refusal("You cannot take this.")
    now["taken"].append(row.key)
    role.give(row.bonuses("bonuses"))
    role.tell("GC_GET_ROUND_BONUS_SUCC", id=row.key)


@answer("CG_BUY_RICH_TRAVEL_SHOP")
def buy(role, ask):
    row, shop = goods().get(ask.itemId), role.diceboard["shop"]
    if ask.itemId not in shop or not 1 <= ask.count <= row.buyCount - shop[ask.itemId]:
        raise Refusal("That is sold out.")
    role.pay([Bonus(CURRENCY, GOLD, int(row.cost) * ask.count)])
    shop[ask.itemId] += ask.count
    fair.gain(role, fair.DICE_BOARD, int(row.richPoints) * ask.count)
    role.give(times([Bonus(row.bonusType, row.bonusId, row.bonusCount)], ask.count))
    role.tell("GC_BUY_RICH_TRAVEL_SHOP_RESULT", itemId=row.key, count=ask.count)
