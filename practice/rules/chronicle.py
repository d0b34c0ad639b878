"""The chronicle: chapters with things to do in a feature each, and a reward for all of a chapter."""
from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables
from rules import arena, quests
from rules.role import LEVEL

UNDER_WAY, DONE, REWARDED = 1, 2, 3
LEVEL_QUEST, WINS = 1002, 2002  # the others' questKey is what they count
READY = {1001: 5, 1003: 2, 2001: 2, WINS: 4}  # a new role has done the first chapter, and all but a fight of the second
COUNTS = {CURRENCY: 500}  # of the rewards beside gold
USUAL = 5


class Chronicle(Part):
    """How often each quest's thing was done, and the chapters that were rewarded."""

    def new(self, role):
        return {"done": {} if role.world.newcomers else {**READY}, "rewarded": []} | {"level": role.properties[LEVEL]}

    def rise(self, role, now):
        now["level"] = role.properties[LEVEL]

    def tell(self, role, now):
        role.tell("GC_FENGYUN_QUEST_LIST", questList=[
            {"questID": quest, "status": status, "currentCount": count} for quest, status, count in states(now)])

    def tell_change(self, role, before, now):
        for state in sorted({*states(now)} - {*states(before)}):
            role.tell("GC_FENGYUN_QUEST", **dict(zip(("questTempId", "status", "questCond"), state)))


def states(chronicle):
    """Of each quest: its number, how it stands, and the count."""
    for row in tables.History_FengyunQuestTemplateVO.values():
        count = min(chronicle["level"] if row.key == LEVEL_QUEST else chronicle["done"].get(row.key, 0), row.questParm)
        is_done = count >= row.questParm and chronicle["level"] >= tables.History_FengyunTemplateVO[row.typeId].openLevel
        yield row.key, REWARDED if row.typeId in chronicle["rewarded"] else DONE if is_done else UNDER_WAY, count


def note(role, place, times):
    for row in tables.History_FengyunQuestTemplateVO.values():
        if row.questKey == place:
            add(role, row.key, times)


def add(role, quest, times):
    done = role.chronicle["done"]
    done[quest] = done.get(quest, 0) + times


quests.watchers.append(note)
arena.winners.append(lambda role: add(role, WINS, 1))


@answer("CG_FENGYUN_FINISH_QUEST")
def finish(role, ask):
    """It names the chapter."""
    rows = tables.History_FengyunQuestTemplateVO
    found = [status for quest, status, _ in states(role.chronicle) if rows[quest].typeId == ask.questTempId]
    if not found or {*found} != {DONE}:
        raise Refusal("You are not there yet.")
    role.chronicle["rewarded"].append(ask.questTempId)
    role.give(rewards(tables.History_FengyunTemplateVO[ask.questTempId]))


def rewards(row):
    pairs = [(getattr(row, f"bonusType{place}"), getattr(row, f"bonusId{place}")) for place in range(1, 6)]
    return [Bonus(CURRENCY, GOLD, row.giveGold), *(Bonus(type, id, COUNTS.get(type, USUAL)) for type, id in pairs if type)]
