"""The guild battlefield: players and guilds hold places on a map and attack each other. What they win there is for their guild's holdings
and skills, and for weapons that are put together from pieces (weapondepot.py)."""
import random
import time

from game import Part, Refusal, Shared, answer, every, tables, today
from rules import battles, counters, quests
from rules.guilds import FIRST as FIRST_GUILD
from rules.guilds import guild_of, in_guild, number_of
from rules.people import FIRST, NAMES, person
from rules.weapondepot import bonus_of_weapons, find_piece

COLUMNS, OPEN = 16, 0              # of the map, and a place where one can stand
PLAYER, GUILD, NPC = range(1, 4)   # what is attacked
DRILL, TRIAL = 1, 2                # and which of the game's own
OPPONENTS = {DRILL: "Battlefield_BattleFieldExerciseTemplateVO", TRIAL: "Battlefield_BattleFieldCampNPCTemplateVO"}
DRILLS, PURCHASES, TRIALS = 95, 99, 100  # counters
MASTERS, FIGHTS_WITH_MASTERS = 1, 3      # the weekly one, and how many there are
FREE, FOR_GOLD = range(2)
MOVES, FOOD, SOLDIERS, WALLS = 10, 100, 100, 1000
MEAL, FALLEN, BREACH = 10, 25, 100  # what an attack takes: the attacker's food, soldiers of who loses, and from a guild's walls
PAY, STORE = 120, 200               # what a victory brings
FIELDS, RECRUITS, STABLES, RAMPARTS, WATCHTOWER, TREASURY, STOREHOUSE, KITCHEN = range(1, 9)  # holdings
HIGHEST = {WATCHTOWER: 4}
USUAL = 7
SKILLS, HIGHEST_SKILL = range(1, 5), 10
STRENGTHS = (("hpMax", 1, "303+"), ("hpCur", 1, "303+"), ("phyAtk", 2, "301+"), ("phyDef", 3, "304+"), ("MagDef", 3, "305+"))


def open_places():
    rows = tables.Battlefield_BattleFieldCentreTemplateVO
    return [[x, y] for y, row in rows.items() for x in range(COLUMNS) if int(vars(row).get(f"tmp{x}") or 0) == OPEN]


class Battlefield(Shared):
    """{number of a player or guild: where it stands}, what they have lost, and what guilds have developed."""

    def new(self, world):
        dice = random.Random(5)
        people = [FIRST + place for place in range(0, len(NAMES), 2)]
        holders = [*world.guilds, *people]
        return {"places": dict(zip(holders, dice.sample(open_places(), len(holders)))), "lost": {}, "guilds": {}}


