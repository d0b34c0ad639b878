"""Red packets, in which members of a guild share gold. Who gives one needs the packet itself; the gold comes with it."""
import random
import time

from game import CURRENCY, GOLD, ITEM, Bonus, Part, Refusal, Shared, answer, tables
from rules import counters
from rules.guilds import guild_of, number_of
from rules.people import NAMES

TAKES, POINT = 50, 6     # the daily counter, and the guild's red point
LASTS = 86400


class Packets(Shared):
    """{guild: its packets, by number}"""

    def new(self, world):
        return {number: {1: packet(2, NAMES[1]), 2: packet(1, NAMES[4])} for number in world.guilds}

    def tell(self, role, now):
        packets = now.get(number_of(role), {})
        role.tell("GC_RED_PACKET_LIST", redPacketList=[describe(role, number, one) for number, one in packets.items()])
        role.tell("GC_UPDATE_GUILD_RED_POINT", pointIndex=POINT, hasPoint=any(can_take(role, one) for one in packets.values()))


class RedPackets(Part):
    things = {341: 3, 342: 1}

    def wake(self, role, now):
        """Packets of a kind that the game no longer has are gone."""
        for packets in role.world.packets.values():
            for number in [number for number, one in packets.items() if one["kind"] not in tables.Alliance_RedPacketTemplateVO]:
                del packets[number]


def packet(kind, sender):
    return {"kind": kind, "sender": sender, "until": int(time.time()) + LASTS, "taken": []}


def describe(role, number, one):
    return {"redPacketIndex": number, "templateId": one["kind"], "senderName": one["sender"], "pickupTimes": len(one["taken"]),
            "pickupTimesLimit": shares(one), "expireTimestamp": one["until"], "pickupState": int(role.id in one["taken"])}


def shares(one):
    return tables.Alliance_RedPacketTemplateVO[one["kind"]].pickupCount


def can_take(role, one):
    return role.id not in one["taken"] and len(one["taken"]) < shares(one) and one["until"] > time.time()


@answer("CG_OPEN_RED_PACKET_PANEL")
def show(role, ask):
    guild_of(role)
    Packets().tell(role, role.world.packets)


@answer("CG_RED_PACKET_PICKUP")
def take(role, ask):
    one = role.world.packets.get(number_of(role), {}).get(ask.readPacketIndex)
    if not one or not can_take(role, one):
        raise Refusal("It is empty.")
    counters.count(role, TAKES)
    one["taken"].append(role.id)
    share = tables.Alliance_RedPacketTemplateVO[one["kind"]].totalGoldCount // shares(one)
    role.give([Bonus(CURRENCY, GOLD, random.randint(share // 2, share))])


@answer("CG_RED_PACKET_SEND")
def give(role, ask):
    guild_of(role)
    row = tables.Alliance_RedPacketTemplateVO.get(ask.redPacketId)
    if not row:
        raise Refusal("There is no such packet.")
    role.pay([Bonus(ITEM, row.sendNeedItem, 1)])
    packets = role.world.packets.setdefault(number_of(role), {})
    packets[max(packets, default=0) + 1] = packet(row.key, role.name)
