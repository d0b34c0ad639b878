"""Fief cities: made of deeds, raised in three ways, and granted to heroes."""
from game import CURRENCY, GOLD, ITEM, SILVER, Bonus, Part, Refusal, answer, tables
from rules.heroes import gain, gain_all

NEW, CHANGED, GONE = 0, 1, 3  # what has happened to a city, as the client knows it
BUILDINGS = range(1, 5)
LAST_PROSPERITY = 5
REBIRTH = 200                 # gold


class Fiefs(Part):
    """{city: its level, prosperity, buildings and hero}"""

    things = {55001: 60, 55002: 50, 55003: 60, 55004: 40, 55101: 200, 55102: 200}

    def tell(self, role, now):
        role.tell("GC_CITY_KNAPSACK_INFO", knapsackBean=[describe(*one) for one in now.items()])

    def tell_change(self, role, before, now):
        for key in sorted({**before, **now}, key=lambda key: key in now and now[key]["hero"] != 0):  # who gets another city first loses his
            if before.get(key) != now.get(key):
                change = NEW if key not in before else CHANGED if key in now else GONE
                role.tell("GC_UPDATE_CITY_KNAPSACK_INFO", operationType=change, knapsackBean=describe(key, now.get(key) or before[key]))


def describe(key, city):
    return {"cityTemplateId": key, "cityLevel": city["level"], "cityProsperity": city["prosperity"], "heroUUID": city["hero"],
            "cityBuildingStrJson": city["buildings"]}


def city_of(role, key):
    if key not in role.fiefs:
        raise Refusal("You do not have this city.")
    return role.fiefs[key], int(tables.City_EnfeoffsCityTemplateVO[key].quality)


def found():
    return {"level": 1, "prosperity": 0, "buildings": dict.fromkeys(map(str, BUILDINGS), 0), "hero": 0}


def level_price(level, quality):
    row = vars(tables.City_EnfeoffsCityUpgradeTemplateVO[level])
    item, count, silver = (int(row[f"cityUpgradeConsume_{part}{quality - 3}"]) for part in ("bonusId", "bonusCount", "moneyConsume"))
    return [Bonus(ITEM, item, count), Bonus(CURRENCY, SILVER, silver)]


def prosperity_price(prosperity, quality):
    row = tables.City_EnfeoffsCityProsperityTemplateVO[quality * 10 + prosperity]
    return [*row.bonuses("prosperityBonus"), Bonus(CURRENCY, SILVER, int(row.moneyConsume))]


def building_row(key, building, level):
    return tables.City_EnfeoffsCityBuildingUpgradeTemplateVO.get(key * 1000 + building * 100 + level)


def serve(role, key):
    """The hero who holds the city is as strong as it makes him."""
    city, quality = city_of(role, key)
    if city["hero"] not in role.heroes:
        return
    row = tables.City_EnfeoffsCityProsperityTemplateVO[quality * 10 + city["prosperity"]]
    gain(role.heroes[city["hero"]], "fief", row.amends("initialAttributeList"), row.amends("increaseAttributeList", city["level"]), *(
        building_row(key, int(building), level).amends("attributeList") for building, level in city["buildings"].items()),
        skill(key, city["prosperity"]))


def skill(key, prosperity):
    """What the city has learnt at this prosperity: attributes and their values, by turns."""
    columns = vars(tables.Skill_PassiveSkillTemplateVO[vars(tables.City_EnfeoffsCityTemplateVO[key])[f"skillIds{prosperity}"]])
    words = [columns[f"params{place}"] for place in range(20)]
    return {word: float(value) for word, value in zip(words[::2], words[1::2]) if word}


def complete_sets(role):
    """Sets of which the role has every city strengthen all heroes."""
    for row in tables.City_EnfeoffsCityHandbookTemplateVO.values():
        cities = {vars(row)[f"needPetIds{place}"] for place in range(4)} - {0, None, ""}
        if cities <= role.fiefs.keys():
            yield row.amends("additionHeroAmends")


@answer("CG_CITY_KNAPSACK_INFO")
def show(role, ask):
    role.show("fiefs")


@answer("CG_SYNTHESIS_CITY")
def make(role, ask):
    row = tables.City_EnfeoffsCityTemplateVO.get(ask.cityTemplateId)
    if not row or row.key in role.fiefs:
        raise Refusal("You cannot found this city.")
    role.pay(row.bonuses("decomposeBonus"))
    role.fiefs[row.key] = found()
    gain_all(role, "fief sets", *complete_sets(role))


@answer("CG_ENFEOFFS_HERO")
def grant(role, ask):
    """Hero 0 gives the city back. Who gets another city leaves the one that he has."""
    city, _ = city_of(role, ask.cityTemplateId)
    if ask.heroUUID and ask.heroUUID not in role.heroes:
        raise Refusal("You do not have this hero.")
    for other in role.fiefs.values():
        if other["hero"] and other["hero"] == ask.heroUUID:
            other["hero"] = 0
    if city["hero"] in role.heroes:
        gain(role.heroes[city["hero"]], "fief")
    city["hero"] = ask.heroUUID
    serve(role, ask.cityTemplateId)


@answer("CG_UPGRADE_CITY")
def raise_level(role, ask):
    city, quality = city_of(role, ask.cityTemplateId)
    if city["level"] not in tables.City_EnfeoffsCityUpgradeTemplateVO:
        raise Refusal("This city cannot grow any more.")
    role.pay(level_price(city["level"], quality))
    city["level"] += 1
    serve(role, ask.cityTemplateId)


@answer("CG_UPGRADE_CITY_PROSPERITY")
def raise_prosperity(role, ask):
    city, quality = city_of(role, ask.cityTemplateId)
    if city["prosperity"] >= LAST_PROSPERITY:
        raise Refusal("This city could not be richer.")
    role.pay(prosperity_price(city["prosperity"], quality))
    city["prosperity"] += 1
    serve(role, ask.cityTemplateId)


@answer("CG_UPGRADE_CITY_BUILDING")
def raise_building(role, ask):
    city, _ = city_of(role, ask.cityTemplateId)
    level = city["buildings"].get(str(ask.cityBuildingTemplateId), 0)
    if ask.cityBuildingTemplateId not in BUILDINGS or not building_row(ask.cityTemplateId, ask.cityBuildingTemplateId, level + 1):
        raise Refusal("This building cannot grow any more.")
    role.pay(building_row(ask.cityTemplateId, ask.cityBuildingTemplateId, level).bonuses("buildingUpgradeBonus"))
    city["buildings"][str(ask.cityBuildingTemplateId)] = level + 1
    serve(role, ask.cityTemplateId)


@answer("CG_ENFEOFFS_REBORN")
def begin_anew(role, ask):
    """Returns what was spent on the city, and keeps it."""
    city, quality = city_of(role, ask.cityTemplateId)
    role.pay([Bonus(CURRENCY, GOLD, REBIRTH)])
    spent = {}
    for prices in (*(level_price(level, quality) for level in range(1, city["level"])),
                   *(prosperity_price(step, quality) for step in range(city["prosperity"])),
                   *(building_row(ask.cityTemplateId, int(building), step).bonuses("buildingUpgradeBonus")
                     for building, level in city["buildings"].items() for step in range(level))):
        for type, id, count in prices:
            spent[type, id] = spent.get((type, id), 0) + count
    city.update(found(), hero=city["hero"])
    serve(role, ask.cityTemplateId)
    role.give([Bonus(type, id, int(count)) for (type, id), count in spent.items()])
