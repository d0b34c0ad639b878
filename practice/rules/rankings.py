"""Rankings of players and guilds. Players stand among those who are made up, by their power unless a feature says by what:

    rankings.values[7] = lambda role: role.tower["floor"]

Those who are made up have about as much then. The number is the one that the client asks for. Where two requests mean something else
by it, the key is (request, number)."""
from game import answer
from rules.guilds import describe
from rules.people import FIRST as FIRST_PERSON
from rules.people import NAMES, guild_name, person

values = {}  # of players, by the kind of ranking
extras = {}  # by the same: what else is told of a player, extra(world, number)
guild_values = {}  # of guilds, by their kinds of ranking: value(world, number)
LISTED = 30
LEVELS = "CG_PLAYER_RANK", 1


def rank_players(world, kind=None):
    """The best first, as the client's record GeneralRankPlayerInfo has them."""
    numbers = [FIRST_PERSON + place for place in range(len(NAMES))]
    if value := values.get(kind):
        players = {role.id: value(role) for role in world.all()}
        best = max(players.values(), default=0) * 1.5 + 100
        made = {number: int(best * 0.93 ** place) for place, number in enumerate(numbers)}
    else:
        field = "level" if kind == LEVELS else "firstAtk"
        players = {role.id: person(world, role.id)[field] for role in world.all()}
        made = {number: person(world, number)[field] for number in numbers}
    order = sorted((players | made).items(), key=lambda one: -one[1])
    extra = extras.get(kind, lambda world, number: {})
    return [describe_player(world, number, rank, worth) | {"extraInfo": extra(world, number)} for rank, (number, worth) in enumerate(order, 1)]


def describe_player(world, number, rank, worth):
    one = person(world, number)
    return {"charId": number, "rank": rank, "rankValue": min(worth, (1 << 31) - 1), "name": one["name"], "firstAtk": one["firstAtk"],
            "level": one["level"], "icon": one["icon"], "quality": one["quality"], "guildName": guild_name(world, number), "serverId": 1}


def own_rank(role, ranks):
    return next(one for one in ranks if one["charId"] == role.id)


def contribution(world, number):
    return sum(one["total"] for one in world.guilds[number]["members"].values())


def rank_guilds(world, kind=0):
    """As the record CrossGuildRankInfo has them."""
    value = guild_values.get(kind, contribution)
    worth = sorted(((value(world, number), number) for number in world.guilds), key=lambda one: -one[0])
    rows = [describe(world, number) | {"value": value} for value, number in worth]
    return [{"guildId": row["id"], "guildName": row["name"], "value": row["value"], "guildIcon": row["icon"], "guildLevel": row["level"],
             "serverId": 1, "rank": rank, "leaderName": row["leaderName"]} for rank, row in enumerate(rows, 1)]


def list_players(request, event, kind, list="generalRankPlayerInfo"):
    """Answers one of the requests that differ only in their names."""
    @answer(request)
    def show(role, ask):
        number = getattr(ask, kind)
        own = request, number
        role.tell(event, **{kind: number, list: rank_players(role.world, own if own in values else number)[:LISTED]})


list_players("CG_LOCAL_GENERAL_RANK_LIST", "GC_LOCAL_GENERAL_RANK_LIST", "rankOfFunctionType")
list_players("CG_CROSS_GENERAL_RANK_LIST", "GC_CROSS_GENERAL_RANK_LIST", "rankOfFunctionType")
list_players("CG_CROSS_GROUP_RANK_LIST", "GC_CROSS_GROUP_RANK_LIST", "rankType")


@answer("CG_PLAYER_RANK")
def show_players(role, ask):
    ranks = rank_players(role.world, ("CG_PLAYER_RANK", ask.rankType))
    rows = {one["charId"]: {"rank": one["rank"], "value": one["rankValue"], "character": person(role.world, one["charId"]) | {
        "guildName": one["guildName"]}} for one in [*ranks[:LISTED], own_rank(role, ranks)]}
    role.tell("GC_PLAYER_RANK", rankType=ask.rankType, ownRank=rows[role.id], ranks=[rows[one["charId"]] for one in ranks[:LISTED]])


@answer("CG_REQUEST_GUESS_STAR_RANK")
def show_stars(role, ask):
    ranks = rank_players(role.world, ("CG_REQUEST_GUESS_STAR_RANK", ask.rankType))
    ranks = [one | {"rankValue": one["rankValue"] // 1000} for one in ranks]
    role.tell("GC_GUESS_STAR_RANK", rankType=ask.rankType, ownRank=own_rank(role, ranks), ranks=ranks[:LISTED])


@answer("CG_REQUEST_GUESS_CROSS_TEAM_RANK")
def show_teams(role, ask):
    ranks = rank_players(role.world, ask.teamType)
    role.tell("GC_GUESS_CROSS_TEAM_RANK_LIST", teamType=ask.teamType, selfRank=own_rank(role, ranks)["rank"], ranks=ranks[:LISTED])


@answer("CG_BLACKSMITH_RANK")
def show_smiths(role, ask):
    ranks = rank_players(role.world)
    rows = [{"rank": one["rank"], "value": one["rankValue"] // 1000, "serverId": 1, "character": person(role.world, one["charId"])}
            for one in ranks]
    role.tell("GC_BLACKSMITH_RANK", rankType=ask.rankType, ownRank=rows[own_rank(role, ranks)["rank"] - 1], ranks=rows[:LISTED])


@answer("CG_CROSS_GUILD_RANK_LIST")
@answer("CG_CROSS_GROUP_GUILD_RANK_LIST")
def show_guilds(role, ask):
    role.tell("GC_CROSS_GUILD_RANK_LIST", rankType=ask.rankType, guilds=rank_guilds(role.world, ask.rankType))
