"""Rewards for so many things done in a day or a season. Features say what counts:

    achievements.kinds[achievements.WEAPONS] = "Godweapon_GodWeaponTransmuteDailyAchievementTemplateVO", "needCount", "achieveBonus"
    achievements.advance(role, achievements.WEAPONS)"""
from game import Part, Refusal, answer, tables

WEAPONS, KING_TODAY, KING_SEASON = range(1, 4)  # as the client knows them
kinds = {}  # {kind: its table, and there the columns of the need and the reward}


class Achievements(Part):
    """{kind: how much was done, and the rows that were rewarded}"""

    def begin_day(self, role, now):
        for kind in (WEAPONS, KING_TODAY):
            now.pop(kind, None)

    def tell_change(self, role, before, now):
        for kind in now:
            if now[kind] != before.get(kind):
                tell(role, kind)


def state(role, kind):
    return role.achievements.get(kind, {"count": 0, "drawn": []})


def tell(role, kind):
    role.tell("GC_DAILY_ACHIEVEMENT_BONUS_INFO", dailyAchType=kind, dailyAchValue=state(role, kind)["count"],
              drawedAchBonusTemplateIds=state(role, kind)["drawn"])


def advance(role, kind, times=1):
    now = role.achievements.setdefault(kind, state(role, kind))
    now["count"] += times


@answer("CG_DAILY_ACHIEVEMENT_BONUS_INFO")
def show(role, ask):
    tell(role, ask.dailyAchType)


@answer("CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW")
def draw(role, ask):
    table, need, reward = kinds.get(ask.dailyAchType, (None, None, None))
    row, now = table and getattr(tables, table).get(ask.achievementTemplateId), state(role, ask.dailyAchType)
    if not row or now["count"] < getattr(row, need) or row.key in now["drawn"]:
        raise Refusal("You are not there yet.")
    now["drawn"].append(row.key)
    role.give(row.bonuses(reward))
