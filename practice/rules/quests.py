"""Quests: of the day, of the road and of the war, and boxes for the points that they bring."""
from game import Part, Refusal, answer, tables

DAILY, MAIN, DAILY_BOX, WAR, WAR_BOX = range(1, 6)   # types
BOXES = {DAILY_BOX: DAILY, WAR_BOX: WAR}             # and whose points open them
BATTLES, ARENA, FRIENDS, GENERAL_SHOP = range(1, 5)  # where quests lead to
UNDER_WAY, REACHED, REWARDED = 1, 2, 3


class Quests(Part):
    """What was done, by the place where it was done, and the quests that have been rewarded."""

    def new(self, role):
        return {"today": {BATTLES: 10}, "ever": {BATTLES: 10}, "rewarded": []}

    def begin_day(self, role, now):
        now["today"].clear()
        now["rewarded"] = [quest for quest in now["rewarded"] if tables.Quest_QuestTemplateVO[quest].type == MAIN]

    def tell(self, role, now):
        lists = {type: [describe(now, row) for row in rows(now) if row.type == type] for type in range(DAILY, WAR_BOX + 1)}
        role.tell("GC_DAILY_QUEST_LIST", quests=lists[DAILY], bonuses=lists[DAILY_BOX])
        role.tell("GC_MAIN_QUEST_LIST", quests=lists[MAIN])
        role.tell("GC_WORLD_WAR_DAILY_QUEST_LIST", quests=lists[WAR], bonuses=lists[WAR_BOX])

    def tell_change(self, role, before, now):
        known = [describe(before, row) for row in rows(before)]
        for row in rows(now):
            if describe(now, row) not in known:
                role.tell("GC_QUEST_UPDATE", quest=describe(now, row))


def rows(quests):
    """The quests that a role knows of."""
    done = {0, *quests["rewarded"]}
    return [row for row in tables.Quest_QuestTemplateVO.values() if row.type <= WAR_BOX and row.preQuest in done]


def describe(quests, row):
    if row.type in BOXES:
        count = points(quests, BOXES[row.type])
    else:
        count = quests["ever" if row.type == MAIN else "today"].get(row.targetType, 0)
    status = REWARDED if row.key in quests["rewarded"] else REACHED if count >= row.targetParams else UNDER_WAY
    return {"questID": row.key, "status": status, "currentCount": count}


def points(quests, type):
    rewarded = [tables.Quest_QuestTemplateVO[quest] for quest in quests["rewarded"]]
    return sum(row.score for row in rewarded if row.type == type)


def advance(role, place, times=1):
    """The player has done something that quests ask for."""
    for counts in (role.quests["today"], role.quests["ever"]):
        counts[place] = counts.get(place, 0) + times


@answer("CG_GET_QUEST_BONUS")
def reward(role, ask):
    row = next((row for row in rows(role.quests) if row.key == ask.questId), None)
    if not row or describe(role.quests, row)["status"] != REACHED:
        raise Refusal("You are not there yet.")
    role.quests["rewarded"].append(row.key)
    role.give(row.bonuses("bonuses"))
