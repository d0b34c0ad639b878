"""The lucky charm: silver for each draw, and boxes for many."""
import random

from game import ANY_TEXT, CURRENCY, GOLD, SILVER, Bonus, Part, Refusal, answer, tables, today
from rules.counters import CHARM, count
from rules.role import LEVEL

REMEMBERED = 30  # draws


class LuckyCharm(Part):
    """The boxes taken today, the silver won in all, and the last draws."""

    def new(self, role):
        return {"day": today(), "taken": [], "silver": 0, "log": []}

    def begin_day(self, role, now):
        now |= {"day": today(), "taken": []}  # a change, so that the client counts its boxes anew

    def tell(self, role, now):
        role.tell("GC_LUCKY_CHARM_INFO", receivedTemplateIds=now["taken"], totalSilver=now["silver"])


def draws(role):
    return role.counters.get(CHARM, 0)


@answer("CG_LUCKY_CHARM")
def draw(role, ask):
    count(role, CHARM)
    price = tables.Activity_LuckyCharmActivityCostTemplateVO.get(draws(role))
    if price and price.gold:
        role.pay([Bonus(CURRENCY, GOLD, price.gold)])
    row = next(row for row in tables.Activity_LuckyCharmActivityTemplateVO.values() if row.minLevel <= role.properties[LEVEL] <= row.maxLevel)
    luck = {int(getattr(row, f"shakeRates_key{place}")): getattr(row, f"shakeRates_value{place}") for place in range(3)}
    times = random.choices([1, *luck], [100 - sum(luck.values()), *luck.values()])[0]
    silver = int(row.bonus_bonusCount0) * times
    charm = role.luckycharm
    charm["silver"] += silver
    charm["log"] = [f"{silver} silver" + (f", {times} times as much as usual" if times > 1 else ""), *charm["log"]][:REMEMBERED]
    role.give([Bonus(CURRENCY, SILVER, silver)])


@answer("CG_RECEIVE_LUCKY_CHARM_BOX")
def open_box(role, ask):
    row = tables.Activity_LuckyCharmActivityCostTemplateVO.get(ask.templateId)
    if not row or not row.bonuses("bonus") or row.key > draws(role) or row.key in role.luckycharm["taken"]:
        raise Refusal("This box stays closed.")
    role.luckycharm["taken"].append(row.key)
    role.give(row.bonuses("bonus"))


@answer("CG_LUCKY_CHARM_DETAIL")
def tell_log(role, ask):
    log = role.luckycharm["log"]
    role.tell("GC_LUCKY_CHARM_DETAIL", content=[{"langs": [ANY_TEXT, place]} for place in range(1, len(log) + 1)],
              extraInfo={str(place): line for place, line in enumerate(log, 1)})
