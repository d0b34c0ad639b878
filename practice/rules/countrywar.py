"""The war of three countries over the cities of a map. Who has chosen one goes from city to city. What he does there is in sieges.py. A war
lasts minutes here."""
import time

from game import Part, Refusal, Shared, answer, shared, tables, text
from rules import people
from rules.people import FIRST, made_up
from rules.phases import Phases
from rules.rankings import guild_name

WAR, PEACE = 1, 0
COUNTRIES = 1, 2, 3
NOBODY = 0
POINTS, HEALTH = 30, 100  # of action, and percent
SCOUTED = 100             # how far a city can be known


class CountryWar(Phases, Shared):
    lengths = {WAR: 600, PEACE: 60}

    def new(self, world):
        return super().new(world) | {"cities": build(), "before": build(), "news": []}

    def turn(self, world, now):
        if now["phase"] == WAR:
            now |= {"before": now["cities"], "cities": build(), "news": []}
            for role in world.here():
                role.march.update(points=POINTS, health=HEALTH, scouted={}, merit=0)

    def tell_change(self, role, before, now):
        if not role.march["there"]:
            return
        for city, state in now["cities"].items():
            if state != before["cities"].get(city):
                role.tell("GC_WORLD_CITY_INFO", city=outline(city, state))
        if now["until"] != before["until"]:
            tell_end(role)


def build():
    """All cities as they are at first. Who isn't in this war holds none."""
    return {key: {"country": row.defaultCountry if row.defaultCountry in COUNTRIES else NOBODY, "level": 0, "points": row.defaultDefenceValue,
                  "phantoms": 0} for key, row in tables.War_CityTemplateVO.items()}


class March(Part):
    """For whom the role fights, and where it stands."""

    def new(self, role):
        country = NOBODY if role.world.newcomers else COUNTRIES[0]
        return {"country": country, "there": False, "city": capital(country) if country else 0, "points": POINTS, "health": HEALTH, "ready": 0, "scouted": {}, "merit": 0}

    def wake(self, role, now):
        """The game may have other cities now."""
        war = role.world.countrywar
        war |= {when: {city: war[when].get(city, state) for city, state in build().items()} for when in ("cities", "before")}
        if now["country"] and now["city"] not in war["cities"]:
            now["city"] = capital(now["country"])

    def tell_change(self, role, before, now):
        if now["there"]:
            tell_march(role)


def tell_march(role):
    own = role.march
    role.tell("GC_CHARACTER_WORLD_INFO", cityId=own["city"], country=own["country"], actionPoints=own["points"], curHp=own["health"],
              reviveCd=own["ready"], actionPointsCd=0)


def tell_end(role):
    war = role.world.countrywar
    role.tell("GC_WORLD_ACT_COUNTDOWN", finishTime=war["until"] if war["phase"] == WAR else int(time.time()))


def outline(city, state):
    return {"cityId": city, "country": state["country"]}


def king(world, country):
    """The best of those who fight for it; one who is made up, while nobody has done anything."""
    best = max((role for role in world.all() if role.march["country"] == country), key=lambda role: role.march["merit"], default=None)
    return best.name if best and best.march["merit"] else made_up(FIRST + country)["name"]


def tell_map(role, cities, last_day):
    held = {state["country"] for state in cities.values()}
    role.tell("GC_WORLD_INFO_LIST", lastDay=last_day, citys=[outline(city, state) for city, state in cities.items()],
              countries=[{"country": country, "king": king(role.world, country), "dead": country not in held} for country in COUNTRIES])


# Entering

@answer("CG_OPEN_CHOOSE_COUNTRY_PANEL")
def show_countries(role, ask):
    fighters = [other.march["country"] for other in role.world.all()]
    weakest = min(COUNTRIES, key=fighters.count)
    role.tell("GC_CHOOSE_COUNTRY", countries=[{"country": country, "recommend": country == weakest} for country in COUNTRIES])


@answer("CG_CHOOSE_COUNTRY")
def choose_country(role, ask):
    if role.march["country"] or ask.country not in COUNTRIES:
        raise Refusal("You cannot choose that country.")
    role.march.update(country=ask.country, city=capital(ask.country))
    role.tell("GC_CHOOSE_COUNTRY_SUCC")
    enter(role, ask)


