"""The guild's cave: a week of monsters and prayers, which all members share. Then it is closed for a day, and begins anew."""
import random

from game import CURRENCY, GOLD, Bonus, Part, Refusal, Shared, answer, tables, times, today
from rules import battles, counters
from rules.guilds import guild_of, in_guild, number_of
from rules.people import FIRST, person
from rules.rankings import guild_values, values

DAYS, MONSTERS, PRAYER_DAYS = range(1, 8), range(1, 7), (3, 6)
BEGINNING = 4                             # the day on which a new world finds the cave, so that there is something of all
ALMOST = 30                               # what a guild then lacks on it
SAID, PRAYER, MOST_PRAYERS = 1850, 100, 3  # prayers of others, what one adds, and how many a member may say
ATTACKS, PRAYERS, PURCHASES = range(72, 75)  # counters; that of prayers has only their prices
NOT_CHOSEN, ALL = 255, -1
QUEST_READY = 12                          # the red point
counters.MOST |= {ATTACKS: 10, PURCHASES: 9}


class Caves(Shared):
    """The day on which the cave has opened, and {guild: what it has done there}."""

    def new(self, world):
        return {"opened": today() - BEGINNING + 1, "guilds": {}}

    def tell_change(self, role, before, now):
        own = number_of(role)
        if now["guilds"].get(own) != before["guilds"].get(own):
            tell_panel(role)


class Cave(Part):
    """What the role has done in the cave that opened on that day. Lists have an entry for each day."""

    def new(self, role):
        return {"opened": 0, "today": 0, "quests": []} | untouched()

    def begin_day(self, role, now):
        now.update(today=0, quests=[])
        follow(role)

    def tell(self, role, now):
        if in_guild(role):
            day = min(day_of(role.world), len(DAYS))
            role.tell("GC_GUILD_CAVE_STATUS", day=day, status=is_open(role.world), nextStatusTime=closing(role.world))
            tell_panel(role)
            self.tell_change(role, now, now)

    def tell_change(self, role, before, now):
        role.tell("GC_GUILD_CAVE_SELF_INFO", selfScore=now["score"], attackTimes=now["attacks"], processBonus=now["boxes"],
                  bonusMask=now["bonuses"], attackMask=now["beaten"])
        role.tell("GC_UPDATE_GUILD_RED_POINT", pointIndex=QUEST_READY, hasPoint=bool(due_quests(now)))


def untouched():
    return {"score": 0, "attacks": 0, "boxes": 0, **{list: [0] * len(DAYS) for list in ("bonuses", "beaten", "prayers")}}


def day_of(world):
    """From 1 on, and 8 when it is closed."""
    return today() - world.caves["opened"] + 1


def is_open(world):
    return day_of(world) in DAYS


def closing(world):
    return (world.caves["opened"] + len(DAYS)) * 86400 - 8 * 3600


def follow(role):
    """The next cave begins for all, and for this role."""
    caves = role.world.caves
    if day_of(role.world) > len(DAYS) + 1:
        caves.update(opened=today(), guilds={})
    if role.cave["opened"] != caves["opened"]:
        role.cave.update(untouched(), opened=caves["opened"])


# What a guild has done

def mark(day):
    return int(tables.AllianceCave_GuildCaveLevelTemplateVO[day].process)


def done_by_others(world):
    """Those who are made up have done all that belongs to the days before, and most of this one."""
    day = min(day_of(world), len(DAYS))
    return {
        "process": [mark(each) if each < day else mark(each) - ALMOST if each == day else 0 for each in DAYS],
        "fights": [[(8 - place) * 5 if each <= day else 0 for place in MONSTERS] for each in DAYS],
        "prayers": [SAID if each in PRAYER_DAYS and each < day else 0 for each in DAYS]}


def cave_of(world, guild):
    others, own = done_by_others(world), world.caves["guilds"].get(guild)
    if not own:
        return others
    fights = [[*map(max, *pair)] for pair in zip(own["fights"], others["fights"])]
    return {"process": [*map(max, own["process"], others["process"])], "fights": fights, "prayers": [*map(max, own["prayers"], others["prayers"])]}


