"""What can be done for and against the cities of the countries' war: blows break a city's defence, and whoever breaks the last of it takes
the city for his country."""
import random
import time

from game import CURRENCY, GOLD, SILVER, Bonus, Refusal, answer, every, tables
from rules import battles, quests
from rules.countrywar import HEALTH, NOBODY, SCOUTED, WAR, neighbours, outline, scouting

SCOUT, ATTACK = 1, 2            # what they cost of the points
REST = 30                       # seconds until one who has fallen can fight again
BLOW = 800                      # what a won attack takes from a city's defence
MONEY = {1: SILVER, 2: GOLD}    # what can be paid for some more of it
PRICES, ADDED = {SILVER: 5000, GOLD: 20}, {SILVER: 100, GOLD: 500}
POINTS_BOUGHT = 10


def city_of(role, number):
    """One that the role has reached."""
    if number not in role.world.countrywar["cities"] or number not in (role.march["city"], *neighbours(role.march["city"])):
        raise Refusal("You are too far away.")
    return role.world.countrywar["cities"][number]


@answer("CG_WORLD_CITY_DETAIL")
def show_city(role, ask):
    cities, row = role.world.countrywar["cities"], tables.War_CityTemplateVO.get(ask.cityId)
    if not row:
        raise Refusal("There is no such city.")
    state = cities[ask.cityId]
    role.tell("GC_WORLD_CITY_DETAIL", cityCount=sum(other["country"] == state["country"] for other in cities.values()),
              playerCount=sum(other.march["there"] and other.march["city"] == ask.cityId for other in role.world.here()),
              city=outline(ask.cityId, state) | {"defLevel": state["level"], "defPoints": state["points"], "maxDefPoints": most(row, state),
                                                 "defencerCounts": len(defenders(role, ask.cityId))})


def most(row, state):
    return row.defaultDefenceValue + state["level"] * row.defenceValueEachLevelIncreases


def defenders(role, city):
    """Guards, and the phantoms that players have placed."""
    guards = [value for column, value in vars(tables.Npc_NpcPackageTemplateVO[605]).items() if column.startswith("npcs") and value]
    return [tables.Npc_NpcTemplateVO[int(guard)] for guard in guards] * (1 + role.world.countrywar["cities"][city]["phantoms"])


@answer("CG_VIEW_DEFENCERS")
def show_defenders(role, ask):
    if ask.cityId not in role.world.countrywar["cities"]:
        raise Refusal("There is no such city.")
    role.tell("GC_VIEW_DEFENCERS", cityId=ask.cityId, defencers=[
        {"name": row.key, "level": 50, "battleForce": int(row.initAttack * 10), "leftHp": int(row.initHp), "maxHp": int(row.initHp), "id": place}
        for place, row in enumerate(defenders(role, ask.cityId), 1)])


def spend(role, points):
    if role.world.countrywar["phase"] != WAR:
        raise Refusal("There is peace for a minute.")
    if role.march["health"] <= 0 and role.march["ready"] > time.time():
        raise Refusal("You have to rest first.")
    if role.march["points"] < points:
        raise Refusal("You are too tired.")
    role.march.update(points=role.march["points"] - points, health=role.march["health"] or HEALTH)
    quests.advance(role, quests.WAR)


