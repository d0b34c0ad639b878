"""Smithies: players work at a fire for a shift, and drive each other out. What one has made stays his."""
import random
import time

from game import CURRENCY, GOLD, Bonus, Part, Refusal, Shared, answer, every, tables
from rules import battles, counters
from rules.people import FIRST, NAMES, made_up, person

COINS = 36                   # currency
SHIFT = 3600                 # seconds
ATTACKS, PURCHASES = 66, 67  # counters
KEPT = 20                    # attacks that a role remembers
RIVALS = 0.002               # how likely somebody wants a role's place at each look: four shifts of ten end so


class Smithies(Shared):
    """{town: who works at each of its fires; 0: nobody}"""

    def new(self, world):
        return {town: [FIRST + (town * 3 + fire) % len(NAMES) if (town + fire) % 2 else 0 for fire in range(3)]
                for town in tables.Smithy_SmithCityTemplateVO}

    def tell_change(self, role, before, now):
        pass  # the client asks


class Forge(Part):
    """Where the role works, since when, until when its coins are counted, and how many wait."""

    def new(self, role):
        return {"town": 0, "fire": 0, "since": 0, "counted": 0, "made": 0, "today": 0, "log": []}

    def begin_day(self, role, now):
        now["today"] = 0

    def tell(self, role, now):
        role.tell("GC_BLACKSMITH_SELF_INFO", cityId=now["town"], smithId=now["fire"], occupyTime=now["since"],
                  finishTime=now["since"] + SHIFT if now["town"] else 0, todayGain=now["today"], gainCount=now["made"])


def produce(town, fire):
    row = tables.Smithy_SmithCityTemplateVO[town]
    return tables.Smithy_SmithProduceTemplateVO[getattr(row, f"smithQuality{fire - 1}")]


def count_coins(role, until=None):
    """Whole coins only; the rest is counted the next time."""
    own = role.forge
    if own["town"]:
        hour = produce(own["town"], own["fire"]).hourCount
        coins = max(0, int(hour * (min(until or time.time(), own["since"] + SHIFT) - own["counted"]) / 3600))
        own["counted"] += coins * 3600 / hour
        own["made"] += coins
        own["today"] += coins


def stop(role):
    count_coins(role)
    own = role.forge
    if own["town"] and role.world.smithies[own["town"]][own["fire"] - 1] == role.id:
        role.world.smithies[own["town"]][own["fire"] - 1] = 0
    own.update(town=0, fire=0)


def begin(role, town, fire):
    stop(role)
    now = int(time.time())
    role.world.smithies[town][fire - 1] = role.id
    role.forge.update(town=town, fire=fire, since=now, counted=now)


def settle(world, town, fire, who):
    """One of the others works here now, and nowhere else."""
    for fires in world.smithies.values():
        fires[:] = [0 if one == who else one for one in fires]
    world.smithies[town][fire - 1] = who


def somebody():
    return FIRST + random.randrange(len(NAMES))


def change_shift(world):
    """One of the others comes, or goes home, so that some places are always free."""
    town, fire = random.choice([*world.smithies]), random.randint(1, 3)
    holder = world.smithies[town][fire - 1]
    if not holder:
        settle(world, town, fire, somebody())
    elif holder >= FIRST:
        world.smithies[town][fire - 1] = 0


@every(15)
def work(role):
    """A shift ends, or somebody wants the place."""
    change_shift(role.world)
    own = role.forge
    if not own["town"]:
        return
    count_coins(role)
    if own["since"] + SHIFT <= time.time():
        stop(role)
    elif random.random() < RIVALS:
        town, fire, rival = own["town"], own["fire"], somebody()
        be_driven_out(role, rival)
        settle(role.world, town, fire, rival)


def be_driven_out(role, rival):
    own = role.forge
    attack = {"who": rival, "town": own["town"], "fire": own["fire"], "time": int(time.time()), "avenged": False}
    stop(role)
    own["log"] = [*own["log"], attack][-KEPT:]
    tell_attacks(role)


