"""The food war: guilds rob each other's grain for some minutes, then look at what they have, and begin anew."""
import time

from game import CURRENCY, GOLD, Bonus, Part, Refusal, Shared, answer, every, is_over, tables
from rules import battles, counters
from rules.guilds import describe, guild_of, number_of
from rules.people import FIRST, equals, person
from rules.phases import Phases
from rules.rankings import own_rank, rank_guilds, rank_players, values

CLOSED, RUNNING, OVER = range(3)
ATTACK, REVENGE, HELP = range(3)
COUNTERS = {ATTACK: 68, REVENGE: 69, HELP: 70}  # of purchases
CALL = 71                                       # of calls for help
ATTACKS, REVENGES, HELPS = 5, 2, 2              # that a day begins with
MORE = 120                                      # seconds until there is one more attack
SHOWN, LOOT = 6, 40
WORDS = 10                                      # gold for a battle cry
RANKINGS = ("CG_LOCAL_GENERAL_RANK_LIST", 3), ("CG_CROSS_GROUP_RANK_LIST", 1)
ALL_QUESTS = -1


class FoodWar(Phases, Shared):
    lengths = {RUNNING: 900, OVER: 90, CLOSED: 30}

    def tell(self, role, now):
        role.tell("GC_FOOD_WAR_ACT_STATUS", status=now["phase"], nextStatusTime=now["until"])

    def tell_change(self, role, before, now):
        self.tell(role, now)
        role.show("granary")


class Granary(Part):
    """What the role has, whom it was robbed by, and how often it may still attack, take revenge and help. Nobody attacks between wars."""

    def new(self, role):
        return {"food": 200, "left": {ATTACK: ATTACKS, REVENGE: REVENGES, HELP: HELPS}, "next": int(time.time()) + MORE, "words": "",
                "robbers": {}, "friends": {}, "drawn": []}

    def begin_day(self, role, now):
        now |= {"left": {ATTACK: ATTACKS, REVENGE: REVENGES, HELP: HELPS}, "drawn": []}

    def tell(self, role, now):
        ranks, guilds = rank_players(role.world, RANKINGS[0]), rank_guilds(role.world)
        own = next((one["rank"] for one in guilds if one["guildId"] == number_of(role)), 0)
        attacks = now["left"][ATTACK] if role.world.foodwar["phase"] == RUNNING else 0
        role.tell("GC_FOOD_WAR_SELF_INFO", selfFood=now["food"], selfRank=own_rank(role, ranks)["rank"], guildFood=guild_food(role),
                  guildRank=own, attackTimes=attacks, revengeCount=now["left"][REVENGE], helpCount=now["left"][HELP],
                  nextGainAttackTime=now["next"])


values.update(dict.fromkeys(RANKINGS, lambda role: role.granary["food"]))


def guild_food(role):
    return next((one["value"] for one in rank_guilds(role.world) if one["guildId"] == number_of(role)), 0)


@every(5)
def grow(role):
    own = role.granary
    if is_over(own["next"], MORE):
        own["left"][ATTACK] += 1
        own["next"] = int(time.time()) + MORE


@every(45)
def be_robbed(role):
    """Somebody else does what the role does."""
    own = role.granary
    if role.world.foodwar["phase"] != RUNNING or len(own["robbers"]) >= 4:
        return
    robber, friend = equals(role, 2)
    own["robbers"][robber["charId"]] = min(own["food"], LOOT)
    own["friends"][friend["charId"]] = LOOT
    own["food"] -= min(own["food"], LOOT)


def of_other_guilds(role):
    return [number for number in role.world.guilds if number != number_of(role)][:SHOWN]


def describe_guild(world, number):
    guild = describe(world, number)
    return {"guildId": number, "guildName": guild["name"], "totalFood": next(one["value"] for one in rank_guilds(world) if one["guildId"] == number),
            "guildLevel": guild["level"], "serverId": 1}


@answer("CG_OPEN_FOOD_WAR_PANEL")
def open_panel(role, ask):
    role.show("granary")


@answer("CG_FOOD_WAR_GUILDS")
def show_guilds(role, ask):
    role.tell("GC_FOOD_WAR_GUILDS", guilds=[describe_guild(role.world, number) for number in of_other_guilds(role)])


