"""The great melee: two guilds, whose members take stars from each other. A guild signs up, and fights some minutes later."""
import math
import time

from game import Bonus, Part, Refusal, Shared, answer, tables
from rules import battles, heroes, people
from rules.guilds import guild_of, in_guild, number_of
from rules.mails import FROM_SERVER, letter, post
from rules.people import person
from rules.phases import Phases

CLOSED, SIGN_UP, BATTLE = range(3)  # phases, as the client knows them
FIGHTS, LISTED = 2, 10
ALL_STARS = 3
THEIRS = ALL_STARS  # stars that the other guild takes: two victories win the melee, one is a draw
WON, DRAW, LOST = 1, 2, 3  # keys of the shares


class Melee(Phases, Shared):
    """The guilds that have signed up, and those that do so each time."""

    lengths = {SIGN_UP: 90, BATTLE: 300, CLOSED: 30}

    def new(self, world):
        return super().new(world) | {"signed": [], "always": []}

    def turn(self, world, now):
        if now["phase"] == SIGN_UP:
            now["signed"] = [*now["always"]]
            for role in world.all():
                role.stars.update(taken={}, log=[])
        if now["phase"] == CLOSED:
            for role in world.all():
                reward(role)

    def tell(self, role, now):
        role.tell("GC_CROSS_BIG_RANGE_BATTLE_STATUS", status=now["phase"])


class Stars(Part):
    """Those that the role has taken in this melee: {member: stars}"""

    def new(self, role):
        return {"taken": {}, "log": []}


def reward(role):
    """Who has fought gets what the best of those brings whom he has beaten, or the last of all. It is less when the guild hasn't won."""
    taken = role.stars["taken"]
    if not taken:
        return
    places = [place for place, one in enumerate(enemies(role), 1) if taken.get(one["charId"])]
    rewards = tables.Rioting_RiotingRankBounsTemplateVO[min(places, default=max(tables.Rioting_RiotingRankBounsTemplateVO))]
    stars = sum(taken.values())
    result = WON if stars > THEIRS else DRAW if stars == THEIRS else LOST
    share = tables.Rioting_RiotingBounsCalcuTemplateVO[result].bonusRatio
    role.give([Bonus(type, id, math.ceil(count * share)) for type, id, count in rewards.bonuses("rankBonus")])
    if not role.client:
        post(role, letter(FROM_SERVER, "The melee is over", "The Council", "What it has brought you is in your bags."))


@answer("CG_CROSS_BIG_RANGE_BATTLE_PANEL")
def open_panel(role, ask):
    melee, guild = role.world.melee, number_of(role)
    is_signed = guild in melee["signed"]
    role.tell("GC_CROSS_BIG_RANGE_BATTLE_PANEL", status=melee["phase"], signStatus=is_signed, enterStatus=is_signed,
              autoEnterStatus=guild in melee["always"])


@answer("CG_CROSS_BIG_RANGE_BATTLE_ENTER")
def sign_up(role, ask):
    guild_of(role)
    melee, guild = role.world.melee, number_of(role)
    if melee["phase"] != SIGN_UP:
        raise Refusal("Guilds sign up before the melee.")
    melee["signed"] = [*{*melee["signed"], guild}]
    melee["always"] = [other for other in melee["always"] if other != guild] + [guild] * bool(ask.autoEnter)
    open_panel(role, ask)


def enemies(role):
    """The strongest first: who beats them is paid best."""
    return people.equals(role, LISTED, "the same people each time")[::-1]


@answer("CG_CROSS_BIG_RANGE_BATTLE_RANK_LIST")
def show_members(role, ask):
    guild, taken = guild_of(role), role.stars["taken"]
    own = [person(role.world, number) for number in [role.id, *guild["members"]][:LISTED]]
    attacked = [*taken, 0, 0]
    role.tell("GC_CROSS_BIG_RANGE_BATTLE_RANK_LIST", guildId=number_of(role), guildName=guild["name"], surplusBattleNum=FIGHTS - len(taken),
              selfSumStars=sum(taken.values()), opponentSumStars=THEIRS, roleAtkId1=attacked[0], roleAtkId2=attacked[1],
              roleAtkStar1=taken.get(attacked[0], 0), roleAtkStar2=taken.get(attacked[1], 0),
              defMemberList=[describe(one, rank) | {"maxStars": taken.get(one["charId"], 0)} for rank, one in enumerate(enemies(role), 1)],
              atkMemberList=[describe(one, rank) for rank, one in enumerate(own, 1)])


def describe(one, rank):
    return {"roleId": one["charId"], "roleName": one["name"], "quality": one["quality"], "icon": one["icon"], "roleAtk": one["firstAtk"],
            "rank": rank}


@answer("CG_CROSS_BIG_RANGE_BATTLE_RANK_DETAIL")
def show_line_up(role, ask):
    one = person(role.world, ask.roleId)
    if not one:
        raise Refusal("Nobody knows this player.")
    is_made_up = ask.roleId >= people.FIRST
    line = made_up(one) if is_made_up else line_of(role.world.load(ask.roleId))
    role.tell("GC_CROSS_WATCH_HERO_LIST", heros=line, extraInfo={"name": one["name"]}, bags=outfit(line[0]) if is_made_up else [],
              formationOtherInfos=[{"columnIndex": line[0]["battleIndex"], "petTemplateId": 1 + one["icon"] % 5}])


def line_of(role):
    return [heroes.describe(role, number, hero) for number, hero in role.heroes.items() if hero["column"]]


def made_up(one):
    return [{"leader": not place, "battleIndex": place + 1, "heroTempID": template, "quality": one["quality"],
             "intProperties": [{"key": heroes.HERO_LEVEL, "value": one["level"] - 3 * place}]}
            for place, template in enumerate(battles.party(one["icon"])[:5])]


def outfit(hero):
    """Weapon, helmet, armour and boots of his own quality."""
    return [{"columnIndex": hero["battleIndex"], "itemId": 20010 + 100 * max(1, hero["quality"]) + piece, "enhanceLevel": 10, "starLv": piece % 3}
            for piece in range(1, 5)]


@answer("CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE")
def fight(role, ask):
    taken, enemy = role.stars["taken"], next((one for one in enemies(role) if one["charId"] == ask.roleId), None)
    if role.world.melee["phase"] != BATTLE or not in_guild(role) or not enemy or len(taken) >= FIGHTS or ask.roleId in taken:
        raise Refusal("You cannot attack now.")
    until = role.world.melee["until"]
    battles.start(role, battles.Kind.kGuildWar, battles.stand_in(role, enemy), lambda won: end(role, enemy, won, until))


def end(role, enemy, won, until):
    if role.world.melee["until"] != until:  # the melee was over before the fight
        return battles.tell_result(role, battles.Kind.kGuildWar, won)
    stars = ALL_STARS * won
    role.stars["taken"][enemy["charId"]] = stars
    role.stars["log"].append({"battleTime": int(time.time()) * 1000, "starNum": stars, "roleName": role.name, "defenceRoleName": enemy["name"],
                              "win": won})
    battles.tell_result(role, battles.Kind.kGuildWar, won)
    show_members(role, None)


@answer("CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE_LOG")
def show_log(role, ask):
    role.tell("GC_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE_LOG", memberList=role.stars["log"])
