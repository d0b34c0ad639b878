"""Camps in the guild's city: one for each member, which grows with merit, and what can be studied there."""
from game import Part, Refusal, answer, tables
from rules import quests
from rules.guilds import guild_of
from rules.people import person

POSITION, POINTS = 494, 495  # numbers that the client knows by these keys; no camp: -1
PLACES = 36
NONE, WAITS, TAKEN = range(3)  # states of the reward for a level
LONGEST = 40                   # letters of a motto


class GuildCamps(Part):
    """The role's merit, its motto, the levels that were rewarded, and {skill: level}."""

    def new(self, role):
        return {"merit": 6000, "words": "The kettle is on.", "rewarded": [], "skills": {}}

    def arrive(self, role, now):
        role.properties.setdefault(POSITION, -1)
        role.properties.setdefault(POINTS, 5)

    def tell(self, role, now):
        role.tell("GC_OPEN_GUILD_CITY_BONUS_BACK_PANEL")


def earn(role, row):
    """The count of the first reward of such quests is merit."""
    role.guildcamps["merit"] += int(row.bonuses("bonuses")[0].bonusCount)


for type in (quests.CITY, quests.MERIT, *quests.CITY_STEPS):
    quests.listeners[type] = earn


def level_of(merit):
    """The row that so much merit reaches."""
    spent = 0
    for key, row in tables.AllianceCity_GuildCityCampLevelTemplateVO.items():
        spent += row.needMerit
        if spent > merit:
            return key
    return key


def camps(role):
    """{place: member}. Those who are made up live there, too."""
    members = [number for number in guild_of(role)["members"] if number != role.id]
    there = {place: number for place, number in enumerate(members[:PLACES // 2])}
    real = {one.properties.get(POSITION, -1): one.id for one in map(role.world.load, members) if one}
    return there | real | {role.properties[POSITION]: role.id}


def describe(role, place, number):
    own = role.world.load(number)
    camp = own.guildcamps if own else {"merit": 60 * place, "words": "Hello!"}
    return {"position": place, "charId": number, "charName": person(role.world, number)["name"], "campTemplateId": level_of(camp["merit"]),
            "words": camp["words"]}


@answer("CG_REQUEST_GUILD_CAMP_LIST")
def show_camps(role, ask):
    role.tell("GC_REQUEST_GUILD_CAMP_LIST", guildCampInfos=[describe(role, *one) for one in camps(role).items() if one[0] >= 0])


@answer("CG_OWNER_GUILD_CAMP")
def settle(role, ask):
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
    camp = describe(role, ask.position, number)
    level, own = camp["campTemplateId"], role.guildcamps
    state = NONE if number != role.id else TAKEN if level in own["rewarded"] else WAITS
    role.tell("GC_OPEN_GUILD_CAMP_PANEL", position=ask.position, words=camp["words"], currMerit=own["merit"], self=number == role.id,
              owner=person(role.world, number), currBonusLevelTemplateId=level, bonsuStatus=state)


@answer("CG_UPDATE_GUILD_CAMP_WORDS")
def change_words(role, ask):
    if not 1 <= len(ask.words.strip()) <= LONGEST:
        raise Refusal(f"A motto has up to {LONGEST} letters.")
    role.guildcamps["words"] = ask.words.strip()


@answer("CG_RECEIVE_GUILD_CAMP_LEVEL_BONUS")
def draw(role, ask):
    own, level = role.guildcamps, level_of(role.guildcamps["merit"])
    if level in own["rewarded"] or role.properties[POSITION] < 0:
        raise Refusal("There is nothing to take.")
    own["rewarded"].append(level)
    role.properties[POINTS] += int(tables.AllianceCity_GuildCityCampLevelTemplateVO[level].skillPointBonus)


# Skills

def spent(role, tree):
    rows = tables.AllianceCity_GuildCitySkillTemplateVO
    return sum(rows[skill * 10 + step].costSkillPoint for skill, level in role.guildcamps["skills"].items() if skill // 100 == tree
               for step in range(1, level + 1))


@answer("CG_OPEN_SKILL_TREE_PANEL")
def show_skills(role, ask):
    role.tell("GC_OPENED_SKILL_TREE", skillTrees=[
        {"treeTemplateId": tree, "skills": [{"skillTemplateId": skill, "currLevel": level}
                                            for skill, level in role.guildcamps["skills"].items() if skill // 100 == tree]}
        for tree in tables.AllianceCity_GuildCityTreeTemplateVO])


@answer("CG_LEVEL_UP_SKILL")
def learn(role, ask):
    skills, trees = role.guildcamps["skills"], tables.AllianceCity_GuildCityTreeTemplateVO
    row = tables.AllianceCity_GuildCitySkillTemplateVO.get(ask.skillTemplateId * 10 + skills.get(ask.skillTemplateId, 0) + 1)
    if not row or row.preSkillId and skills.get(int(row.preSkillId) // 10, 0) < int(row.preSkillId) % 10:
        raise Refusal("You cannot learn that yet.")
    if row.treeId - 1 in trees and spent(role, row.treeId - 1) < trees[row.treeId - 1].needSkillPoint:
        raise Refusal("Learn more of what comes before it first.")
    if role.properties[POINTS] < row.costSkillPoint:
        raise Refusal("You have no points left.")
    role.properties[POINTS] -= int(row.costSkillPoint)
    skills[ask.skillTemplateId] = row.skilLevel
    role.tell("GC_LEVEL_UP_SKILL", skillTemplateId=ask.skillTemplateId)


@answer("CG_RESET_SKILL_TREE")
def forget(role, ask):
    role.properties[POINTS] += int(sum(spent(role, tree) for tree in tables.AllianceCity_GuildCityTreeTemplateVO))
    role.guildcamps["skills"] = {}
    show_skills(role, None)


@answer("CG_OPEN_GUILD_CITY_BONUS_BACK_PANEL")
def show_missed(role, ask):
    role.tell("GC_OPEN_GUILD_CITY_BONUS_BACK_PANEL")
