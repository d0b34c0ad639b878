"""The war at the tiger pass. All players charge one boss, who comes back when he is beaten."""
import json
import time

from game import CURRENCY, GOLD, SILVER, Bonus, Part, Refusal, Shared, answer, every, is_over, tables
from rules import battles
from rules.heroes import power
from rules.people import FIRST, NAMES, made_up, person
from rules.role import LEVEL

WORLD_BOSS, OPEN = 4, 2              # the activity, and its state
DAMAGE, BEATEN = 1, 2                # what is ranked and rewarded
VALUES = {DAMAGE: 448, BEATEN: 450}  # properties; the rank stands behind each
MOST, MORE = 5, 600                  # charges, and seconds until there is one more
RETURNS = 60                         # seconds until the boss is back

class PassBoss(Shared):
    """How much each boss has left, when he comes back, and the last hits."""

    def new(self, world):
        return {"left": {}, "back": {}, "hits": []}


class TigerPass(Part):
    def new(self, role):
        return {"charges": MOST, "next": 0, "bought": 0, "boosts": {1: 0, 2: 0}, "taken": {DAMAGE: [], BEATEN: []}}

    def begin_day(self, role, now):
        now["bought"] = 0

    def tell(self, role, now):
        role.tell("GC_ACTIVITY_LIST", activityType=WORLD_BOSS, activityList=[{"id": WORLD_BOSS, "actState": OPEN}])
        self.tell_change(role, {}, now)

    def tell_change(self, role, before, now):
        role.tell("GC_HULAO_CHARGE_TIME_RECOVER_INFO", curChargeTimes=now["charges"], chargeTimesLimit=MOST, buyedTimes=now["bought"],
                  maxBuytTimes=len(tables.Worldboss_HuLaoBuyBattleTimeCostTemplateVO), nextGainTime=int(now["next"]))
        role.tell("GC_HULAO_RED_SPOT_MSG", redSpots=[int(any(is_due(role, row) for row in goals(kind))) for kind in VALUES])


@every(10)
def recover(role):
    now = role.tigerpass
    if now["charges"] < MOST and is_over(now["next"], MORE):
        now["charges"] += 1
        now["next"] = time.time() + MORE


# The boss

def boss_of(role):
    """One for each range of levels. Who is beaten is back after a while, and well."""
    row = next(row for row in tables.Worldboss_HuLaoBossTemplateVO.values() if role.properties[LEVEL] <= row.levelRangeHight)
    bosses = role.world.passboss
    if not bosses["left"].get(row.key) and bosses["back"].get(row.key, 0) <= time.time():
        bosses["left"][row.key] = row.initialHp
    return row


@answer("CG_OPEN_HULAO_BIGWAR_PANEL_MSG")
def show(role, ask):
    row, bosses = boss_of(role), role.world.passboss
    left = bosses["left"][row.key]
    role.tell("GC_HULAO_BOSS_INFO", templateId=row.key, bossLevel=row.levelRangeLow, bossQuality=row.quality, bossIcon=row.halfBody,
              maxHp=row.initialHp, curHp=left, alive=left > 0, rebornTime=bosses["back"].get(row.key, 0))


@answer("CG_CLOSE_HULAO_BIGWAR_PANEL_MSG")
def leave(role, ask):
    pass


@answer("CG_ATTACK_HULAO_BOSS")
def attack(role, ask):
    now, row = role.tigerpass, boss_of(role)
    if now["charges"] < 1 or not role.world.passboss["left"][row.key]:
        raise Refusal("You can't charge now.")
    if now["charges"] == MOST:
        now["next"] = time.time() + MORE
    now["charges"] -= 1
    enemy = battles.led_by(row.halfBody, battles.rival_army(role, row.npcGroupOfRange, 1))
    battles.start(role, battles.Kind.kTiger, enemy, lambda won: end(role, row, won), own=inspired(role))


def inspired(role):
    side = battles.side(role)
    for kind, level in role.tigerpass["boosts"].items():
        more = tables.Worldboss_HuLaoBigWarInspiringTemplateVO[100 * kind + level].amends("amendList") if level else {}
        for unit in side["battleUnits"]:
            unit["phyAtk"] = int(unit["phyAtk"] * (1 + more.get("301*", 0)))
            unit["hpMax"] = unit["hpCur"] = int(unit["hpMax"] * (1 + more.get("303*", 0)))
    return side


