"""Teams of players of several servers, for the team battle, the breach and the expedition. Those who are made up join within seconds
and are ready, and now and then one of them invites the player."""
import random
import time
from itertools import combinations

from game import CURRENCY, ITEM, Bonus, Part, Refusal, answer, tables
from rules import battles, counters
from rules.bags import draw
from rules.heroes import power
from rules.people import FIRST, NAMES, equals, made_up, person
from rules.rankings import own_rank, rank_players, values
from rules.role import BREACH_SCORE, CONQUEST_SCORE, LEVEL, TEAM_HONOUR

BATTLE, BREACH, EXPEDITION = range(3)              # kinds, as the client knows them
SIZES = {BATTLE: 3, BREACH: 3, EXPEDITION: 2}
SOON, READY = 2, 1                                 # seconds until the next one comes, and is ready
BREACH_COINS = 24                                  # currency
# By kind: the counter of bought rewards, the number of those that are left, and what counts in the ranking
REWARDS = {BATTLE: (54, 484, TEAM_HONOUR), BREACH: (59, 489, BREACH_SCORE), EXPEDITION: (76, 1301, CONQUEST_SCORE)}
NO_TEAM = {"raid": 0, "open": False, "members": [], "defenders": []}

values.update({kind: lambda role, number=number: role.properties.get(number, 0) for kind, (_, _, number) in REWARDS.items()})


class Teams(Part):
    """{kind: the team, and who has invited the role}. Members have a place from 0 on."""

    def new(self, role):
        return {kind: {"invited": [], **NO_TEAM, "members": []} for kind in SIZES}

    def arrive(self, role, now):
        for kind in SIZES:
            role.properties.setdefault(REWARDS[kind][1], 5)
            role.after(20 + 20 * kind, be_invited, kind, FIRST + kind)

    def tell(self, role, now):
        for kind, team in now.items():
            role.tell("GC_CROSS_TEAM_INVITATION", teamType=kind, invitations=[invitation(one) for one in team["invited"]])
        if now[BREACH]["members"]:
            tell_team(role, BREACH)  # whose waiting room may still be open

    def tell_change(self, role, before, now):
        for kind, team in now.items():
            for one in team["invited"]:
                if one not in before[kind]["invited"]:
                    role.tell("GC_ADD_INVITATION", teamType=kind, invitations=invitation(one))
            for one in before[kind]["invited"]:
                if one not in team["invited"]:
                    role.tell("GC_REMOVE_INVITATION", teamType=kind, teamId=one["team"])
            if team["members"] and {**team, "invited": 0} != {**before[kind], "invited": 0}:
                tell_team(role, kind)


def be_invited(role, kind, number):
    role.teams[kind]["invited"].append({"team": number - FIRST + 1, "who": number, "time": int(time.time())})


def invitation(one):
    who = made_up(one["who"])
    return {"teamId": one["team"], "inviterName": who["name"], "time": one["time"]} | {
        field: who[field] for field in ("quality", "vipLevel", "firstAtk")}


def describe(role, member):
    who = person(role.world, member["who"])
    is_own = member["who"] == role.id
    fields = {field: who[field] for field in ("name", "quality", "level", "firstAtk", "icon")}
    return fields | {"characterServerId": role.client.server_number if is_own and role.client else 2, "position": member["place"],
                     "ready": member["ready"], "captain": member["captain"]}


def tell_team(role, kind):
    team = role.teams[kind]
    bonus = bonus_of(team)
    same = {"bonusAddPre": bonus, "detailBonusAddPres": [bonus, 0, 0], "open": team["open"]}
    members = [describe(role, one) for one in team["members"]]
    if kind == BREACH:
        return role.tell("GC_BREACH_TEAM_INFO", **same, npcTemplateIds=team["defenders"], extraInfo={"raidId": team["raid"]}, teamers=[
            one | {"charId": member["who"]} for one, member in zip(members, team["members"])])
    heroes = [{"uuid": number, "templateId": hero["template"], "level": hero["level"], "quality": 4}
              for number, hero in role.heroes.items()]
    role.tell("GC_TEAM_INFO", teamType=kind, team=same | {"honor": role.properties.get(TEAM_HONOUR, 0), "teamers": [
        one | {"heroInfos": heroes[:6]} for one in members]})


