"""Works out from the game's tables what somebody who grows up can get, and where: what features give, what lies in the boxes that he gets,
what he can buy with what he has, and what becomes of it."""
import pathlib
import re
import sys
from functools import cache

from practising import ROOT
from game import CURRENCY, HERO, ITEM, PIECE, tables
from rules import beasts, commonshops, platforms

sys.path.append(str(ROOT / "generate"))
from tables import Tables  # noqa: E402

BOX, CHOICE = "box", 7
DRAWN, CHOSEN = 20, 21           # what using an item does; less than 11 is the currency that it gives
JOINED, LAST = range(85, 89), 8  # kinds of souls: two of a level are one of the next
GROWING = *range(57, 61), *range(89, 95)  # god weapons and patterns
MADE = {53: HERO, 54: ITEM}      # what fragments become
# Groups of columns that are prices, and those that say what others of their row are sold for
PRICE = re.compile(r"\w+\.(\w*[cC]o(st|nsume)\w*)|(City_|Martial_|Hero_Hero(Back|Coag|Fly)|Godweapon_GodWeaponDarkGold)\w+\.\w+")
NO_REWARD = re.compile(r"Dropgroup_(Single|Char)\w+\.\w*|\w+\.(shopItem|sellGiveBonusList)")
# What no screen leads to yet
CLOSED = re.compile(r"Convoy_|Heroback_|Teamfight_|Godbook_|Generalbook_Zheng|Assault_|Battlefield_BattleFieldCommonShop")
STALLS = 2, 4, 8                 # kinds of shops, beside the general one
# What rules give without a table, and where
BY_RULE = {19: "contest", 7: "prayers", 24: "breach", 25: "guildlife", 27: "beasts", 33: "chase", 36: "guildbuildings", 5: "friends",
           4: "growth", 26: "kingcraft", 37: "top-ups", 39: "top-ups", 38: "trial", 1: "top-ups", 2: "top-ups"}


@cache
def layout():
    return Tables(sorted(ROOT.glob("script/**/*.tables"))).all


@cache
def read_by_rules():
    """The tables, by the names that rules call them by."""
    rules = "".join(path.read_text(encoding="utf-8") for path in (ROOT / "practice/rules").glob("*.py"))
    short = {name: re.sub(r"(Template)?VO$", "", name) for name in layout()}
    return {short[name]: getattr(tables, name).values() for name in layout() if short[name] in rules and not CLOSED.match(name)}


def groups(row):
    """{group of columns: the things in it}: (kind, id)"""
    found, columns = {}, vars(row)
    for column, kind in columns.items():
        name = re.fullmatch(r"(.*?)(_?[bB]onusType|_type)\d*", column)
        if kind and name and (id := columns.get(column.replace("onusType", "onusId").replace("_type", "_id"))) is not None:
            found.setdefault(name[1] or "all", []).append((int(kind), int(id)))
    return found


def rewards_and_prices():
    """(table.group, thing) of all that is read."""
    for table, rows in read_by_rules().items():
        for row in rows:
            for group, things in groups(row).items():
                yield from ((f"{table}.{group}", thing) for thing in things)


def ways():
    """(thing, where it is had, what it takes)"""
    for place, thing in rewards_and_prices():
        if not PRICE.fullmatch(place) and not NO_REWARD.fullmatch(place):
            yield thing, place, []
    yield from ((thing, place, []) for place, thing in boxes())
    for row in tables.Dropgroup_SingleDropBoxTemplateVO.values():
        yield (row.bonusType, int(row.bonusId)), "", [(BOX, row.boxId)]
    for key, row in tables.Dropgroup_CharChooseBoxTemplateVO.items():
        yield from (((kind, int(id)), "", [(CHOICE, key)]) for kind, id, _ in row.bonuses("bonusInfo"))
    yield from sold()
    yield from (((CURRENCY, money), place, []) for money, place in BY_RULE.items())
    yield from (((ITEM, beasts.piece_of(row.beastId)), "beasts", []) for row in tables.Holyanimals_BeastRecruitTemplateVO.values())
    yield from (((ITEM, row.heroId), "recruiting", []) for row in tables.Recruit_NormalRecruitTemplateVO.values())
    yield (ITEM, platforms.DROP), "platforms", []
    yield from (((PIECE, piece), "treasures", []) for piece in tables.Robtreasure_TreasurePieceTemplateVO)
    yield from (((ITEM, row.targetItem), "treasures", []) for row in tables.Robtreasure_TreasureFormulaTemplateVO.values())
    for item, row in tables.Item_ItemTemplateVO.items():
        yield from ((thing, "", [(ITEM, item)]) for thing in become(item, row))


def boxes():
    """Those that tables name."""
    for name, table in layout().items():
        for column, (target, _) in table.targets.items():
            short = re.sub(r"(Template)?VO$", "", name)
            if target == BOX and short in read_by_rules():
                yield from ((f"{short}.{column}", (BOX, box)) for row in read_by_rules()[short] if (box := getattr(row, column)))


def sold():
    common = {f"{goods}TemplateVO" for goods in commonshops.GOODS.values() if not CLOSED.match(goods)}
    for name in (*common, "Shop_HeroShopItemTemplateVO", "Shop_WorldWarShopItemTemplateVO", "Tmall_MallItemTemplateVO"):
        for row in getattr(tables, name).values():
            stall = getattr(row, "timeShopType", 0)
            if stall not in STALLS and "WorldWar" in name:
                continue
            price = [(kind, int(id)) for kind, id, _ in row.bonuses("cost")] or [
                (CURRENCY, getattr(row, f"costCurrencys_key{place}")) for place in (0, 1) if getattr(row, f"costCurrencys_key{place}", 0)]
            yield from (((kind, int(id)), f"{name.removesuffix('TemplateVO')}:{stall}", price) for kind, id, _ in row.bonuses("shopItem"))


def become(item, row):
    """What an item gives that is used, what is put together of it, and what it grows into."""
    if row.canUse and row.useEffectId < 11:
        yield CURRENCY, row.useEffectId
    if row.canUse and row.useEffectId in (DRAWN, CHOSEN):
        yield {DRAWN: BOX, CHOSEN: CHOICE}[row.useEffectId], row.useEffectParam0
    if row.typeId in MADE and row.composeTargetId:
        yield MADE[row.typeId], row.composeTargetId
    if row.typeId in JOINED and item % 10 < LAST or row.typeId in GROWING and item + 1 in tables.Item_ItemTemplateVO:
        yield ITEM, item + 1


def supply():
    """{thing: where it is had}, found by trying all ways until nothing new comes."""
    known, left, had = [*ways()], True, {}
    while left:
        left = False
        for thing, place, takes in known:
            if all(one in had for one in takes):
                places = {place} if place else {place for one in takes for place in had[one]}
                left = left or not places <= had.get(thing, set()) or thing not in had
                had.setdefault(thing, set()).update(places)
    return had
