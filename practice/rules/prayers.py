"""What guilds pray at their altars: once a day each member. All of it together opens four boxes, for each member once."""
import random

from game import CURRENCY, Bonus, Refusal, Shared, answer, every, tables, today
from rules.bags import draw
from rules.counters import GUILD_BOXES, GUILD_PRAYER
from rules.guildnews import news
from rules.guilds import guild_of, in_guild, number_of
from rules.people import FIRST as FIRST_PERSON
from rules.people import person
from rules.quests import DONATIONS, GUILDS, advance
from rules.role import VIP

CONTRIBUTION = 7   # currency
BOXES = range(4)
CANDLE = 1         # the first altar
BOX_READY = 2      # the red point
KEPT = 20          # notices
EARLY = 6          # candles that members have lit before the player comes
OFTEN = 2          # seconds between the prayers of other members


class Prayers(Shared):
    """{guild: what it has prayed today}"""

    def tell(self, role, now):
        tell_ready(role)

    def tell_change(self, role, before, now):
        if boxes_reached(before.get(number_of(role))) != boxes_reached(now.get(number_of(role))):
            tell_ready(role)


def boxes_reached(prayed):
    return sum(is_reached(prayed, box) for box in BOXES) if prayed else 0


def tell_ready(role):
    ready = in_guild(role) and any(is_reached(prayed_today(role), box) and not is_taken(role, box) for box in BOXES)
    role.tell("GC_UPDATE_GUILD_RED_POINT", pointIndex=BOX_READY, hasPoint=ready)


def prayed_today(role):
    """The boxes stay those of the level that the guild had with the day's first prayer."""
    prayed = role.world.prayers.get(number_of(role))
    if prayed and prayed["day"] == today():
        return prayed
    guild = guild_of(role)
    early = min(EARLY, (len(guild["members"]) - 1) // 2)
    return {"day": today(), "score": early * tables.Alliance_GuildPrayTemplateVO[CANDLE].prayScore, "count": early, "level": guild["level"],
            "notices": []}


def need(prayed, box):
    return vars(tables.Alliance_GuildLevelTemplateVO[prayed["level"]])[f"prayPeriods_period{box}"]


def is_reached(prayed, box):
    return prayed["score"] >= need(prayed, box)


def is_taken(role, box):
    return bool(role.counters.get(GUILD_BOXES, 0) >> box & 1)


def pray(role, name, row, least=0):
    """Somebody of the role's guild does, and it counts for so much at least. Returns the notice of it."""
    notice = news(f"{name}: {row.name}")
    prayed = prayed_today(role)
    role.world.prayers[number_of(role)] = prayed | {
        "score": prayed["score"] + max(least, row.prayScore), "count": prayed["count"] + 1,
        "notices": [*prayed["notices"], notice][-KEPT:]}
    return notice


def grow(guild, exp):
    levels = tables.Alliance_GuildLevelTemplateVO
    guild["exp"] += exp
    while guild["level"] + 1 in levels and guild["exp"] >= levels[guild["level"]].exp:
        guild["exp"] -= levels[guild["level"]].exp
        guild["level"] += 1


@answer("CG_GUILD_PRAY_PANEL")
def show_altars(role, ask):
    prayed = prayed_today(role)
    role.tell("GC_GUILD_PRAY_PANEL", currentProcess=prayed["score"], todayPrayCount=prayed["count"], notices=prayed["notices"],
              prayRelevanceGuildLevel=prayed["level"])


@answer("CG_GUILD_PRAY")
def pray_once(role, ask):
    row = tables.Alliance_GuildPrayTemplateVO.get(ask.prayType)
    if not row or role.properties[VIP] < row.needVipLevel:
        raise Refusal("This altar isn't for you yet.")
    if role.counters.get(GUILD_PRAYER, 0):
        raise Refusal("You have prayed today.")
    role.pay([Bonus(CURRENCY, row.costCurrencyType, row.costCount)])
    role.add([Bonus(CURRENCY, CONTRIBUTION, row.baseContribute)])
    member = guild_of(role)["members"][role.id]
    member["total"] += row.baseContribute
    member["today"] += row.baseContribute
    grow(guild_of(role), row.baseExp)
    role.counters[GUILD_PRAYER] = ask.prayType
    advance(role, GUILDS)
    advance(role, DONATIONS, row.baseContribute)
    role.tell("GC_GUILD_PRAY_SUCCESS", prayType=ask.prayType, notices=pray(role, role.name, row))


@answer("CG_GET_GUILD_PRAY_BONUS")
def open_box(role, ask):
    prayed = prayed_today(role)
    if ask.index not in BOXES or is_taken(role, ask.index) or not is_reached(prayed, ask.index):
        raise Refusal("This box can't be opened.")
    role.counters[GUILD_BOXES] = role.counters.get(GUILD_BOXES, 0) | 1 << ask.index
    role.give(draw(vars(tables.Alliance_GuildLevelTemplateVO[prayed["level"]])[f"prayPeriods_drop{ask.index}"]))
    role.tell("GC_GET_GUILD_PRAY_BONUS_SUCC", index=ask.index)
    tell_ready(role)


@every(OFTEN)
def pray_along(role):
    """The other members open the last box within minutes. Each of them prays once, too, so it counts for more where they are few."""
    if not in_guild(role) or is_reached(prayed_today(role), BOXES[-1]):
        return
    members, prayed = guild_of(role)["members"], prayed_today(role)
    others = [one for one in members if one >= FIRST_PERSON]
    if others:
        still = max(1, len(members) - prayed["count"] - (GUILD_PRAYER not in role.counters))
        share = -(-(need(prayed, BOXES[-1]) - prayed["score"]) // still)
        pray(role, person(role.world, others[prayed["count"] % len(others)])["name"],
             random.choice(list(tables.Alliance_GuildPrayTemplateVO.values())), share)
