"""The championship: players from all servers fight for its ranks. Those that no player has belong to people who are made up."""
from functools import cache

from game import answer
from rules.arena import make_up

LAST = 32  # rank that earns something


@answer("CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST")
def show_best(role, ask):
    role.tell("GC_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST", challengeList=[champion(rank) for rank in range(1, LAST + 1)])


@cache
def champion(rank):
    """The last ones are as strong as somebody new."""
    one = make_up(rank)
    wins = 13 - rank // 3
    return one | {"serverId": 2 + rank * 7 % 39, "firstAtk": int(80_000 / rank ** 0.55), "country": 1 + (one["icon"] - 61001) // 1000,
                  "scoreMatchWinCount": wins, "sorceMatchScore": wins * 75, "title": 201 if rank == 1 else one["title"]}
