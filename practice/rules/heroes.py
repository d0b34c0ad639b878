"""A role's heroes, who stands in the line, and how strong they are."""
import sys

import wire
from game import HERO, ITEM, Bonus, Goods, Part, Refusal, tables
from rules.role import LEVEL, OWN

COLUMNS = range(1, 7)
NAME, POWER = 502, 512  # texts that the client knows by these keys
OF_A_HERO = 2           # the kind of role whose properties these are
HERO_LEVEL, QUALITY, ATTACK, HEALTH, DEFENCE, MAGIC_DEFENCE = 604, 616, 301, 303, 304, 305
IN_LINE, FREE = 1, 3
FIRST = 1 << 60         # number of a role's first hero: the client has such numbers as texts
MOST = 300              # that a role has
LATER_FORM = 100_000    # is added to a hero's template when he rises
KEEPSAKES = 5           # the part of a hero's keepsakes that a second visit brings
START = {61001: 112, 62005: 120, 63004: 115, 64006: 122, 61009: 129, 62003: 60, 61006: 40, 64002: 14, 63008: 106, 62010: 95,
         64007: 80, 62002: 130}  # levels
# A fight knows only attack and health, so each share of something else counts as one of them
COUNTS_AS = dict.fromkeys(("306+", "308+", "310+"), "301*") | dict.fromkeys(("307+", "309+", "311+"), "303*")
GROWTH = range(641, 654)  # numbers that grow with each hero by itself: stars, levels and realms
settlers = []             # rules that work out what strengthens all heroes of a role


class Heroes(Part):
    """{number of the hero: what it is}. Numbers go up; the first hero is the player's own."""

    def new(self, role):
        heroes = {}
        add(heroes, role.about["hero"], role.properties[LEVEL])
        for template, level in ({} if role.world.newcomers else START).items():
            add(heroes, template, level)
        for column, hero in zip(COLUMNS, [*heroes.values()][:4]):
            hero["column"] = column
        return heroes

    def tell(self, role, now):
        for heroes in wire.portions("HeroRecord", [describe(role, number, hero) for number, hero in now.items()]):
            role.tell("GC_HERO_LIST", heroCount=len(now), heros=heroes)
        role.tell("GC_BATTLE_COLUMN_LIST", battleColumnList=line_up(now))
        tell_texts(role)

    def tell_change(self, role, before, now):
        for number in before.keys() - now.keys():
            role.tell("GC_HERO_DELETE", heroUUID=number)
        for number, hero in now.items():
            if number not in before:
                role.tell("GC_HERO_ADD", hero=describe(role, number, hero))
            elif properties(before[number]) != properties(hero):
                role.tell("GC_PROPERTY_CHANGED_NUMBER", roleType=OF_A_HERO, roleUUID=number, properties=properties(hero))
        if line_up(before) != line_up(now):
            role.tell("GC_BATTLE_COLUMN_LIST", battleColumnList=line_up(now))
        role.tell("GC_HERO_SNAP_FINISH")
        tell_texts(role)

    def wake(self, role, now):
        """Heroes whom the game no longer has are gone, also those of others: rankings weigh all players."""
        for heroes in [one.heroes for one in role.world.all()]:
            for number in [number for number, hero in heroes.items() if hero["template"] not in tables.Hero_HeroTemplateVO]:
                del heroes[number]
        for settle in settlers:
            try:
                settle(role)
            except (LookupError, AttributeError, Refusal) as fault:  # the game no longer has something that the role has
                print(f"{settle.__module__} gives {role.name} what it gave before: {fault!r}", file=sys.stderr, flush=True)

    def rise(self, role, now):
        next(iter(now.values()))["level"] = role.properties[LEVEL]


def add(heroes, template, level=1):
    first = next(iter(heroes.values()), {})
    heroes[max(heroes, default=FIRST) + 1] = {"template": template, "level": level, "exp": 0, "column": 0,
                                              "shared": dict(first.get("shared", {}))}


def describe(role, number, hero):
    row = tables.Hero_HeroTemplateVO[hero["template"]]
    return {"heroUUID": number, "leader": number == min(role.heroes), "battleState": IN_LINE if hero["column"] else FREE,
            "battleIndex": hero["column"], "heroTempID": hero["template"], "quality": row.heroQuality, "rebornFlag": hero["level"] > 1,
            "intProperties": properties(hero), "skillInfo": [{"skillId": row.attackSkillId, "state": 1}], "fateInfo": [{}]}


