"""Quests of the countries' war, one in each war: cities to take, barbarians, arrows or a mine. Each has rounds with a reward. The kings give
orders, too."""
import time

from game import Part, Refusal, Shared, answer, every, tables
from rules.countrywar import COUNTRIES, capital
from rules.phases import Phases

CITIES, BARBARIANS, ARROWS, MINE = range(1, 5)  # as the client knows them
ROWS = {CITIES: 4, BARBARIANS: 1, ARROWS: 2, MINE: 3}
ROUNDS = {CITIES: 3, BARBARIANS: 4, ARROWS: 6, MINE: 3}
GOALS = {CITIES: 3, BARBARIANS: 20, ARROWS: 100, MINE: 50}  # for a country
ROUND = 60                                      # seconds
RUNS, DONE = 1, 2                               # states of a quest
WON, LOST = 1, 2                                # of a country in a round
BOSS = 9000
ORDER, ORDERS = 300, 3                          # seconds that an order holds, and how many there are
ACCEPT, CLOSED = 1, 0


class Missions(Phases, Shared):
    """What the countries have done for the quest: {country: how much}. A quest is over before the next war begins."""

    lengths = {RUNS: 6 * ROUND, DONE: 300}

    def new(self, world):
        return super().new(world) | {"kind": CITIES, "done": dict.fromkeys(COUNTRIES, 0), "orders": [], "next_order": 1}

    def turn(self, world, now):
        if now["phase"] == RUNS:
            now.update(kind=now["kind"] % MINE + 1, done=dict.fromkeys(COUNTRIES, 0))
            for role in world.here():
                role.quest["drawn"] = []

    def tell(self, role, now):
        role.tell("GC_WORLD_QUEST_STATUS", questStatus=now["phase"], nextQuestTime=now["until"])
        role.tell("GC_MINE_STATUS", status=now["phase"] if now["kind"] == MINE else CLOSED)
        tell_orders(role)

    def tell_change(self, role, before, now):
        if now["phase"] != before["phase"]:
            self.tell(role, now)
        elif now["orders"] != before["orders"]:
            tell_orders(role)


class Quest(Part):
    """The rounds whose reward the role has taken."""

    def new(self, role):
        return {"drawn": [], "boat": 0}


@every(7)
def others_act(role):
    """Each country does something, the first the most."""
    missions = role.world.missions
    if missions["phase"] == RUNS and role is role.world.here()[0]:
        for country in COUNTRIES:
            missions["done"][country] += len(COUNTRIES) + 1 - country


def rounds(missions):
    """When each ends."""
    begin = missions["until"] - sum(Missions.lengths[phase] for phase in (RUNS, DONE) if phase <= missions["phase"])
    return [begin + ROUND * number for number in range(1, ROUNDS[missions["kind"]] + 1)]


def target(role, country):
    """What the client reads of a country depends on the quest."""
    missions = role.world.missions
    done, goal = missions["done"][country], GOALS[missions["kind"]]
    held = sum(city["country"] == country for city in role.world.countrywar["cities"].values())
    params = {CITIES: [goal, held], ARROWS: [goal, done], MINE: [done],
              BARBARIANS: [value for place in range(3) for value in (capital(country) + place, goal, BOSS, max(0, BOSS - 100 * done))]}
    return {"targetParams": params[missions["kind"]], "status": WON if max(done, held) >= goal else LOST}


@answer("CG_WORLD_QUEST_DETAIL")
def show_quest(role, ask):
    missions = role.world.missions
    best = max(COUNTRIES, key=missions["done"].get)
    role.tell("GC_WORLD_QUEST_DETAIL", questType=missions["kind"], startTime=rounds(missions)[0] - ROUND, maxRound=ROUNDS[missions["kind"]],
              extraInfo={"boatcd": role.quest["boat"]}, rounds=[
                  {"round": number, "roundFinishTime": end, "status": end <= time.time(), "bonusGet": number in role.quest["drawn"],
                   "roundParams": [end, 0, best if end <= time.time() else 0, BOSS, max(0, BOSS - 10 * sum(missions["done"].values()))],
                   "targets": [target(role, country) for country in COUNTRIES]} for number, end in enumerate(rounds(missions), 1)])


@answer("CG_GET_WORLD_QUEST_BONUS")
def draw(role, ask):
    missions = role.world.missions
    ends = rounds(missions)
    if ask.round not in range(1, len(ends) + 1) or ask.round in role.quest["drawn"] or ends[ask.round - 1] > time.time():
        raise Refusal("This reward isn't yours yet.")
    role.quest["drawn"].append(ask.round)
    won = role.march["country"] in COUNTRIES and target(role, role.march["country"])["status"] == WON
    role.give(tables.Warquest_WorldQuestTemplateVO[ROWS[missions["kind"]]].bonuses("winBonuses" if won else "loseBonuses"))
    show_quest(role, ask)


@answer("CG_WORLD_QUEST_OPER")
def catch_arrows(role, ask):
    """With boats full of straw, which go out one by one."""
    missions, row = role.world.missions, tables.Warquest_BoatArrowOperTemplateVO.get(ask.operParam)
    if missions["phase"] != RUNS or missions["kind"] != ARROWS or not row or role.march["country"] not in COUNTRIES:
        raise Refusal("Nobody shoots at boats now.")
    if ask.oper == ACCEPT and role.quest["boat"] > time.time():
        raise Refusal("The boat isn't back yet.")
    role.pay([cost._replace(bonusCount=int(cost.bonusCount)) for cost in row.bonuses("costs")])
    role.quest["boat"] = int(time.time()) + row.cd if ask.oper == ACCEPT else 0
    if ask.oper == ACCEPT:
        missions["done"][role.march["country"]] += row.process
        role.give(row.bonuses("bonuses"))
    show_quest(role, ask)


# The kings' orders

def tell_orders(role):
    role.tell("GC_KINGSORDER_LIST", kingsorders=[order for order in role.world.missions["orders"] if order["orderId"] not in role.orders])


class Orders(Part):
    """Those that the role has answered."""

    def new(self, role):
        return []


@answer("CG_SEND_KINGSORDER")
def order(role, ask):
    missions = role.world.missions
    missions["orders"] = [one for one in missions["orders"] if one["stopTime"] > time.time()]
    if len(missions["orders"]) >= ORDERS or ask.cityId not in role.world.countrywar["cities"]:
        raise Refusal("You cannot give this order now.")
    missions["orders"].append({"orderId": missions["next_order"], "sourceCity": role.march["city"], "targetCity": ask.cityId,
                               "stopTime": int(time.time()) + ORDER, "status": 0})
    missions["next_order"] += 1


@answer("CG_KINGSORDER_OPERATION")
def obey(role, ask):
    if ask.orderId not in [one["orderId"] for one in role.world.missions["orders"]] or ask.orderId in role.orders:
        raise Refusal("This order is out of date.")
    role.orders.append(ask.orderId)
    if ask.oper == ACCEPT:
        role.march["merit"] += 5
    tell_orders(role)
