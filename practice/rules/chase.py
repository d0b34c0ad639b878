"""The contested map: guilds take cities by filling their places with members. Made-up guilds do so, too."""
import random
import time

from game import CURRENCY, ITEM, Bonus, Part, Refusal, Shared, answer, every, shared, tables
from rules import battles, quests
from rules.counters import USUAL, buy
from rules.guilds import CHAIRMAN, FIRST, MADE_UP, number_of, office_of
from rules.people import FIRST as FIRST_PERSON
from rules.people import NAMES, made_up, person
from rules.phases import Phases
from rules.rankings import values
from rules.role import CHASE_SCORE

RUNNING, OVER = 1, 2
PLACES = 12        # in a city
HONOUR = 33        # currency
PAUSE = 20         # seconds after a lost fight
SOON = 15          # seconds between two captures by others


for ranking in (("CG_LOCAL_GENERAL_RANK_LIST", 5), ("CG_CROSS_GROUP_RANK_LIST", 4)):
    values[ranking] = lambda role: role.properties.get(CHASE_SCORE, 0)


class Chase(Phases, Shared):
    """{city: the guild that holds it, and who stands at its places}"""

    lengths = {RUNNING: 1200, OVER: 120}

    def new(self, world):
        holders = {key: FIRST + place if place % 3 else 0 for place, key in enumerate(tables.Tianxia_ZhuLuCityTemplateVO)}
        return super().new(world) | {"cities": {
            key: {"guild": guild, "places": garrison(world, guild), "force": False} for key, guild in holders.items()}}

    def turn(self, world, now):
        if now["phase"] == RUNNING:
            now["cities"] = self.new(world)["cities"]

    def tell(self, role, now):
        role.tell("GC_ZHU_LU_STATUS", status=now["phase"])

    def tell_change(self, role, before, now):
        if now["phase"] != before["phase"]:
            self.tell(role, now)
        for key, city in now["cities"].items():
            if city["guild"] != before["cities"].get(key, city)["guild"]:
                role.tell("GC_UPDATE_ZHU_LU_CITY_NAME", city=describe(role.world, key))


