"""The guild war: guilds sign up, post guards on their four gates, and storm those of two others. Both rounds are over in ten minutes.

The others are made up, and so is what comrades do. A guild that nobody signs up is signed up by its neighbours in the end."""
import random
import time

from game import CURRENCY, Bonus, Part, Refusal, Shared, answer, every, tables, today
from rules import battles, counters
from rules.guildnews import news
from rules.guilds import guild_of, in_guild, number_of
from rules.heroes import power
from rules.mails import FROM_SERVER, letter, post
from rules.membership import is_led_by_player, is_player, officer_of
from rules.people import FIRST as FIRST_PERSON
from rules.people import NAMES, made_up, person
from rules.phases import Phases
from rules.prayers import grow
from rules.quests import GUILD_WAR, advance
from rules.rankings import LISTED, rank_guilds
from rules.role import LEVEL

SIGN_UP, READY, BATTLE = 1, 2, 3  # phases, as the client knows them
STEPS = {1: (SIGN_UP, 1), 2: (READY, 1), 3: (BATTLE, 1), 4: (READY, 2), 5: (BATTLE, 2)}  # phase and round
GATES = {1: "left gate", 2: "right gate", 3: "front gate", 4: "inner gate"}
INNER = 4
RIVALS = ("The Salt Lanterns", "Brass Herons", "Keepers of the Ford", "The Ninth Kettle")
FIRST_RIVAL = 1 << 60             # number of the first of them
ATTACKS, GAIN = 5, 60             # that each member has in a battle, and seconds until one more
PURCHASES = 58                    # counter of those that are bought
CONTRIBUTION = 7                  # currency
LEAST_LEVEL = 50                  # of those who fight
QUEST_READY = 9                   # the red point
KEPT = 40                         # news
FOR_GUILDS, FOR_MEMBERS = 1, 2    # rewards for ranks
FIGHTS, DEFENCES, POINTS = 1, 2, 3  # what quests count


class GuildWar(Phases, Shared):
    """Its phase is a step. {guild with players: the three guilds of its war, and their news}"""

    lengths = {1: 60, 2: 60, 3: 240, 4: 45, 5: 240}

    def new(self, world):
        return super().new(world) | {"signed": [], "wars": {}, "gain": 0}

    def turn(self, world, now):
        phase, round = STEPS[now["phase"]]
        for number, war in now["wars"].items():
            if phase != BATTLE and number in world.guilds:
                grow(world.guilds[number], sum_up(war["guilds"][number], 0)["dailyExp"])
        if phase == SIGN_UP:
            reward(world)
            now |= {"signed": [number for number, guild in world.guilds.items() if not is_led_by_player(guild)], "wars": {}}
            for role in world.all():
                role.warrecord |= parts_of_a_record()
        if phase == READY:
            now["signed"] = [number for number, guild in world.guilds.items() if any(map(is_player, guild["members"]))]
            now["wars"] = {number: begin(world, number, round, now["wars"].get(number) if round > 1 else None)
                           for number in now["signed"]}
        now["gain"] = int(time.time()) + GAIN if phase == BATTLE else 0
        for role in world.all():
            own = role.warrecord
            own["attacks"] = ATTACKS if phase == BATTLE else 0
            if phase == READY:
                own |= {"before": own["daily"], "daily": 0}

    def tell(self, role, now):
        phase, round = STEPS[now["phase"]]
        role.tell("GC_GUILD_WAR_ACT_STATUS", actStatus=phase, round=round, nextStatusTime=now["until"], nextGainTime=now["gain"],
                  guildStatus=number_of(role) in now["signed"])

    def tell_change(self, role, before, now):
        if any(before[key] != now[key] for key in ("phase", "signed", "gain")):
            self.tell(role, now)


def parts_of_a_record():
    return {"attacks": 0, "total": 0, "daily": 0, "before": 0, "done": {FIGHTS: 0, DEFENCES: 0, POINTS: 0}, "drawn": []}


