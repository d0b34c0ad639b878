"""What a role may do only so often a day, or a week."""
from game import CURRENCY, GOLD, Bonus, Part, Refusal, tables

SHOP_REFRESH, DRAW_ENERGY, GUILD_PRAYER, GUILD_BOXES, VIP_BONUS, BOWL, CHARM, CAMP_SHOP_REFRESH, SIGN_IN = 1, 11, 12, 13, 15, 16, 35, 90, 93
CONTEST_REFRESHES, CONTEST_FIGHTS, CONTEST_PURCHASES, CONTEST_WINS, CHAMPIONSHIP_PURCHASES, CHAMPIONSHIP_FIGHTS = range(29, 35)
KINDS = range(1, 134)
# Of most kinds, the client wants to know how often they may still be done. Of these, how often they were done, or what: a number for
# the prayer, a bit for each box or level.
PAID_DRAWS = 39, 40, 42, 46, 48, 78, 108, 109, 118, 119, 123, 124, 127, 128, 131, 132
DONE = DRAW_ENERGY, GUILD_PRAYER, GUILD_BOXES, VIP_BONUS, BOWL, CONTEST_WINS, 71, 82, 83, 104, *PAID_DRAWS
GREAT_WHEELS = 38, 77, 106, 107, 117, 120  # of the fair: one free spin is worth a hundred gold and more
MOST = {SHOP_REFRESH: 20, DRAW_ENERGY: 20, BOWL: 12, CHARM: 30, SIGN_IN: 3, CONTEST_FIGHTS: 10, 62: 2, 63: 1,
        **dict.fromkeys(GREAT_WHEELS, 1), **dict.fromkeys(PAID_DRAWS, 1000)}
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
    """Not less than none, also when the game allowed more this morning."""
    return max(0, MOST.get(kind, USUAL) - role.counters.get(kind, 0))


def count(role, kind, times=1):
    if left(role, kind) < times:
        raise Refusal("That was all for today.")
    role.counters[kind] = role.counters.get(kind, 0) + times


def buy(role, kind, times, prices=None):
    """Counts purchases of this kind and takes their price, as the client shows it. Few have the price list of another kind."""
    bought = role.counters.get(kind, 0)
    if times < 1:
        raise Refusal("You cannot buy that.")
    count(role, kind, times)
    role.pay([Bonus(CURRENCY, GOLD, sum(price(prices or kind, purchase) for purchase in range(bought, bought + times)))])


def price(kind, purchase):
    """Of the purchase after so many others. Each step of the list begins with one of them."""
    row = vars(tables.Consume_DailyConsumeTemplateVO[kind])
    steps = [(int(row[f"consumes_times{step}"]), int(row[f"consumes_cost{step}"])) for step in range(20)]
    return [cost for step, (first, cost) in enumerate(steps) if step == 0 or 0 < first <= purchase][-1]
