"""Camps in the guild's city: one for each member, which grows with merit, and what can be studied there."""
import time
from types import SimpleNamespace

from game import CURRENCY, GOLD, Bonus, Goods, Part, Refusal, answer, tables, today
from rules import quests, rankings
from rules.guilds import guild_of, in_guild
from rules.heroes import gain_all, settler
from rules.people import person

POSITION, POINTS = 494, 495  # numbers that the client knows by these keys; no camp: -1
PLACES = 36
NONE, WAITS, TAKEN = range(3)  # states of the reward for a level
LONGEST = 40                   # letters of a motto
MERIT = 16                     # a kind of reward
SPEECH, RESET, MISSED = 20, 20, 30  # gold
RESET_CLOCK, RESET_PAUSE = 6, 600   # the client knows it by this key; seconds


class GuildCamps(Part):
    """The role's merit, its motto, the levels that were rewarded, {skill: level}, when it may forget them, and a quest that it missed."""

    def new(self, role):
        merit = 0 if role.world.newcomers else 6000
        return {"merit": merit, "words": "The kettle is on.", "rewarded": rows_before(level_of(merit)), "reset": 0,
                "studied": {} if role.world.newcomers else {100: 2, 111: 1}, "missed": missed_yesterday()}

    def begin_day(self, role, now):
        now["missed"] = missed_yesterday()

    def arrive(self, role, now):
        role.properties.setdefault(POINTS, 0 if role.world.newcomers else 12)
        if POSITION not in role.properties:
            role.properties[POSITION] = -1
            if in_guild(role) and not role.world.newcomers:
                role.properties[POSITION] = next(place for place in range(PLACES) if place not in camps(role))

    def tell(self, role, now):
        role.tell("GC_OPEN_GUILD_CITY_BONUS_BACK_PANEL", templateId=now["missed"], costMoney=MISSED)
        role.tell("GC_CD_INFO_LIST", cdInfos=[{"key": RESET_CLOCK, "value": now["reset"]}])


def missed_yesterday():
    type = quests.CITY_STEPS[(today() - 1) % len(quests.CITY_STEPS)]
    return next(row.key for row in tables.Quest_QuestTemplateVO.values() if row.type == type)


class Merit(Goods, kind=MERIT):
    def count(self, role, id):
        return role.guildcamps["merit"]

    def add(self, role, id, count):
        role.guildcamps["merit"] += int(count)


rankings.values["CG_CROSS_GENERAL_RANK_LIST", 3] = lambda role: role.guildcamps["merit"]


def grown(merit):
    """The row that so much merit reaches, and what is left for the next."""
    for key, row in tables.AllianceCity_GuildCityCampLevelTemplateVO.items():
        if merit < row.needMerit:
            break
        merit -= int(row.needMerit)
    return key, merit


def level_of(merit):
    return grown(merit)[0]


def rows_before(level):
    return [key for key in tables.AllianceCity_GuildCityCampLevelTemplateVO if key < level]


