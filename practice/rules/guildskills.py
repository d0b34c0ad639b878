"""Guild skills. Officers raise what the guild teaches, with its experience; members learn up to that, with their contribution."""
from game import CURRENCY, Bonus, Part, Refusal, Shared, answer, tables
from rules.guilds import guild_of, in_guild, members_here, movers, number_of
from rules.heroes import gain_all, settler
from rules.membership import is_led_by_player, officer_of
from rules.prayers import CONTRIBUTION


class Lessons(Shared):
    """{guild: {skill: the level up to which it teaches it}}"""

    def new(self, world):
        return {number: {1: 3, 3: 2, 5: 1} for number in world.guilds}


class Learnt(Part):
    """{skill: level}"""

    def begin_day(self, role, now):
        """Officers who are made up raise one skill a day, the cheapest. Members like them have brought the experience for it."""
        if not in_guild(role) or is_led_by_player(guild_of(role)):
            return
        lessons, city = lessons_of(role), guild_of(role)["city"]
        rows = [row for row in tables.Alliance_GuildSkillTemplateVO.values()
                if row.skillLevel == lessons.get(row.skillType, 0) + 1 and row.requireCityLevel <= city]
        if rows:
            open_level(role, min(rows, key=lambda row: row.openCost))


def row_of(skill, level):
    row = next((row for row in tables.Alliance_GuildSkillTemplateVO.values() if (row.skillType, row.skillLevel) == (skill, level)), None)
    if not row:
        raise Refusal("There is no higher level.")
    return row


@settler
def settle(role):
    """What the role has learnt works as far as its guild teaches it."""
    taught = role.world.lessons.get(number_of(role), {})
    levels = {skill: min(level, taught.get(skill, 0)) for skill, level in role.learnt.items()}
    gain_all(role, "guild skills", *(row.amends("baseAttributes") for row in tables.Alliance_GuildSkillTemplateVO.values()
                                     if row.skillLevel == levels.get(row.skillType)))


movers.append(settle)


def lessons_of(role):
    guild_of(role)
    return role.world.lessons.get(number_of(role), {})


@answer("CG_GUILD_SKILLS")
def show_skills(role, ask):
    role.tell("GC_GUILD_SKILLS", guildLevels=describe(lessons_of(role)), playerLevels=describe(role.learnt))


def describe(levels):
    return [{"skillId": skill, "level": level} for skill, level in levels.items()]


@answer("CG_GUILD_SKILL_UPDATE")
def raise_skill(role, ask):
    (teach if ask.guildOrPlayer else learn)(role, ask.skillId)


def teach(role, skill):
    guild, row = officer_of(role), row_of(skill, lessons_of(role).get(skill, 0) + 1)
    if guild["city"] < row.requireCityLevel or guild["exp"] < row.openCost:
        raise Refusal("Your guild can't do that yet.")
    guild["exp"] -= row.openCost
    open_level(role, row)


def open_level(role, row):
    guild = guild_of(role)
    role.world.lessons[number_of(role)] = lessons_of(role) | {row.skillType: row.skillLevel}
    for member in filter(None, map(role.world.load, guild["members"])):
        settle(member)
    for member in members_here(guild, role.world):
        tell_level(member, True, row.skillType, row.skillLevel)


def learn(role, skill):
    level = role.learnt.get(skill, 0) + 1
    if level > lessons_of(role).get(skill, 0):
        raise Refusal("Your guild doesn't teach that.")
    role.pay([Bonus(CURRENCY, CONTRIBUTION, row_of(skill, level).learnCost)])
    role.learnt[skill] = level
    settle(role)
    tell_level(role, False, skill, level)


def tell_level(role, is_guild, skill, level):
    role.tell("GC_GUILD_SKILL_UPDATE", guildOrPlayer=is_guild, guildSkill={"skillId": skill, "level": level})
