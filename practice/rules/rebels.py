"""Rebel armies. One is found now and then; each blow against it counts, and exploits earn gifts."""
import time

from game import Part, Refusal, answer, tables
from rules import battles
from rules.people import person
from rules.rankings import rank_players, values
from rules.role import REBEL_DAMAGE

ARMY = 105                                 # of the table
BEST_BLOW, ALL_BLOWS = REBEL_DAMAGE        # texts of the role, as hexadecimal numbers
TIMES = {1: 1, 2: 2.5}                     # how hard a blow is, by its kind
OWN_RANKS = 438, 439                       # numbers of the role, which the client brings up to date with the rankings
FIRST, NEXT, STAY = 1, 600, 3600          # seconds until the first army is found, and another; how long it stays
THERE, DEAD = 1, 2
RANKINGS = {ALL_BLOWS: 40, BEST_BLOW: 41}  # among the rankings


class Rebels(Part):
    """The army that the role has found, and the gifts that it has taken."""

    def new(self, role):
        role.properties |= dict.fromkeys(OWN_RANKS, 0)
        return {"army": {}, "gifts": []}

    def arrive(self, role, now):
        role.after(FIRST, find)

    def tell(self, role, now):
        role.tell("GC_ACCUMULATIVE_DEMAGE_BONUS", bonusState=[
            {"templateId": key, "received": key in now["gifts"]} for key in tables.Rebel_RebelAccumulativeDamageBonusTemplateVO])

    def tell_change(self, role, before, now):
        """The rules say it."""


for text, ranking in RANKINGS.items():
    values[ranking] = lambda role, text=text: int(role.texts[text], 16)


def leader():
    return tables.Npc_NpcTemplateVO[int(tables.Npc_NpcPackageTemplateVO[ARMY].showNpc)]


def find(role):
    health = 4 * int(battles.weigh(battles.side(role)))
    role.rebels["army"] = {"health": health, "most": health, "until": int(time.time()) + STAY}
    role.tell("GC_FIND_REBEL_PANEL_MSG", quality=leader().quality, nameKey=leader().key, level=100, icon=leader().icon)


@answer("CG_REQ_REBEL_PANEL_MSG")
def show(role, ask):
    army = role.rebels["army"]
    role.tell("GC_REBEL_PANEL_INFO_MSG", rebelArmyInfo=[{
        "detectorId": role.id, "quality": leader().quality, "nameKey": leader().key, "curHp": army["health"], "hpMax": army["most"],
        "level": 100, "bodyIcon": leader().icon, "detectorName": role.name, "detectorQuality": 2, "escapeTimestamp": army["until"],
        "shared": army.get("shared", 0), "armyState": THERE if army["health"] else DEAD}] if army else [])


@answer("CG_ATTACK_REBEL")
def attack(role, ask):
    army, row = role.rebels["army"], tables.Rebel_RebelBattleTypeCostAndBonusTemplateVO.get(ask.exploitAttackType)
    if not army or not army["health"] or army["until"] < time.time() or not row:
        raise Refusal("These rebels are gone.")
    role.pay(row.bonuses("costInfo"))
    battles.start(role, battles.Kind.kRebel, battles.rival_army(role, ARMY, 0.7), lambda won: end(role, row, won))


def end(role, row, won):
    """Also a lost fight has cost them something."""
    army, rewards = role.rebels["army"], row.bonuses("bonusInfo")
    damage = min(army["health"], int(battles.weigh(battles.side(role)) * TIMES[row.key] * (1 if won else 0.5)))
    army["health"] -= damage
    role.texts[ALL_BLOWS] = f"{int(role.texts[ALL_BLOWS], 16) + damage:X}"
    role.texts[BEST_BLOW] = f"{max(int(role.texts[BEST_BLOW], 16), damage):X}"
    role.add(rewards)
    role.tell("GC_REBEL_ATTACK_RESULT", detectorId=role.id, damageHp=damage, remainHp=army["health"])
    battles.tell_result(role, battles.Kind.kRebel, won, rewards)
    if not army["health"]:
        role.tell("GC_REBEL_DEAD_UPDATE", detectorId=role.id)
        role.after(NEXT, find)


@answer("CG_SHARE_REBEL_ARMY")
def share(role, ask):
    if not role.rebels["army"]:
        raise Refusal("These rebels are gone.")
    role.rebels["army"]["shared"] = 1
    role.tell("GC_SHARE_REBEL_ARMY_SECCESSED", detectorId=role.id)


@answer("CG_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS")
def take_gift(role, ask):
    row = tables.Rebel_RebelAccumulativeDamageBonusTemplateVO.get(ask.templateId)
    if not row or row.key in role.rebels["gifts"] or int(role.texts[ALL_BLOWS], 16) < row.needExploits:
        raise Refusal("You have not done enough for that yet.")
    role.rebels["gifts"].append(row.key)
    role.tell("GC_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS", templateId=[row.key])
    role.give(row.bonuses("bonusInfo"))


def rank(role, ranking, event):
    role.tell(event, rankList=[
        {**person(role.world, one["charId"]), "guildName": one["guildName"], "accumulateDamager": one["rankValue"],
         "maxDamager": one["rankValue"]} for one in rank_players(role.world, ranking)[:50]])


@answer("CG_REBEL_ACCUMULATIVE_DAMAGE_RANKING")
def show_exploits(role, ask):
    rank(role, RANKINGS[ALL_BLOWS], "GC_REBEL_ACCUMULATIVE_DAMAGE_RANKING")


@answer("CG_REBEL_MAX_DAMAGE_RANKING")
def show_blows(role, ask):
    rank(role, RANKINGS[BEST_BLOW], "GC_REBEL_MAX_DAMAGE_RANKING")