def capital(country):
    """Any city, if the game no longer gives it one."""
    cities = tables.War_CityTemplateVO
    return next((key for key, row in cities.items() if row.defaultCountry == country), min(cities))


@answer("CG_ENTER_WORLD")
def enter(role, ask):
    if not role.march["country"]:
        return show_countries(role, ask)
    role.march["there"] = True
    tell_march(role)
    tell_map(role, role.world.countrywar["cities"], False)
    role.tell("GC_CITY_DETECT_LIST", citys=[scouting(role, city) for city in role.world.countrywar["cities"]])
    tell_end(role)
    shared["missions"].tell(role, role.world.missions)  # the client forgets them when a country is chosen


def scouting(role, city):
    return {"cityId": city, "progress": role.march["scouted"].get(city, 0), "maxProgress": SCOUTED}


@answer("CG_LEAVE_WORLD")
def leave(role, ask):
    role.march["there"] = False


@answer("CG_VIEW_LASTDAY_WORLD")
def show_last_war(role, ask):
    tell_map(role, role.world.countrywar["before"], True)


@answer("CG_SYNC_CHARACTER_WORLD_INFO")
def show_march(role, ask):
    tell_march(role)


# Marching

def neighbours(city):
    return [key % 100 for key in tables.War_CityPathTemplateVO if key // 100 == city]


@answer("CG_REQUEST_MOVE")
def march(role, ask):
    """Along a way, city by city."""
    for city in (*ask.passByCities, ask.targetCityId):
        if city != role.march["city"]:
            step(role, city)


@answer("CG_START_MOVE")
def begin_step(role, ask):
    step(role, ask.targetCityId)


def step(role, target):
    own = role.march
    if target not in neighbours(own["city"]) or own["health"] <= 0:
        return role.tell("GC_STOP_MOVE", currentCityId=own["city"])
    role.tell("GC_START_MOVE", startCityId=own["city"], targetCityId=target)
    own["city"] = target


@answer("CG_STOP_MOVE")
def stop(role, ask):
    role.tell("GC_STOP_MOVE", currentCityId=role.march["city"])


# News and rankings

@answer("CG_WORLD_POP_NOTICE_PANEL")
def show_news(role, ask):
    role.tell("GC_WORLD_POP_NOTICE_PANEL", notices=[
        {"lang": [text(one["words"])], "time": one["time"], "extraInfo": text(one["words"])["extraInfo"]}
        for one in role.world.countrywar["news"]])


def rank(role, country):
    """The fighters of a country, and people who are made up."""
    here = [(one.march["merit"], one.id, people.person(role.world, one.id)) for one in role.world.all() if one.march["country"] == country]
    made = [(60 - 5 * place, FIRST + place * 3 + country, made_up(FIRST + place * 3 + country)) for place in range(10)]
    return [{"rank": place, "country": country, "character": one | {"guildName": guild_name(role.world, number)}, "value": merit}
            for place, (merit, number, one) in enumerate(sorted(here + made, key=lambda one: -one[0]), 1)]


@answer("CG_WORLD_RANK")
def show_ranks(role, ask):
    if ask.country not in COUNTRIES:
        raise Refusal("There is no such country.")
    ranks = rank(role, ask.country)
    own = next((one for one in ranks if one["character"]["charId"] == role.id), None)
    role.tell("GC_WORLD_RANK", lastDay=ask.lastDay, rankType=ask.rankType, contribute=role.march["merit"], ownRank=own, ranks=ranks)


@answer("CG_WORLD_KING_BONUS")
def show_kings(role, ask):
    """Of the last war."""
    cities = [state["country"] for state in role.world.countrywar["before"].values()]
    winner = max(COUNTRIES, key=cities.count)
    rewards = [row.bonuses("bonus") for row in tables.War_WorldActFinishBonusTemplateVO.values()]
    role.tell("GC_WORLD_KING_BONUS", ranks=[one | {"bonuses": rewards[min(place, 3)]} for place, one in enumerate(rank(role, winner)[:10])],
              winCountry=winner, winKingBonus=rewards[0], winCountryBonus=rewards[1])
