"""Prizes for the day's wins in the score match. Each can be drawn once."""
from game import Part, Refusal, answer, tables
from rules.counters import CONTEST_WINS


class ContestPrizes(Part):
    """Those that were drawn today."""

    def new(self, role):
        return []

    def begin_day(self, role, now):
        now.clear()

    def tell(self, role, now):
        role.tell("GC_CONTEND_RECEIVED_WIN_COUNT_BONUS_IDS", receivedIds=now)


@answer("CG_CONTEND_DRAW_WIN_COUNT_BONUS")
def draw(role, ask):
    prize = tables.Contend_ContendScoreMatchWinCountBonusTemplateVO.get(ask.templateId)
    if not prize or prize.winCount > role.counters.get(CONTEST_WINS, 0):
        raise Refusal("Win more fights today, then this prize is yours.")
    if prize.key in role.contestprizes:
        raise Refusal("You have this prize already.")
    role.contestprizes.append(prize.key)
    role.tell("GC_CONTEND_DRAW_WIN_COUNT_BONUS_SUCCESS", templateId=prize.key)
    role.give(prize.bonuses("bonus"))
