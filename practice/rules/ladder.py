"""The ladder of troubled times: enemy cities on three tracks, whose fall earns a score."""
import time

from game import Part, Refusal, Shared, answer, tables
from rules import battles, people
from rules.phases import Phases
from rules.rankings import own_rank, rank_players, values

CLOSED, OPEN = range(2)
TRACKS = PLACES = 3
HEALTH, REPULSES = 3, 2
RANKING = 38  # the number among the rankings: no screen asks for it by itself


class Ladder(Phases, Shared):
    lengths = {OPEN: 900, CLOSED: 60}

    def tell(self, role, now):
        role.tell("GC_LUANSHI_STATUS", **status(role))


class Tracks(Part):
    """The role's city, its score, and who stands on the tracks: [[who is there, or {}]]"""

    def new(self, role):
        return {"score": 0, "best": 0, "health": HEALTH, "repulses": 0, "battles": 0, "day": [], "dans": [], "log": [], "map": []}

    def begin_day(self, role, now):
        now |= {"health": HEALTH, "repulses": 0, "battles": 0, "day": []}


values[RANKING] = lambda role: role.tracks["score"]


def status(role):
    ladder = role.world.ladder
    begin = ladder["until"] - Ladder.lengths[ladder["phase"]]
    return {"status": ladder["phase"], "startTime": begin * 1000, "endTime": ladder["until"] * 1000, "hp": role.tracks["health"]}


def fill(role):
    """New enemies in the places of those who were beaten."""
    own = role.tracks
    own["map"] = own["map"] or [{} for _ in range(TRACKS * PLACES)]
    for place, one in enumerate(people.equals(role, TRACKS * PLACES)):
        own["map"][place] = own["map"][place] or one | {"score": own["score"] + 10 * place}


def describe(place, one):
    player = {field: one[field] for field in ("score", "charId", "name", "firstAtk", "level", "icon", "vipLevel", "quality")}
    return {"trackIndex": place // PLACES, "position": place % PLACES, "winGetScore": 20 + 5 * place, "luanshiPlayer": player | {
        "serverId": 2, "masterTempId": one["icon"], "heroTemplateIds": battles.party(one["icon"]), "petTemplateId": 1 + one["icon"] % 5}}


@answer("CG_LUANSHI_STATUS")
def tell_status(role, ask):
    role.tell("GC_LUANSHI_STATUS", **status(role))


@answer("CG_LUANSHI_OPEN_PANEL")
def open_panel(role, ask):
    fill(role)
    own = role.tracks
    role.tell("GC_LUANSHI_PANEL", **status(role), score=own["score"], useRepulseCount=own["repulses"], historyMaxScore=own["best"],
              battleCount=own["battles"], gotDayBox=own["day"], gotUpDanBox=own["dans"],
              selfMap=[describe(place, one) for place, one in enumerate(own["map"])])


@answer("CG_LUANSHI_REFRESH")
def refresh(role, ask):
    role.tracks["map"] = []
    open_panel(role, ask)


@answer("CG_LUANSHI_REPULSE")
def repulse(role, ask):
    if role.tracks["repulses"] >= REPULSES or role.tracks["health"] <= 0:
        raise Refusal("Your walls have done what they can.")
    role.tracks["repulses"] += 1
    refresh(role, ask)


@answer("CG_LUANSHI_BATTLE")
def fight(role, ask):
    own, place = role.tracks, ask.trackIndex * PLACES + ask.index
    if role.world.ladder["phase"] != OPEN or own["health"] <= 0 or ask.index not in range(PLACES) or place not in range(len(own["map"])):
        raise Refusal("There is nobody to fight with.")
    battles.start(role, battles.Kind.kLuanshi, battles.stand_in(role, own["map"][place]), lambda won: end(role, place, won))


def end(role, place, won):
    own, before = role.tracks, role.tracks["score"]
    enemy = own["map"][place]
    own["battles"] += 1
    own["score"] = max(0, before + (20 + 5 * place if won else -10))
    own["best"] = max(own["best"], own["score"])
    own["health"] -= not won
    own["map"][place] = {} if won else enemy
    own["log"] = [{"enemyName": enemy["name"], "enemyScore": enemy["score"], "attack": True, "changeScore": own["score"] - before,
                   "score": own["score"], "time": int(time.time()) * 1000}, *own["log"][:19]]
    battles.tell_result(role, battles.Kind.kLuanshi, won, change=[before, own["score"]])
    open_panel(role, None)


@answer("CG_LUANSHI_RANK")
def show_ranks(role, ask):
    ranks = rank_players(role.world, RANKING)
    role.tell("GC_LUANSHI_RANK", score=role.tracks["score"], selfRank=own_rank(role, ranks)["rank"], rank=[
        {"score": one["rankValue"], "masterTempId": one["icon"], "heroTemplateIds": [one["icon"]]} | {
            field: one[field] for field in ("charId", "serverId", "name", "firstAtk", "level", "icon", "quality", "guildName")}
        for one in ranks[:30]])


@answer("CG_LUANSHI_BATTLE_LOG")
def show_log(role, ask):
    own = role.tracks
    role.tell("GC_LUANSHI_BATTLE_LOG", score=own["score"], addLogCount=len(own["log"]), battleLog=own["log"],
              changeScoreCount=sum(one["changeScore"] for one in own["log"]))


# What the client asks for by a number: the table, what its boxes need, and which were opened
BOXES = {1: ("Menofwar_LuanshiDailyBonusTemplateVO", "battleCount", "battles", "day", "bonuses"),
         2: ("Menofwar_LuanshiDanTemplateVO", "needScore", "score", "dans", "breakBonuses")}


@answer("CG_LUANSHI_OPEN_BONUS")
def open_boxes(role, ask):
    if ask.bonusType not in BOXES:
        raise Refusal("There is no such box.")
    table, need, done, opened, bonuses = BOXES[ask.bonusType]
    rewards = []
    for key in ask.templateIds:
        row = getattr(tables, table).get(key)
        if not row or key in role.tracks[opened] or getattr(row, need) > role.tracks[done]:
            raise Refusal("This box stays closed.")
        role.tracks[opened].append(key)
        rewards += row.bonuses(bonuses)
    role.tell("GC_LUANSHI_OPEN_BONUS_SUCCEED", bonusType=ask.bonusType, templateIds=ask.templateIds)
    role.give(rewards)
