"""The treasure bowl: six prayers fill it with silver."""
import time

from game import CURRENCY, SILVER, Bonus, Part, Refusal, answer
from rules.counters import BOWL, count

PRAY, TAKE = range(2)
FULL = 6
GIFT = 8000  # silver for a prayer
PAUSE = 300  # seconds between prayers
COOLDOWN = 2  # the client's number for it


class Bowl(Part):
    def new(self, role):
        return {"prayers": 0, "next": 0}

    def tell(self, role, now):
        role.tell("GC_CD_INFO_LIST", cdInfos=[{"key": COOLDOWN, "value": now["next"]}])
        role.tell("GC_MAMMON_INFO", curCount=now["prayers"],
                  bonusHeap=[Bonus(CURRENCY, SILVER, GIFT * now["prayers"])] if now["prayers"] else [])


@answer("CG_MAMMON_INFO")
def tell_bowl(role, ask):
    role.show("bowl")


@answer("CG_GAIN_MAMMON")
def use_bowl(role, ask):
    bowl = role.bowl
    if ask.gainType == TAKE:
        if bowl["prayers"] < FULL:
            raise Refusal("The bowl isn't full yet.")
        role.give([Bonus(CURRENCY, SILVER, GIFT * FULL)])
        bowl["prayers"] = 0
        return
    if bowl["prayers"] >= FULL:
        raise Refusal("The bowl is full.")
    if time.time() < bowl["next"]:
        raise Refusal("Wait a little before you pray again.")
    count(role, BOWL)
    bowl |= {"prayers": bowl["prayers"] + 1, "next": int(time.time()) + PAUSE}
