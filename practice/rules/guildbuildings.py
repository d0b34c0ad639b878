"""Buildings of a member's camp. Some produce wood, stone and coins, some have places for heroes, and one sells goods."""
import time

from game import CURRENCY, Bonus, Goods, Part, Refusal, answer, tables
from rules.guildcamps import level_of
from rules.heroes import gain, gain_all
from rules.quests import GUILD_CITY, advance
from rules.rankings import values

HALL, WOODS, QUARRY, MINT, GENERALS, BEASTS, ADVISORS, BANQUETS = range(1, 9)
WOOD, STONE = 22, 23  # kinds of rewards
COINS = 36            # currency
HOUR = 60             # seconds of the game's hour: one can see yards at work
LAST = 10
LEVELS = 1000         # the key of a level: the building times this, and the level
FREE = 0
WORK = 5               # on the guild's city, as its quests count it: each time a building is raised or emptied


class GuildBuildings(Part):
    """{building: level}, wood and stone, who stands where, and when each yard was emptied."""

    def new(self, role):
        now, level, heap = int(time.time()), *((1, 500) if role.world.newcomers else (3, 5000))
        return {"levels": dict.fromkeys(tables.AllianceCity_GuildCityCampBuildingTemplateVO, level), "goods": {WOOD: heap, STONE: heap},
                "places": {}, "emptied": dict.fromkeys((WOODS, QUARRY, MINT), now - HOUR), "hosted": 0, "joined": 0}

    def wake(self, role, now):
        """The game may have fewer levels now."""
        for building, level in now["levels"].items():
            now["levels"][building] = row_of(building, level).key % LEVELS

    def begin_day(self, role, now):
        now |= {"hosted": 0, "joined": 0}

    def tell(self, role, now):
        tell_numbers(role, now)

    def tell_change(self, role, before, now):
        tell_numbers(role, now)
        for building, level in now["levels"].items():
            if level != before["levels"].get(building) or now["emptied"].get(building) != before["emptied"].get(building):
                role.tell("GC_UPDATE_CAMP_BUILDING_INFO", buildingInfo=describe(now, building))


class Wood(Goods, kind=WOOD):
    def count(self, role, id, kind=WOOD):
        return role.guildbuildings["goods"][kind]

    def add(self, role, id, count, kind=WOOD):
        role.guildbuildings["goods"][kind] += int(count)


class Stone(Goods, kind=STONE):
    def count(self, role, id):
        return Wood.count(self, role, id, STONE)

    def add(self, role, id, count):
        Wood.add(self, role, id, count, STONE)


def row_of(building, level):
    """Of this level, or of the highest below it that the game still has."""
    rows = tables.AllianceCity_GuildCityCampBuildingInfoTemplateVO
    return next((rows[building * LEVELS + one] for one in range(level, -1, -1) if building * LEVELS + one in rows), None)


def prosperity(now):
    return int(sum(row_of(*one).boomNum for one in now["levels"].items()))


values["CG_CROSS_GROUP_RANK_LIST", 5] = lambda role: prosperity(role.guildbuildings)


def tell_numbers(role, now):
    role.tell("GC_BUILDING_UPDATE_NUMBER_DATA", prosperity=prosperity(now), stoneCount=now["goods"][STONE], woodCount=now["goods"][WOOD],
              openedDinnerCount=now["hosted"], joinedDinnerCount=now["joined"])


def produced(now, building):
    row = row_of(building, now["levels"][building])
    hours = (int(time.time()) - now["emptied"][building]) // HOUR if building in now["emptied"] else 0
    return int(min(hours * row.produceHour, row.maxProduce))


def describe(now, building):
    return {"id": building, "currLevel": now["levels"][building], "produce": produced(now, building) > 0}


@answer("CG_OPEN_CAMP_BUILDING_PANEL")
def show(role, ask):
    now = role.guildbuildings
    role.tell("GC_OPEN_CAMP_BUILDING_PANEL", buildingInfos=[describe(now, building) for building in now["levels"]])


def own(role, building):
    if building not in role.guildbuildings["levels"]:
        raise Refusal("There is no such building.")
    return role.guildbuildings


@answer("CG_OPEN_BUILDING_PANEL")
def open_building(role, ask):
    tell_building(role, ask.id)


@answer("CG_LEVEL_UP_BUILDING")
def raise_building(role, ask):
    now = own(role, ask.id)
    level = now["levels"][ask.id]
    row = row_of(ask.id, level)
    needed = [(int(getattr(row, f"needBuildingLevels_key{place}")), getattr(row, f"needBuildingLevels_value{place}")) for place in range(2)]
    is_highest = level >= LAST or row_of(ask.id, level + 1) is row
    if is_highest or any(other and now["levels"][other] < least for other, least in needed):
        raise Refusal("Other buildings come first.")
    if level_of(role.guildcamps["merit"]) // 10 < row.needCampLevel:
        raise Refusal("Your camp is too small for that.")
    role.pay([Bonus(STONE, 1, int(row.needStoneNum)), Bonus(WOOD, 1, int(row.needWoodNum))])
    now["levels"][ask.id] = level + 1
    advance(role, GUILD_CITY, WORK)
    strengthen(role, ask.id)


@answer("CG_ERCEIVE_BUILDING_PRODUCT")
def collect(role, ask):
    now = own(role, ask.id)
    count = produced(now, ask.id)
    if not count:
        raise Refusal("There is nothing yet.")
    now["emptied"][ask.id] = int(time.time())
    role.give([Bonus(CURRENCY, COINS, count) if ask.id == MINT else Bonus(WOOD if ask.id == WOODS else STONE, 1, count)])
    advance(role, GUILD_CITY, WORK)
    role.after(HOUR, tell_building, ask.id)


def tell_building(role, building):
    role.tell("GC_UPDATE_CAMP_BUILDING_INFO", buildingInfo=describe(own(role, building), building))


# Who stands there makes others strong

def places(now, building):
    return now["places"].setdefault(building, [FREE] * int(row_of(building, LAST).heroPositionCount))


@answer("CG_OPEN_BUILDING_POSITION_PANEL")
def show_places(role, ask):
    role.tell("GC_OPEN_BUILDING_POSITION_PANEL", id=ask.id, ids=places(own(role, ask.id), ask.id))


@answer("CG_EXCHANGE_BUILIDING_POSITION")
def change_place(role, ask):
    """Place -1 frees that of the one who is named."""
    now = own(role, ask.id)
    there = places(now, ask.id)
    open = int(row_of(ask.id, now["levels"][ask.id]).heroPositionCount)
    if ask.position not in range(-1, open) or ask.id == GENERALS and ask.targetId and ask.targetId not in role.heroes:
        raise Refusal("Nobody can stand there.")
    there[:] = [FREE if one == ask.targetId else one for one in there]
    if ask.position >= 0:
        there[ask.position] = ask.targetId
    strengthen(role, ask.id)
    show_places(role, ask)


def strengthen(role, building):
    now = role.guildbuildings
    row = tables.AllianceCity_GuildCityCampBuildingPorpTemplateVO.get(building * 100 + now["levels"][building])
    for number, hero in role.heroes.items():
        gain(hero, f"building {building}", row.amends("selfAttributes") if row and number in now["places"].get(building, ()) else {})
    gain_all(role, f"building {building}", row.amends("allAttributes") if row else {})
