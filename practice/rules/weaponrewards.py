"""What refining earns each day, and who is ahead with it. Whatever refines a god weapon says so: refined(role)"""
from game import Part, tables
from rules import achievements, rankings
from rules.quests import REFINING, advance
from rules.weapons import BAG, SWORD

KIND, TABLE = achievements.WEAPONS, "Godweapon_GodWeaponTransmuteDailyAchievementTemplateVO"
NOTICE = 16  # that a reward waits
RANKING = "CG_CROSS_GENERAL_RANK_LIST", 2

achievements.kinds[KIND] = TABLE, "targetCount", "achieveBonus"


class WeaponRewards(Part):
    """Keeps nothing, but tells at login of a reward that was left."""

    def tell(self, role, now):
        done = achievements.state(role, KIND)
        if any(row.targetCount <= done["count"] and row.key not in done["drawn"] for row in steps()):
            notify(role)


def steps():
    return getattr(tables, TABLE).values()


def refined(role):
    achievements.advance(role, KIND)
    advance(role, REFINING)
    if achievements.state(role, KIND)["count"] in {row.targetCount for row in steps()}:
        notify(role)


def notify(role):
    role.tell("GC_GAME_NOTIFICATION", notifID=[NOTICE], show=True, extraInfo={str(NOTICE): {"1": 1}})


def best(role):
    return max(role.bags[BAG].values(), key=lambda weapon: weapon["score"], default={"score": 0, "templateId": SWORD + 1})


def show(world, number):
    """Players who are made up have any."""
    role = world.load(number)
    return {"gwId": best(role)["templateId"] if role else SWORD + 100 * (number % 4) + 4 + number % 5}


rankings.values[RANKING] = lambda role: best(role)["score"]
rankings.extras[RANKING] = show
