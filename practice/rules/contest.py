"""The contest of the countries. One score match follows the other, with a short rest between them."""
import random
import time

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables
from rules.battles import side, start
from rules.counters import CONTEST_FIGHTS, CONTEST_WINS, count
from rules.heroes import power
from rules.people import FIRST, NAMES, made_up
from rules.role import LEVEL
from rules.standings import COUNTRY, add_score, worth

MATCH, REST = 1200, 60  # seconds
FIRST_MATCH = int(time.time())
RUNNING, RESTING = 1, 0

REFRESHES, PURCHASES = 29, 31
SCORE_MATCH = 1      # kind of attempts that are sold
FIGHT = 5            # the client's kind of fights
MEDALS = 19
WON, LOST = 20, 5    # medals


class Contest(Part):
    """The opponents that the role has at the moment."""

    def new(self, role):
        return []

    def tell(self, role, now):
        tell_stages(role)

    def tell_change(self, role, before, now):
        role.tell("GC_CONTEND_SCORE_MATCH_OPPONENT_INFO", opponets=now)


def match(now):
    """The one that runs, or the next one: when it begins and ends."""
    over = (now - FIRST_MATCH + REST) // (MATCH + REST)
    start = FIRST_MATCH + over * (MATCH + REST)
    return start, start + MATCH


@answer("CG_CONTEND_OPEN_ACT_PANEL")
def open_panel(role, ask):
    tell_stages(role)
    role.show("contestprizes")


def tell_stages(role):
    now = int(time.time())
    begin, stop = match(now)
    role.tell("GC_CONTEND_ACT_INFO", serverIsEnable=True, phase=RUNNING if begin <= now else RESTING, versionTime=begin,
              scoreStartTimestamp=begin, scoreStopTimestamp=stop)


@answer("CG_CONTEND_CHOOSE_COUNTRY")
def choose_country(role, ask):
    if ask.country not in range(1, 5) or role.properties.get(COUNTRY):
        raise Refusal("You cannot choose that country.")
    role.properties[COUNTRY] = ask.country
    role.tell("GC_CONTEND_CHOOSE_COUNTRY")


@answer("CG_CONTEND_ENTER_SCORE_MATCH")
def enter(role, ask):
    if not role.contest:
        role.contest[:] = find_opponents(role)
    else:
        role.tell("GC_CONTEND_SCORE_MATCH_OPPONENT_INFO", opponets=role.contest)


@answer("CG_CONTEND_DUEL_REFRESH_OPPONENT")
def refresh(role, ask):
    count(role, REFRESHES)
    role.contest[:] = find_opponents(role)


def find_opponents(role):
    """One who is weaker, one who is as strong, and one who is stronger."""
    return [find_opponent(role, row) for row in tables.Contend_ContendMatchOpponetLevelTemplateVO.values()]


def find_opponent(role, row):
    above = random.randint(row.levelRange_levelLow0, row.levelRange_levelHeight0)
    person = made_up(FIRST + random.randrange(len(NAMES)))
    return person | {"charId": random.getrandbits(60), "serverId": random.randint(2, 40), "level": max(1, role.properties[LEVEL] + above),
                     "firstAtk": int(power(role.heroes) * (1 + above / 30)), "masterTempId": person["icon"], "killed": False}


@answer("CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT")
def attack(role, ask):
    if not 1 <= ask.index <= len(role.contest) or role.contest[ask.index - 1]["killed"] or match(time.time())[0] > time.time():
        raise Refusal("There is nobody to fight with.")
    count(role, CONTEST_FIGHTS)
    opponent = role.contest[ask.index - 1]
    enemy = side(role)  # those who are made up fight with the player's own heroes, as strong as they are
    for unit in enemy["battleUnits"]:
        for value in ("phyAtk", "phyDef", "MagDef", "hpMax", "hpCur"):
            unit[value] = unit[value] * opponent["firstAtk"] // power(role.heroes)
    start(role, lambda won: end(role, opponent["charId"], won), battleType=FIGHT, attackerAndDefender=[side(role), enemy])


def end(role, number, won):
    rewards = [Bonus(CURRENCY, MEDALS, WON if won else LOST)]
    role.add(rewards)
    if won:
        win(role, next((opponent for opponent in role.contest if opponent["charId"] == number), None))
    role.tell("GC_BATTLE_RESULT", battleSmallType=FIGHT, victoryType=won, finishBonuses=rewards)


def win(role, opponent):
    role.counters[CONTEST_WINS] = role.counters.get(CONTEST_WINS, 0) + 1
    if not opponent:
        return  # the player has asked for others meanwhile
    opponent["killed"] = True
    add_score(role, worth(opponent["firstAtk"]))
    if all(each["killed"] for each in role.contest):
        role.contest[:] = find_opponents(role)


@answer("CG_CONTEND_BUY_CHALLAGE_COUNT")
def buy_fights(role, ask):
    if ask.challageType != SCORE_MATCH or ask.buyCount < 1:
        raise Refusal("You cannot buy that now.")
    bought = role.counters.get(PURCHASES, 0)
    count(role, PURCHASES, ask.buyCount)
    role.pay([Bonus(CURRENCY, GOLD, sum(row.costGold for row in tables.Contend_ContendBuyAttackTimeCostTemplateVO.values()
                                        if row.buyType == SCORE_MATCH and bought < row.time <= bought + ask.buyCount))])
    role.counters[CONTEST_FIGHTS] = role.counters.get(CONTEST_FIGHTS, 0) - ask.buyCount
