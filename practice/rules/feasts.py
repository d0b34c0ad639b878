"""Meals: free ones at mealtimes, and a luxury dinner for money."""
import time

from game import CURRENCY, ENERGY, GOLD, ITEM, Bonus, Part, Refusal, answer, tables
from rules.activities import REACHED, TAKEN, Event, Target

FREE_MEAL = 1         # a type of events
DIGESTED = 180        # seconds until the next free meal for those who practise
DINNER = 3            # the kind of its offer
GIFTS = [Bonus(CURRENCY, GOLD, 200), Bonus(ITEM, 302, 2), Bonus(CURRENCY, ENERGY, 60)]


class Meal(Event):
    def state(self, now, number):
        return TAKEN if self.count(now, number) else REACHED

    def claim(self, role, number, wishes):
        """The client names no target."""
        super().claim(role, 1, wishes)
        role.after(seconds_to_next() if role.world.newcomers else DIGESTED, lay_table)


def seconds_to_next():
    """A meal waits for those who are late, until the next one."""
    now = int(time.time() + 8 * 3600) % 86400
    return min((int(row.startTime.split(":")[0]) * 3600 - now) % 86400 or 86400 for row in meals)


def lay_table(role):
    role.activities["marks"].pop((meal.id, 1), None)


meals = [*tables.Activity_FoodSupplyActivityTemplateVO.values()]
meal = Meal(FREE_MEAL, "Feast", {1: Target({}, meals[0].bonuses("foodBonus"))})


class Dinner(Part):
    """Orders that count as paid, each once, and whether today's dinner waits or was taken."""

    def new(self, role):
        return {"orders": 0, "paid": False, "taken": False}

    def begin_day(self, role, now):
        now["taken"] = False

    def tell(self, role, now):
        role.tell("GC_LUXURY_DINNER_INFO", canClaimed=now["paid"], claimed=now["taken"])


@answer("CG_REQUEST_LUXURY_DINNER_INFO")
def tell_dinner(role, ask):
    role.show("dinner")


@answer("CG_REQUEST_ORDER_ID")
def order(role, ask):
    """Money is no object here: who orders has paid."""
    offer = tables.Charge_ChargeTemplateVO.get(ask.chargeKindsID)
    if not offer or offer.chargeType != DINNER or role.dinner["paid"] or role.dinner["taken"]:
        raise Refusal("Nobody sells that.")
    product = next(row.key for row in tables.Charge_ChargeParticularsTemplateVO.values() if row.chargeGradeTemplateId == offer.key)
    role.dinner["orders"] += 1
    role.dinner["paid"] = True
    role.tell("GC_ORDER_ID", orderID=f"{role.id}-{role.dinner['orders']}", extraInfo={"extra": f"{offer.productName}|{offer.key}|{product}"})


@answer("CG_PLATFORM_RECIEPT_VERIFY")
def check_receipt(role, ask):
    """The order has been counted already."""
    role.tell("GC_PLATFORM_RECIEPT_VERIFY_RESULT", platformId=ask.platformId, fullData=ask.data)


@answer("CG_CLAIM_LUXURY_DINNER_BONUS")
def dine(role, ask):
    if not role.dinner["paid"]:
        raise Refusal("This dinner isn't paid for.")
    role.dinner |= {"paid": False, "taken": True}
    role.give(GIFTS)
