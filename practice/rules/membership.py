"""Joining, founding and leaving guilds, and the offices in them.

Guilds that a player leads ask him whom they take; the others take everybody after a moment."""
import random
import time

from game import CURRENCY, GOLD, Bonus, Part, Refusal, Shared, answer, every
from rules.functions import NUMBERS
from rules.guildnews import report
from rules.guilds import (CHAIRMAN, FIRST, MEMBER, VICE, describe, found, guild_of, has_place, in_guild, join, leave, member, move,
                          number_of, office_of)
from rules.people import FIRST as FIRST_PERSON
from rules.people import person
from rules.role import GUILD_NAME

PAGE = 6           # guilds on a page of the directory
WAIT = 60          # seconds from one guild to the next
THINKING = 4       # seconds until a guild takes somebody
MOST_APPLICANTS = 3
MOST_VICES = 2
SMALL = 10         # guilds with fewer members can be dissolved
FOUNDING_COST, SHORTEST_NAME = NUMBERS[1], 6
APPLICANTS = 1     # the red point


class Applications(Part):
    """The guilds that a role has asked to take it, and when it may join one."""

    def new(self, role):
        return {"guilds": [], "next": 0}

    def tell(self, role, now):
        role.tell("GC_APPLY_GUILD_LIST", guildId=now["guilds"])

    def tell_change(self, role, before, now):
        if not now["guilds"]:
            self.tell(role, now)


class Applicants(Shared):
    """{guild: who wants to join it}"""

    def tell(self, role, now):
        lit = in_guild(role) and office_of(role) != MEMBER and bool(now.get(number_of(role)))
        role.tell("GC_UPDATE_GUILD_RED_POINT", pointIndex=APPLICANTS, hasPoint=lit)


def is_player(number):
    return number < FIRST_PERSON


def is_led_by_player(guild):
    return any(is_player(number) and one["office"] != MEMBER for number, one in guild["members"].items())


def existing(role, number):
    if number not in role.world.guilds:
        raise Refusal("This guild is gone.")
    return role.world.guilds[number]


def officer_of(role, least=VICE):
    if office_of(role) < least:
        raise Refusal("Your office does not allow that.")
    return guild_of(role)


# Joining

