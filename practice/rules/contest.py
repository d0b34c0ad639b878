"""The contest of the countries, and its score match."""
import random

from game import CURRENCY, GOLD, MEDALS, SILVER, Bonus, Part, Refusal, answer, tables
from rules import battles, stages
from rules.counters import (CHAMPIONSHIP_FIGHTS, CHAMPIONSHIP_PURCHASES, CONTEST_FIGHTS, CONTEST_PURCHASES, CONTEST_REFRESHES,
                            CONTEST_WINS, count)
from rules.heroes import power
from rules.people import FIRST, NAMES, made_up
from rules.quests import SCORE_MATCH as QUESTS
from rules.quests import advance
from rules.role import LEVEL
from rules.stages import COUNTRY, SCORE
from rules.standings import add_score, worth

BOUGHT = {1: (CONTEST_PURCHASES, CONTEST_FIGHTS), 2: (CHAMPIONSHIP_PURCHASES, CHAMPIONSHIP_FIGHTS)}  # by what the client asks for
WON = Bonus(CURRENCY, MEDALS, 20), Bonus(CURRENCY, SILVER, 2000)
LOST = Bonus(CURRENCY, MEDALS, 5), Bonus(CURRENCY, SILVER, 500)


class Contest(Part):
    """The opponents that the role has at the moment."""

    def new(self, role):
        return []

    def tell(self, role, now):
        stages.tell_stages(role)

    def tell_change(self, role, before, now):
        role.tell("GC_CONTEND_SCORE_MATCH_OPPONENT_INFO", opponets=now)


@answer("CG_CONTEND_OPEN_ACT_PANEL")
def open_panel(role, ask):
    stages.follow(role)
    stages.tell_stages(role)
    role.show("contestprizes")


@answer("CG_CONTEND_CHOOSE_COUNTRY")
def choose_country(role, ask):
    if ask.country not in range(1, 5) or role.properties.get(COUNTRY):
        raise Refusal("You cannot choose that country.")
    role.properties[COUNTRY] = ask.country
    role.tell("GC_CONTEND_CHOOSE_COUNTRY")


@answer("CG_CONTEND_ENTER_SCORE_MATCH")
def enter(role, ask):
    stages.follow(role)
    if not role.contest:
        role.contest[:] = find_opponents(role)
    else:
        role.tell("GC_CONTEND_SCORE_MATCH_OPPONENT_INFO", opponets=role.contest)


@answer("CG_CONTEND_DUEL_REFRESH_OPPONENT")
def refresh(role, ask):
    count(role, CONTEST_REFRESHES)
    role.contest[:] = find_opponents(role)


def find_opponents(role):
    """One who is weaker, one who is as strong, and one who is stronger."""
    rows = tables.Contend_ContendMatchOpponetLevelTemplateVO.values()
    return [find_opponent(role, row, number) for row, number in zip(rows, random.sample(range(FIRST, FIRST + len(NAMES)), len(rows)))]


def find_opponent(role, row, number):
    above = random.randint(row.levelRange_levelLow0, row.levelRange_levelHeight0)
    person = made_up(number)
    return person | {"charId": random.getrandbits(60), "serverId": random.randint(2, 40), "level": max(1, role.properties[LEVEL] + above),
                     "firstAtk": int(power(role.heroes) * (1 + above / 30)), "masterTempId": person["icon"], "killed": False}


@answer("CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT")
def attack(role, ask):
    if not 1 <= ask.index <= len(role.contest) or role.contest[ask.index - 1]["killed"] or stages.current()[1] != stages.SCORE_MATCH:
        raise Refusal("There is nobody to fight with.")
    count(role, CONTEST_FIGHTS)
    opponent = role.contest[ask.index - 1]
    battles.start(role, battles.SCORE_MATCH, battles.stand_in(role, opponent), lambda won: end(role, opponent["charId"], won))


def end(role, number, won):
    before, rewards = role.properties.get(SCORE, 0), WON if won else LOST
    role.add(rewards)
    if won:
        win(role, next((opponent for opponent in role.contest if opponent["charId"] == number), None))
    battles.tell_result(role, battles.SCORE_MATCH, won, rewards, [before, role.properties.get(SCORE, 0)])


def win(role, opponent):
    role.counters[CONTEST_WINS] = role.counters.get(CONTEST_WINS, 0) + 1
    advance(role, QUESTS)
    if not opponent:
        return  # the player has asked for others meanwhile
    opponent["killed"] = True
    add_score(role, worth(opponent["firstAtk"]))
    if all(each["killed"] for each in role.contest):
        role.contest[:] = find_opponents(role)


@answer("CG_CONTEND_BUY_CHALLAGE_COUNT")
def buy_fights(role, ask):
    if ask.challageType not in BOUGHT or ask.buyCount < 1:
        raise Refusal("You cannot buy that now.")
    purchases, fights = BOUGHT[ask.challageType]
    bought = role.counters.get(purchases, 0)
    count(role, purchases, ask.buyCount)
    role.pay([Bonus(CURRENCY, GOLD, sum(row.costGold for row in tables.Contend_ContendBuyAttackTimeCostTemplateVO.values()
                                        if row.buyType == ask.challageType and bought < row.time <= bought + ask.buyCount))])
    role.counters[fights] = role.counters.get(fights, 0) - ask.buyCount
    role.tell("GC_CONTEND_BUY_ATTACK_COUNT_SUCCESS", buyType=ask.challageType)
