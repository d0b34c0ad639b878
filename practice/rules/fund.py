"""The fund: gold for the levels of those who bought it, and something for everybody when many have."""
from game import CURRENCY, GOLD, Bonus, Part, Refusal, Shared, answer, tables
from rules.functions import NUMBERS
from rules.role import FUND, LEVEL, VIP

OTHERS = 49  # buyers who are made up: the next one opens the first reward for all
COST, NEEDED_VIP = NUMBERS[4], NUMBERS[5]
PERSONAL = 0


class Fund(Part):
    """The rewards that were taken."""

    def new(self, role):
        return []

    def tell(self, role, now):
        role.tell("GC_FOUNDATION_GET_BONUS_LIST", bonusIds=now)

    def tell_change(self, role, before, now):
        for bonus in now[len(before):]:
            role.tell("GC_FOUNDATION_GET_BONUS", bonusId=bonus)


class Buyers(Shared):
    def new(self, world):
        return {"count": OTHERS}

    def tell(self, role, now):
        role.tell("GC_FOUNDATION_SERVER_COUNT", count=now["count"])


@answer("CG_FOUNDATION_SERVER_COUNT")
def tell_buyers(role, ask):
    role.show("buyers")


@answer("CG_BUY_FOUNDATION")
def buy(role, ask):
    if role.properties[FUND] or role.properties[VIP] < NEEDED_VIP:
        raise Refusal("You cannot buy the fund.")
    role.pay([Bonus(CURRENCY, GOLD, COST)])
    role.properties[FUND] = 1
    role.world.buyers["count"] += 1


@answer("CG_FOUNDATION_GET_BONUS")
def take(role, ask):
    row = tables.Activity_FoundationActivityTemplateVO.get(ask.bonusId)
    if not row or row.key in role.fund or not is_reached(role, row):
        raise Refusal("You are not there yet.")
    role.fund.append(row.key)
    role.give(row.bonuses("bonus"))


def is_reached(role, row):
    if row.type == PERSONAL:
        return role.properties[FUND] and role.properties[LEVEL] >= row.condition
    return role.world.buyers["count"] >= row.condition