def garrison(world, guild):
    """Some of a guild's members stand at the places of its city."""
    members = [one for one in world.guilds.get(guild, {"members": ()})["members"] if one >= FIRST_PERSON]
    return (members[:PLACES // 2] + [0] * PLACES)[:PLACES]


class Camp(Part):
    """Where the role stands on the map; 0: nowhere."""

    def new(self, role):
        return {"city": 0, "place": 0, "pause": 0, "log": [], "bounty": {}}

    def wake(self, role, now):
        """The game may have other cities now."""
        chase = role.world.chase
        chase["cities"] = {key: chase["cities"].get(key, city) for key, city in shared["chase"].new(role.world)["cities"].items()}
        if now["city"] not in chase["cities"]:
            now.update(city=0, place=0)
        bounty = now.get("bounty")
        if bounty and bounty["city"] not in chase["cities"] and bounty["status"] != EARNED:
            now["bounty"] = {}

    def tell_change(self, role, before, now):
        tell_camp(role)


@every(SOON)
def others_act(role):
    chase = role.world.chase
    if chase["phase"] == RUNNING and role is role.world.here()[0]:
        key = random.choice([*chase["cities"]])
        chase["cities"][key]["guild"] = FIRST + random.randrange(1, len(MADE_UP))
        chase["cities"][key]["places"][random.randrange(PLACES)] = FIRST_PERSON + random.randrange(len(NAMES))


def describe(world, key):
    guild = world.guilds.get(world.chase["cities"][key]["guild"])
    return {"id": key, "serverId": 1} | ({"guildName": guild["name"], "guildId": world.chase["cities"][key]["guild"],
                                          "guildIcon": guild["icon"]} if guild else {})


def tell_camp(role):
    force = next((key for key, city in role.world.chase["cities"].items() if city["force"] == number_of(role) != 0), 0)
    role.tell("GC_ZHU_LU_ACTIVITY_INFO", currCityId=role.camp["city"], positionIndex=max(0, role.camp["place"] - 1), forceId=force,
              finishTime=role.world.chase["until"])


@answer("CG_ENTER_ZHU_LU_MAP")
def enter(role, ask):
    role.tell("GC_ENTER_ZHU_LU_MAP", guildScorce=role.properties.get(CHASE_SCORE, 0),
              citys=[describe(role.world, key) for key in role.world.chase["cities"]])
    tell_camp(role)


def city_of(role, key):
    if key not in role.world.chase["cities"]:
        raise Refusal("There is no such city.")
    return role.world.chase["cities"][key]


@answer("CG_OPEN_ZHU_LU_CITY")
def open_city(role, ask):
    places = city_of(role, ask.id)["places"]
    role.tell("GC_OPEN_ZHU_LU_CITY", citys={
        "id": ask.id, "playerPositions": [bool(one) for one in places],
        "characters": [person(role.world, one) | {"serverId": 1} for one in places if one]})


@answer("CG_FORCE_ZHU_LU_CITY")
def choose_city(role, ask):
    """The guild's chairman says which city comes next."""
    city = city_of(role, ask.id)
    if office_of(role) != CHAIRMAN:
        raise Refusal("Your chairman decides that.")
    for other in role.world.chase["cities"].values():
        other["force"] = False if other["force"] == number_of(role) else other["force"]
    city["force"] = number_of(role)
    role.tell("GC_FORCE_ZHU_LU_CITY", id=ask.id)


@answer("CG_ZHU_LU_MOVE")
def move(role, ask):
    city_of(role, ask.toCityId)
    own = person(role.world, role.id) | {"serverId": 1}
    role.tell("GC_ZHU_LU_MOVE_INFO", fromCityId=ask.fromCityId, toCityId=ask.toCityId, character=own)
    leave(role)
    role.camp.update(city=ask.toCityId, place=0)
    quests.advance(role, quests.MAP)


def leave(role):
    if role.camp["place"]:
        places = role.world.chase["cities"][role.camp["city"]]["places"]
        if places[role.camp["place"] - 1] == role.id:
            places[role.camp["place"] - 1] = 0


@answer("CG_ATTACK_ZHU_LU_POSITION")
def attack(role, ask):
    city = city_of(role, ask.id)
    if role.world.chase["phase"] != RUNNING or ask.positionIndex not in range(1, PLACES + 1) or not number_of(role):
        raise Refusal("You cannot attack now.")
    if role.camp["pause"] > time.time():
        raise Refusal("Get your breath back first.", GC_CHALLENGE_FAILED_CD_TIME={"cdTime": role.camp["pause"]})
    holder = city["places"][ask.positionIndex - 1]
    if holder == role.id:
        raise Refusal("You stand there already.")
    row = tables.Tianxia_ZhuLuCityTemplateVO[ask.id]
    if not holder:
        enemy = battles.rival_army(role, row.npcIds)
    else:
        enemy = battles.stand_in(role, made_up(holder)) if holder >= FIRST_PERSON else battles.side(role.world.load(holder))
    battles.start(role, battles.Kind.PVP_WORLD_BATTLE, enemy, lambda won: end(role, ask.id, ask.positionIndex, won))


def end(role, key, place, won):
    row, city, rewards = tables.Tianxia_ZhuLuCityTemplateVO[key], role.world.chase["cities"][key], []
    if won:
        leave(role)
        city["places"][place - 1], city["guild"] = role.id, number_of(role)
        role.camp.update(city=key, place=place)
        quests.advance(role, quests.CONQUESTS)
        bounty = role.camp.get("bounty", {})
        if (bounty.get("city"), bounty.get("place")) == (key, place):
            bounty["status"] = EARNED
        role.properties[CHASE_SCORE] = role.properties.get(CHASE_SCORE, 0) + row.captureScorceBonus
        rewards = [Bonus(CURRENCY, HONOUR, row.captureHonorBonus)]
        role.add(rewards)
    else:
        role.camp["pause"] = int(time.time()) + PAUSE
        role.tell("GC_CHALLENGE_FAILED_CD_TIME", cdTime=role.camp["pause"])
    role.camp["log"] = [{"charId": role.id, "charName": role.name, "serverId": 1, "time": int(time.time()), "win": won, "toCityId": key,
                         "toPositionIndex": place}, *role.camp["log"][:19]]
    battles.tell_result(role, battles.Kind.PVP_WORLD_BATTLE, won, rewards)


@answer("CG_OPEN_ZHU_LU_DEFENSE_PANEL")
def show_log(role, ask):
    role.tell("GC_OPEN_ZHU_LU_DEFENSE_PANEL", newAddCount=len(role.camp["log"]), logs=role.camp["log"])


# The bounty: somebody to be driven out

OPEN, EARNED = 0, 1
MORE_BOUNTIES, BOUNTIES = 82, 83  # counters: how many were bought, and how many taken
REWARD = [Bonus(ITEM, 301, 1)]


@answer("CG_OPEN_ZHU_LU_OFFER_REWARD")
def show_bounty(role, ask):
    bounty = role.camp.get("bounty") or choose_bounty(role)
    wanted = made_up(bounty["wanted"]) | {"serverId": 1}
    role.tell("GC_OPEN_ZHU_LU_OFFER_REWARD", cityId=bounty["city"], positionIndex=bounty["place"], cityCampLevel=1, receiveBonus=REWARD,
              offerBonusStatus=bounty["status"], characters=wanted)


@answer("CG_REFRESH_ZHU_LU_OFFER_REWARD")
def refresh_bounty(role, ask):
    choose_bounty(role)
    show_bounty(role, ask)


def choose_bounty(role):
    """Who is wanted stands there, whoever did before."""
    city, place, wanted = random.choice([*role.world.chase["cities"]]), random.randint(1, PLACES), FIRST_PERSON + random.randrange(len(NAMES))
    role.world.chase["cities"][city]["places"][place - 1] = wanted
    role.camp["bounty"] = {"city": city, "place": place, "wanted": wanted, "status": OPEN}
    return role.camp["bounty"]


@answer("CG_RECEIVE_ZHU_LU_OFFER_REWARD_BONUS")
def take_bounty(role, ask):
    if role.camp.get("bounty", {}).get("status") != EARNED:
        raise Refusal("He still stands there.")
    if role.counters.get(BOUNTIES, 0) >= USUAL + role.counters.get(MORE_BOUNTIES, 0):
        raise Refusal("That was the last one for today.")
    role.counters[BOUNTIES] = role.counters.get(BOUNTIES, 0) + 1
    role.give(REWARD)
    refresh_bounty(role, ask)


@answer("CG_BUY_OFFER_REWARD_BONUS_TIME")
def buy_bounties(role, ask):
    buy(role, MORE_BOUNTIES, ask.count)
