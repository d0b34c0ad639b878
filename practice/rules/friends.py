"""Friends, who wants to be one, and who is not heard any more."""
import random

from game import CURRENCY, ENERGY, Bonus, Part, Refusal, answer
from rules.counters import DRAW_ENERGY, count, left
from rules.people import FIRST, NAMES, find, person
from rules.quests import FRIENDS, advance
from rules.role import LEVEL

MOST, ADVISED, PAUSE = 50, 5, 10  # friends; new ones at a time; seconds until there are others
GIFT = 1                          # energy
ADMIRERS, KNOWN = (FIRST + 5, FIRST + 6), 7  # who want to be friends, and with whom: those of this level


class Friends(Part):
    """Friends with the gifts that wait from and for them, applications and the black list, all by number."""

    def new(self, role):
        knows = not role.world.newcomers
        friends = {FIRST + place: {"sent": False, "waiting": knows and place < 2} for place in range(4)}
        return {"friends": friends, "applied": [*ADMIRERS] if knows else [], "black": [], "known": knows}

    def rise(self, role, now):
        """Newcomers make a name for themselves before others ask for them."""
        if not now["known"] and role.properties[LEVEL] >= KNOWN:
            now["known"] = True
            now["applied"] += [one for one in ADMIRERS if one not in (*now["friends"], *now["applied"])]

    def begin_day(self, role, now):
        for number, friend in now["friends"].items():
            friend["sent"] = False
            friend["waiting"] |= number >= FIRST  # those who are made up are generous

    def tell(self, role, now):
        role.tell("GC_FRIEND_LIST_INFO", friendList=[describe(role, friend) for friend in now["friends"]])
        tell_applications(role)
        role.tell("GC_CHAT_BLACK_LIST", blackList=people(role, now["black"]))

    def tell_change(self, role, before, now):
        for number in before["friends"].keys() - now["friends"].keys():
            role.tell("GC_FRIEND_DELETE_RESULT", uuid=number)
        changed = [number for number, friend in now["friends"].items() if friend != before["friends"].get(number)]
        if changed:
            role.tell("GC_FRIEND_INFO_UPDATE", friendInfo=[describe(role, number) for number in changed])
        for number in set(before["applied"]) - set(now["applied"]):
            role.tell("GC_FRIEND_APPLY_LIST_DELETE", uuid=number)
        if new := people(role, [number for number in now["applied"] if number not in before["applied"]]):
            role.tell("GC_FRIEND_APPLY_LIST_UPDATE", friendInfo=new)
        for number in set(before["black"]) - set(now["black"]):
            role.tell("GC_CHAT_BLACK_LIST_REMOVE_RESULT", uuid=number)
        for one in people(role, set(now["black"]) - set(before["black"])):
            role.tell("GC_CHAT_BLACK_LIST_ADD_RESULT", blackRole=one)


def people(role, numbers):
    return [person(role.world, number) for number in numbers]


def describe(role, number):
    friend = role.friends["friends"][number]
    return person(role.world, number) | {"sendEnergyDan": not friend["sent"], "receiveEnergyDan": friend["waiting"]}


def tell_applications(role):
    role.tell("GC_FRIEND_APPLY_LIST", applyCharList=people(role, role.friends["applied"]))


def friend(role, number):
    """The player's tie to a friend."""
    if number not in role.friends["friends"]:
        raise Refusal("You are not friends.")
    return role.friends["friends"][number]


def other(role, number):
    """A real player's own list; None for those who are made up."""
    return role.world.load(number).friends if number < FIRST else None


def befriend(role, number):
    if len(role.friends["friends"]) >= MOST:
        raise Refusal("You have more friends than you can remember.")
    role.friends["friends"][number] = {"sent": False, "waiting": False}
    if number < FIRST:
        other(role, number)["friends"][role.id] = {"sent": False, "waiting": False}


@answer("CG_OPEN_FRIEND_LIST")
def open_list(role, ask):
    role.tell("GC_FRIEND_INFO_UPDATE", friendInfo=[describe(role, number) for number in role.friends["friends"]])


@answer("CG_FRIEND_APPLY_LIST")
def open_applications(role, ask):
    tell_applications(role)


@answer("CG_FRIEND_RECOMMEND")
def recommend(role, ask):
    known = [role.id, *role.friends["friends"], *role.friends["applied"], *role.friends["black"]]
    others = [number for number in (*range(FIRST, FIRST + len(NAMES)), *(one.id for one in role.world.all())) if number not in known]
    role.tell("GC_FRIEND_RECOMMEND_LIST", cdLeftSecond=PAUSE, friendList=people(role, random.sample(others, min(ADVISED, len(others)))))


@answer("CG_APPLY_ADD_FRIEND")
def apply(role, ask):
    number = find(role.world, ask.name)
    if not number or number in (role.id, *role.friends["friends"]):
        raise Refusal("You cannot ask this player.")
    if number >= FIRST:
        return befriend(role, number)
    if role.id not in other(role, number)["applied"]:
        other(role, number)["applied"].append(role.id)


@answer("CG_ACCEPT_ADD_FRIEND_APPLY")
def accept(role, ask):
    reject(role, ask)
    befriend(role, ask.uuid)


@answer("CG_REJECT_ADD_FRIEND_APPLY")
def reject(role, ask):
    if ask.uuid not in role.friends["applied"]:
        raise Refusal("This player has not asked you.")
    role.friends["applied"].remove(ask.uuid)


@answer("CG_DELETE_FRIEND")
def part(role, ask):
    friend(role, ask.uuid)
    del role.friends["friends"][ask.uuid]
    if ask.uuid < FIRST:
        other(role, ask.uuid)["friends"].pop(role.id, None)


@answer("CG_SEND_ENERGY_DAN")
def send_gift(role, ask):
    tie = friend(role, ask.targetUuuid)
    if tie["sent"]:
        raise Refusal("One gift a day is enough.")
    tie["sent"] = True
    if ask.targetUuuid < FIRST:
        other(role, ask.targetUuuid)["friends"][role.id]["waiting"] = True
    advance(role, FRIENDS)


@answer("CG_DRAW_ENERGY_DAN")
def take_gift(role, ask):
    tie = friend(role, ask.targetUuuid)
    if not tie["waiting"]:
        raise Refusal("There is nothing from this friend.")
    count(role, DRAW_ENERGY)
    tie["waiting"] = False
    role.give([Bonus(CURRENCY, ENERGY, GIFT)])


@answer("CG_DRAW_ENERGY_DAN_ONE_KEY")
def take_all_gifts(role, ask):
    waiting = [tie for tie in role.friends["friends"].values() if tie["waiting"]][:left(role, DRAW_ENERGY)]
    if not waiting:
        raise Refusal("There is nothing from your friends.")
    count(role, DRAW_ENERGY, len(waiting))
    for tie in waiting:
        tie["waiting"] = False
    role.give([Bonus(CURRENCY, ENERGY, GIFT * len(waiting))])


# The black list

@answer("CG_CHAT_ADD_BLACK_LIST")
def block(role, ask):
    if not person(role.world, ask.uuid) or ask.uuid in role.friends["black"]:
        raise Refusal("You cannot hear this player anyway.")
    role.friends["black"].append(ask.uuid)


@answer("CG_CHAT_REMOVE_BLACK_LIST")
def unblock(role, ask):
    if ask.uuid not in role.friends["black"]:
        raise Refusal("You hear this player already.")
    role.friends["black"].remove(ask.uuid)
