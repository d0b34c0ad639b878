"""Heroes who sign, at the village inn or at the royal table. A letter pays for it, or else silver or gold."""
import random

from game import CURRENCY, GOLD, HERO, ITEM, Bonus, Part, Refusal, answer, tables
from rules import counters, quests
from rules.bags import merge

INN, TABLE, TEN = 1, 2, 3
FREE = 7            # the daily counter of free rounds at the inn
TOKENS = 499        # the role's property
ROUNDS = {TEN: 10}
FAMOUS = 5          # the quality of the one who is certain now and then


class Recruiting(Part):
    """How many have signed at each place."""

    things = {301: 5, 302: 12}

    def new(self, role):
        return {INN: 0, TABLE: 0}

    def tell(self, role, now):
        role.tell("GC_RECRUIT_INFO", recruitInfos=[{"recruitType": type, "cycleCount": count % 10} for type, count in now.items()])


@answer("CG_RECRUIT_INFO")
def show(role, ask):
    Recruiting().tell(role, role.recruiting)


@answer("CG_RECRUIT_TYPE")
def recruit(role, ask):
    cost = tables.Recruit_RecruitCostTemplateVO.get(ask.recruitType)
    if not cost:
        raise Refusal("Nobody signs there.")
    if ask.recruitType == INN and counters.left(role, FREE):
        counters.count(role, FREE)
    elif role.has(ITEM, cost.costItemId) >= cost.costItemCount:
        role.pay([Bonus(ITEM, cost.costItemId, cost.costItemCount)])
    else:
        role.pay([Bonus(CURRENCY, cost.currencyTpye, cost.currencyValue)])
    heroes = [sign(role, min(ask.recruitType, TABLE)) for _ in range(ROUNDS.get(ask.recruitType, 1))]
    keepsakes = merge(got for got in role.add([Bonus(HERO, hero, 1) for hero in heroes]) if got.bonusType == ITEM)
    quests.advance(role, quests.RECRUITING, len(heroes))
    role.tell("GC_RECRUIT_RESULT", recruitType=ask.recruitType, heroList=heroes)
    if keepsakes:
        role.tell("GC_GAIN_ITEM_POPUP", gainItems=keepsakes)


def sign(role, place):
    role.recruiting[place] += 1
    rows = [row for row in tables.Recruit_NormalRecruitTemplateVO.values() if row.recruitType == place]
    if place == TABLE and role.recruiting[place] % 10 == 0:
        rows = [row for row in rows if tables.Hero_HeroTemplateVO[row.heroId].heroQuality >= FAMOUS] or rows
    return random.choices(rows, [row.ratio for row in rows])[0].heroId


@answer("CG_BUY_RECRUIT_TOKEN")
def buy_tokens(role, ask):
    if ask.count < 1:
        raise Refusal("You cannot buy that.")
    role.pay([Bonus(CURRENCY, GOLD, ask.count)])
    role.properties[TOKENS] = role.properties.get(TOKENS, 0) + ask.count
