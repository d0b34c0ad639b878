"""The championship: the invited fight for its ranks. Those that no player has belong to people who are made up."""
from functools import cache

from game import CURRENCY, SILVER, Bonus, Part, Refusal, answer, tables
from rules import battles, stages
from rules.counters import CHAMPIONSHIP_FIGHTS, count
from rules.mails import FROM_SERVER, letter, post
from rules.standings import COUNTRY, RANK, SCORE, describe, fighter
from rules.titles import earn

LAST = 32  # rank that earns something; the invited begin behind it
SEEN = 5   # others who can be fought at a time
FIGHT = 6  # the client's kind of fights
FROM_SCORE_MATCH, FROM_ARENA = 1, 2                 # where an invitation is earned
INVITED = {FROM_SCORE_MATCH: 20, FROM_ARENA: 1000}  # and the last rank there that earns one
WINNER = 201  # title of the championship's winner; those of the best of each country follow
SCORES = "country", "scoreMatchWinCount", "sorceMatchScore"  # which only the ranking tells
MEDALS = 19
WON = Bonus(CURRENCY, MEDALS, 40), Bonus(CURRENCY, SILVER, 5000)
LOST = Bonus(CURRENCY, MEDALS, 10), Bonus(CURRENCY, SILVER, 1000)


class Championship(Part):
    """The contest that the role last saw, by its begin, and its stage then; the invitation, and the rank."""

    def new(self, role):
        return {"contest": 0, "stage": stages.OVER, "invitation": {}, "rank": 0}

    def tell(self, role, now):
        if now["invitation"] and now["contest"] == stages.current()[0]:
            role.tell("GC_CONTEND_INTATION_LETTER", letter=now["invitation"])

    def tell_change(self, role, before, now):
        if (now["contest"], now["invitation"]) != (before["contest"], before["invitation"]):
            self.tell(role, now)
        if now["rank"] != before["rank"]:
            tell_ranks(role)


def follow(role):
    """The contest has gone on: there may be rewards and an invitation, or all begins anew."""
    (begin, stage), own = stages.current(), role.championship
    if own["contest"] != begin:
        reach(role, stages.OVER)
        own.update(contest=begin, stage=stages.SCORE_MATCH, invitation={}, rank=0)
        role.properties |= {SCORE: 0, RANK: 0}
    reach(role, stage)


def reach(role, stage):
    own = role.championship
    before, own["stage"] = own["stage"], stage
    if before == stages.SCORE_MATCH < stage:
        rank = role.properties.get(RANK, 0)
        reward(role, "score match", rank, worth(1, rank), WINNER + role.properties.get(COUNTRY, 0))
        invite(role)
    if before < stages.OVER == stage:
        rank = own["rank"]
        reward(role, "championship", rank, worth(2, rank) + worth_among_all(rank), WINNER)


def reward(role, match, rank, bonuses, title):
    if not bonuses:
        return
    role.give(bonuses)
    if rank == 1:
        earn(role, title)
    post(role, letter(FROM_SERVER, f"The {match} is over", "The Council", f"You end at rank {rank}. Your reward is in your bags."))


def worth(kind, rank):
    bands = tables.Contend_ContendRankBonusTemplateVO.values()
    return next((row.bonuses("bonusList") for row in bands if row.bonusType == kind and row.levelLow <= rank <= row.levelHight), [])


def worth_among_all(rank):
    pack = tables.Contend_ContendGlobalServerRankBonusTemplateVO.get(rank)
    return pack.bonuses("bonus") if pack else []


def invite(role):
    earned = {FROM_SCORE_MATCH: role.properties.get(RANK, 0), FROM_ARENA: role.arena["rank"]}
    for source, rank in earned.items():
        if 1 <= rank <= INVITED[source]:
            role.championship.update(invitation={"invationFromType": source, "value": rank}, rank=LAST + 1)
            return


# Ranks

def champion(world, rank):
    begin = stages.current()[0]
    for role in world.all():
        if rank <= LAST and (role.championship["rank"], role.championship["contest"]) == (rank, begin):
            return role
    return None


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
    follow(role)
    tell_ranks(role)


def tell_ranks(role):
    rank = role.championship["rank"]
    role.tell("GC_CONTEND_ENTER_CHIMPIONSHIP_INFO", selfRank=rank, challengeList=[
        {field: value for field, value in show(role.world, other).items() if field not in SCORES} for other in rivals(rank)])


# Fights

@answer("CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK")
def fight(role, ask):
    follow(role)
    rank = role.championship["rank"]
    if role.championship["stage"] != stages.CHAMPIONSHIP:
        raise Refusal("There is no championship at the moment.")
    if ask.selfRank != rank or ask.targetRank not in rivals(rank):
        raise Refusal("The ranks have changed. Choose again.")
    count(role, CHAMPIONSHIP_FIGHTS)
    other = champion(role.world, ask.targetRank)
    enemy = battles.side(other) if other else battles.stand_in(role, make_up(ask.targetRank))
    battles.start(role, lambda won: end(role, ask.targetRank, won), battleType=FIGHT, attackerAndDefender=[battles.side(role), enemy])


def end(role, target, won):
    before, rewards = role.championship["rank"], WON if won else LOST
    role.add(rewards)
    if won and target < before:
        other = champion(role.world, target)
        if other:
            other.championship["rank"] = before
        role.championship["rank"] = target
    role.tell("GC_BATTLE_RESULT", battleSmallType=FIGHT, victoryType=won, finishBonuses=rewards,
              extraInformation=[before, role.championship["rank"]])
