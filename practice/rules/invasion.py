"""The tribes' invasion: five hills, which guilds hold against each other for a turn of some minutes."""
import random
import time

from game import Part, Refusal, Shared, answer, every, tables
from rules import battles, counters
from rules.guilds import FIRST as FIRST_GUILD
from rules.guilds import in_guild, number_of
from rules.people import FIRST, NAMES, made_up, person
from rules.phases import Phases
from rules.rankings import own_rank, rank_players, values

TURN, PAUSE = 1, 0
HILLS = range(5)
FIGHTS, PURCHASES = 10, 116  # a day; counter of those that are bought
REST = 10                    # seconds after a fight
SAFE = 30                    # for who has just taken a hill
RANKING = 42
CLOSED, TIRED = "0", "2"     # why there is no fight


class Hills(Phases, Shared):
    """Who stands on each; nobody on those that are missing."""

    lengths = {TURN: 600, PAUSE: 30}

    def new(self, world):
        return super().new(world) | {"holders": {hill: [FIRST + hill, int(time.time())] for hill in HILLS[:-1]}}

    def turn(self, world, now):
        if now["phase"] == TURN:
            now["holders"] = self.new(world)["holders"]

    def tell(self, role, now):
        if role.invasion["watches"]:
            tell_hills(role)


class Invasion(Part):
    def new(self, role):
        return {"watches": False, "fights": 0, "all": 0, "drawn": [], "ready": 0, "log": []}

    def begin_day(self, role, now):
        now |= {"fights": 0, "drawn": []}

    def tell(self, role, now):
        role.tell("GC_INVASION_DETAIL", canBuyNum=FIGHTS + role.counters.get(PURCHASES, 0) - now["fights"], gainBonusCounts=now["fights"],
                  dailyIds=now["drawn"])


values[RANKING] = lambda role: role.invasion["all"]


@every(20)
def others_act(role):
    hills = role.world.hills
    if hills["phase"] == TURN and role is role.world.here()[0]:
        there = {holder for holder, _ in hills["holders"].values()}
        newcomer = random.choice([number for number in range(FIRST, FIRST + len(NAMES)) if number not in there])
        hill = random.choice(HILLS)
        _, since = hills["holders"].get(hill, (0, 0))
        if since + SAFE <= time.time():
            hills["holders"][hill] = [newcomer, int(time.time())]


def tell_hills(role):
    hills = role.world.hills
    begin = hills["until"] - (Hills.lengths[TURN] if hills["phase"] == TURN else 0)  # in a pause, of the next turn
    role.tell("GC_INVASION_GET_POSITION", beginLunCiTime=begin * 1000, endLunCiTime=(begin + Hills.lengths[TURN]) * 1000,
              extraInfo={} if hills["phase"] == TURN else {"status": "close"},
              positionMsgBean=[describe(role.world, hill, *holder) for hill, holder in hills["holders"].items()])


def describe(world, hill, number, since):
    one = person(world, number)
    guild = number_of(world.load(number)) if number < FIRST else FIRST_GUILD + number % 12
    name = world.guilds[guild]["name"] if guild in world.guilds else ""
    return {"positionIndex": hill, "charId": number, "charName": one["name"], "charAtk": one["firstAtk"], "charLevel": one["level"],
            "charIcon": one["icon"], "guildId": guild, "guildName": name, "serverId": 1, "upPosition": since * 1000}


@answer("CG_INVASION_DETAIL")
def show(role, ask):
    role.show("invasion")


@answer("CG_INVASION_GET_POSITION")
def show_hills(role, ask):
    role.invasion["watches"] = True
    tell_hills(role)


@answer("CG_INVASION_BEGIN_BATTLE")
def fight(role, ask):
    hills, own = role.world.hills, role.invasion
    holder, since = hills["holders"].get(ask.positionIndex, [0, 0])
    if hills["phase"] != TURN:
        return role.tell("GC_INVASION_NO_BATTLE", msgResult=CLOSED)
    if not holder and in_guild(role) and ask.positionIndex in HILLS:
        own["ready"] = 0
        return take(role, ask.positionIndex)
    if own["ready"] > time.time():
        return role.tell("GC_INVASION_NO_BATTLE", msgResult=TIRED, extraInfo={"cdTime": (own["ready"] - int(time.time())) * 1000})
    if not in_guild(role) or holder in (0, role.id) or own["fights"] >= FIGHTS + role.counters.get(PURCHASES, 0):
        raise Refusal("You cannot attack this hill.")
    if time.time() < since + SAFE:
        raise Refusal("Whoever has just taken a hill is safe there for a while.")
    own["fights"] += 1
    enemy = battles.stand_in(role, made_up(holder)) if holder >= FIRST else battles.side(role.world.load(holder))
    battles.start(role, battles.Kind.kYizuRuqin, enemy, lambda won: end(role, ask.positionIndex, holder, won))


def take(role, hill):
    """Who takes one leaves the one that he had."""
    hills = role.world.hills
    others = {other: held for other, held in hills["holders"].items() if held[0] != role.id}
    hills["holders"] = others | {hill: [role.id, int(time.time())]}


def end(role, hill, holder, won):
    """Who is faster holds the hill."""
    own, rewards = role.invasion, []
    own["ready"] = int(time.time()) + REST
    if won:
        own["all"] += 1
        rewards = random.choice([*tables.Invasion_InvasionDropBounsVO.values()]).bonuses("rankBonus")
        role.add(rewards)
        if role.world.hills["holders"].get(hill, [holder])[0] == holder:
            take(role, hill)
    one = person(role.world, holder)
    own["log"] = [{"charId": holder, "serverId": 1, "charName": one["name"], "charAtk": one["firstAtk"], "charIcon": one["icon"],
                   "atkTime": int(time.time()) * 1000, "atkResult": won, "atkLaunch": 1}, *own["log"][:19]]
    battles.tell_result(role, battles.Kind.kYizuRuqin, won, rewards)


@answer("CG_INVASION_BATTLE_LOG")
def show_log(role, ask):
    role.tell("GC_INVASION_BATTLE_LOG", invasionBattleLog=role.invasion["log"])


@answer("CG_INVASION_RANK_INFO")
def show_ranks(role, ask):
    ranks = rank_players(role.world, RANKING)
    role.tell("GC_INVASION_RANK_INFO", rank=own_rank(role, ranks)["rank"], atkSum=role.invasion["all"], generalRankPlayerInfos=ranks[:30])


@answer("CG_INVASION_BUY_BOUNS_NUM")
def buy(role, ask):
    counters.buy(role, PURCHASES, ask.buyNum)
    role.tell("GC_INVASION_BUY_BOUNS_NUM", buyNumResult="1")
    role.show("invasion")


@answer("CG_INVASION_DAILY_ACHIEVEMENT")
def draw(role, ask):
    row = tables.Invasion_InvasionTaskTemplateVO.get(ask.tempId)
    if not row or row.key in role.invasion["drawn"] or role.invasion["fights"] < row.attackNum:
        raise Refusal("You are not there yet.")
    role.invasion["drawn"].append(row.key)
    role.give(row.bonuses("rankBonus"))