def properties(hero):
    quality, level = tables.Hero_HeroTemplateVO[hero["template"]].heroQuality, hero["level"]
    strength = (quality + 2) * (level + 5)
    values = {HERO_LEVEL: level, QUALITY: quality, ATTACK: 4 * strength, HEALTH: 30 * strength, DEFENCE: 2 * strength,
              MAGIC_DEFENCE: 2 * strength}
    for source in (*hero.get("gains", {}).values(), *hero.get("shared", {}).values()):
        for key in values.keys() & {int(key[:-1]) for key in source if key[:-1].isdigit()}:
            values[key] = int(values[key] * (1 + source.get(f"{key}*", 0)) + source.get(f"{key}+", 0))
    values |= {key: hero.get("growth", {}).get(key, 0) for key in GROWTH}
    return [{"key": key, "value": value} for key, value in values.items()]


def gain(hero, source, *amends):
    """What a source, such as a weapon, gives to a hero from now on, as Row.amends() has it. Power rises with it."""
    hero.setdefault("gains", {})[source] = total(amends)


def gain_all(role, source, *amends):
    """The same for all heroes, also for those who come later."""
    for hero in role.heroes.values():
        hero.setdefault("shared", {})[source] = total(amends)


def settler(rule):
    """Marks a rule(role) that calls gain() or gain_all(). It also comes at each login: what the role has had for long may be worth
    something else by now."""
    settlers.append(rule)
    return rule


def total(amends):
    all = {}
    for key, value in (pair for each in amends for pair in each.items()):
        key = COUNTS_AS.get(key, key)
        all[key] = all.get(key, 0) + value
    return all


def line_up(heroes):
    there = {hero["column"]: (number, hero) for number, hero in heroes.items()}
    line = []
    for column in COLUMNS:
        number, hero = there.get(column, (0, {}))
        line.append({"index": column, "heroUuid": number, "equipUuids": [""] * 6, "assistantHeors": [0] * 8,
                     "assistantPet": hero.get("advisor", 0), "godWeaponUuid": hero.get("weapon"), "assistantBeastIds": [hero.get("beast", 0)]})
    return line


def power(heroes):
    return sum(sum(one["value"] for one in properties(hero) if one["key"] not in GROWTH) for hero in heroes.values() if hero["column"])


def tell_texts(role):
    role.tell("GC_PROPERTY_CHANGED_STRING", roleType=OWN, roleUUID=role.id, properties=[
        {"key": NAME, "value": role.name}, {"key": POWER, "value": f"{power(role.heroes):X}"}])


class Hero(Goods, kind=HERO):
    def add(self, role, id, count):
        """Who is there already leaves some keepsakes instead."""
        new = all(one["template"] % LATER_FORM != id for one in role.heroes.values())
        if new:
            join(role, id, 1)
        keepsakes = int(tables.Item_ItemTemplateVO[id].composeNeedCount) // KEEPSAKES * (count - new)
        return [Bonus(HERO, id, 1)] * new + (role.add([Bonus(ITEM, id, keepsakes)]) if keepsakes else [])


def join(role, template, count):
    if len(role.heroes) + count > MOST:
        raise Refusal(f"Nobody can feed more than {MOST} heroes. Bid some of them farewell first.")
    for _ in range(count):
        add(role.heroes, template)


def learn(role, hero, exp):
    """Heroes learn until they are as good as the player."""
    hero["exp"] += exp
    while hero["level"] < role.properties[LEVEL]:
        needed = exp_to_next(hero, hero["level"])
        if hero["exp"] < needed:
            return
        hero["exp"] -= needed
        hero["level"] += 1
    hero["exp"] = 0


def learn_in_fight(role, exp):
    """All who stand in the line."""
    for hero in role.heroes.values():
        if hero["column"]:
            learn(role, hero, exp)


def can_learn(role, number):
    """So much experience."""
    hero = role.heroes.get(number)
    if not hero or hero["level"] >= role.properties[LEVEL]:
        raise Refusal("This hero cannot learn more before you do.")
    return sum(exp_to_next(hero, level) for level in range(hero["level"], role.properties[LEVEL])) - hero["exp"]


def exp_to_next(hero, level):
    quality = ("green", "blue", "purple", "orange", "red")[min(tables.Hero_HeroTemplateVO[hero["template"]].heroQuality, 5) - 1]
    return getattr(tables.Hero_HeroLevelUpTemplateVO[level], f"{quality}LevelUpExp")