class WarRecord(Part):
    """What a member does in the war."""

    def new(self, role):
        return parts_of_a_record() | {"rewarded": 0}  # the last day on which a rank was

    def tell(self, role, now):
        role.tell("GC_GUILD_WAR_SELF_INFO", selfInfo=describe_member(role.world, role.id))
        role.tell("GC_UPDATE_GUILD_RED_POINT", pointIndex=QUEST_READY, hasPoint=any(is_done(now, row) for row in quests(now)))

    def tell_change(self, role, before, now):
        if now == before | {"attacks": before["attacks"] + 1}:
            role.tell("GC_GUILD_WAR_ADD_TIME")
        else:
            self.tell(role, now)


# A war: {"guilds": {number: its city and its score}, "news": [...], "snap": what came of the last round}

def begin(world, number, round, last):
    """Each round has other enemies. The guild keeps its score, and its guards."""
    own = last["guilds"][number] if last else {}
    people = [one for one in range(FIRST_PERSON, FIRST_PERSON + len(NAMES)) if one not in world.guilds[number]["members"]]
    guilds = {}
    for place in (2 * round - 2, 2 * round - 1):
        posted = iter(people[place % 2::2])
        guilds[FIRST_RIVAL + place] = city({"name": RIVALS[place], "icon": place + 1, "level": 6 + place, "serverId": 2 + place},
                                           {gate: [one for _, one in zip(range(2 + gate), posted)] for gate in GATES})
        guilds[FIRST_RIVAL + place]["total"] = 400 * (round - 1) + 50 * place
    about = {field: world.guilds[number][field] for field in ("name", "icon", "level")} | {"serverId": 1}
    members = [one for one in world.guilds[number]["members"] if not is_player(one)]
    guards = {gate: [*own["walls"][gate]["guards"]] if own else members[3 * gate - 3:3 * gate] for gate in GATES}
    guilds[number] = city(about, guards) | {"total": own.get("total", 0)}
    return {"guilds": guilds, "news": last["news"] if last else [], "snap": sum_up(own, round - 1) if own else {}}


def city(about, guards):
    rows = tables.Alliancewar_GuildWarWallTemplateVO
    return about | {"total": 0, "attack": 0, "defence": 0, "fire": 0, "exp": 0, "walls": {
        gate: {"points": int(rows[gate].defPoints), "guards": dict.fromkeys(guards[gate], int(rows[gate].defTimes)), "held": 0, "taken": {}}
        for gate in GATES}}


def sum_up(own, round):
    exp = own["exp"] + sum(wall["held"] * tables.Alliancewar_GuildWarWallTemplateVO[gate].coeff for gate, wall in own["walls"].items())
    return {"round": round, "dailyAttackScore": own["attack"], "dailyDefenceScore": own["defence"], "dailyExp": int(exp),
            "defTimes": [wall["held"] for wall in own["walls"].values()]}


def war_of(role):
    """A guild that comes late has one, too."""
    guild_of(role)
    wars, number = role.world.guildwar["wars"], number_of(role)
    if number not in wars:
        wars[number] = begin(role.world, number, STEPS[role.world.guildwar["phase"]][1], None)
    return wars[number]


def is_open(walls, gate):
    """The inner gate can be stormed when another one is broken."""
    return walls[gate]["points"] > 0 and (gate != INNER or any(wall["points"] <= 0 for wall in walls.values()))


def strike(war, attacker, target, gate, points):
    wall, own = war["guilds"][target]["walls"][gate], war["guilds"][attacker]
    points = min(points, wall["points"])
    wall["points"] -= points
    wall["taken"][attacker] = wall["taken"].get(attacker, 0) + points
    own["total"] += points
    own["attack"] += points
    if wall["points"] <= 0:
        row = tables.Alliancewar_GuildWarWallTemplateVO[gate]
        for guild, taken in wall["taken"].items():
            war["guilds"][guild]["exp"] += int(row.brokeBonus * taken / row.defPoints)
        report(war, f"{own['name']} have broken the {GATES[gate]} of {war['guilds'][target]['name']}.")
    return points


def report(war, words):
    war["news"] = [*war["news"], news(words)][-KEPT:]


@every(3)
def others_act(role):
    """The other guilds fight, and the player's comrades."""
    now = role.world.guildwar
    if STEPS[now["phase"]][0] != BATTLE or role is not role.world.here()[0]:
        return
    for war in now["wars"].values():
        attacker, target = random.sample([*war["guilds"]], 2)
        walls = war["guilds"][target]["walls"]
        gate = random.choice([gate for gate in GATES if is_open(walls, gate)] or [0])
        if gate and walls[gate]["guards"] and random.random() < 0.3:
            hold(role.world, war, target, gate)
        elif gate:
            strike(war, attacker, target, gate, random.randrange(100, 400, 10))