def bonus_of(team):
    """Percent more of the rewards."""
    return 10 * (len(team["members"]) - 1)


# Coming together

def team_of(role, kind):
    if kind not in SIZES or not role.teams[kind]["members"]:
        raise Refusal("You are in no team.")
    return role.teams[kind]


def begin(role, kind, raid, captain):
    """With the role alone, or in the team of somebody else."""
    if kind not in SIZES:
        raise Refusal("There is no such team.")
    if kind == BREACH:
        if raid not in tables.Breach_BreachRaidTemplateVO or role.properties[LEVEL] < tables.Breach_BreachRaidTemplateVO[raid].openLevel:
            raise Refusal("You cannot storm this wall yet.")
        role.teams[kind]["defenders"] = choose_defenders(raid)
    own = {"who": role.id, "place": 0 if captain == role.id else 1, "ready": False, "captain": captain == role.id}
    others = [] if captain == role.id else [{"who": captain, "place": 0, "ready": True, "captain": True}]
    role.teams[kind].update(raid=raid, open=True, members=[*others, own])
    role.after(SOON, fill, kind)


def fill(role, kind, wanted=0):
    """Somebody takes the next free place, and others follow."""
    team = role.teams[kind]
    free = [place for place in range(SIZES[kind]) if place not in [one["place"] for one in team["members"]]]
    if not free or not team["members"] or not (team["open"] or wanted):
        return
    there = [one["who"] for one in team["members"]]
    others = [one["charId"] for one in equals(role, 8) if one["charId"] not in there]
    who = wanted if wanted >= FIRST and wanted not in there else others[0]
    team["members"].append({"who": who, "place": free[0], "ready": False, "captain": False})
    role.after(READY, get_ready, kind, who)
    role.after(SOON, fill, kind)


def get_ready(role, kind, who):
    for member in role.teams[kind]["members"]:
        member["ready"] |= member["who"] == who


@answer("CG_CREATE_CROSS_TEAM")
def create(role, ask):
    begin(role, ask.teamType, ask.breachRaidId, role.id)


@answer("CG_AUTO_FIND_CROSS_TEAM")
def find(role, ask):
    begin(role, ask.teamType, ask.breachRaidId, FIRST + int(time.time()) % len(NAMES))
    role.tell("GC_AUTO_FIND_RESULT", autoType=ask.teamType, succ=True)


@answer("CG_OPEN_CROSS_TEAM_INVITAION_PANEL")
def show_invitations(role, ask):
    if ask.teamType in SIZES:
        role.tell("GC_CROSS_TEAM_INVITATION", teamType=ask.teamType,
                  invitations=[invitation(one) for one in role.teams[ask.teamType]["invited"]])


@answer("CG_RESPONSE_INVITE")
def respond(role, ask):
    invited = role.teams[ask.teamType]["invited"] if ask.teamType in SIZES else []
    one = next((one for one in invited if one["team"] == ask.teamId), None)
    if not one:
        raise Refusal("This team has left without you.")
    invited.remove(one)
    if ask.result:
        begin(role, ask.teamType, 1, one["who"])


@answer("CG_CAN_INVITE_FRIEND_GUILD")
def show_friends(role, ask):
    role.tell("GC_CAN_INVITE_FRIEND_GUILD", templateId=ask.templateId, characters=equals(role, 10))


@answer("CG_INVITE_FRIEND_TO_TEAM")
def invite(role, ask):
    team_of(role, ask.teamType)
    role.after(SOON, fill, ask.teamType, ask.roleUUID)


@answer("CG_BATCH_INVITE_FRIEND_TO_TEAM")
def invite_all(role, ask):
    team_of(role, ask.teamType)["open"] = True
    role.after(SOON, fill, ask.teamType)


@answer("CG_OPERATE_TEAM_OPEN")
def open_team(role, ask):
    team_of(role, ask.teamType)["open"] = ask.open
    role.after(SOON, fill, ask.teamType)


