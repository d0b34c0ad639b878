"""The stages of the contest of the countries, and what the players earn as they pass. When one contest is over, the next begins."""
import time

from game import Part, every, tables
from rules.mails import FROM_SERVER, letter, post
from rules.titles import earn

SCORE_MATCH, INVITATIONS, CHAMPIONSHIP, OVER = range(1, 5)  # as the client knows them
LENGTHS = {SCORE_MATCH: 600, INVITATIONS: 30, CHAMPIONSHIP: 600, OVER: 60}  # seconds
FIRST = int(time.time())
COUNTRY, SCORE, RANK = 472, 473, 474  # numbers that the client knows by these keys; the last two are those of the score match
WINNER = 201  # title of the championship's winner; those of the best of each country follow
LAST = 32  # rank of the championship that earns something; the invited begin behind it
FROM_SCORE_MATCH, FROM_ARENA = 1, 2                 # where an invitation is earned
INVITED = {FROM_SCORE_MATCH: 20, FROM_ARENA: 1000}  # and the last rank there that earns one


class Stages(Part):
    """The contest that the role last saw, by its begin, its stage then, and the invitation to its championship."""

    def new(self, role):
        return {"contest": 0, "stage": OVER, "invitation": {}}

    def tell(self, role, now):
        if now["invitation"] and takes_part(role):
            role.tell("GC_CONTEND_INTATION_LETTER", letter=now["invitation"])

    def tell_change(self, role, before, now):
        if (now["contest"], now["invitation"]) != (before["contest"], before["invitation"]):
            self.tell(role, now)


def current():
    """When the present contest began, and its stage."""
    now = int(time.time())
    passed = (now - FIRST) % sum(LENGTHS.values())
    begin = now - passed
    for stage, length in LENGTHS.items():
        if passed < length:
            return begin, stage
        passed -= length


def takes_part(role):
    """What the role has of a contest is of the present one."""
    return role.stages["contest"] == current()[0]


def tell_stages(role):
    """What is over is told with its times in the next contest."""
    begin, stage = current()
    following = begin + sum(LENGTHS.values())
    score_match = begin if stage == SCORE_MATCH else following
    championship = (following if stage == OVER else begin) + LENGTHS[SCORE_MATCH] + LENGTHS[INVITATIONS]
    role.tell("GC_CONTEND_ACT_INFO", serverIsEnable=True, haveChampionship=True, phase=stage, versionTime=begin,
              scoreStartTimestamp=score_match, scoreStopTimestamp=score_match + LENGTHS[SCORE_MATCH],
              champtionshipStartTimestamp=championship, champtionshipStopTimestamp=championship + LENGTHS[CHAMPIONSHIP])


def follow(role):
    """The contest has gone on: there may be rewards and an invitation, or all begins anew."""
    (begin, stage), own = current(), role.stages
    if own["contest"] != begin:
        reach(role, OVER)
        own.update(contest=begin, stage=SCORE_MATCH, invitation={})
        role.championship["rank"] = 0
        role.contest.clear()  # the next opponents are found when the player enters
        role.properties |= {SCORE: 0, RANK: 0}
    reach(role, stage)


@every(5)
def go_on(role):
    """Also while nobody has opened the contest."""
    begin, stage = current()
    if (role.stages["contest"], role.stages["stage"]) != (begin, stage):
        follow(role)
        tell_stages(role)


def reach(role, stage):
    own = role.stages
    before, own["stage"] = own["stage"], stage
    if before == SCORE_MATCH < stage:
        rank = role.properties.get(RANK, 0)
        reward(role, "score match", rank, worth(1, rank), WINNER + role.properties.get(COUNTRY, 0))
        invite(role)
    if before < OVER == stage:
        rank = role.championship["rank"]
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
            role.stages["invitation"] = {"invationFromType": source, "value": rank}
            role.championship["rank"] = LAST + 1
            return