class Troops(Part):
    """What the role has on the battlefield, and who has attacked it."""

    def new(self, role):
        return {"moves": MOVES, "food": FOOD, "soldiers": SOLDIERS, "pay": 500, "store": 800, "beaten": [], "log": [],
                "next": int(time.time()) + 40, "week": today() // 7, "masters": FIGHTS_WITH_MASTERS}

    def wake(self, role, now):
        """The game may have fewer levels of what guilds develop now."""
        for developed in role.world.battlefield["guilds"].values():
            for holding, level in developed["holdings"].items():
                developed["holdings"][holding] = max((one for one in range(1, level + 1) if is_level(holding, one)), default=level)

    def begin_day(self, role, now):
        now["beaten"] = []
        if now["week"] != today() // 7:
            now.update(week=today() // 7, masters=FIGHTS_WITH_MASTERS)

    def tell(self, role, now):
        role.tell("GC_BATTLE_FIELD_PANEL_INFO", moveToken=now["moves"], defaultMoveToken=most(role, MOVES, STABLES), food=now["food"],
                  defaultFood=most(role, FOOD, FIELDS), warStore=now["store"], soldierPay=now["pay"])
        role.tell("GC_WEEKLY_DATA_INFO", weeklyDatas=[
            {"weeklyDataType": MASTERS, "curCount": now["masters"], "maxCount": FIGHTS_WITH_MASTERS}])

    def tell_change(self, role, before, now):
        self.tell(role, now)
        if now["soldiers"] != before["soldiers"] and role.id in role.world.battlefield["places"]:
            role.tell("GC_UPDATE_PLAYER_INFO", player=describe_player(role, role.id))
        if now["log"] != before["log"]:
            role.tell("GC_NEW_BATTLE_LOGS")


def holdings(role):
    """What the role's guild has developed: {holding: level} and {skill: [level, experience]}."""
    return role.world.battlefield["guilds"].setdefault(number_of(role), {
        "holdings": dict.fromkeys(range(FIELDS, KITCHEN + 1), 1), "skills": {skill: [1, 0] for skill in SKILLS}})


def is_level(holding, level):
    return holding * 100 + level in tables.Battlefield_BattleFileldDevelopTemplateVO


def share(world, guild, holding):
    """What a holding adds, in percent."""
    level = world.battlefield["guilds"].get(guild, {}).get("holdings", {}).get(holding, 1)
    return int(tables.Battlefield_BattleFileldDevelopTemplateVO[holding * 100 + level].paramFirst)


def most(role, usual, holding):
    return usual + usual * share(role.world, number_of(role), holding) // 100


def walls(world, guild):
    return WALLS + WALLS * share(world, guild, RAMPARTS) // 100


# Who stands where

def place_of(role):
    """Who comes for the first time gets a free place near his guild."""
    guild_of(role)
    place_guilds(role)
    places = role.world.battlefield["places"]
    if role.id not in places:
        places[role.id] = min(free_places(role), key=lambda place: distance(place, places[number_of(role)]))
        role.troops["log"] = [report(role, attacker, held) for held, attacker in enumerate(rivals(role)[:2])]
    return places[role.id]


def place_guilds(role):
    """Players found guilds and dissolve them."""
    guilds, places = role.world.guilds, role.world.battlefield["places"]
    for number in [number for number in places if FIRST_GUILD <= number < FIRST and number not in guilds]:
        del places[number]
    for number in guilds.keys() - places.keys():
        places[number] = random.choice(free_places(role))


def free_places(role):
    taken = role.world.battlefield["places"].values()
    return [place for place in open_places() if place not in taken]


def distance(one, other):
    return abs(one[0] - other[0]) + abs(one[1] - other[1])


def describe(role, number, guild):
    x, y = role.world.battlefield["places"][number]
    name = role.world.guilds[guild]["name"] if guild else ""
    return {"guildId": guild, "allianceName": name, "positionX": x, "positionY": y, "serverId": 1}


def describe_player(role, number):
    known = "charId", "name", "firstAtk", "icon", "quality"
    one = {field: value for field, value in person(role.world, number).items() if field in known}
    guild = next((guild for guild, about in role.world.guilds.items() if number in about["members"]), 0)
    most_soldiers = SOLDIERS + SOLDIERS * share(role.world, guild, RECRUITS) // 100
    own = {"soldiers": most_soldiers - role.world.battlefield["lost"].get(number, 0), "food": 60}
    if number < FIRST:
        own = role.world.load(number).troops
    return describe(role, number, guild) | one | {"soldiers": own["soldiers"], "defaultSoldiers": most_soldiers, "food": own["food"],
                                                  "defaultFood": FOOD + FOOD * share(role.world, guild, FIELDS) // 100}


def describe_guild(role, number):
    all = walls(role.world, number)
    return describe(role, number, number) | {"level": role.world.guilds[number]["level"], "defaultDefenseValue": all,
                                             "defenseValue": all - role.world.battlefield["lost"].get(number, 0)}


@answer("CG_REQ_OTHER_PLAYER_INFO")
def show_player(role, ask):
    """Only the player himself asks."""
    place_of(role)
    role.tell("GC_UPDATE_PLAYER_INFO", player=describe_player(role, role.id))


@answer("CG_ENTER_MAP")
def show_map(role, ask):
    place_of(role)
    holders = role.world.battlefield["places"]
    guilds = [number for number in holders if number in role.world.guilds]
    role.tell("GC_ENTER_MAP_INFO", alliance=[describe_guild(role, number) for number in guilds],
              player=[describe_player(role, number) for number in holders if number not in guilds and person(role.world, number)])


@answer("CG_BATTLE_FIELD_PANEL_INFO")
def show_resources(role, ask):
    role.show("troops")


@answer("CG_MOVE_GROUND")
def move(role, ask):
    place, own = [ask.positionX, ask.positionY], role.troops
    place_of(role)
    if ask.moveType != PLAYER or place not in free_places(role):
        raise Refusal("You cannot stand there.")
    if own["moves"] < 1:
        raise Refusal("You have to rest before you move on.")
    own["moves"] -= 1
    role.world.battlefield["places"][role.id] = place
    show_player(role, ask)


@every(20)
def recover(role):
    own = role.troops
    for what, more, all in (("moves", 1, most(role, MOVES, STABLES)), ("food", 10, most(role, FOOD, FIELDS)),
                            ("soldiers", 10, most(role, SOLDIERS, RECRUITS))):
        own[what] = max(own[what], min(all, own[what] + more))


# Attacks

def rivals(role):
    """Those of other guilds."""
    mates = guild_of(role)["members"]
    return [number for number in role.world.battlefield["places"] if number not in mates and number not in role.world.guilds]


@answer("CG_GET_ALLIANCE_DETAIL")
def show_guild(role, ask):
    place_of(role)
    if ask.guildId not in role.world.guilds:
        raise Refusal("This guild is gone.")
    about, guard = describe_guild(role, ask.guildId), person(role.world, guard_of(role, ask.guildId))
    known = "guildId", "allianceName", "defenseValue", "defaultDefenseValue"
    role.tell("GC_GET_ALLIANCE_DETAIL", allianceDetail={field: about[field] for field in known} | {
        "name": guard["name"], "hairImg": guard["icon"], "firstAtk": guard["firstAtk"], "food": 60, "defaultFood": FOOD,
        "quality": guard["quality"], "charId": guard["charId"]})


def guard_of(role, guild):
    return next(iter(role.world.guilds[guild]["members"]))


@answer("CG_ATTACK_TARGET_POSITION")
def attack(role, ask):
    place_of(role)
    if ask.battleType == NPC:
        return train(role, ask)
    is_guild = ask.battleType == GUILD
    allowed = [number for number in role.world.guilds if number != number_of(role)] if is_guild else rivals(role)
    if ask.paramId not in allowed:
        raise Refusal("You cannot attack there.")
    meal = MEAL - MEAL * share(role.world, number_of(role), KITCHEN) // 100
    if role.troops["food"] < meal or role.troops["soldiers"] < FALLEN:
        raise Refusal("Your soldiers have to eat and rest first.")
    role.troops["food"] -= meal
    fight(role, army_of(role, guard_of(role, ask.paramId) if is_guild else ask.paramId),
          lambda won: end_attack(role, ask.paramId, BREACH if is_guild else FALLEN, won))


def army_of(role, number):
    return battles.stand_in(role, person(role.world, number)) if number >= FIRST else battles.side(role.world.load(number))


def fight(role, enemy, end):
    """What the guild has learnt, and the weapons of the depot, strengthen the role's heroes."""
    own, levels = battles.side(role), {skill: level for skill, (level, _) in holdings(role)["skills"].items()}
    for unit in own["battleUnits"]:
        for value, skill, property in STRENGTHS:
            unit[value] = int(unit[value] * (1 + 0.02 * levels[skill]) + bonus_of_weapons(role, property))
    battles.start(role, battles.Kind.kBattleFieldPVP, enemy, end, own)


def end_attack(role, target, damage, won):
    if not won:
        role.troops["soldiers"] = max(0, role.troops["soldiers"] - FALLEN)
    elif target < FIRST and target not in role.world.guilds:
        enemy = role.world.load(target)
        enemy.troops["soldiers"] = max(0, enemy.troops["soldiers"] - damage)
        enemy.troops["log"] = [report(enemy, role.id, 0), *enemy.troops["log"][:19]]
    else:
        weaken(role, target, damage)
    finish(role, won)


def weaken(role, target, damage):
    """Who has lost all soldiers comes back with new ones, somewhere else. A guild only repairs its walls."""
    field = role.world.battlefield
    lost = field["lost"][target] = field["lost"].get(target, 0) + damage
    if lost >= (walls(role.world, target) if target in role.world.guilds else SOLDIERS):
        del field["lost"][target]
        if target not in role.world.guilds:
            field["places"][target] = random.choice(free_places(role))


def finish(role, won, treasury=WATCHTOWER):
    if won:
        role.troops["pay"] += most(role, PAY, treasury)
        role.troops["store"] += most(role, STORE, STOREHOUSE)
        quests.advance(role, quests.BATTLEFIELD)
    battles.tell_result(role, battles.Kind.kBattleFieldPVP, won)


def report(role, attacker, held):
    x, y = role.world.battlefield["places"].get(attacker, [0, 1])
    return {"charId": attacker, "positionX": x, "positionY": y, "time": int(time.time()), "win": bool(held),
            "soldiers": 0 if held else FALLEN}


@every(5)
def be_attacked(role):
    """Somebody else does what the role does."""
    own = role.troops
    if own["next"] <= time.time() and len(own["log"]) < 5 and role.id in role.world.battlefield["places"] and in_guild(role):
        held = len(own["log"]) % 2 == 0
        own.update(log=[report(role, random.choice(rivals(role)), held), *own["log"]], next=int(time.time()) + 120,
                   soldiers=max(0, own["soldiers"] - (0 if held else FALLEN)))


@answer("CG_BATTLE_LOG_INFO")
def show_log(role, ask):
    """What has happened to the guild, then what to the role."""
    place_of(role)
    mates = [one for one in role.world.here() if one.id in guild_of(role)["members"] and one is not role]
    for log, about in ((sorted((entry for mate in mates for entry in mate.troops["log"]), key=lambda one: -one["time"]), {"guild": 1}),
                       (role.troops["log"], {})):
        role.tell("GC_BATTLE_LOG_INFO", extraInfo=about, defenceLog=[entry | {
            "charName": one["name"], "guildName": one["guildName"], "quality": one["quality"], "serverId": 1}
            for entry in log if (one := person(role.world, entry["charId"]))])


# Trials

@answer("CG_GET_NPC_BATTLE_STATE")
def show_trials(role, ask):
    if ask.npcType not in OPPONENTS:
        raise Refusal("There is no such trial.")
    role.tell("GC_GET_NPC_BATTLE_STATE", npcState=[
        {"id": key, "npcState": int(ask.npcType == TRIAL and key in role.troops["beaten"])}
        for key in getattr(tables, OPPONENTS[ask.npcType])])


def train(role, ask):
    row = getattr(tables, OPPONENTS[ask.npcBattleType]).get(ask.paramId) if ask.npcBattleType in OPPONENTS else None
    if not row or (ask.npcBattleType == TRIAL and row.key in role.troops["beaten"]):
        raise Refusal("There is nobody to fight with.")
    if ask.consumeType == FOR_GOLD:
        counters.buy(role, PURCHASES, 1)
    else:
        counters.count(role, DRILLS if ask.npcBattleType == DRILL else TRIALS)
    fight(role, battles.rival_army(role, row.npcId, 0.3 + 0.1 * row.key), lambda won: end_trial(role, ask.npcBattleType, row.key, won))


def end_trial(role, kind, opponent, won):
    if won and kind == TRIAL:
        role.troops["beaten"].append(opponent)
        quests.advance(role, quests.TRIALS)
    if won:
        find_piece(role)
    finish(role, won, TREASURY if kind == DRILL else WATCHTOWER)


@answer("CG_ATTACK_BATTLEFIELD_BOSS")
def attack_master(role, ask):
    place_of(role)
    row = tables.Battlefield_BattleFieldBossTemplateVO.get(ask.bossTemplateId)
    if not row or role.troops["masters"] < 1:
        raise Refusal("Nobody fights with you there.")
    role.troops["masters"] -= 1
    fight(role, battles.rival_army(role, row.npcId, 0.5 + 0.1 * row.key), lambda won: end_trial(role, None, row.key, won))


# What the guild develops

@answer("CG_GET_DEVELOP_LIST")
def show_holdings(role, ask):
    guild_of(role)
    role.tell("GC_GET_DEVELOP_LIST", develops=[
        {"id": holding * 100 + level, "level": level, "developType": holding,
         "paramOne": int(tables.Battlefield_BattleFileldDevelopTemplateVO[holding * 100 + level].paramFirst)}
        for holding, level in holdings(role)["holdings"].items()])


@answer("CG_ALLIANCE_DEVELOP_LEVEL_UP")
def develop(role, ask):
    guild_of(role)
    holding, level = divmod(ask.templateId, 100)
    levels = holdings(role)["holdings"]
    if levels.get(holding) != level or level >= HIGHEST.get(holding, USUAL) or not is_level(holding, level + 1):
        raise Refusal("This cannot be raised.")
    spend(role, "pay", int(tables.Battlefield_BattleFileldDevelopTemplateVO[ask.templateId].levelUpConsume))
    levels[holding] += 1
    show_holdings(role, ask)
    role.show("troops")


def spend(role, what, amount):
    if not 0 < amount <= role.troops[what]:
        raise Refusal("You have too little for that.")
    role.troops[what] -= amount


@answer("CG_GET_SKILLS_LIST")
def show_skills(role, ask):
    guild_of(role)
    role.tell("GC_GET_SKILLS_LIST", skills=[
        {"id": skill * 100 + level, "level": level, "exp": exp, "skillType": skill,
         "param": tables.Battlefield_BattleFieldAllianceSkillTemplateVO[skill * 100 + level].param}
        for skill, (level, exp) in holdings(role)["skills"].items()])


@answer("CG_ALLIANCE_SKILLS_LEVEL_UP")
def teach(role, ask):
    """Members give some of their stores until the next level is reached."""
    guild_of(role)
    skill, level = divmod(ask.templateId, 100)
    known = holdings(role)["skills"]
    if skill not in known or known[skill][0] != level or level >= HIGHEST_SKILL:
        raise Refusal("Nobody can learn more of this.")
    spend(role, "store", ask.warStore)
    need = int(tables.Battlefield_BattleFieldAllianceSkillTemplateVO[ask.templateId].levelUpConsume)
    exp = known[skill][1] + ask.warStore
    known[skill] = [level + 1, 0] if exp >= need else [level, exp]
    show_skills(role, ask)
