"""The championship: the invited fight for its ranks. Those that no player has belong to people who are made up."""
from functools import cache

from game import CURRENCY, MEDALS, SILVER, Bonus, Part, Refusal, answer
from rules import battles, stages
from rules.counters import CHAMPIONSHIP_FIGHTS, count
from rules.stages import LAST
from rules.standings import describe, fighter

SEEN = 5  # others who can be fought at a time
SCORES = "country", "scoreMatchWinCount", "sorceMatchScore"  # which only the ranking tells
WON = Bonus(CURRENCY, MEDALS, 40), Bonus(CURRENCY, SILVER, 5000)
LOST = Bonus(CURRENCY, MEDALS, 10), Bonus(CURRENCY, SILVER, 1000)


class Championship(Part):
    """The role's rank. 0: nobody has invited him."""

    def new(self, role):
        return {"rank": 0}

    def tell_change(self, role, before, now):
        tell_ranks(role)


# Ranks

def champion(world, rank):
    return next((role for role in world.all() if role.championship["rank"] == rank <= LAST and stages.takes_part(role)), None)


def show(world, rank):
    role = champion(world, rank)
    return (describe(role) if role else make_up(rank)) | {"rank": rank}


@cache
def make_up(rank):
    """The last ones are as strong as somebody new."""
    return fighter(rank) | {"firstAtk": int(150_000 / rank ** 0.55)}


@answer("CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST")
def show_best(role, ask):
    role.tell("GC_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST", challengeList=[show(role.world, rank) for rank in range(1, LAST + 1)])


def rivals(rank):
    """The ranks before this one. Those at the top also see some behind them."""
    first = max(1, rank - SEEN)
    return [other for other in range(first, first + SEEN + 1) if other != rank] if rank else []


@answer("CG_CONTEND_ENTER_CHIMPIONSHIP")
def enter(role, ask):
    stages.follow(role)
    tell_ranks(role)


def tell_ranks(role):
    rank = role.championship["rank"]
    role.tell("GC_CONTEND_ENTER_CHIMPIONSHIP_INFO", selfRank=rank, challengeList=[
        {field: value for field, value in show(role.world, other).items() if field not in SCORES} for other in rivals(rank)])


# Fights

@answer("CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK")
def fight(role, ask):
    stages.follow(role)
    rank = role.championship["rank"]
    if role.stages["stage"] != stages.CHAMPIONSHIP:
        raise Refusal("There is no championship at the moment.")
    if ask.selfRank != rank or ask.targetRank not in rivals(rank):
        raise Refusal("The ranks have changed. Choose again.")
    count(role, CHAMPIONSHIP_FIGHTS)
    other = champion(role.world, ask.targetRank)
    enemy = battles.side(other) if other else battles.stand_in(role, make_up(ask.targetRank))
    battles.start(role, battles.CHAMPIONSHIP, enemy, lambda won: end(role, ask.targetRank, won))


def end(role, target, won):
    before, rewards = role.championship["rank"], WON if won else LOST
    role.add(rewards)
    if won and target < before:
        other = champion(role.world, target)
        if other:
            other.championship["rank"] = before
        role.championship["rank"] = target
    battles.tell_result(role, battles.CHAMPIONSHIP, won, rewards, [before, role.championship["rank"]])
