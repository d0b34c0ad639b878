"""Convoys: heroes bring carts over the hills, where robbers wait. An hour of the game is ten seconds here."""
import random
import time
from types import SimpleNamespace

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables
from rules import battles
from rules.counters import count
from rules.people import equals

HELP = 17                    # counter
CLOSED, OPEN = 1, 2          # states of a city
HOUR = 10                    # seconds
OPEN_AT_FIRST = 10, 9, 8, 4  # cities


class Convoys(Part):
    """{city: whether it is open, and its cart}, and how good the role is with each"""

    def new(self, role):
        return {"cities": {city: {"open": city in OPEN_AT_FIRST, "cart": {}} for city in tables.Convoy_ConvoyCityTemplateVO}, "skills": {},
                "hours": 100}

    def tell(self, role, now):
        role.tell("GC_CONVOY_CITY_LIST", cities=[describe(*one) for one in now["cities"].items()])

    def tell_change(self, role, before, now):
        for key, city in now["cities"].items():
            if city != before["cities"].get(key):
                role.tell("GC_CONVOY_CITY_CHANGE", city=describe(key, city))


def describe(key, city):
    cart = city["cart"]
    return {"cityId": key, "status": OPEN if city["open"] else CLOSED, "heroId": cart.get("hero", 0), "seconds": cart.get("arrives", 0),
            "robber": cart.get("robber", 0)}


def city_of(role, key):
    if key not in role.convoys["cities"]:
        raise Refusal("There is no such city.")
    return role.convoys["cities"][key]


@answer("CG_CHECK_CONVOY_CITY")
def show(role, ask):
    role.show("convoys")


@answer("CG_ATTACK_CONVOY_CITY")
def open_city(role, ask):
    city, row = city_of(role, ask.cityId), tables.Convoy_ConvoyCityTemplateVO[ask.cityId]
    if city["open"] or row.beforeCity and not city_of(role, row.beforeCity)["open"]:
        raise Refusal("Another city comes first.")
    battles.start(role, battles.Kind.kConvoy, battles.rival_army(role, row.npcArmy), lambda won: end(role, ask.cityId, won))


def end(role, key, won):
    city_of(role, key)["open"] |= won
    battles.tell_result(role, battles.Kind.kConvoy, won)


@answer("CG_START_CONVOY")
def send(role, ask):
    city, team = city_of(role, ask.cityId), tables.Convoy_ConvoyTeamTemplateVO.get(ask.teamId)
    kind = tables.Convoy_ConvoyTypeTemplateVO.get(ask.convoyTypeId)
    busy = [other["cart"].get("hero") for other in role.convoys["cities"].values()]
    if not city["open"] or city["cart"] or not team or not kind or ask.heroId in busy:
        raise Refusal("This cart cannot leave.")
    if ask.heroId not in [hero["template"] for hero in role.heroes.values()]:
        raise Refusal("You do not have this hero.")
    role.pay([price._replace(bonusCount=int(price.bonusCount * team.costCoeff)) for price in kind.bonuses("costInfo")])
    city["cart"] = {"hero": ask.heroId, "team": ask.teamId, "kind": ask.convoyTypeId, "begins": int(time.time()),
                    "arrives": int(time.time()) + int(team.teamTime * HOUR), "robber": random.randint(0, 1), "helped": False}


@answer("CG_START_BATCH_CONVOY")
def send_all(role, ask):
    for one in zip(ask.cityIds, ask.heroIds, ask.teamIds, ask.convoyTypeIds):
        send(role, SimpleNamespace(**dict(zip(("cityId", "heroId", "teamId", "convoyTypeId"), one))))


def load(cart, key):
    """What a cart brings: the city's goods, once for each period on the way; a robber who was not driven off takes some."""
    bag = tables.Convoy_ConvoyCityTemplateVO[key].convoyDrop
    periods = max(1, int(tables.Convoy_ConvoyTeamTemplateVO[cart["team"]].teamTime))
    share = 0.8 if cart["robber"] and not cart["helped"] else 1
    dice = random.Random(cart["begins"])
    things = [bonus for row in tables.Convoy_ConvoyDropTemplateVO.values() if row.bagId == bag and dice.random() * 100 < row.ratio
              for bonus in row.bonuses("dropItem")]
    return [bonus._replace(bonusCount=max(1, int(bonus.bonusCount * periods * share))) for bonus in things]


