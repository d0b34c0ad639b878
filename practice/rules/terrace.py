"""The bronze terrace: quests of the day raise it, boxes lie on each level, and who has reached a new level may go up to the roof."""
from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables, today
from rules import quests, vip
from rules.activities import Event, Target
from rules.bags import draw, merge

BRONZE_TERRACE = 23
BATTLES, ARENA, TOP_UPS = 1, 7, 40  # what its quests ask for, as the client knows it; the others stand in the next line
PLACES = {quests.BATTLES: BATTLES, quests.ARENA: ARENA, quests.STARS_WON: 11, quests.GUILDS: 48, quests.DICE: 51, quests.WHEELS: 53,
          quests.GUILD_RAID: 73, quests.GUILD_WAR: 74, quests.DONATIONS: 77}
DONE_ALREADY = {BATTLES: 5, ARENA: 3}  # today by those who practise, so that some rewards wait
MISSED = [8, 9]  # by them, so that they can make up for it

levels, boxes = tables.Stage_TongQuePlatformLevelTemplateVO, tables.Stage_TongQueBuildBoxTemplateVO
tasks = tables.Stage_TongQueQuestTemplateVO


class Quests(Event):
    """They begin anew each day."""

    def progress(self, now, number):
        key, = self.targets[number].asks
        return {key: self.count(now, ("done", key))}

    def needed(self, key, value):
        return value  # a top-up is one, whatever was bought

    def begin_day(self, role):
        now = role.activities
        now["marks"] = {mark: count for mark, count in now["marks"].items() if mark[0] != self.id}
        for key, count in ({} if role.world.newcomers else DONE_ALREADY).items():
            now["marks"][self.id, ("done", key)] = count

    def give(self, role, number, wishes, times=1):
        role.terrace["done"].append(number)
        build(role, number)


class Terrace(Part):
    """How high it is, the boxes that were taken on its level, today's quests that are done, and those of other days that were missed."""

    def new(self, role):
        return {"height": 0, "level": 1, "boxes": [], "ascents": 0, "days": 0, "last": 0, "done": [], "missed": [] if role.world.newcomers else [*MISSED]}

    def arrive(self, role, now):
        event.begin_day(role)

    def begin_day(self, role, now):
        open_quests = {row.key for row in tasks.values() if row.recoverCost and row.key not in now["done"]}
        now["missed"], now["done"] = sorted({*now["missed"], *open_quests}), []
        event.begin_day(role)

    def tell(self, role, now):
        role.tell("GC_TONGQUE_PANEL", buildVal=now["height"], platformLevel=now["level"], curLevelGivenBuildBoxs=now["boxes"],
                  canAscendNum=now["ascents"], ascendDays=now["days"])


def build(role, quest):
    """Days in a row on which one went up help. What lies in boxes that were left below isn't lost."""
    now, rates = role.terrace, tables.Stage_TongQueAscendDaysBuildValAddTemplateVO
    rate = rates[min(now["days"], max(rates))].addRate if now["days"] else 0
    now["height"] += int(tasks[quest].buildValBonus * (1 + rate))
    while now["level"] + 1 in levels and now["height"] >= levels[now["level"]].buildVal:
        left = [row for row in boxes.values() if row.platformLevel == now["level"] and row.key not in now["boxes"]]
        role.give(merge(bonus for row in left for bonus in row.bonuses("bonuses")))
        now["level"], now["boxes"] = now["level"] + 1, []
        now["ascents"] += levels[now["level"]].canAscendNum


@answer("CG_OPEN_TONGQUE_PANEL")
def show(role, ask):
    role.show("terrace")


@answer("CG_TONGQUE_ASCEND")
def ascend(role, ask):
    now = role.terrace
    if not now["ascents"]:
        raise Refusal("Build on first.")
    now["ascents"] -= 1
    if now["last"] != today():
        now["days"] = now["days"] + 1 if now["last"] == today() - 1 else 1
        now["last"] = today()
    role.give(draw(tables.Stage_TongQueAscendBonusTemplateVO[now["level"]].dropId))


@answer("CG_TONGQUE_DRAW_BUILDBOX")
def open_box(role, ask):
    now, row = role.terrace, boxes.get(ask.boxId)
    if not row or row.platformLevel != now["level"] or row.buildVal > now["height"] or row.key in now["boxes"]:
        raise Refusal("This box cannot be opened.")
    now["boxes"].append(row.key)
    role.give(row.bonuses("bonuses"))
    role.tell("GC_TONGQUE_DRAW_BUILDBOX_SUCCEED", boxId=row.key)


@answer("CG_TONGQUE_QUEST_RECOVER_LIST")
def list_missed(role, ask):
    role.tell("GC_TONGQUE_QUEST_RECOVER_LIST", recoverQuests=role.terrace["missed"])


@answer("CG_TONGQUE_QUEST_RECOVER")
def recover(role, ask):
    if ask.questId not in role.terrace["missed"]:
        raise Refusal("You have not missed this.")
    role.pay([Bonus(CURRENCY, GOLD, tasks[ask.questId].recoverCost)])
    role.terrace["missed"].remove(ask.questId)
    build(role, ask.questId)
    role.tell("GC_TONGQUE_QUEST_RECOVER_SUCCEED", questId=ask.questId)


def note(role, place, times):
    if place in PLACES:
        event.add(role, ("done", PLACES[place]), times)


quests.watchers.append(note)
vip.top_ups.append(lambda role, row: event.add(role, ("done", TOP_UPS)))
event = Quests(BRONZE_TERRACE, "Bronze terrace", {row.key: Target({row.questKey: row.questParm}, []) for row in tasks.values()})
