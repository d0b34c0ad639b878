"""The fair: eight games that are there for some days and share their rules for points and ranks. A game says what its screen shows
besides these, and what it is worth:

    @panel(DICE_BOARD)
    def show_board(role):
        role.tell("GC_RICH_TRAVEL_INFO", ...)

    gain(role, DICE_BOARD, 5)
"""
from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables, today
from rules import counters
from rules.activities import DAY, midnight
from rules.people import person
from rules.rankings import LISTED, guild_name, own_rank, rank_players, values

GAMES = range(1, 9)
DICE_BOARD, MAIN_WHEEL, MARKET_PATROL, LUCKY_BAGS, CARD_FLIP, GOLD_WHEEL, DARK_GOLD_WHEEL, COLOUR_WHEEL = GAMES
OPEN = 1
LASTS = 5   # days; then all begin anew
PRICES_OF_TURNS = 48
FIRST = 20  # points that everybody begins with, so that there are ranks
panels = {}


def panel(game):
    def keep(show):
        panels[game] = show
        return show
    return keep


class Fair(Part):
    """Since which day it is here, and the points of each game: those that can be spent, and all that were won."""

    def new(self, role):
        return {"since": today(), "left": dict.fromkeys(GAMES, FIRST), "won": dict.fromkeys(GAMES, FIRST)}

    def begin_day(self, role, now):
        if today() - now["since"] >= LASTS:
            now |= self.new(role)

    def tell(self, role, now):
        for game in GAMES:
            role.tell("GC_RICH_ACT_STATUS", funcType=game, status=OPEN)

    def tell_change(self, role, before, now):
        for game in GAMES:
            if before["left"][game] != now["left"][game] or before["since"] != now["since"]:
                tell_points(role, game)


for each in GAMES:
    values["fair", each] = lambda role, game=each: role.fair["won"][game]


def gain(role, game, points):
    role.fair["left"][game] += points
    role.fair["won"][game] += points


def spend(role, game, points):
    if role.fair["left"][game] < points:
        raise Refusal("You do not have enough points for that.")
    role.fair["left"][game] -= points


def pay_turns(role, count, free, paid):
    """Of the dice board and the patrol, which have one list of prices. `free`, `paid`: their counters. Free turns are taken first; ten
    at once cost what their button says, which sets the paid ones of today against the free ones that are left."""
    left, bought = counters.left(role, free), role.counters.get(paid, 0)
    taken = min(count, left)
    first, charged = (max(0, bought - left), min(10, max(0, 10 + bought - left))) if count > 1 else (bought, count - taken)
    counters.count(role, free, taken)
    counters.count(role, paid, count - taken)
    role.pay([Bonus(CURRENCY, GOLD, sum(counters.price(PRICES_OF_TURNS, turn) for turn in range(first, first + charged)))])


def tell_points(role, game):
    end = midnight(role.fair["since"] + LASTS) - 1
    role.tell("GC_RICH_BASE_INFO", funcType=game, currentScore=role.fair["left"][game], totalGainScore=role.fair["won"][game],
              rank=own_rank(role, rank_players(role.world, ("fair", game)))["rank"], bonusTime=end, stopTime=end + DAY)


@answer("CG_OPEN_RICH_PANEL")
def open_panel(role, ask):
    if ask.funcType not in panels:
        raise Refusal("This game is not there yet.")
    tell_points(role, ask.funcType)
    panels[ask.funcType](role)


@answer("CG_OPEN_RICH_RANK_PANEL")
def show_ranks(role, ask):
    if ask.funcType not in GAMES:
        raise Refusal("There is no such game.")
    ranks = rank_players(role.world, ("fair", ask.funcType))
    role.tell("GC_RICH_RANK_PANEL", funcType=ask.funcType, eliteScore=tables.Rich_RichEliteRankTemplateVO[ask.funcType].eliteScore,
              ownRank=describe(role.world, own_rank(role, ranks)), ranks=[describe(role.world, one) for one in ranks[:LISTED]])


def describe(world, one):
    return {"rank": one["rank"], "score": one["rankValue"],
            "character": person(world, one["charId"]) | {"guildName": guild_name(world, one["charId"])}}