@answer("CG_REMOVE_TEAMER")
def send_away(role, ask):
    members = team_of(role, ask.teamType)["members"]
    members[:] = [one for one in members if one["place"] != ask.position or one["who"] == role.id]


@answer("CG_LEFT_TEAM")
def leave(role, ask):
    team_of(role, ask.teamType).update(NO_TEAM, members=[])


@answer("CG_BREACH_SWAP_TEAMER_POSITION")
def swap(role, ask):
    """The client changes the places at this word."""
    for member in team_of(role, BREACH)["members"]:
        places = {ask.fromTeamerPosition: ask.toTeamerPosition, ask.toTeamerPosition: ask.fromTeamerPosition}
        member["place"] = places.get(member["place"], member["place"]) % SIZES[BREACH]
    role.tell("GC_BREACH_SWAP_TEAMER_POSITION", fromTeamerPosition=ask.fromTeamerPosition, toTeamerPosition=ask.toTeamerPosition)


@answer("CG_REFRESH_OPPO_FORMATION")
def change_defenders(role, ask):
    team = team_of(role, BREACH)
    team["defenders"] = choose_defenders(team["raid"], team["defenders"])
    role.tell("GC_REFRESH_OPPO_FORMATION", templateIds=team["defenders"])


def choose_defenders(raid, before=None):
    """Others than before. The strongest comes last."""
    there = [key for key, row in tables.Breach_BreachNpcTemplateVO.items() if row.raidId == raid]
    return random.choice([list(some) for some in combinations(there, SIZES[BREACH]) if list(some) != before])


@answer("CG_START_READY")
def start(role, ask):
    """A captain begins when all are there; others say that they are ready, or not any more."""
    team = team_of(role, ask.teamType)
    own = next(one for one in team["members"] if one["who"] == role.id)
    if not own["captain"] or ask.teamType == EXPEDITION:
        own["ready"] = not own["ready"]
        if ask.teamType == BREACH:
            role.after(SOON, follow_captain)
    elif len(team["members"]) < SIZES[ask.teamType] or not all(one["ready"] or one["captain"] for one in team["members"]):
        raise Refusal("Your team isn't ready yet.")
    elif ask.teamType == BREACH:
        storm(role)


def follow_captain(role):
    """Who is made up begins as soon as all are ready."""
    members = role.teams[BREACH]["members"]
    if len(members) == SIZES[BREACH] and all(one["ready"] for one in members):
        next(one for one in members if one["who"] == role.id)["ready"] = False  # for the fight after this one
        storm(role)


# What teams do

def reward(role, kind, bonuses, score):
    """Only some fights a day earn something; all count for the ranking."""
    _, left, value = REWARDS[kind]
    role.properties[value] = role.properties.get(value, 0) + score
    if role.properties.get(left, 0) <= 0:
        return []
    role.properties[left] -= 1
    role.add(bonuses)
    return bonuses


