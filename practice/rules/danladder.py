"""The dan ladder: rooms of ten, whose best rise to the next dan when the room closes, some minutes later, and whose last fall."""
from game import Part, Refusal, Shared, answer, tables
from rules import battles, people
from rules.people import person
from rules.phases import Phases
from rules.rankings import rank_players

OPEN, CLOSED = 1, 255
BY_DAN = 0
LOWEST = 9
ROOM, OPPONENTS = 10, 9
OUTSIDE = 1 << 40  # added to the numbers of those who stand between two dans
RISES, STAYS, FALLS = 1, 0, 255


class DanLadder(Phases, Shared):
    lengths = {OPEN: 900, CLOSED: 60}

    def turn(self, world, now):
        if now["phase"] == CLOSED:
            for role in world.here():
                close_room(role)

    def tell(self, role, now):
        role.tell("GC_COUNTRY_UNPARALLELED_STATUS", status=now["phase"], endTime=now["until"] * 1000)


class Dan(Part):
    """The role's dan, its place in the room, and whom it has beaten on the way to a rise at once."""

    def new(self, role):
        return {"dan": LOWEST, "best": LOWEST, "place": 8, "wins": 0, "beaten": []}


def outlook(dan, place):
    row = tables.Gsws_CountryUnparalleledDanTemplateVO[dan]
    if place <= 3 and row.upNum:
        return RISES
    return FALLS if place > 7 and row.downNum else STAYS


def rise(role):
    own = role.dan
    own.update(dan=own["dan"] - 1, place=ROOM, beaten=[])
    if own["dan"] < own["best"]:
        own["best"] = own["dan"]
        role.give(tables.Gsws_CountryUnparalleledDanTemplateVO[own["dan"]].bonuses("breakBonuses"))


def close_room(role):
    own = role.dan
    before, result = own["dan"], outlook(own["dan"], own["place"])
    if result == RISES:
        rise(role)
    if result == FALLS:
        own.update(dan=before + 1, place=1, beaten=[])
    own["wins"] = 0
    role.tell("GC_COUNTRY_UNPARALLELED_EVERYDAY_DAN_CHANGE", oldDan=before, currentDan=own["dan"])
    open_panel(role, None)


def room(role):
    """The role among the others, by their places."""
    others = people.equals(role, ROOM - 1, role.dan["dan"])[::-1]
    others.insert(role.dan["place"] - 1, person(role.world, role.id))
    return others


def describe(role, one, place):
    fields = {field: one[field] for field in ("charId", "name", "firstAtk", "level", "icon", "vipLevel", "quality")}
    return fields | {"groupRank": place, "dayWins": role.dan["wins"] if one["charId"] == role.id else ROOM - place,
                     "promoteStatus": outlook(role.dan["dan"], place), "masterTempId": one["icon"],
                     "defeat": one["charId"] in role.dan["beaten"]}


@answer("CG_COUNTRY_UNPARALLELED_OPEN_PANEL")
def open_panel(role, ask):
    own = role.dan
    role.tell("GC_COUNTRY_UNPARALLELED_PANEL", dan=own["dan"], selfGroupRank=own["place"], bestDan=own["best"],
              groupInfos=[describe(role, one, place) for place, one in enumerate(room(role), 1)])


@answer("CG_COUNTRY_UNPARALLELED_BATTLE")
def fight(role, ask):
    seat = next((place for place, one in enumerate(room(role), 1) if one["charId"] == ask.enemyCharId), 0)
    if role.world.danladder["phase"] != OPEN or ask.enemyCharId == role.id:
        raise Refusal("There is nobody to fight with.")
    if not seat:
        return pass_by(role, ask.enemyCharId)
    battles.start(role, battles.Kind.kMatchPvp, battles.stand_in(role, room(role)[seat - 1]), lambda won: end(role, seat, won))


def end(role, seat, won):
    own, before = role.dan, role.dan["place"]
    own["wins"] += won
    own["place"] = min(before, seat) if won else before
    battles.tell_result(role, battles.Kind.kMatchPvp, won, change=[before, own["place"]])
    open_panel(role, None)


# Who beats nine people one after the other rises at once. The client shows these fights by itself.

def between(role):
    """They are not the same people as in a room."""
    return [one | {"charId": one["charId"] + OUTSIDE} for one in people.equals(role, OPPONENTS, -role.dan["dan"])]


@answer("CG_COUNTRY_UNPARALLELED_UP_NOW")
def show_opponents(role, ask):
    role.tell("GC_COUNTRY_UNPARALLELED_UP_NOW", enemyInfos=[describe(role, one, place) for place, one in enumerate(between(role), 1)])


def pass_by(role, enemy):
    own = role.dan
    if own["dan"] == 1 or enemy in own["beaten"] or enemy not in [one["charId"] for one in between(role)]:
        raise Refusal("There is nobody to fight with.")
    own["beaten"].append(enemy)
    show_opponents(role, None)
    if len(own["beaten"]) == OPPONENTS:
        rise(role)
        open_panel(role, None)


@answer("CG_COUNTRY_UNPARALLELED_RANK")
def show_ranks(role, ask):
    dans = {other.id: other.dan["dan"] for other in role.world.all()}
    players = [{field: one[field] for field in ("charId", "name", "firstAtk", "level", "icon", "quality", "guildName", "serverId")} | {
        "dan": dans.get(one["charId"], 1 + one["rank"] // 10), "groupId": 1, "groupRank": one["rank"]} for one in rank_players(role.world)]
    if ask.rankType == BY_DAN:
        players.sort(key=lambda one: one["dan"])
    role.tell("GC_COUNTRY_UNPARALLELED_RANK", rankType=ask.rankType, rankInfos=players)