@answer("CG_REQUEST_GUILD_LIST")
def show_guilds(role, ask):
    numbers, page = list(role.world.guilds), max(0, ask.pageIndex)
    role.tell("GC_REQUEST_GUILD_LIST", pageTotal=-(-len(numbers) // PAGE), pageIndex=page, extraInfo={"next": role.applications["next"]},
              guilds=[describe(role.world, number) for number in numbers[page * PAGE:][:PAGE]])


@answer("CG_SEARCH_GUILD")
def search(role, ask):
    number = next((number for number, guild in role.world.guilds.items() if guild["name"].lower() == ask.guildName.strip().lower()), None)
    if not number:
        raise Refusal("No guild has this name.")
    role.tell("GC_SEARCH_GUILD_RESULT", guilds=describe(role.world, number))


@answer("CG_APPLY_GUILD")
def apply(role, ask):
    guild, applications = existing(role, ask.guildId), role.applications
    if in_guild(role):
        raise Refusal("You are in a guild already.")
    if applications["next"] > time.time():
        raise Refusal("You left a guild a moment ago. Wait a little.")
    if not has_place(guild):
        raise Refusal("This guild is full.")
    if ask.guildId not in applications["guilds"]:
        applications["guilds"].append(ask.guildId)
        if is_led_by_player(guild):
            role.world.applicants.setdefault(ask.guildId, []).append(role.id)
        else:
            role.after(THINKING, be_taken, ask.guildId)
    role.tell("GC_APPLY_GUILD_SUCC", guildId=ask.guildId)


@answer("CG_CANCEL_APPLY_GUILD")
def withdraw(role, ask):
    if ask.guildId in role.applications["guilds"]:
        role.applications["guilds"].remove(ask.guildId)
    forget_applicant(role.world, ask.guildId, role.id)
    role.tell("GC_CANCEL_APPLY_GUILD_SUCC", guildId=ask.guildId)


def forget_applicant(world, guild, number):
    if number in world.applicants.get(guild, []):
        world.applicants[guild].remove(number)


def be_taken(role, number):
    if number in role.applications["guilds"] and number in role.world.guilds:
        begin(role, number, MEMBER)


def begin(role, number, office):
    join(role, number, office)
    report(role.world, number, f"{role.name} has joined the guild.")
    for guild in role.applications["guilds"]:
        forget_applicant(role.world, guild, role.id)
    role.applications["guilds"] = []


# Founding and renaming

def check_name(world, name):
    if len(name.encode()) < SHORTEST_NAME or "." in name:
        raise Refusal("A guild needs a name of six letters or more, without a full stop.")
    if any(guild["name"] == name for guild in world.guilds.values()):
        raise Refusal("Another guild has this name.")


@answer("CG_CREATE_GUILD")
def create(role, ask):
    if in_guild(role):
        raise Refusal("You are in a guild already.")
    check_name(role.world, ask.name)
    role.pay([Bonus(CURRENCY, GOLD, FOUNDING_COST)])
    number = max(FIRST + int(time.time()), *role.world.guilds) + 1  # that no guild has had: raids and lessons are kept by it
    role.world.guilds[number] = found(ask.name, min(max(ask.icon, 1), 4), [])
    begin(role, number, CHAIRMAN)
    role.tell("GC_CREATE_GUILD_SUCC")


@answer("CG_GUILD_NAME_CHANGE")
def rename(role, ask):
    guild = officer_of(role, CHAIRMAN)
    check_name(role.world, ask.guildName)
    guild["name"] = ask.guildName
    for number in filter(is_player, guild["members"]):
        role.world.load(number).texts[GUILD_NAME] = ask.guildName


# Leaving

def go(role):
    report(role.world, number_of(role), f"{role.name} has left the guild.")
    leave(role)
    role.applications["next"] = int(time.time()) + WAIT


@answer("CG_QUIT_GUILD")
def leave_guild(role, ask):
    if office_of(role) == CHAIRMAN and len(guild_of(role)["members"]) > 1:
        raise Refusal("Make somebody else chairman first.")
    go(role)
    role.tell("GC_QUIT_GUILD_SUCC")


@answer("CG_DISMISS_GUILD")
def dissolve(role, ask):
    guild, number = officer_of(role, CHAIRMAN), number_of(role)
    if len(guild["members"]) >= SMALL:
        raise Refusal("Your guild is too large for that.")
    for one in [role.world.load(one) for one in guild["members"] if is_player(one)]:
        move(one, 0, "")
        one.applications["next"] = int(time.time()) + WAIT
        one.tell("GC_DISMISS_GUILD_SUCC")
    del role.world.guilds[number]


@answer("CG_KICK_GUILD_MEMBER")
def expel(role, ask):
    guild = officer_of(role)
    if guild["members"].get(ask.charId, {"office": CHAIRMAN})["office"] >= office_of(role):
        raise Refusal("You cannot expel this member.")
    if is_player(ask.charId):
        other = role.world.load(ask.charId)
        go(other)
        other.tell("GC_KICK_GUILD_MEMBER_SUCC", charId=ask.charId)
    else:
        del guild["members"][ask.charId]
    role.tell("GC_KICK_GUILD_MEMBER_SUCC", charId=ask.charId)


# Offices

@answer("CG_GRANT_GUILD_PRIVILGE")
def appoint(role, ask):
    members = officer_of(role, CHAIRMAN)["members"]
    if ask.charId not in members or ask.charId == role.id or ask.privilege not in (MEMBER, VICE, CHAIRMAN):
        raise Refusal("That cannot be done.")
    if ask.privilege == VICE and sum(one["office"] == VICE for one in members.values()) >= MOST_VICES:
        raise Refusal("There are enough vice chairmen.")
    changes = {ask.charId: ask.privilege} | ({role.id: MEMBER} if ask.privilege == CHAIRMAN else {})
    for number, office in changes.items():
        members[number]["office"] = office
    for one in (one for one in role.world.here() if one.id in members):
        for number, office in changes.items():
            one.tell("GC_GUILD_PRIVILGE_CHANGE", charId=number, privilege=office)


# Who wants to join

@answer("CG_GUILD_APPLY_PANEL")
def show_applicants(role, ask):
    officer_of(role)
    role.tell("GC_GUILD_APPLY_PANEL", applyChars=[person(role.world, one) for one in role.world.applicants.get(number_of(role), [])])


@answer("CG_PROCESS_GUILD_APPLY")
def decide(role, ask):
    """One who has found another guild by now is off the list, too."""
    guild, number = officer_of(role), number_of(role)
    waits = ask.charId in role.world.applicants.get(number, [])
    if waits and ask.result == 1 and not has_place(guild):
        raise Refusal("Your guild is full.")
    forget_applicant(role.world, number, ask.charId)
    if waits and ask.result == 1:
        take(role.world, number, ask.charId)
    role.tell("GC_PROCESS_GUILD_APPLY_SUCC", charId=ask.charId)


def take(world, number, who):
    if is_player(who):
        if not in_guild(world.load(who)):
            begin(world.load(who), number, MEMBER)
        return
    for guild in world.guilds.values():
        guild["members"].pop(who, None)
    world.guilds[number]["members"][who] = member(MEMBER)
    report(world, number, f"{person(world, who)['name']} has joined the guild.")


def seekers(world, number):
    """Members of other guilds, who may want to join this one. Officers stay, so that no guild is left empty."""
    waiting = world.applicants.get(number, [])
    return [one for other, guild in world.guilds.items() if other != number
            for one, there in guild["members"].items() if not is_player(one) and there["office"] == MEMBER and one not in waiting]


@every(15)
def attract(role):
    """Some of them ask the one that this player leads."""
    if not in_guild(role) or office_of(role) == MEMBER:
        return
    world, number = role.world, number_of(role)
    free = seekers(world, number)
    if free and len(world.applicants.get(number, [])) < MOST_APPLICANTS and has_place(world.guilds[number]):
        world.applicants.setdefault(number, []).append(random.choice(free))
