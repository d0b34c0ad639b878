"""The stages of the contest of the countries. When one contest is over, the next begins."""
import time

SCORE_MATCH, INVITATIONS, CHAMPIONSHIP, OVER = range(1, 5)  # as the client knows them
LENGTHS = {SCORE_MATCH: 600, INVITATIONS: 30, CHAMPIONSHIP: 600, OVER: 60}  # seconds
FIRST = int(time.time())


def current():
    """When the present contest began, and its stage."""
    now = int(time.time())
    passed = (now - FIRST) % sum(LENGTHS.values())
    begin = now - passed
    for stage, length in LENGTHS.items():
        if passed < length:
            return begin, stage
        passed -= length


def tell_stages(role):
    """When one contest is over, the times are those of the next."""
    begin, stage = current()
    score_match = begin + (sum(LENGTHS.values()) if stage == OVER else 0)
    championship = score_match + LENGTHS[SCORE_MATCH] + LENGTHS[INVITATIONS]
    role.tell("GC_CONTEND_ACT_INFO", serverIsEnable=True, haveChampionship=True, phase=stage, versionTime=begin,
              scoreStartTimestamp=score_match, scoreStopTimestamp=score_match + LENGTHS[SCORE_MATCH],
              champtionshipStartTimestamp=championship, champtionshipStopTimestamp=championship + LENGTHS[CHAMPIONSHIP])