@answer("CG_FOOD_WAR_GUILD_DETAIL")
def show_members(role, ask):
    guild = role.world.guilds.get(ask.guildId)
    if not guild:
        raise Refusal("This guild is gone.")
    members = [{"character": person(role.world, number) | {"serverId": 1, "guildName": guild["name"]}, "flowFood": 60 + number % 90,
                "tag": "Nobody robs me!" if number % 3 == 0 else ""} for number in guild["members"]]
    role.tell("GC_FOOD_WAR_GUILD_DETAIL", guild=describe_guild(role.world, ask.guildId) | {"guildMembers": members})


@answer("CG_MY_FOOD_WAR")
def show_granary(role, ask):
    own = role.granary

    def robbery(number, gain):
        return {"character": person(role.world, number) | {"serverId": 1}, "gain": gain, "guildId": of_other_guilds(role)[0]}
    rank = own_rank(role, rank_players(role.world, RANKINGS[0]))["rank"]
    role.tell("GC_MY_FOOD_WAR", selfFood=own["food"], selfRank=rank, tag=own["words"],
              selfRecords=[robbery(number, gain) for number, gain in own["robbers"].items()],
              sharedRecords=[robbery(number, gain) | {"helpId": number, "helpName": person(role.world, FIRST)["name"]}
                             for number, gain in own["friends"].items()])


@answer("CG_FOOD_WAR_ATTACK")
def attack(role, ask):
    own = role.granary
    known = {ATTACK: role.world.guilds.get(ask.guildId, {}).get("members", {}), REVENGE: own["robbers"], HELP: own["friends"]}
    if role.world.foodwar["phase"] != RUNNING or ask.memberId not in known.get(ask.attackType, ()) or own["left"][ask.attackType] < 1:
        raise Refusal("You cannot attack now.")
    own["left"][ask.attackType] -= 1
    enemy = person(role.world, ask.memberId)
    battles.start(role, battles.Kind.GUILD_FOOD_WAR, battles.stand_in(role, enemy), lambda won: end(role, ask.attackType, ask.memberId, won))


def end(role, kind, enemy, won):
    own = role.granary
    if won:
        own["food"] += LOOT
        for records in {REVENGE: [own["robbers"]], HELP: [own["friends"]]}.get(kind, []):
            records.pop(enemy, None)
    battles.tell_result(role, battles.Kind.GUILD_FOOD_WAR, won)
    show_granary(role, None)


@answer("CG_FOOD_WAR_REQUEST_HELP")
def call_for_help(role, ask):
    if ask.charId not in role.granary["robbers"]:
        raise Refusal("He has taken nothing from you.")
    counters.buy(role, CALL, 1)
    del role.granary["robbers"][ask.charId]
    show_granary(role, ask)


@answer("CG_SET_FOOD_WAR_TAG")
def write_words(role, ask):
    role.pay([Bonus(CURRENCY, GOLD, WORDS)])
    role.granary["words"] = ask.content[:40]
    show_granary(role, ask)


@answer("CG_BUY_FOOD_WAR_TIME")
def buy(role, ask):
    kind = next((kind for kind, counter in COUNTERS.items() if counter == ask.dailyDataType), None)
    if kind is None or role.world.foodwar["phase"] != RUNNING:
        raise Refusal("You cannot buy that now.")
    counters.buy(role, ask.dailyDataType, ask.count)
    role.granary["left"][kind] += ask.count


@answer("CG_FOOD_WAR_QUEST")
def show_quests(role, ask):
    role.tell("GC_FOOD_WAR_QUEST", selfFood=role.granary["food"], guildFood=guild_food(role), quests=role.granary["drawn"])


@answer("CG_GET_FOOD_WAR_QUEST")
def draw(role, ask):
    guild_of(role)
    food = {1: role.granary["food"]}
    due = [quest for quest in tables.Robgrain_FoodWarQuestTemplateVO.values()
           if quest.key not in role.granary["drawn"] and quest.foodValue <= food.get(quest.questBigType, guild_food(role))]
    chosen = [quest for quest in due if ask.questId in (ALL_QUESTS, quest.key)]
    if not chosen:
        raise Refusal("There is nothing to take.")
    role.granary["drawn"] += [quest.key for quest in chosen]
    show_quests(role, ask)
    role.give([bonus for quest in chosen for bonus in quest.bonuses("bonuses")])