def end(role, row, won):
    """Who loses has hurt the boss, too."""
    bosses, values = role.world.passboss, role.properties
    hurt = min(bosses["left"][row.key], power(role.heroes) * (4 if won else 2))
    bosses["left"][row.key] -= hurt
    if not bosses["left"][row.key]:
        bosses["back"][row.key] = int(time.time()) + RETURNS
    values[VALUES[DAMAGE]] = values.get(VALUES[DAMAGE], 0) + 1 + hurt // 1000
    values[VALUES[BEATEN]] = values.get(VALUES[BEATEN], 0) + (6 if won else 3)
    for kind, value in VALUES.items():
        values[value + 1] = next(row["rank"] for row in ranking(role, kind) if row["rankName"] == role.name)
    hit = {"reportType": 1, "characterName": role.name, "bossName": row.bossNameKey, "bossLevel": row.levelRangeLow, "harmValue": hurt}
    bosses["hits"] = bosses["hits"][-49:] + [hit]
    rewards = [Bonus(CURRENCY, SILVER, 5000 if won else 2000)]
    role.add(rewards)
    battles.tell_result(role, battles.Kind.kTiger, won, rewards)
    role.tell("GC_HULAO_BOSS_HP_UPDATE", level=row.levelRangeLow, hp=bosses["left"][row.key], name=role.name)
    role.tell("GC_BATTLE_REPORT_UPDATE", hulaoBattleProgress=[hit])


@answer("CG_BUY_HULAO_BATTLE_TIME")
def buy(role, ask):
    now, prices = role.tigerpass, tables.Worldboss_HuLaoBuyBattleTimeCostTemplateVO
    bought = range(now["bought"] + 1, now["bought"] + ask.buyTimes + 1)
    if not bought or bought[-1] not in prices:
        raise Refusal("You can't buy so many.")
    role.pay([Bonus(CURRENCY, GOLD, sum(prices[time].costCount for time in bought))])
    now["bought"] += ask.buyTimes
    now["charges"] += ask.buyTimes


# What strengthens heroes here

@answer("CG_REQ_INSPIRING_INFO")
def tell_boosts(role, ask):
    role.tell("GC_INSPIRING_INFO", inspiringInfo=[{"inspiringType": kind, "level": level} for kind, level in role.tigerpass["boosts"].items()])


@answer("CG_INSPIRING_ACTIVATE")
def boost(role, ask):
    boosts = role.tigerpass["boosts"]
    step = tables.Worldboss_HuLaoBigWarInspiringTemplateVO.get(100 * ask.inspiringType + boosts.get(ask.inspiringType, 0) + 1)
    if ask.inspiringType not in boosts or not step:
        raise Refusal("They can't play any louder.")
    role.pay([Bonus(step.costTye, step.costId, step.costCount)])
    boosts[ask.inspiringType] += 1
    tell_boosts(role, ask)


# Rankings and rewards

def ranking(role, kind):
    others = [describe(made_up(number), (len(NAMES) - place) * (40 if kind == DAMAGE else 2))
              for place, number in enumerate(range(FIRST, FIRST + 40))]
    players = [describe(person(role.world, one.id), one.properties.get(VALUES[kind], 0)) for one in role.world.all()
               if one.properties.get(VALUES[kind])]
    best = sorted(players + others, key=lambda one: -one["rankValue"])
    return [one | {"rank": rank} for rank, one in enumerate(best, 1)]


def describe(one, value):
    return {"rankName": one["name"], "rankValue": value, "qualityIndex": one["quality"], "icon": one["icon"], "level": one["level"]}


@answer("CG_REQUEST_HULAO_RANK")
def tell_ranking(role, ask):
    if ask.rankType not in VALUES:
        raise Refusal("There is no such ranking.")
    role.tell("GC_HULAO_RANKING", rankType=ask.rankType, rankList=ranking(role, ask.rankType)[:30])


@answer("CG_REQ_BIG_WAR_REPORT")
def tell_hits(role, ask):
    role.tell("GC_HULAO_BIG_WAR_REPORT_PANEL", hulaoBattleProgress=role.world.passboss["hits"])


def goals(kind):
    return [row for row in tables.Worldboss_HuLaoBigWarAchievementTemplateVO.values() if row.achievementType == kind]


def is_due(role, row):
    kind = row.achievementType
    return role.properties.get(VALUES[kind], 0) >= row.reachValue and row.key not in role.tigerpass["taken"][kind]


@answer("CG_HULAO_ACHIEVEENT_BONUS_STATE")
def tell_goals(role, ask):
    role.tell("GC_HULAO_WUSHUANG_BONUS_STATE", achieveentBonusType=ask.achieveentBonusType,
              receivedIds=role.tigerpass["taken"].get(ask.achieveentBonusType, []),
              extraInfo=json.dumps({"killCount": role.properties.get(VALUES[BEATEN], 0)}))


@answer("CG_DRAW_WUSHUANG_BONUS")
def take(role, ask):
    row = next((row for row in goals(ask.achieveentBonusType) if row.key == ask.bonusId), None)
    if not row or not is_due(role, row):
        raise Refusal("You are not there yet.")
    role.tigerpass["taken"][row.achievementType].append(row.key)
    role.give(row.bonuses("bonus"))
    role.tell("GC_HULAO_WUSHUANG_BONUS_STATE_UPDATE", achieveentBonusType=row.achievementType, receivedId=row.key)