@answer("CG_DETECT_CITY")
def scout(role, ask):
    city_of(role, ask.cityId)
    row = tables.War_WorldDetectTemplateVO[1 + role.march["scouted"].get(ask.cityId, 0) * 3 // SCOUTED]
    if role.march["scouted"].get(ask.cityId, 0) >= SCOUTED:
        raise Refusal("You know everything about this city.")
    spend(role, SCOUT)
    battles.start(role, battles.Kind.PVP_WORLD_BATTLE, battles.rival_army(role, row.npcArmy), lambda won: end_scouting(role, ask.cityId, row, won))


def end_scouting(role, city, row, won):
    rewards = row.bonuses("detectBonuses") if won else []
    quests.advance(role, quests.SCOUTING)
    role.add(rewards)
    role.march["scouted"][city] = min(SCOUTED, role.march["scouted"].get(city, 0) + (row.winGain if won else row.loseGain))
    battles.tell_result(role, battles.Kind.PVP_WORLD_BATTLE, won, rewards)
    role.tell("GC_CITY_DETECT_INFO", citys=scouting(role, city))


@answer("CG_ATTACK_CITY")
def attack(role, ask):
    city, row = city_of(role, ask.cityId), tables.War_CityTemplateVO[ask.cityId]
    if city["country"] == role.march["country"]:
        raise Refusal("This city is yours already.")
    spend(role, ATTACK)
    battles.start(role, battles.Kind.GONGCHENG, battles.rival_army(role, row.defenceRefreshNpc), lambda won: end_attack(role, ask.cityId, won))


def end_attack(role, number, won):
    city, row, own = role.world.countrywar["cities"][number], tables.War_CityTemplateVO[number], role.march
    if won:
        own["merit"] += 10
        city.update(points=city["points"] - BLOW, phantoms=max(0, city["phantoms"] - 1))
        if city["points"] <= 0:
            city.update(country=own["country"], level=0, points=row.defaultDefenceValue)
            quests.advance(role, quests.TOWNS)
            news = {"words": f"{role.name} has taken {row.cityNameKey}.", "time": int(time.time())}
            role.world.countrywar["news"] = [news, *role.world.countrywar["news"][:19]]
    else:
        own.update(health=0, ready=int(time.time()) + REST)
    battles.tell_result(role, battles.Kind.GONGCHENG, won)


@every(30)
def others_act(role):
    """The war goes on without the player."""
    war = role.world.countrywar
    if war["phase"] != WAR or role is not role.world.here()[0]:
        return
    target = random.choice([*war["cities"]])
    attacker = war["cities"][random.choice(neighbours(target))]["country"]
    if attacker not in (NOBODY, war["cities"][target]["country"]):
        war["cities"][target].update(country=attacker, points=tables.War_CityTemplateVO[target].defaultDefenceValue)


# What can be bought

@answer("CG_ADD_CITY_DEFPOINT")
def strengthen(role, ask):
    city, money = own_city(role, ask.cityId), MONEY.get(ask.costType)
    if not money:
        raise Refusal("Nobody takes that.")
    whole = most(tables.War_CityTemplateVO[ask.cityId], city)
    if city["points"] >= whole:
        raise Refusal("Nothing is broken here.")
    role.pay([Bonus(CURRENCY, money, PRICES[money])])
    city["points"] = min(whole, city["points"] + ADDED[money])


def own_city(role, number):
    city = city_of(role, number)
    if city["country"] != role.march["country"]:
        raise Refusal("This city isn't yours.")
    return city


@answer("CG_UPDATE_CITY_DEFLEVEL")
def build_walls(role, ask):
    city = own_city(role, ask.cityId)
    if city["level"] >= tables.War_CityTemplateVO[ask.cityId].levelUpperLimit:
        raise Refusal("The walls cannot be higher.")
    role.pay([Bonus(CURRENCY, SILVER, PRICES[SILVER])])
    city["level"] += 1


@answer("CG_PLACE_PHANTOM")
def place_phantom(role, ask):
    city = own_city(role, ask.cityId)
    role.pay([Bonus(CURRENCY, GOLD, PRICES[GOLD])])
    city["phantoms"] += 1


@answer("CG_BUY_ACTION_POINTS")
def buy_points(role, ask):
    role.pay([Bonus(CURRENCY, GOLD, PRICES[GOLD])])
    role.march["points"] += POINTS_BOUGHT


@answer("CG_WORLD_REVIVE")
def revive(role, ask):
    if role.march["health"] > 0:
        raise Refusal("You are alive.")
    role.pay([Bonus(CURRENCY, GOLD, PRICES[GOLD])])
    role.march.update(health=HEALTH, ready=0)


# Duels

@answer("CG_WORLD_SWIPE")
def duel(role, ask):
    """Decided at once. Defenders go by their place."""
    city_of(role, ask.cityId)
    if ask.targetId not in range(1, len(defenders(role, ask.cityId)) + 1):
        raise Refusal("Nobody is there.")
    spend(role, SCOUT)
    won = ask.targetId % 3 > 0
    role.march["merit"] += won
    role.tell("GC_WORLD_SWIPE", swipeResult=[{"result": won, "count": 1}], result=won)