def own_cave(role):
    """To be changed."""
    guild_of(role)
    follow(role)
    number = number_of(role)
    role.world.caves["guilds"][number] = cave_of(role.world, number)
    return role.world.caves["guilds"][number]


def last_day(world, cave):
    """The guild gets to the next one when it has done enough on the day before."""
    day = 1
    while day < min(day_of(world), len(DAYS)) and cave["process"][day - 1] >= mark(day):
        day += 1
    return day


def score_of(world, guild):
    return sum(cave_of(world, guild)["process"]) * (100 + guild * 37 % 60) // 100  # some are better than others


values["CG_CROSS_GROUP_RANK_LIST", 2] = lambda role: role.cave["score"]
guild_values[1] = score_of


def tell_panel(role):
    cave = cave_of(role.world, number_of(role))
    role.tell("GC_GUILD_CAVE_PANEL", guildScore=score_of(role.world, number_of(role)), finishTime=closing(role.world), levels=[
        {"openDay": day, "attackCounts": cave["fights"][day - 1], "process": cave["process"][day - 1]}
        for day in range(1, last_day(role.world, cave) + 1)])


@answer("CG_GUILD_CAVE_PANEL")
def show(role, ask):
    own_cave(role)
    role.show("cave")


@answer("CG_GUILD_CAVE_MEMBER_SCORE")
def show_members(role, ask):
    members = [describe(role.world, number) for number in guild_of(role)["members"]]
    role.tell("GC_GUILD_CAVE_MEMBER_SCORE", guildMembers=sorted(members, key=lambda one: -one["selfScore"]))


def describe(world, number):
    own = world.load(number)
    attacks = own.cave["attacks"] if own else 5 + (number - FIRST) * 7 % 31
    return {"character": person(world, number), "attackTimes": attacks, "selfScore": own.cave["score"] if own else attacks * 40}


# Attacks

@answer("CG_GUILD_CAVE_ATTACK")
def attack(role, ask):
    cave, place = own_cave(role), ask.index + 1
    if not is_open(role.world) or ask.day not in range(1, last_day(role.world, cave) + 1) or place not in MONSTERS:
        raise Refusal("You cannot get there.")
    monster = ask.day * 100 + place
    if ask.quickTime > 0:
        if not role.cave["beaten"][ask.day - 1] >> ask.index & 1:
            raise Refusal("Beat it in a fight first.")
        counters.count(role, ATTACKS, ask.quickTime)
        win(role, monster, ask.quickTime)
        return role.tell("GC_GUILD_CAVE_QUICK_ATTACK_RESULT", day=ask.day, npcId=monster, times=ask.quickTime)
    counters.count(role, ATTACKS)
    army = int(tables.AllianceCave_GuildCaveNpcTemplateVO[monster].npcArmy)
    battles.start(role, battles.Kind.kGuildCave, battles.rival_army(role, army, 0.3 + place / 12), lambda won: end(role, monster, won))


def end(role, monster, won):
    battles.tell_result(role, battles.Kind.kGuildCave, won, win(role, monster) if won else ())


def win(role, monster, fights=1):
    day, place = divmod(monster, 100)
    row, cave, own = tables.AllianceCave_GuildCaveNpcTemplateVO[monster], own_cave(role), role.cave
    cave["process"][day - 1] += int(row.score) * fights
    cave["fights"][day - 1][place - 1] += fights
    own["score"] += int(row.score) * fights
    own["attacks"] += fights
    own["today"] += fights
    own["beaten"][day - 1] |= 1 << place - 1
    rewards = times(row.bonuses("bonuses"), fights)
    role.add(rewards)
    return rewards


@answer("CG_BUY_GUILD_CAVE_ATTACK_TIME")
def buy_attacks(role, ask):
    counters.buy(role, PURCHASES, ask.times)
    role.counters[ATTACKS] = role.counters.get(ATTACKS, 0) - ask.times


# Quests of the day

def due_quests(own):
    return [row for row in tables.AllianceCave_GuildCaveQuestTemplateVO.values() if row.times <= own["today"] and row.key not in own["quests"]]


