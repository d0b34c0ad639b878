"""Banquets in the guild's city. Guests come to the player's within seconds, and others have tables where he may sit down."""
import random
import time

from game import CURRENCY, GOLD, ITEM, Bonus, Part, Refusal, answer, tables
from rules.guildbuildings import BANQUETS, row_of
from rules.people import FIRST, NAMES, person

OWN, LENGTH = 1, 60        # number of the player's own table; seconds until a banquet ends
SOON = 4                   # seconds until the next guest
GUEST = 2                  # added to a kind of banquet, for what it brings to guests
TABLES = range(2, 8)       # of others
GREAT, VOUCHER = 2, 80     # the better kind of banquet, and the item that pays for it


class Banquet(Part):
    """The table at which the role sits, and its last banquets."""

    def new(self, role):
        return {"table": {}, "log": []}

    def arrive(self, role, now):
        role.after(90, be_invited, TABLES[0])

    def tell_change(self, role, before, now):
        if now["table"] and now["table"] != before["table"]:
            tell_table(role, now["table"])


def be_invited(role, desk):
    one = person(role.world, FIRST + desk)
    role.tell("GC_ADD_BUILDING_INVITATION", deskId=desk, dinnerType=1, time=int(time.time()), inviterName=one["name"],
              inviteGuildName=one["guildName"])


def tell_table(role, table):
    role.tell("GC_BUILDING_DINNER_DETAIL_INFO", detailDinners={
        "deskId": table["desk"], "dinnerType": table["kind"], "guests": [person(role.world, one) for one in table["guests"]],
        "guestPostion": (1 << len(table["guests"])) - 1, "open": table["open"], "addBonusPres": [more(table), 0, 0, 0],
        "leftTime": max(0, table["until"] - int(time.time())), "maxCount": table["seats"]})


def more(table):
    """Percent, for everybody there."""
    return 5 * len(table["guests"])


def seats(role):
    return int(row_of(BANQUETS, role.guildbuildings["levels"][BANQUETS]).dinnerPersonCount)


def other_table(role, desk):
    if desk not in TABLES:
        raise Refusal("This banquet is over.")
    return {"desk": desk, "kind": 1 + desk % 2, "guests": [FIRST + desk], "open": True, "until": int(time.time()) + LENGTH, "seats": 3}


@answer("CG_BUILDING_OPEN_DINNER_PANEL")
def open_hall(role, ask):
    role.tell("GC_BUILDING_OPEN_DINNER_PANEL")
    if role.banquet["table"]:
        tell_table(role, role.banquet["table"])


@answer("CG_BUILDING_DINNER_LISTS")
def show_tables(role, ask):
    role.tell("GC_BUILDING_DINNER_LISTS", dinners=[
        {"deskId": desk, "master": person(role.world, FIRST + desk), "serverId": 1, "dinnerType": 1 + desk % 2, "currCount": 1, "maxCount": 3}
        for desk in TABLES])


@answer("CG_BUILDING_DINNER_LOG")
def show_log(role, ask):
    role.tell("GC_BUILDING_DINNER_LOG", logs=[{"master": person(role.world, host), "serverId": 1, "bonusTemplateId": reward}
                                              for host, reward in role.banquet["log"]])


@answer("CG_BUILDING_OPEN_DINNER")
def host(role, ask):
    """The player sits down and waits for guests."""
    buildings = role.guildbuildings
    price = tables.AllianceCity_GCBuildingDinnerTemplateVO.get(ask.dinnerType * 100 + buildings["hosted"] + 1)
    most = row_of(BANQUETS, buildings["levels"][BANQUETS]).hasDinnerCount
    if not price or role.banquet["table"] or buildings["hosted"] >= most:
        raise Refusal("You cannot give a banquet now.")
    hasVoucher = ask.dinnerType == GREAT and role.has(ITEM, VOUCHER)
    role.pay([Bonus(ITEM, VOUCHER, 1) if hasVoucher else Bonus(CURRENCY, GOLD, int(price.costGold))])
    buildings["hosted"] += 1
    role.banquet["table"] = {"desk": OWN, "kind": ask.dinnerType, "guests": [role.id], "open": True, "until": int(time.time()) + LENGTH,
                             "seats": seats(role)}
    role.after(SOON, seat_guest)
    role.after(LENGTH, finish, role.banquet["table"]["until"])


def seat_guest(role):
    table = role.banquet["table"]
    if table and table["open"] and len(table["guests"]) < table["seats"]:
        table["guests"].append(FIRST + random.randrange(20, len(NAMES)))
        role.after(SOON, seat_guest)


@answer("CG_BUILDING_OPEN_SELF_DINNER")
def finish_early(role, ask):
    if not role.banquet["table"]:
        raise Refusal("There is no banquet.")
    finish(role, role.banquet["table"]["until"])


def finish(role, until):
    """Everybody goes home with something, unless that banquet is over already."""
    table = role.banquet["table"]
    if not table or table["until"] != until:
        return
    isHost = table["guests"][0] == role.id
    kind = table["kind"] + (0 if isHost else GUEST)
    fitting = [row for row in tables.AllianceCity_GuildCityCampDinnerTemplateVO.values() if row.dinnnerType == kind]
    row = random.choices(fitting, [one.shakeNum for one in fitting])[0]
    role.banquet.update(table={}, log=[(table["guests"][0], row.key), *role.banquet["log"][:19]])
    role.tell("GC_BUILDING_REMOVE_DINNER", deskId=table["desk"])
    role.tell("GC_BUILDING_DINNER_BONUS", dinnerBonusType=1 if isHost else 2, bonusAddPre=more(table),
              bonusInfos=row.bonuses("dinnerBonus"))
    role.add(row.bonuses("dinnerBonus"))


@answer("CG_BUILDING_CHECK_DINNER")
def look(role, ask):
    own = role.banquet["table"]
    tell_table(role, own if own and own["desk"] == ask.deskId else other_table(role, ask.deskId))


@answer("CG_BUILDING_JOIN_DINNER")
def join(role, ask):
    buildings, table = role.guildbuildings, other_table(role, ask.deskId)
    if role.banquet["table"] or buildings["joined"] >= row_of(BANQUETS, buildings["levels"][BANQUETS]).joinDinnerCount:
        raise Refusal("You have eaten enough today.")
    buildings["joined"] += 1
    role.banquet["table"] = table | {"guests": [*table["guests"], role.id]}
    role.after(LENGTH // 3, finish, table["until"])


@answer("CG_RESPONSE_DINNER_INVITE")
def respond(role, ask):
    role.tell("GC_REMOVE_DINNER_INVITATION", deskId=ask.deskId)
    if ask.result:
        join(role, ask)


@answer("CG_BUILDING_EXCHANGE_DINNER_OPEN")
def open_table(role, ask):
    if not role.banquet["table"]:
        raise Refusal("There is no banquet.")
    role.banquet["table"]["open"] = ask.open
    role.tell("GC_BUILDING_EXCHANGE_DINNER_OPEN", detailDinners={"deskId": role.banquet["table"]["desk"], "open": ask.open})


@answer("CG_BUILDING_INVITE_FRIEND_TO_DINNER")
def invite(role, ask):
    role.after(SOON, seat_guest)
