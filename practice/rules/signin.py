"""Signing in, day by day, and boxes for those who come often."""
from game import Part, Refusal, answer, tables, times, today
from rules.counters import SIGN_IN, count
from rules.role import VIP

EVENTS, DAYS = 3, 30
LATE = 5  # days that can be signed for afterwards


class SignIn(Part):
    """When the days of an event are over, the next begins."""

    def new(self, role):
        """Who practises has been here for some days and has missed others, so that there is something to do."""
        if role.world.newcomers:
            return self.begin(1, today())
        return self.begin(1, today() - 11) | {"day": 12, "days": [1, 2, 4, 5, 7]}

    def begin(self, event, first):
        return {"event": event, "first": first, "day": 1, "days": [], "late": 0, "boxes": []}

    def begin_day(self, role, now):
        now["day"] = today() - now["first"] + 1
        if now["day"] > DAYS:
            now |= self.begin(now["event"] % EVENTS + 1, today())

    def tell(self, role, now):
        role.tell("GC_EXPEDITION_REGIST_PANEL", gmId=now["event"], curDay=now["day"], registedDays=now["days"],
                  retroactiveCount=LATE - now["late"], usedRetroactive=now["late"], givenRegistTotalBoxs=now["boxes"])


@answer("CG_OPEN_EXPEDITION_REGIST_PANEL")
def open_calendar(role, ask):
    role.show("signin")


@answer("CG_EXPEDITION_REGIST")
def sign(role, ask):
    state = role.signin
    row = tables.Dailyregist_ExpeditionRegistTemplateVO.get(state["event"] * 100 + ask.day)
    if not row or ask.day in state["days"] or ask.day > state["day"]:
        raise Refusal("You cannot sign in for this day.")
    if ask.day < state["day"]:
        if state["late"] == LATE:
            raise Refusal("That day is over.")
        count(role, SIGN_IN)
        state["late"] += 1
    state["days"].append(ask.day)
    role.give(times(row.bonuses("bonus"), 2 if 0 < row.vipLevel <= role.properties[VIP] else 1))


@answer("CG_EXPEDITION_REGIST_DRAW_REGIST_TOTAL_BOX")
def open_box(role, ask):
    state, row = role.signin, tables.Dailyregist_ExpeditionTotalRegistTemplateVO.get(ask.boxId)
    if not row or row.gmId != state["event"] or ask.boxId in state["boxes"] or row.days > len(state["days"]):
        raise Refusal("This box stays closed.")
    state["boxes"].append(ask.boxId)
    role.give(row.bonuses("bonus"))