def hold(world, war, target, gate):
    """A guard has driven somebody away."""
    wall, worth = war["guilds"][target]["walls"][gate], int(tables.Alliancewar_GuildWarWallTemplateVO[gate].coeff)
    wall["held"] += 1
    war["guilds"][target]["defence"] += worth
    war["guilds"][target]["total"] += worth
    guard = random.choice([*wall["guards"]])
    if is_player(guard):
        score(world.load(guard), DEFENCES, 1, worth)
        report(war, f"{world.load(guard).name} has held the {GATES[gate]}.")


def score(role, kind, count, worth):
    role.warrecord["done"][kind] += count
    role.warrecord["total"] += worth
    role.warrecord["daily"] += worth


@every(1)
def grant_attacks(role):
    now = role.world.guildwar
    if STEPS[now["phase"]][0] == BATTLE and now["gain"] <= time.time():
        now["gain"] += GAIN
        for member in role.world.all():
            member.warrecord["attacks"] += 1


def reward(world):
    """The war is over. Ranks of members count, and those of their guilds. There are many wars a day, but one reward, and only for those
    who have fought."""
    members = {one["character"]["charId"]: rank for rank, one in enumerate(rank_members(world), 1)}
    for role in world.all():
        if not role.warrecord["done"][FIGHTS] or role.warrecord["rewarded"] == today():
            continue
        role.warrecord["rewarded"] = today()
        guilds = {one["guildId"]: rank for rank, one in enumerate(rank_guilds_of_war(world, number_of(role)), 1)}
        for type, rank, who in ((FOR_GUILDS, guilds.get(number_of(role), 0), "Your guild is"), (FOR_MEMBERS, members[role.id], "You are")):
            row = next((row for row in tables.Alliancewar_GuildWarRankTemplateVO.values()
                        if row.rankType == type and row.minRank <= rank <= row.maxRank), None)
            if row and number_of(role) in world.guildwar["wars"]:
                role.add(row.bonuses("bonuses"))
                post(role, letter(FROM_SERVER, "The guild war is over", "The Council", f"{who} number {rank}. The reward is in your bags."))


# What the player sees

def describe_guild(number, own):
    points = sum(wall["points"] for wall in own["walls"].values())
    return {"serverId": own["serverId"], "guildId": number, "icon": own["icon"], "guildLevel": own["level"], "guildName": own["name"],
            "defPoints": points, "status": points <= 0, "totalScore": own["total"], "dailyScore": own["attack"] + own["defence"],
            "dailyAttackScore": own["attack"], "dailyDefScore": own["defence"], "setFireGuild": own["fire"]}


def describe_member(world, number):
    """Those who are made up have done what they might have."""
    role, luck = world.load(number) if is_player(number) else None, (number - FIRST_PERSON) * 37
    own = role.warrecord if role else {"total": luck % 300, "daily": luck % 90, "attacks": 0}
    guild = next((guild["name"] for guild in world.guilds.values() if number in guild["members"]), "")
    return {"character": person(world, number), "serverId": 1, "guildName": guild, "totalScore": own["total"], "dailyScore": own["daily"],
            "attackTimes": own["attacks"], "canBuyTimes": counters.left(role, PURCHASES) if role else 0}


def describe_guard(role, number):
    """Enemies are about as strong as who looks at them."""
    if is_player(number) or number in guild_of(role)["members"]:
        return person(role.world, number)
    return made_up(number) | {"firstAtk": int(power(role.heroes) * (0.4 + number % 9 / 10)), "level": role.properties[LEVEL]}


def tell_guilds(role):
    role.tell("GC_GUILD_WAR_GUILDS", guilds=[describe_guild(*one) for one in war_of(role)["guilds"].items()])


def tell_gates(role, number):
    role.tell("GC_VIEW_GUILD_WAR_DETAIL", guildId=number, walls=[
        {"id": gate, "status": wall["points"] <= 0, "defPoints": wall["points"], "attackResults": results(wall),
         "defencers": [{"character": describe_guard(role, guard), "defTimes": times} for guard, times in wall["guards"].items()]}
        for gate, wall in war_of(role)["guilds"][number]["walls"].items()])