def storm(role):
    """The members fight one after the other, and so do the defenders. Each member who still stands then brings a star."""
    team = role.teams[BREACH]
    raid, defenders = tables.Breach_BreachRaidTemplateVO[team["raid"]], [tables.Breach_BreachNpcTemplateVO[key] for key in team["defenders"]]
    powers = [person(role.world, one["who"])["firstAtk"] for one in sorted(team["members"], key=lambda one: one["place"])]
    own = [{"power": power, "health": power, "left": power} for power in powers]
    enemies = [{"power": row.firstAtk, "health": row.hp, "left": row.hp} for row in defenders]
    record = []
    while own and enemies:
        blows = duel(own[0], enemies[0])
        winners, losers = (own, enemies) if own[0]["left"] else (enemies, own)
        record.append({"playerWin": winners is own, "winLeftHp": winners[0]["left"], "damageHps": blows})
        del losers[0]

    score = sum(row.breachScore for row in defenders) if own else 0
    passed = [Bonus(ITEM, raid.passedBonuses_key0, int(raid.passedBonuses_value0) * (100 + bonus_of(team)) // 100)]
    stars = [draw(raid.starDropBagId) for _ in own]
    coins = sum(row.breachGod for row in defenders)
    earned = own and reward(role, BREACH, [*passed, *sum(stars, []), Bonus(CURRENCY, BREACH_COINS, coins)], score)
    role.tell("GC_BREACH_BATTLE_RESULT", star=len(own), playerHps=powers, battleRecord=record, score=score, brilliant=coins if earned else 0,
              starBonuses=[{"leftTime": role.properties[REWARDS[BREACH][1]], "bonuses": star} for star in stars if earned])
    if earned:
        role.tell("GC_GAIN_ITEM_POPUP", gainItems=passed)


def duel(own, enemy):
    """Blows in turn, the player's first, until somebody falls. What they cost depends on who is stronger, and by how much."""
    share = 100 * own["power"] // enemy["power"]
    rows = sorted(tables.Breach_BreachBattleTemplateVO.values(), key=lambda row: row.firstAtkPre)
    row = next((row for row in reversed(rows) if row.firstAtkPre <= share), rows[0])
    blows = []
    while own["left"] and enemy["left"]:
        victim, cost = (own, row.playerCostHpPre) if len(blows) % 2 else (enemy, row.npcCostHpPre)
        blows.append(min(victim["left"], -(-victim["health"] * int(cost) // 100)))
        victim["left"] -= blows[-1]
    return blows


@answer("CG_AUTO_FIND_BATTLE_TEAM")
def find_enemy(role, ask):
    team_of(role, BATTLE)
    role.tell("GC_AUTO_FIND_BATTLE_TEAM", succ=True)
    role.after(SOON, meet_enemy)


@answer("CG_CANCAL_FIND_BATTLE_TEAM")
def stop_search(role, ask):
    role.tell("GC_FIND_BATTLE_TEAM_STATUS", cancel=True)


def meet_enemy(role):
    own = [{"position": place, "templateId": hero["template"], "quality": 4, "level": hero["level"]}
           for place, hero in enumerate((hero for hero in role.heroes.values() if hero["column"]), 1)]
    enemies = [{"position": place, "templateId": one["icon"], "quality": 4, "level": one["level"]}
               for place, one in enumerate(equals(role, len(own)), 1)]
    role.tell("GC_TEAM_BATTLE_FORMATION_INFO", battleTeamStaus=1, selfHeroCount=len(own), leftTime=30, selfBattleHeros=own,
              enemyBattleHeros=enemies, extraInfo={"schedule": 1})


@answer("CG_CROSS_TEAM_READY")
def fight(role, ask):
    team_of(role, BATTLE)
    battles.start(role, battles.Kind.kCorssFight, battles.stand_in(role, equals(role, 3)[1]), lambda won: end(role, won))


def end(role, won):
    reward(role, BATTLE, [Bonus(CURRENCY, 21, 20 if won else 5)], 10 if won else 2)
    role.tell("GC_CROSS_TEAM_BATTLE_RESULT", win=won, score=20 if won else 5, honor=role.properties[TEAM_HONOUR],
              leftTime=role.properties[REWARDS[BATTLE][1]])


@answer("CG_BUY_TEAM_BONUS_TIMES")
def buy_rewards(role, ask):
    if ask.teamType not in REWARDS:
        raise Refusal("You cannot buy that.")
    counter, left, _ = REWARDS[ask.teamType]
    counters.buy(role, counter, ask.times)
    role.properties[left] = role.properties.get(left, 0) + ask.times


@answer("CG_CROSS_TEAM_BATTLE_LOG")
def show_log(role, ask):
    role.tell("GC_CROSS_TEAM_BATTLE_LOG")


@answer("CG_REQUEST_CROSS_TEAM_RANK")
def show_ranks(role, ask):
    ranks = rank_players(role.world, ask.teamType)
    role.tell("GC_CROSS_TEAM_RANK_LIST", teamType=ask.teamType, selfRank=own_rank(role, ranks)["rank"], rankLists=[
        {"crossTeamHonor": one["rankValue"]} | {field: one[field] for field in ("name", "serverId", "icon", "quality")}
        for one in ranks[:30]])