def fires_of(role, town):
    if town not in role.world.smithies:
        raise Refusal("There is no such town.")
    return role.world.smithies[town]


@answer("CG_BLACKSMITH_CITY_LIST")
def show_towns(role, ask):
    role.tell("GC_BLACKSMITH_CITY_LIST", cityList=[
        {"cityId": row.key, "smithStatus": [int(one != 0) for one in role.world.smithies[row.key]]}
        for row in tables.Smithy_SmithCityTemplateVO.values() if row.index == ask.index])


@answer("CG_BLACKSMITH_CITY")
def show_town(role, ask):
    role.tell("GC_BLACKSMITH_CITY", id=ask.cityId, smithList=[
        {"smithId": fire, "character": person(role.world, one) | {"serverId": 1}}
        for fire, one in enumerate(fires_of(role, ask.cityId), 1) if one])


@answer("CG_OCCUPY_BLACKSMITH")
def occupy(role, ask):
    if ask.smithId not in range(1, 4) or fires_of(role, ask.cityId)[ask.smithId - 1]:
        return role.tell("GC_OCCUPY_BLACKSMITH_FAIL")
    begin(role, ask.cityId, ask.smithId)


@answer("CG_ATTACK_BLACKSMITH")
def attack(role, ask):
    holder = fires_of(role, ask.cityId)[ask.smithId - 1] if ask.smithId in range(1, 4) else 0
    if holder in (0, role.id):
        raise Refusal("There is nobody to drive out.")
    counters.count(role, ATTACKS)
    enemy = battles.stand_in(role, made_up(holder)) if holder >= FIRST else battles.side(role.world.load(holder))
    battles.start(role, battles.Kind.GONGCHENG, enemy, lambda won: end(role, ask.cityId, ask.smithId, holder, won))


def end(role, town, fire, holder, won):
    if won and fires_of(role, town)[fire - 1] == holder:
        if holder < FIRST:
            be_driven_out(role.world.load(holder), role.id)
        begin(role, town, fire)
        role.forge["log"] = [one | {"avenged": one.get("avenged") or one["who"] == holder} for one in role.forge["log"]]
        tell_attacks(role)
    battles.tell_result(role, battles.Kind.GONGCHENG, won)


@answer("CG_ABANDON_BLACKSMITH")
def leave(role, ask):
    stop(role)


@answer("CG_QUICK_BLACKSMITH_BONUS")
def finish(role, ask):
    own = role.forge
    if not own["town"]:
        raise Refusal("You work nowhere.")
    role.pay([Bonus(CURRENCY, GOLD, produce(own["town"], own["fire"]).finishGold)])
    count_coins(role, own["since"] + SHIFT)
    stop(role)


@answer("CG_GET_BLACKSMITH_BONUS")
def take(role, ask):
    count_coins(role)
    if not role.forge["made"]:
        raise Refusal("You have made nothing yet.")
    role.give([Bonus(CURRENCY, COINS, role.forge["made"])])
    role.forge["made"] = 0


@answer("CG_ADD_BLACKSMITH_TIME")
def buy_attacks(role, ask):
    counters.buy(role, PURCHASES, ask.times)
    role.counters[ATTACKS] = role.counters.get(ATTACKS, 0) - ask.times


def tell_attacks(role):
    role.tell("GC_BLACKSMITH_RECORD", records=[
        {"character": person(role.world, one["who"]) | {"serverId": 1}, "cityId": one["town"], "smithId": one["fire"], "time": one["time"],
         "revenge": one.get("avenged", False)}
        for one in role.forge["log"]])


@answer("CG_BLACKSMITH_RECORD")
def show_attacks(role, ask):
    tell_attacks(role)


@answer("CG_BLACKSMITH_SEARCH")
def search(role, ask):
    town, fire = next(((town, fire) for town, fires in role.world.smithies.items() for fire, one in enumerate(fires, 1)
                       if one == ask.charId), (0, 0))
    role.tell("GC_BLACKSMITH_SEARCH", charId=ask.charId, cityId=town, smithId=fire)
