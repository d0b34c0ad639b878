"""Counsellors, who come one after the other as the player grows. Each may help a hero who fights."""
from game import Part
from rules.functions import Functions  # noqa: F401: what a new level opens is open before they come
from rules.heroes import HERO_LEVEL
from rules.role import LEVEL

HOUSE = 21                       # function
ADVISORS = {1: 0, 3: 50, 5: 60}  # and the level of the player at which each comes; the first is there when the house opens
ASSISTS, IS_FREE = 2, 3
LEVEL_OF_ALL, STARS = 20, 2


class Companions(Part):
    """The counsellors that the role has, by their templates. Heroes know who helps them."""

    def new(self, role):
        return {"advisors": those_who_come(role)}

    def arrive(self, role, now):
        help_heroes(role, now["advisors"])

    def rise(self, role, now):
        new = [advisor for advisor in those_who_come(role) if advisor not in now["advisors"]]
        now["advisors"] += new
        help_heroes(role, new)

    def tell(self, role, now):
        helping = {hero.get("advisor") for hero in role.heroes.values() if hero["column"]}
        role.tell("GC_PET_LIST", pets=[
            {"petUUID": advisor, "petTempID": advisor, "battleState": ASSISTS if advisor in helping else IS_FREE, "magicComputeLevel": STARS,
             "intProperties": [{"key": HERO_LEVEL, "value": LEVEL_OF_ALL}]} for advisor in now["advisors"]])


def those_who_come(role):
    return [advisor for advisor, level in ADVISORS.items() if HOUSE in role.functions and role.properties[LEVEL] >= level]


def help_heroes(role, advisors):
    alone = [hero for hero in role.heroes.values() if hero["column"] and not hero.get("advisor")]
    for hero, advisor in zip(alone, advisors):
        hero["advisor"] = advisor
