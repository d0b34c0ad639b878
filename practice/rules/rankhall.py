"""The game of guessing who will lead a ranking. It is decided after some minutes, and another ranking follows."""
import time

from game import Part, Refusal, Shared, answer, tables
from rules import counters
from rules.phases import Phases
from rules.rankings import rank_players
from rules.role import LEVEL

OPEN, DECIDED = 1, 2
COUNTER = 91
KINDS = 8  # of rankings, from 1
BEST = 3


class Guesses(Phases, Shared):
    """The ranking that is guessed, and who will win."""

    lengths = {OPEN: 1800, DECIDED: 600}

    def new(self, world):
        return super().new(world) | {"ranking": 1, "winner": 1}

    def turn(self, world, now):
        if now["phase"] == OPEN:
            now |= {"ranking": now["ranking"] % KINDS + 1, "winner": now["winner"] % BEST + 1}
            for role in world.here():
                role.guess.update(rank=0, drawn=False)

    def tell(self, role, now):
        role.tell("GC_RANK_GUESS_STATUS", status=now["phase"])
        tell_panel(role)


class Guess(Part):
    """The place that the role has guessed; 0: none yet."""

    def new(self, role):
        return {"rank": 0, "drawn": False}

    def tell_change(self, role, before, now):
        tell_panel(role)


def has_won(role):
    guesses = role.world.guesses
    return guesses["phase"] == DECIDED and role.guess["rank"] == guesses["winner"]


def tell_panel(role):
    guesses = role.world.guesses
    left = max(0, guesses["until"] - int(time.time())) if guesses["phase"] == OPEN else 0
    role.tell("GC_OPEN_RANK_GUESS_PANEL", rankGuessType=guesses["ranking"], guessRank=role.guess["rank"], leftTime=left,
              guessSuccess=has_won(role), receiveWinGuessBonus=role.guess["drawn"])


@answer("CG_OPEN_RANK_GUESS_PANEL")
def open_panel(role, ask):
    role.tell("GC_CROSS_RANK_TOP_3_PLAYERS", generalRankPlayerInfo=rank_players(role.world)[:BEST])
    tell_panel(role)


@answer("CG_GUESS_RANK")
def make_guess(role, ask):
    if role.world.guesses["phase"] != OPEN or role.guess["rank"] or not 1 <= ask.guessRank <= BEST:
        raise Refusal("You cannot guess now.")
    counters.count(role, COUNTER)
    role.guess["rank"] = ask.guessRank


@answer("CG_RECEIVE_WIN_RANK_GUESS")
def draw(role, ask):
    if not has_won(role) or role.guess["drawn"]:
        raise Refusal("There is nothing to take.")
    role.guess["drawn"] = True
    row = next(row for row in tables.KingHall_GuessBonusTemplateVO.values() if row.minLevel <= role.properties[LEVEL] <= row.maxLevel)
    role.give(row.bonuses("bonusInfo"))