def results(wall):
    return [{"guildId": guild, "defPoints": points} for guild, points in wall["taken"].items()]


@every(10)
def tell_progress(role):
    if STEPS[role.world.guildwar["phase"]][0] == BATTLE and in_guild(role):
        tell_guilds(role)


@answer("CG_GUILD_WAR_PANEL")
def show_guilds(role, ask):
    tell_guilds(role)
    role.show("warrecord")


@answer("CG_VIEW_GUILD_WAR_DETAIL")
def show_gates(role, ask):
    if ask.guildId not in war_of(role)["guilds"]:
        raise Refusal("You are not at war with this guild.")
    tell_gates(role, ask.guildId)


@answer("CG_GUILD_WAR_ASSIGN_PANEL")
def show_own_gates(role, ask):
    tell_gates(role, number_of(role))


@answer("CG_GUILD_WAR_OVERVIEW")
def show_overview(role, ask):
    tell_guilds(role)
    role.tell("GC_GUILD_WAR_OVERVIEW", guilds=[{"guildId": number, "walls": [
        {"id": gate, "status": wall["points"] <= 0, "defencerCount": len(wall["guards"]), "defTimes": wall["held"],
         "defPoints": wall["points"], "attackResults": results(wall)} for gate, wall in own["walls"].items()]} for number, own in war_of(role)["guilds"].items()])


@answer("CG_GUILD_WAR_MEMBER_RECORD")
def show_members(role, ask):
    role.tell("GC_GUILD_WAR_MEMBER_RECORD", members=[describe_member(role.world, number) for number in guild_of(role)["members"]])


@answer("CG_GUILD_WAR_NOTICE")
def show_news(role, ask):
    role.tell("GC_GUILD_WAR_NOTICE", notices=war_of(role)["news"])


@answer("CG_GUILD_WAR_VIEW_SNAP")
def show_last_round(role, ask):
    snap = war_of(role)["snap"] or {"round": 1, "defTimes": [0] * len(GATES)}
    role.tell("GC_GUILD_WAR_VIEW_SNAP", guildSnap=snap, selfSnap={
        "round": snap["round"], "dailyScore": role.warrecord["before"], "totalScore": role.warrecord["total"]})


