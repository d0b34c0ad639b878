"""Beasts and advisors. Each may help a hero who fights."""
from game import Part
from rules.heroes import HERO_LEVEL

BEASTS, ADVISORS = (501, 503, 504), (1, 3, 5)
ASSISTS, IS_FREE = 2, 3
LEVEL, STARS = 20, 2


class Companions(Part):
    """The beasts and the advisors that the role has, by their templates. Heroes know who helps them."""

    def new(self, role):
        return {"beasts": [], "advisors": []} if role.world.newcomers else {"beasts": [*BEASTS], "advisors": [*ADVISORS]}

    def arrive(self, role, now):
        fighting = [hero for hero in role.heroes.values() if hero["column"]]
        for hero, beast, advisor in zip(fighting, now["beasts"], now["advisors"]):
            hero.update(beast=beast, advisor=advisor)

    def tell(self, role, now):
        helping = {hero.get("advisor") for hero in role.heroes.values() if hero["column"]}
        role.tell("GC_BEAST_LIST", beasts=[{"beastTemplateId": beast, "soulForceLevel": LEVEL, "star": STARS} for beast in now["beasts"]])
        role.tell("GC_PET_LIST", pets=[
            {"petUUID": advisor, "petTempID": advisor, "battleState": ASSISTS if advisor in helping else IS_FREE, "magicComputeLevel": STARS,
             "intProperties": [{"key": HERO_LEVEL, "value": LEVEL}]} for advisor in now["advisors"]])
