"""Rankings of guilds. What a guild has done in raids follows from what its members have done for it."""
from game import answer
from rules.guilds import describe, most_members, number_of
from rules.rankings import rank_guilds

FIELDS = "id", "name", "icon", "level", "memberCount", "leaderName"
RAID_CHAPTERS = 5


def list_guilds(request, event):
    """The greater a guild, the further it is in its raid."""
    @answer(request)
    def show(role, ask):
        guilds = role.world.guilds
        order = sorted(guilds, key=lambda number: (guilds[number]["level"], guilds[number]["exp"]), reverse=True)
        rows = [{field: guild[field] for field in FIELDS} | {
            "memberCountMax": most_members(guild["level"]), "guildRaidId": max(1, RAID_CHAPTERS - place // 3)}
            for place, guild in enumerate(describe(role.world, number) for number in order)]
        own = next((rank for rank, row in enumerate(rows, 1) if row["id"] == number_of(role)), 0)
        role.tell(event, myRank=own, rankInfo=rows)


list_guilds("CG_REQ_GUILD_LEVEL_RANK", "GC_RESP_GUILD_LEVEL_RANK")
list_guilds("CG_REQ_GUILD_RAID_RANK", "GC_RESP_GUILD_RAID_RANK")


@answer("CG_FOOD_WAR_GUILD_RANK_LIST")
def show_granaries(role, ask):
    role.tell("GC_FOOD_WAR_GUILD_RANK_LIST", guilds=[
        {"totalFood" if field == "value" else field: value for field, value in one.items()} for one in rank_guilds(role.world)])