def arrived(role):
    return [key for key, city in role.convoys["cities"].items() if city["cart"] and city["cart"]["arrives"] <= time.time()]


@answer("CG_REQUEST_CONVOY_DETAIL")
def show_cart(role, ask):
    cart = city_of(role, ask.cityId)["cart"]
    if not cart:
        raise Refusal("Nobody is on this road.")
    robbers = [{"robberId": 1, "status": 1 if cart["helped"] else 0, "runSeconds": cart["arrives"]}] if cart["robber"] else []
    role.tell("GC_REQUEST_CONVOY_DETAIL", charId=ask.charId, cityId=ask.cityId, heroId=cart["hero"], teamId=cart["team"],
              convoyTypeId=cart["kind"], finishSeconds=cart["arrives"], lastTriggerSeconds=cart["begins"], robbers=robbers,
              bonuses=load(cart, ask.cityId))


def unload(role, keys):
    if not keys:
        raise Refusal("No cart has arrived yet.")
    bonuses = [bonus for key in keys for bonus in load(role.convoys["cities"][key]["cart"], key)]
    for key in keys:
        role.convoys["cities"][key]["cart"] = {}
    role.convoys["hours"] += len(keys)
    role.give(bonuses)


@answer("CG_GET_CONVOY_BONUS")
def take(role, ask):
    unload(role, [key for key in arrived(role) if key == ask.cityId])


@answer("CG_ALL_CONVOY_BONUS_PANEL")
def show_all(role, ask):
    cities = role.convoys["cities"]
    role.tell("GC_ALL_CONVOY_BONUS_PANEL", bonuses=[bonus for key in arrived(role) for bonus in load(cities[key]["cart"], key)])


@answer("CG_GET_ALL_CONVOY_BONUS")
def take_all(role, ask):
    unload(role, arrived(role))


# Friends, whose carts are robbed, too

@answer("CG_OPEN_CONVOY_FRIEND_LIST")
@answer("CG_CHECK_FRIEND_CONVOY_RED_POINT")
def show_friends(role, ask):
    role.tell("GC_CONVOY_FRIEND_LIST", friends=[{"characters": [one], "openCount": 4, "startCount": 2, "robCount": place % 2}
                                                for place, one in enumerate(equals(role, 4, "friends"))])


@answer("CG_VIEW_FRIEND_CONVOY")
def show_friend(role, ask):
    role.tell("GC_CONVOY_CITY_LIST", charId=ask.charId, cities=[
        {"cityId": city, "status": OPEN, "heroId": 61001 + city % 10, "seconds": int(time.time()) + 300, "robber": 1}
        for city in OPEN_AT_FIRST])


@answer("CG_HELP_FRIEND_CONVOY")
def help(role, ask):
    count(role, HELP)
    role.tell("GC_HELP_FRIEND_CONVOY_SUCC", charId=ask.charId, cityId=ask.cityId)
    role.give([Bonus(CURRENCY, GOLD, 5)])


# Skills

@answer("CG_CONVOY_SKILL_LIST")
def show_skills(role, ask):
    own = role.convoys
    role.tell("GC_CONVOY_SKILL_LIST", hours=own["hours"], skills=[
        {"cityId": city, "skillLevel": own["skills"].get(city, 0)} for city in own["cities"]])


@answer("CG_CONVOY_SKILL_UPDATE")
def learn(role, ask):
    city_of(role, ask.cityId)
    level = role.convoys["skills"].get(ask.cityId, 0) + 1
    row = tables.Convoy_ConvoySkillTemplateVO.get(ask.cityId * 100 + level)
    if not row or role.convoys["hours"] < row.requireTime:
        raise Refusal("Send more carts there first.")
    role.pay([Bonus(CURRENCY, 3, int(row.cost))])
    role.convoys["skills"][ask.cityId] = level
    role.tell("GC_CONVOY_SKILL_UPDATE", skill={"cityId": ask.cityId, "skillLevel": level})
