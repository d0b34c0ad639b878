"""Quests: of the day, of the road, of the war and of the guild, and boxes for the points that they bring."""
from types import SimpleNamespace

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables, today

DAILY, MAIN, DAILY_BOX, OF_COUNTRIES, COUNTRIES_BOX, GUILD, GUILD_BOX, CITY, MERIT = range(1, 10)  # types
CITY_STEPS, OF_MAP, OF_BATTLEFIELD = (10, 11, 12), 14, 15
BOXES = {DAILY_BOX: DAILY, COUNTRIES_BOX: OF_COUNTRIES, GUILD_BOX: GUILD}  # and whose points open them
LISTED_TOGETHER = GUILD, GUILD_BOX, MERIT, OF_MAP, OF_BATTLEFIELD
# What quests ask for. Features call advance() with these, or reach() for what is had rather than done. The table of ways (QuestJump) says
# where a player goes for each.
BATTLES, ARENA, FRIENDS, GENERAL_SHOP, RECRUITING, LINE = range(1, 7)
GUILDS, PEERLESS, GUILD_CITY, WAR, SCORE_MATCH, WEAPONS = range(7, 13)
TREASURES, FAMOUS = 20, 22
TEACHING, OUTRANKED, STARS, MEMBERSHIP, GUILD_RAID, TOWNS, SCOUTING, BATTLEFIELD, TRIALS, MAP, CONQUESTS, STAGES = range(24, 36)
# What only the chronicle and the terrace ask for
REFINING, DONATIONS, STARS_WON, FEEDING, BEASTS, WHEELS, DICE, GUILD_WAR = range(101, 109)
DONE_ALREADY = {BATTLES: 10, GUILDS: 10, GUILD_CITY: 10}           # today, so that some rewards wait
UNDER_WAY, REACHED, REWARDED = 1, 2, 3
ANOTHER = 10                                                       # gold, for another quest of the city
watchers = []   # what else hears of things done: rule(role, place, times)
thankful = []   # and of quests that were rewarded: rule(role, row)


def done_already(role):
    return {} if role.world.newcomers else {**DONE_ALREADY}


class Quests(Part):
    """What was done, by the place where it was done, the quests that have been rewarded, and how often the city's was changed."""

    def new(self, role):
        return {"today": done_already(role), "ever": {} if role.world.newcomers else {BATTLES: 10}, "rewarded": [], "changed": 0}

    def begin_day(self, role, now):
        now["today"] = done_already(role)
        now["rewarded"] = [row.key for row in rewarded(now) if row.type == MAIN]

    def tell(self, role, now):
        lists = {}
        for row in rows(now):
            lists.setdefault(row.type, []).append(describe(now, row))
        role.tell("GC_DAILY_QUEST_LIST", quests=lists.get(DAILY), bonuses=lists.get(DAILY_BOX))
        role.tell("GC_MAIN_QUEST_LIST", quests=lists.get(MAIN))
        role.tell("GC_WORLD_WAR_DAILY_QUEST_LIST", quests=lists.get(OF_COUNTRIES), bonuses=lists.get(COUNTRIES_BOX))
        tell_listed(role, now)
        for row in city_rows(now):
            role.tell("GC_GUILD_QUEST_UPDATE", quest=describe(now, row))

    def tell_change(self, role, before, now):
        for list, event in ((rows, "GC_QUEST_UPDATE"), (city_rows, "GC_GUILD_QUEST_UPDATE")):
            known = [describe(before, row) for row in list(before)]
            for row in list(now):
                if describe(now, row) not in known:
                    role.tell(event, quest=describe(now, row))
                    if row.type == MERIT:
                        tell_listed(role, now)


def tell_listed(role, quests):
    role.tell("GC_REFRE_DAILY_BASE_QUEST_LIST", quests=[describe(quests, row) for row in rows(quests) if row.type in LISTED_TOGETHER])


def rows(quests):
    """The quests that a role knows of."""
    done = {0, *quests["rewarded"]}
    return [row for row in tables.Quest_QuestTemplateVO.values() if row.type not in (CITY, *CITY_STEPS) and row.preQuest in done]


def city_rows(quests):
    """Those of the guild's city come one by one: one of the day, and the next step of one that changes daily."""
    for type in (CITY, CITY_STEPS[today() % len(CITY_STEPS)]):
        all = [row for row in tables.Quest_QuestTemplateVO.values() if row.type == type]
        if type == CITY:
            first = quests.get("changed", 0) % len(all)  # a role from before has none
            all = all[first:] + all[:first]
        yield next((row for row in all if row.key not in quests["rewarded"]), all[-1])


def describe(quests, row):
    if row.type in BOXES:
        count = points(quests, BOXES[row.type])
    else:
        count = quests["ever" if row.type == MAIN else "today"].get(row.targetType, 0)
    status = REWARDED if row.key in quests["rewarded"] else REACHED if count >= row.targetParams else UNDER_WAY
    return {"questID": row.key, "status": status, "currentCount": count}


def points(quests, type):
    return sum(row.score for row in rewarded(quests) if row.type == type)


def rewarded(quests):
    """Those that the game still has."""
    return [tables.Quest_QuestTemplateVO[quest] for quest in quests["rewarded"] if quest in tables.Quest_QuestTemplateVO]


def advance(role, place, times=1):
    """The player has done something that quests ask for."""
    for counts in (role.quests["today"], role.quests["ever"]):
        counts[place] = counts.get(place, 0) + times
    for rule in watchers:
        rule(role, place, times)


def reach(role, place, count):
    """The player has so many, or has come so far. The most counts."""
    role.quests["ever"][place] = max(role.quests["ever"].get(place, 0), count)


@answer("CG_GET_QUEST_BONUS")
def reward(role, ask):
    row = next((row for row in (*rows(role.quests), *city_rows(role.quests)) if row.key == ask.questId), None)
    if not row or describe(role.quests, row)["status"] != REACHED:
        raise Refusal("You are not there yet.")
    role.quests["rewarded"].append(row.key)
    role.give(row.bonuses("bonuses"))
    for rule in thankful:
        rule(role, row)


@answer("CG_RECEIVE_GUILD_QUEST_BONUS")
def reward_step(role, ask):
    reward(role, SimpleNamespace(questId=[*city_rows(role.quests)][1].key))


@answer("CG_REFRESH_GUILD_NORQUEST")
def change_quest(role, ask):
    role.pay([Bonus(CURRENCY, GOLD, ANOTHER)])
    role.quests["changed"] += 1
