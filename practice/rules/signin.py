"""Signing in, day by day, and boxes for those who come often."""
import time

from game import Part, Refusal, answer, tables, times
from rules.counters import SIGN_IN, count
from rules.role import VIP

EVENT, DAYS = 1, 30
LATE = 5  # days that can be signed for afterwards


class SignIn(Part):
    def new(self, role):
        return {"days": [], "late": 0, "boxes": []}

    def tell(self, role, now):
        role.tell("GC_EXPEDITION_REGIST_PANEL", gmId=EVENT, curDay=today(role), registedDays=now["days"],
                  retroactiveCount=LATE - now["late"], usedRetroactive=now["late"], givenRegistTotalBoxs=now["boxes"])


def today(role):
    """Counts the days since the role was made."""
    return min(int(time.time()) // 86400 - role.about["created"] // 86400 + 1, DAYS)


@answer("CG_OPEN_EXPEDITION_REGIST_PANEL")
def open_calendar(role, ask):
    role.show("signin")


@answer("CG_EXPEDITION_REGIST")
def sign(role, ask):
    state, row = role.signin, tables.Dailyregist_ExpeditionRegistTemplateVO.get(EVENT * 100 + ask.day)
    if not row or ask.day in state["days"] or ask.day > today(role):
        raise Refusal("You cannot sign in for this day.")
    if ask.day < today(role):
        if state["late"] == LATE:
            raise Refusal("That day is over.")
        count(role, SIGN_IN)
        state["late"] += 1
    state["days"].append(ask.day)
    role.give(times(row.bonuses("bonus"), 2 if 0 < row.vipLevel <= role.properties[VIP] else 1))


@answer("CG_EXPEDITION_REGIST_DRAW_REGIST_TOTAL_BOX")
def open_box(role, ask):
    state, row = role.signin, tables.Dailyregist_ExpeditionTotalRegistTemplateVO.get(ask.boxId)
    if not row or row.gmId != EVENT or ask.boxId in state["boxes"] or row.days > len(state["days"]):
        raise Refusal("This box stays closed.")
    state["boxes"].append(ask.boxId)
    role.give(row.bonuses("bonus"))
