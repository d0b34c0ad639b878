"""What red heroes grow into: stars of dark gold, collected souls, sublimation, and the ranks beyond. Each is a number of the hero."""
from game import CURRENCY, ITEM, Bonus, Part, Refusal, answer, tables
from rules.heroes import gain

STAR, SOUL, SOUL_EXP, SUBLIME = range(641, 645)
HERO_SOUL = 13                        # currency
BATCH, SOULS = 5, {5: 50, 4: 35}      # how many keepsakes go at a time, and their worth by quality; hero souls are worth 1
LEADER, OTHERS, STEPS = 100, 200, 10  # first keys of sublimation, before step 1; levels of a realm
BURNING_SOUL = 94
# The ranks beyond dark gold, by what the client asks: level, realm, table, and what comes before its heroes' numbers
RANKS = {"CG_HERO_FLY_UP_COLORED_GOLD": (646, 647, "Hero_HeroFlyUpColoredTemplateVO", 17, "effects"),
         "CG_HERO_BACK_TO_NATURE_UP_GILD_GOLD": (648, 649, "Hero_HeroBackToNatureUpGildGoldTemplateVO", 18, "effects"),
         "CG_HERO_COAGULATION_UP_META_GOLD": (650, 651, "Hero_HeroCoagulationUpMetaGoldTemplateVO", 19, "effects")}


class HeroGrowth(Part):
    things = {61001: 300, 62002: 300, 70: 200, BURNING_SOUL: 300}


def find(role, number):
    if number not in role.heroes:
        raise Refusal("You do not have this hero.")
    hero = role.heroes[number]
    return hero, hero.setdefault("growth", {})


@answer("CG_HERO_DARK_GOLD_UPGRADE_STAR")
@answer("CG_HERO_UPGRADE_DARK_GOLD_STAR")
def add_star(role, ask):
    hero, growth = find(role, ask.heroId)
    stars, first = tables.Hero_HeroDarkGoldStarTemplateVO, dark_form(hero) * 10
    star = growth.get(STAR, 0)
    if first + star + 1 not in stars:
        raise Refusal("This hero cannot grow further.")
    role.pay(stars[first + star].bonuses("costs"))
    growth[STAR] = star + 1
    gain(hero, "stars", stars[first + star + 1].amends("levelAttributes"))


def dark_form(hero):
    """0: there is none"""
    return hero["template"] if hero["template"] > 100_000 else int(tables.Hero_HeroTemplateVO[hero["template"]].darkGoldId)


def collect(hero, growth, exp):
    levels = tables.Hero_HeroDarkGoldSoulCollectTemplateVO
    level, exp = growth.get(SOUL, 0), growth.get(SOUL_EXP, 0) + exp
    while 101 + level in levels and exp >= levels[100 + level].needExp and levels[101 + level].zoomLevel <= growth.get(STAR, 0):
        exp -= int(levels[100 + level].needExp)
        level += 1
    growth.update({SOUL: level, SOUL_EXP: exp})
    gain(hero, "souls", levels[100 + level].amends("levelAttributes"))


@answer("CG_HERO_DARK_GOLD_SOUL_COLLECT")
def collect_souls(role, ask):
    hero, growth = find(role, ask.heroId)
    if len(ask.itemTemplateIds) != len(ask.useCount) or min(ask.useCount, default=0) < 1:
        raise Refusal("Choose what it is to grow from.")
    exp = 0
    for item, count in zip(ask.itemTemplateIds, ask.useCount):
        row = tables.Item_ItemTemplateVO.get(item)
        worth = 1 if item == HERO_SOUL else SOULS.get(row and row.quality, 0)
        if not worth:
            raise Refusal("Souls do not come from that.")
        role.pay([Bonus(CURRENCY if item == HERO_SOUL else ITEM, item, count)])
        exp += -(-count // BATCH) * worth
    collect(hero, growth, exp)


@answer("CG_HERO_DARK_GOLD_ONE_KEY_SOUL_COLLECT")
def collect_to_level(role, ask):
    """Hero souls pay for all of it."""
    hero, growth = find(role, ask.heroId)
    levels, level = tables.Hero_HeroDarkGoldSoulCollectTemplateVO, growth.get(SOUL, 0)
    if ask.targetLevel <= level or 100 + ask.targetLevel not in levels or levels[100 + ask.targetLevel].zoomLevel > growth.get(STAR, 0):
        raise Refusal("This hero's stars do not allow that.")
    exp = int(sum(levels[100 + step].needExp for step in range(level, ask.targetLevel))) - growth.get(SOUL_EXP, 0)
    role.pay([Bonus(CURRENCY, HERO_SOUL, BATCH * max(0, exp))])
    collect(hero, growth, exp)


@answer("CG_HERO_SUBLIME_UP_LEVEL")
def sublime(role, ask):
    hero, growth = find(role, ask.heroId)
    step = growth.get(SUBLIME, 0) + 1
    row = tables.Hero_HeroSublimeTemplateVO.get((LEADER if ask.heroId == min(role.heroes) else OTHERS) + step)
    if not row or hero["level"] < row.needLevel:
        raise Refusal("This hero cannot grow further yet.")
    role.pay([Bonus(ITEM, BURNING_SOUL, int(row.burningSoulCost))])
    growth[SUBLIME] = step
    gain(hero, "sublime", row.amends("attr"))


def rise(role, number, level, realm, table, form, column):
    """Ten levels make a realm. The key of a row: the hero's form, the realm and the level."""
    hero, growth = find(role, number)
    steps = growth.get(realm, 0) * STEPS + growth.get(level, 0)
    key = (form * 10_000 + hero["template"] % 10_000) * 100 + STEPS + steps
    row = getattr(tables, table).get(key)
    if not row:
        raise Refusal("This hero cannot grow further.")
    role.pay(row.bonuses("bonusInfo"))
    growth.update({realm: (steps + 1) // STEPS, level: (steps + 1) % STEPS})
    gain(hero, table, row.amends(column))


for request, rank in RANKS.items():
    answer(request)(lambda role, ask, rank=rank: rise(role, ask.heroId, *rank))
