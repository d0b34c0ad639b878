"""The prize wheels of the fair. Each game has one or two, and all players fill their pots."""
import random
from collections import namedtuple

from game import CURRENCY, GOLD, Bonus, Refusal, Shared, answer, tables
from rules import counters, quests, vip
from rules.fair import COLOUR_WHEEL, DARK_GOLD_WHEEL, GOLD_WHEEL, MAIN_WHEEL, gain, panel

ONE, TEN = 1, 2  # how many spins a request means
SECTORS = 8
POT = 13         # the kind of a prize that is a share of it
GENERALS, PAPER = 37, 39  # currencies

# The counters of free spins and of others, which is also the number of their price list; what a spin adds to the pot, and what it takes
# besides gold.
Wheel = namedtuple("Wheel", "game free paid pot growth coin", defaults=[None])
wheels = {
    1: Wheel(MAIN_WHEEL, 37, 39, "normal", 1), 2: Wheel(MAIN_WHEEL, 38, 40, "elite", 10), 3: Wheel(GOLD_WHEEL, 77, 78, "elite", 10),
    4: Wheel(DARK_GOLD_WHEEL, 106, 108, "elite", 1), 5: Wheel(DARK_GOLD_WHEEL, 107, 109, "elite", 10, GENERALS),
    6: Wheel(COLOUR_WHEEL, 117, 118, "elite", 1), 7: Wheel(COLOUR_WHEEL, 120, 119, "elite", 10, PAPER)}


class Pots(Shared):
    def new(self, world):
        return {"normal": 800, "elite": 6000}

    def tell(self, role, now):
        role.tell("GC_RICH_ROULETTE_INFO", normalPool=now["normal"], elitePool=now["elite"])


@panel(MAIN_WHEEL)
@panel(GOLD_WHEEL)
@panel(DARK_GOLD_WHEEL)
@panel(COLOUR_WHEEL)
def show(role):
    role.show("pots")


@answer("CG_START_RICH_ROULETTE")
def spin(role, ask):
    if ask.rouletteType not in wheels or ask.count not in (ONE, TEN):
        raise Refusal("There is no such wheel.")
    wheel = wheels[ask.rouletteType]
    count = 10 if ask.count == TEN else 1
    pay(role, wheel, count)
    quests.advance(role, quests.WHEELS, count)
    last = ask.rouletteType * SECTORS
    rows = [tables.Rich_RichRouletteItemTemplateVO[key] for key in range(last - SECTORS + 1, last + 1)]
    hits = random.choices(rows, [row.ratio for row in rows], k=count)
    score = sum(row.score for row in hits)
    told = [win(role, wheel, row, count) for row in hits]
    gain(role, wheel.game, score)
    role.tell("GC_RICH_ROULETTE_RESULT", rouletteType=ask.rouletteType, count=ask.count, score=score, moves=[row.key for row in hits],
              bonuses=told)


def pay(role, wheel, count):
    free = min(count, counters.left(role, wheel.free))
    if free:
        counters.count(role, wheel.free, free)
    if count > free:
        counters.buy(role, wheel.paid, count - free)
    if wheel.coin and (count > free or count > 1):
        role.pay([Bonus(CURRENCY, wheel.coin, count)])


def win(role, wheel, row, count):
    """Gives a prize, and tells what the client is told of it: on the later wheels it finds out by itself what was in the pot."""
    pots, prize = role.world.pots, Bonus(row.bonusType, row.bonusId, row.bonusCount)
    pots[wheel.pot] += 1 if wheel.game == GOLD_WHEEL and count > 1 else wheel.growth
    if prize.bonusType != POT:
        role.add([prize])
        return prize
    tenths = {6: 7, 7: 3}.get(prize.bonusId, 5)
    share = pots[wheel.pot] * tenths // 10
    pots[wheel.pot] -= share
    won = Bonus(CURRENCY, GOLD, max(share, 1))
    role.add([won])
    return won if tenths == 5 else prize


def give_coins(role, row):
    role.add([Bonus(CURRENCY, coin, row.diamondNum // 10) for coin in (GENERALS, PAPER)])


vip.top_ups.append(give_coins)
