"""Advisors. Each may help a hero who fights."""
from game import Part
from rules.heroes import HERO_LEVEL

ADVISORS = 1, 3, 5
ASSISTS, IS_FREE = 2, 3
LEVEL, STARS = 20, 2


class Companions(Part):
    """The advisors that the role has, by their templates. Heroes know who helps them."""

    def new(self, role):
        return {"advisors": [] if role.world.newcomers else [*ADVISORS]}

    def arrive(self, role, now):
        fighting = [hero for hero in role.heroes.values() if hero["column"]]
        for hero, advisor in zip(fighting, now["advisors"]):
            hero["advisor"] = advisor

    def tell(self, role, now):
        helping = {hero.get("advisor") for hero in role.heroes.values() if hero["column"]}
        role.tell("GC_PET_LIST", pets=[
            {"petUUID": advisor, "petTempID": advisor, "battleState": ASSISTS if advisor in helping else IS_FREE, "magicComputeLevel": STARS,
             "intProperties": [{"key": HERO_LEVEL, "value": LEVEL}]} for advisor in now["advisors"]])
