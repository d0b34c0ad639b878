"""Who stands where in the score match. Each country has its players and, of those who are made up, some of the arena's best."""
from functools import cache

from game import answer
from rules.arena import make_up
from rules.counters import CONTEST_WINS
from rules.people import person
from rules.stages import COUNTRY, RANK, SCORE, takes_part

COUNTRIES = range(1, 5)
MADE_UP = 100


def standings(world, country):
    """The best first."""
    players = [describe(role) for role in world.all() if role.properties.get(COUNTRY) == country and has_won(role)]
    best = sorted(players + made_up().get(country, []), key=lambda one: -one["sorceMatchScore"])
    return [one | {"rank": rank} for rank, one in enumerate(best, 1)]


def has_won(role):
    """In this contest."""
    return role.properties.get(SCORE, 0) > 0 and takes_part(role)


def describe(role):
    known = person(role.world, role.id)
    del known["offlineTimestampSeconds"], known["guildName"]
    return known | {"serverId": 1, "masterTempId": known["icon"], "scoreMatchWinCount": role.counters.get(CONTEST_WINS, 0),
                    "sorceMatchScore": role.properties.get(SCORE, 0), "country": role.properties.get(COUNTRY, 0)}


@cache
def made_up():
    """By country."""
    people = {country: [] for country in COUNTRIES}
    for one in map(fighter, range(1, MADE_UP + 1)):
        people[one["country"]].append(one)
    return people


def fighter(number):
    """The arena's best of this rank, as the contest knows him."""
    one, wins = make_up(number), 1 + number * 7 % 12
    country = 1 + (one["icon"] - 61001) // 1000  # that of the hero
    return one | {"country": country, "serverId": 2 + number % 39, "scoreMatchWinCount": wins,
                  "sorceMatchScore": wins * worth(one["firstAtk"])}


def worth(power):
    """The score that a win against somebody so strong brings."""
    return int((power / 10_000) ** (5 / 18) * 44)


def add_score(role, score):
    """Who passes others takes their ranks."""
    role.properties[SCORE] = role.properties.get(SCORE, 0) + score
    ranks = {one["charId"]: one["rank"] for one in standings(role.world, role.properties.get(COUNTRY))}
    for other in role.world.all():
        if other.id in ranks:
            other.properties[RANK] = ranks[other.id]


@answer("CG_CONTEND_SCORE_MATCH_COUNTRY_TOP_ONE")
def tell_best(role, ask):
    role.tell("GC_CONTEND_SCORE_MATCH_COUNTRY_TOP_ONE", topOne=[standings(role.world, country)[0] for country in COUNTRIES])


@answer("CG_CONTEND_SCORE_MATCH_TOP_RANK_LIST")
def tell_standings(role, ask):
    role.tell("GC_CONTEND_SCORE_MATCH_TOP_RANK_LIST",
              challengeListOfCountry=[{"countryInex": country, "challengeList": standings(role.world, country)} for country in COUNTRIES])
