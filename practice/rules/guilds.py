"""Guilds: who is in which, with what office. What guilds do stands in files of its own."""
import time

from game import Part, Refusal, Shared, answer, tables
from rules.people import FIRST as FIRST_PERSON
from rules.people import NAMES, person
from rules.quests import MEMBERSHIP, reach
from rules.role import GUILD_ID, GUILD_NAME, LEVEL

MEMBER, VICE, CHAIRMAN = range(3)  # offices
FIRST = 1 << 59                    # number of the first guild: the client has such numbers as texts
BEGINNING = 6                      # level, which is enough for all that guilds can do
OPEN_LEVEL = 15                    # of a role, for guilds
DAY = 86400
MADE_UP = ("The Lantern Watch", "Otters of the Weir", "The Second Breakfast", "Thistle and Bell", "Friends of the Owl", "The Late Shift",
           "Copper Kettles", "The Hedge Knights", "Sons of the Baker", "The Long Table", "Daughters of Rain", "Nobody's Business")
CROWD = 30                         # people in the first guild; the others have a few each
movers = []                        # what else hears of who joins or leaves: rule(role)


class Guilds(Shared):
    """{number: {"members": {number of the person: what he is there}, ...}}"""

    def new(self, world):
        crowds = [range(CROWD), *(range(first, first + 3) for first in range(CROWD, len(NAMES), 3))]
        return {FIRST + place: found(name, place % 4 + 1, [FIRST_PERSON + one for one in crowd])
                for place, (name, crowd) in enumerate(zip(MADE_UP, crowds))}

    def tell(self, role, now):
        if in_guild(role):
            tell_guild(role)

    def tell_change(self, role, before, now):
        number = number_of(role)
        if number in now and summary(now[number]) != summary(before.get(number, now[number])):
            tell_guild(role)


class Membership(Part):
    """Puts a new role into the first guild that has a place."""

    def arrive(self, role, now):
        if role.properties[LEVEL] >= OPEN_LEVEL and not in_guild(role):
            number = next((number for number, guild in role.world.guilds.items() if has_place(guild)), None)
            if number:
                ruled = any(one["office"] == CHAIRMAN for one in role.world.guilds[number]["members"].values())
                join(role, number, MEMBER if ruled else CHAIRMAN)

    def wake(self, role, now):
        """Who was forgotten by his guild still has its number."""
        if role.texts[GUILD_ID] != "0" and not in_guild(role):
            move(role, 0, "")


def found(name, icon, people):
    """A guild. All have been there since yesterday, so that they may do everything today. Nobody leads them yet."""
    return {"name": name, "icon": icon, "level": BEGINNING, "exp": 12_000, "city": 1, "inner": "Soup at eight.",
            "outer": "Come in, it is warm.",
            "members": {number: member(VICE if place == 0 else MEMBER) for place, number in enumerate(people)}}


def member(office):
    return {"office": office, "joined": int(time.time()) - DAY, "total": 100, "today": 0}


def number_of(role):
    """0: the role is in none, or was forgotten there, since what was saved of the guilds is damaged."""
    number = int(role.texts[GUILD_ID], 16)
    guild = role.world.guilds.get(number)
    return number if guild and role.id in guild["members"] else 0


def in_guild(role):
    return number_of(role) != 0


def guild_of(role):
    if not in_guild(role):
        raise Refusal("You are in no guild.")
    return role.world.guilds[number_of(role)]


def office_of(role):
    return guild_of(role)["members"][role.id]["office"]


def members_here(guild, world):
    """Those whose players are in the game."""
    return [role for role in world.here() if role.id in guild["members"]]


def most_members(level):
    return tables.Alliance_GuildLevelTemplateVO[level].memberCount


def has_place(guild):
    return len(guild["members"]) < most_members(guild["level"])


def join(role, number, office=MEMBER):
    guild = role.world.guilds[number]
    if in_guild(role) or not has_place(guild):
        raise Refusal("There is no place in this guild.")
    guild["members"][role.id] = member(office)
    move(role, number, guild["name"])
    reach(role, MEMBERSHIP, 1)


def leave(role):
    """Also when others want it so. A guild without members is gone."""
    number, guild = number_of(role), guild_of(role)
    del guild["members"][role.id]
    if not guild["members"]:
        del role.world.guilds[number]
    move(role, 0, "")


def move(role, number, name):
    """Guild 0 is none."""
    role.texts |= {GUILD_ID: f"{number:X}", GUILD_NAME: name}
    for rule in movers:
        rule(role)


def summary(guild):
    return guild | {"members": {number: one["office"] for number, one in guild["members"].items()}}


def describe(world, number):
    guild = world.guilds[number]
    leader = max(guild["members"], key=lambda one: guild["members"][one]["office"])
    return {"id": number, "name": guild["name"], "icon": guild["icon"], "level": guild["level"], "memberCount": len(guild["members"]),
            "leaderName": person(world, leader)["name"], "outNotice": guild["outer"]}


def tell_guild(role):
    guild = guild_of(role)
    role.tell("GC_GUILD_DETAIL_PANEL", privilege=office_of(role), guild=describe(role.world, number_of(role)) | {
        "curExp": guild["exp"], "innerNotice": guild["inner"], "cityLevel": guild["city"]})


@answer("CG_GUILD_DETAIL_PANEL")
def open_guild(role, ask):
    if in_guild(role):
        tell_guild(role)


def merit_of(world, number):
    """In the guild's city."""
    return 60 * (number - FIRST_PERSON) if number >= FIRST_PERSON else world.load(number).guildcamps["merit"]


@answer("CG_GUILD_MEMBER_PANEL")
def open_members(role, ask):
    role.tell("GC_GUILD_MEMBER_PANEL", guildMembers=[
        {"characters": [person(role.world, number)], "privilege": one["office"], "totalContribute": one["total"],
         "todayAct": number % 7 * 10, "weeklyAct": 100 + number % 11 * 30, "todayContribute": one["today"], "joinTimeSecond": one["joined"], "extraInfo": {"merit": merit_of(role.world, number)}}
        for number, one in guild_of(role)["members"].items()])
