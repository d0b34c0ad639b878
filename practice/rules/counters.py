"""What a role may do only so often a day."""
from game import Part, Refusal

SHOP_REFRESH, DRAW_ENERGY, VIP_BONUS, SIGN_IN = 1, 11, 15, 93
CONTEST_REFRESHES, CONTEST_FIGHTS, CONTEST_PURCHASES, CONTEST_WINS, CHAMPIONSHIP_PURCHASES, CHAMPIONSHIP_FIGHTS = range(29, 35)
KINDS = range(1, 134)
DONE = DRAW_ENERGY, VIP_BONUS, CONTEST_WINS, 71, 82, 104  # of these, the client wants to know what was done; of the others, what is left
MOST = {SHOP_REFRESH: 20, DRAW_ENERGY: 20, SIGN_IN: 3, CONTEST_FIGHTS: 10}
USUAL = 5


class Counters(Part):
    """{kind: how often it has been done today}."""

    def begin_day(self, role, now):
        now.clear()

    def tell(self, role, now, kinds=KINDS):
        role.tell("GC_DAILY_DATA_INFO", dailyDatas=[
            {"dailyDataType": kind, "curCount": now.get(kind, 0) if kind in DONE else left(role, kind), "maxCount": MOST.get(kind, USUAL)}
            for kind in kinds])

    def tell_change(self, role, before, now):
        self.tell(role, now, [kind for kind in KINDS if before.get(kind) != now.get(kind)])


def left(role, kind):
    return MOST.get(kind, USUAL) - role.counters.get(kind, 0)


def count(role, kind, times=1):
    if left(role, kind) < times:
        raise Refusal("That was all for today.")
    role.counters[kind] = role.counters.get(kind, 0) + times