def camps(role):
    """{place: member}. Those who are made up live there, too."""
    members = [number for number in guild_of(role)["members"] if number != role.id]
    there = {place: number for place, number in enumerate(members[:PLACES // 2])}
    real = {one.properties.get(POSITION, -1): one.id for one in map(role.world.load, members) if one}
    return there | real | {role.properties[POSITION]: role.id}


def describe(role, place, number):
    own = role.world.load(number)
    camp = own.guildcamps if own else {"merit": 40 * place ** 2, "words": "Hello!"}
    return {"position": place, "charId": number, "charName": person(role.world, number)["name"], "campTemplateId": level_of(camp["merit"]),
            "words": camp["words"], "extraInfo": {"quality": person(role.world, number)["quality"]}}


@answer("CG_REQUEST_GUILD_CAMP_LIST")
def show_camps(role, ask):
    role.tell("GC_REQUEST_GUILD_CAMP_LIST", guildCampInfos=[describe(role, *one) for one in camps(role).items() if one[0] >= 0])


@answer("CG_OWNER_GUILD_CAMP")
def pitch(role, ask):
    if ask.position not in range(PLACES) or ask.position in camps(role) or role.properties[POSITION] >= 0:
        raise Refusal("You cannot camp there.")
    role.properties[POSITION] = ask.position
    show_camps(role, None)


@answer("CG_OPEN_GUILD_CAMP_PANEL")
def open_camp(role, ask):
    if ask.position < 0:  # the client asks for the role's own camp, which there isn't
        return role.tell("GC_LOGIC_OPERATE_FAIL")
    number = camps(role).get(ask.position, 0)
    if not number:
        raise Refusal("Nobody camps there.")
    level, state = next_reward(role) if number == role.id else (0, NONE)
    role.tell("GC_OPEN_GUILD_CAMP_PANEL", position=ask.position, words=describe(role, ask.position, number)["words"],
              currMerit=grown(role.guildcamps["merit"])[1], self=number == role.id, owner=person(role.world, number),
              currBonusLevelTemplateId=level, bonsuStatus=state)


def next_reward(role):
    """Levels are rewarded one after the other."""
    reached, rewarded = level_of(role.guildcamps["merit"]), role.guildcamps["rewarded"]
    left = [key for key in tables.AllianceCity_GuildCityCampLevelTemplateVO if key not in rewarded]
    return (left[0], WAITS if left[0] <= reached else NONE) if left else (reached, TAKEN)


@answer("CG_UPDATE_GUILD_CAMP_WORDS")
def change_words(role, ask):
    if len(ask.words.strip()) > LONGEST:
        raise Refusal(f"A motto has up to {LONGEST} letters.")
    role.pay([Bonus(CURRENCY, GOLD, SPEECH)])
    role.guildcamps["words"] = ask.words.strip()


@answer("CG_RECEIVE_GUILD_CAMP_LEVEL_BONUS")
def draw(role, ask):
    level, state = next_reward(role)
    if state != WAITS or role.properties[POSITION] < 0:
        raise Refusal("There is nothing to take.")
    role.guildcamps["rewarded"].append(level)
    role.properties[POINTS] += int(tables.AllianceCity_GuildCityCampLevelTemplateVO[level].skillPointBonus)
    open_camp(role, SimpleNamespace(position=role.properties[POSITION]))


# Skills

@settler
def settle(role):
    """What has been studied strengthens all heroes."""
    rows = tables.AllianceCity_GuildCitySkillTemplateVO
    gain_all(role, "camp skills", *(rows[skill * 10 + level].amends("attributes") for skill, level in role.guildcamps["studied"].items()))


def spent(role, tree):
    rows = tables.AllianceCity_GuildCitySkillTemplateVO
    return sum(rows[skill * 10 + step].costSkillPoint for skill, level in role.guildcamps["studied"].items() if skill // 100 == tree
               for step in range(1, level + 1))


@answer("CG_OPEN_SKILL_TREE_PANEL")
def show_skills(role, ask):
    trees = {1: []}  # a later one is open when it is told, or when enough is spent on the one before, which the client knows
    for skill, level in role.guildcamps["studied"].items():
        trees.setdefault(skill // 100, []).append({"skillTemplateId": skill, "currLevel": level})
    role.tell("GC_OPENED_SKILL_TREE", skillTrees=[{"treeTemplateId": tree, "skills": skills} for tree, skills in trees.items()])


@answer("CG_LEVEL_UP_SKILL")
def learn(role, ask):
    skills, trees = role.guildcamps["studied"], tables.AllianceCity_GuildCityTreeTemplateVO
    row = tables.AllianceCity_GuildCitySkillTemplateVO.get(ask.skillTemplateId * 10 + skills.get(ask.skillTemplateId, 0) + 1)
    if not row or row.preSkillId and skills.get(int(row.preSkillId) // 10, 0) < int(row.preSkillId) % 10:
        raise Refusal("You cannot learn that yet.")
    if row.treeId - 1 in trees and spent(role, row.treeId - 1) < trees[row.treeId - 1].needSkillPoint:
        raise Refusal("Learn more of what comes before it first.")
    if role.properties[POINTS] < row.costSkillPoint:
        raise Refusal("You have no points left.")
    role.properties[POINTS] -= int(row.costSkillPoint)
    skills[ask.skillTemplateId] = row.skilLevel
    settle(role)
    role.tell("GC_LEVEL_UP_SKILL", skillTemplateId=ask.skillTemplateId)


@answer("CG_RESET_SKILL_TREE")
def forget(role, ask):
    if time.time() < role.guildcamps["reset"]:
        raise Refusal("You have just done that.")
    role.guildcamps["reset"] = int(time.time()) + RESET_PAUSE
    role.pay([Bonus(CURRENCY, GOLD, RESET)])
    role.properties[POINTS] += int(sum(spent(role, tree) for tree in tables.AllianceCity_GuildCityTreeTemplateVO))
    role.guildcamps["studied"] = {}
    settle(role)
    show_skills(role, None)


@answer("CG_OPEN_GUILD_CITY_BONUS_BACK_PANEL")
def show_missed(role, ask):
    role.show("guildcamps")


@answer("CG_BONUS_BACK_GUILD_QUEST_BONUS")
def buy_missed(role, ask):
    quest = role.guildcamps["missed"]
    if not quest:
        raise Refusal("You have missed nothing.")
    role.pay([Bonus(CURRENCY, GOLD, MISSED)])
    role.guildcamps["missed"] = 0
    role.give(tables.Quest_QuestTemplateVO[quest].bonuses("bonuses"))