def rank_guilds_of_war(world, number):
    """Those of this guild's war among the rest, the best first."""
    others = {one["guildId"]: {"serverId": 1, "guildId": one["guildId"], "icon": one["guildIcon"], "guildLevel": one["guildLevel"],
                               "guildName": one["guildName"], "totalScore": one["value"] // 10} for one in rank_guilds(world)}
    war = world.guildwar["wars"].get(number, {"guilds": {}})
    fighting = {other: describe_guild(other, own) for other, own in war["guilds"].items()}
    return sorted((others | fighting).values(), key=lambda one: -one["totalScore"])


def rank_members(world):
    people = [*range(FIRST_PERSON, FIRST_PERSON + len(NAMES)), *(role.id for role in world.all())]
    return sorted((describe_member(world, number) for number in people), key=lambda one: -one["totalScore"])


@answer("CG_GUILD_WAR_GUILD_RANK")
def show_best_guilds(role, ask):
    role.tell("GC_GUILD_WAR_GUILD_RANK", guilds=rank_guilds_of_war(role.world, number_of(role)))


@answer("CG_GUILD_WAR_MEMBER_RANK")
def show_best_members(role, ask):
    role.tell("GC_GUILD_WAR_MEMBER_RANK", members=rank_members(role.world)[:LISTED])


# What the player does

def check_phase(role, phase, words):
    if STEPS[role.world.guildwar["phase"]][0] != phase:
        raise Refusal(words)


@answer("CG_GUILD_WAR_APPLY")
def sign_up(role, ask):
    officer_of(role)
    check_phase(role, SIGN_UP, "Guilds sign up before the war.")
    signed = role.world.guildwar["signed"]
    if number_of(role) in signed:
        raise Refusal("Your guild has signed up.")
    signed.append(number_of(role))


@answer("CG_GUILD_WAR_ASSIGN")
def post_guards(role, ask):
    members, row = officer_of(role)["members"], tables.Alliancewar_GuildWarWallTemplateVO.get(ask.wallId)
    check_phase(role, READY, "Guards are posted before the battle.")
    walls = war_of(role)["guilds"][number_of(role)]["walls"]
    free = {*members} - {guard for gate, wall in walls.items() if gate != ask.wallId for guard in wall["guards"]}
    if not row or len({*ask.members}) != len(ask.members) or len(ask.members) > row.count or not free.issuperset(ask.members):
        raise Refusal("These people cannot guard this gate.")
    walls[ask.wallId]["guards"] = dict.fromkeys(ask.members, int(row.defTimes))
    tell_gates(role, number_of(role))


@answer("CG_GUILD_WAR_SETFIRE")
def set_fire(role, ask):
    officer_of(role)
    check_phase(role, BATTLE, "There is no battle at the moment.")
    guilds = war_of(role)["guilds"]
    if ask.targetId not in guilds or ask.targetId == number_of(role):
        raise Refusal("You are not at war with this guild.")
    guilds[number_of(role)]["fire"] = ask.targetId
    report(war_of(role), f"{role.name} calls for an attack on {guilds[ask.targetId]['name']}.")
    tell_guilds(role)


@answer("CG_BUY_GUILD_WAR_TIMES")
def buy_attacks(role, ask):
    check_phase(role, BATTLE, "There is no battle at the moment.")
    counters.buy(role, PURCHASES, ask.count)
    role.warrecord["attacks"] += ask.count


@answer("CG_GUILD_WAR_ATTACK")
def attack(role, ask):
    check_phase(role, BATTLE, "There is no battle at the moment.")
    target = war_of(role)["guilds"].get(ask.guildId)
    if not target or ask.guildId == number_of(role) or ask.wallId not in GATES or role.properties[LEVEL] < LEAST_LEVEL:
        raise Refusal("You cannot attack there.")
    if not is_open(target["walls"], ask.wallId) or target["walls"][ask.wallId]["guards"].get(ask.roleId, 0) <= 0:
        raise Refusal("Nobody is left to fight with.")
    if role.warrecord["attacks"] <= 0:
        raise Refusal("You have no attacks left.")
    role.warrecord["attacks"] -= 1
    battles.start(role, battles.Kind.kGuildWar, battles.stand_in(role, describe_guard(role, ask.roleId)),
                  lambda won: end(role, ask.guildId, ask.wallId, ask.roleId, won))


def end(role, number, gate, guard, won):
    war, row = war_of(role), tables.Alliancewar_GuildWarWallTemplateVO[gate]
    rewards = [Bonus(CURRENCY, CONTRIBUTION, row.winContribute if won else row.loseContribute)]
    role.add(rewards)
    role.warrecord["done"][FIGHTS] += 1
    advance(role, GUILD_WAR)
    if number in war["guilds"]:  # else the round is over
        wall = war["guilds"][number]["walls"][gate]
        if won and wall["guards"].get(guard):
            wall["guards"][guard] -= 1
        points = strike(war, number_of(role), number, gate, int(row.winCost if won else row.loseCost)) if wall["points"] > 0 else 0
        score(role, POINTS, points, points)
        tell_gates(role, number)
        tell_guilds(role)
    battles.tell_result(role, battles.Kind.kGuildWar, won, rewards)


# Quests

def quests(own):
    """The next one of a kind comes when the reward of the last is taken."""
    return [row for row in tables.Alliancewar_GuildWarQuestTemplateVO.values() if not row.preQuest or row.preQuest in own["drawn"]]


def is_done(own, row):
    return row.key not in own["drawn"] and own["done"][row.questType] >= row.questParam


@answer("CG_GUILD_WAR_QUEST_LIST")
def show_quests(role, ask):
    own = role.warrecord
    role.tell("GC_GUILD_WAR_QUEST_LIST", questGet=own["drawn"],
              guildQuest=[{"id": row.key, "curValue": own["done"][row.questType]} for row in quests(own)])


@answer("CG_GUILD_WAR_QUEST_BONUS")
def draw(role, ask):
    row = next((row for row in quests(role.warrecord) if row.key == ask.id), None)
    if not row or not is_done(role.warrecord, row):
        raise Refusal("There is nothing to take.")
    role.warrecord["drawn"].append(row.key)
    role.give(row.bonuses("bonuses"))
    show_quests(role, ask)