@answer("CG_GUILD_CAVE_QUEST")
def show_quests(role, ask):
    role.tell("GC_GUILD_CAVE_QUEST", attackTimes=role.cave["today"], quests=role.cave["quests"])


@answer("CG_GET_GUILD_CAVE_QUEST")
def draw_quests(role, ask):
    due = [row for row in due_quests(role.cave) if ask.questId in (ALL, row.key)]
    if not due:
        raise Refusal("There is nothing to take.")
    role.cave["quests"] += [row.key for row in due]
    role.give([bonus for row in due for bonus in row.bonuses("bonuses")])
    show_quests(role, None)


# Rewards of the days

def check_reached(role, day):
    if day not in DAYS or own_cave(role)["process"][day - 1] < mark(day):
        raise Refusal("Your guild has not done enough on this day.")


@answer("CG_GUILD_CAVE_PROCESS_BONUS")
def open_box(role, ask):
    check_reached(role, ask.day)
    if role.cave["boxes"] >> ask.day & 1:
        raise Refusal("You have taken it.")
    role.cave["boxes"] |= 1 << ask.day
    role.give(tables.AllianceCave_GuildCaveLevelTemplateVO[ask.day].bonuses("bonuses"))


def offers(day):
    return [row for row in tables.AllianceCave_GuildCaveChooseBonusTemplateVO.values() if row.day == day]


@answer("CG_GUILD_CAVE_VIEW_CHOOSE_BONUS")
def show_offers(role, ask):
    check_reached(role, ask.day)
    chosen = role.cave["bonuses"][ask.day - 1]
    role.tell("GC_GUILD_CAVE_VIEW_CHOOSE_BONUS", day=ask.day, bonuses=[row.key for row in offers(ask.day)],
              chooseIndex=chosen - 1 if chosen else NOT_CHOSEN)


@answer("CG_GUILD_CAVE_CHOOSE_BONUS")
def choose(role, ask):
    check_reached(role, ask.day)
    offered = offers(ask.day)
    if role.cave["bonuses"][ask.day - 1] or ask.index not in range(len(offered)):
        raise Refusal("You cannot take that.")
    role.cave["bonuses"][ask.day - 1] = ask.index + 1
    role.give(offered[ask.index].bonuses("bonuse"))
    show_offers(role, ask)


# Prayers

def check_prayers(role, day):
    if day not in PRAYER_DAYS:
        raise Refusal("Nobody prays on this day.")
    check_reached(role, day)


@answer("CG_GUILD_CAVE_VIEW_PRAY")
def show_prayers(role, ask):
    check_prayers(role, ask.day)
    role.tell("GC_GUILD_CAVE_VIEW_PRAY", day=ask.day, process=own_cave(role)["prayers"][ask.day - 1],
              prayTimes=role.cave["prayers"][ask.day - 1])


@answer("CG_GUILD_CAVE_PRAY")
def pray(role, ask):
    check_prayers(role, ask.day)
    said = role.cave["prayers"]
    if ask.times != 1 or said[ask.day - 1] >= MOST_PRAYERS or not is_open(role.world):
        raise Refusal("You have said all your prayers.")
    if said[ask.day - 1]:
        role.pay([Bonus(CURRENCY, GOLD, counters.price(PRAYERS, said[ask.day - 1]))])
    said[ask.day - 1] += 1
    own_cave(role)["prayers"][ask.day - 1] += PRAYER
    rows = [row for row in tables.AllianceCave_GuildCavePrayTemplateVO.values() if row.day == ask.day]
    role.give(random.choices(rows, [row.ratio for row in rows])[0].bonuses("bonuse"))
    show_prayers(role, ask)


@answer("CG_GUILD_CAVE_PRAY_BONUS")
def open_prayer_box(role, ask):
    check_prayers(role, ask.day)
    row = tables.AllianceCave_GuildCavePrayProcessTemplateVO.get(ask.day * 100 + ask.index + 1)
    taken = role.cave["bonuses"]
    if not row or own_cave(role)["prayers"][ask.day - 1] < row.process or taken[ask.day - 1] >> ask.index & 1:
        raise Refusal("You cannot take this box.")
    taken[ask.day - 1] |= 1 << ask.index
    role.give(row.bonuses("bonuse"))
