"""How lively the guild is: the points that its members earn with its daily quests. Who has opened a chest may draw a reward."""
import time

from game import CURRENCY, Bonus, Part, Refusal, Shared, answer, text
from rules.guilds import guild_of, in_guild, number_of
from rules.people import FIRST, NAMES, made_up
from rules.quests import GUILD, points, thankful

STATUS = 491                 # property: may the role draw?
NOT_YET, READY, DRAWN = range(3)
NEEDED = 10                  # points of the day for a draw
OTHERS = 60                  # points that the others bring, for each member
MEDALS, REWARDS = 500, 20    # a day
DRAW = Bonus(CURRENCY, 25, MEDALS // REWARDS)
KEPT = 20


class Lottery(Shared):
    """{guild: what its members have drawn today, the oldest first}. Some have done so before the role came."""

    def new(self, world):
        return {number: [drawn(made_up(one)["name"]) for one in guild["members"] if one in range(FIRST, FIRST + len(NAMES))][:3]
                for number, guild in world.guilds.items()}


def drawn(name):
    return f"{name} has drawn {DRAW.bonusCount} medals."


class GuildLife(Part):
    def new(self, role):
        role.properties.setdefault(STATUS, NOT_YET)
        return {}

    def begin_day(self, role, now):
        role.properties[STATUS] = NOT_YET

    def tell(self, role, now):
        if in_guild(role):
            tell_points(role)


def tell_points(role):
    own = points(role.quests, GUILD)
    role.tell("GC_UPDATE_GUILD_ACT", currSelfAct=own, guildAct=own + OTHERS * len(guild_of(role)["members"]))


@thankful.append
def enliven(role, row):
    if row.type == GUILD and in_guild(role):
        tell_points(role)
        if role.properties[STATUS] == NOT_YET and points(role.quests, GUILD) >= NEEDED:
            role.properties[STATUS] = READY


@answer("CG_OPEN_GUILD_ACT_BONUS_PANEL")
def show_lottery(role, ask):
    guild_of(role)
    logs = role.world.lottery.get(number_of(role), [])
    role.tell("GC_OPEN_GUILD_ACT_BONUS_PANEL", leftGuildMedal=MEDALS - DRAW.bonusCount * len(logs), leftTime=86400 - int(time.time()) % 86400,
              receiveBonusCount=len(logs), maxCount=REWARDS, logs=[text(words) | {"extraInfo": {"1": words}} for words in logs])


@answer("CG_RANDOM_GUILD_ACT_BONUS")
def draw(role, ask):
    if role.properties[STATUS] != READY:
        raise Refusal("You cannot draw now.")
    role.properties[STATUS] = DRAWN
    logs = role.world.lottery.get(number_of(role), [])
    role.world.lottery[number_of(role)] = [*logs, drawn(role.name)][-KEPT:]
    show_lottery(role, ask)
    role.give([DRAW])
