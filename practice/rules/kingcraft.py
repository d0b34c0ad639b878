"""King craft: duels between servers, for a score that begins again with each season. A season lasts minutes here."""
import time

from game import CURRENCY, Bonus, Part, Refusal, Shared, answer, tables, text
from rules import achievements, battles, people
from rules.phases import Phases
from rules.rankings import own_rank, rank_players, values

RUNNING, OVER = 1, 0
SKILL_POINTS = 26  # the currency that skills cost
RANKING = 4        # number of its ranking
WON, LOST = 30, -12
RATES = "scoreAdditionRate", "scoreProtectRate", "harmAdditionRate", "harmReliefRate"  # what each skill changes, in hundredths

achievements.kinds |= {achievements.KING_TODAY: ("King_KingCraftCountQuestTemplateVO", "needCount", "achieveBonus"),
                       achievements.KING_SEASON: ("King_KingCraftCountQuestTemplateVO", "needCount", "achieveBonus")}


class Season(Phases, Shared):
    lengths = {RUNNING: 1200, OVER: 60}

    def turn(self, world, now):
        if now["phase"] == RUNNING:
            for role in world.here():
                role.crown["score"] = grade(role).resetScore
                role.achievements.pop(achievements.KING_SEASON, None)

    def tell(self, role, now):
        role.tell("GC_KINGCRAFT_STATE", state=now["phase"], stateFinishTimeSec=now["until"] if now["phase"] == RUNNING else 0)


class Crown(Part):
    """The role's score, its skills and its last duels."""

    def new(self, role):
        return {"score": 0, "skills": {key: {"level": 0, "exp": 0} for key in tables.King_KingCraftSkillCatalogTemplateVO}, "log": []}


values[RANKING] = lambda role: role.crown["score"]


def grade(role):
    return [row for row in tables.King_KingCraftGradingTemplateVO.values() if row.needScore <= role.crown["score"]][-1]


@answer("CG_KINGCRAFT_OPEN_PANEL")
def open_panel(role, ask):
    rank = own_rank(role, rank_players(role.world, RANKING))["rank"]
    role.tell("GC_KINGCRAFT_OPEN_PANEL", score=role.crown["score"], localServerRank=rank, crossServerRank=rank * 7,
              gradingId=grade(role).key)


@answer("CG_KINGCRAFT_MATCH")
def fight(role, ask):
    if role.world.season["phase"] != RUNNING:
        raise Refusal("The season is over. The next one begins soon.")
    enemy = people.equals(role, 3)[-2]
    own, other = battles.side(role), battles.stand_in(role, enemy)
    for side, harm in (own, 1 + rate(role, 3)), (other, 1 - rate(role, 4)):
        for unit in side["battleUnits"]:
            unit["phyAtk"] = int(unit["phyAtk"] * harm)
    battles.start(role, battles.Kind.KING_CRAFT, other, lambda won: end(role, enemy, won), own)


def rate(role, skill):
    level = role.crown["skills"][skill]["level"]
    return getattr(tables.King_KingCraftSkillLevelTemplateVO[level], RATES[skill - 1]) / 100 if level else 0


def end(role, enemy, won):
    before = role.crown["score"]
    role.crown["score"] = max(0, before + round(WON * (1 + rate(role, 1)) if won else LOST * (1 - rate(role, 2))))
    words = f"You {'beat' if won else 'lose to'} {enemy['name']}: {role.crown['score'] - before:+} points."
    role.crown["log"] = [{"words": words, "time": int(time.time())}, *role.crown["log"][:19]]
    reward = []
    if role.report:  # who leaves a duel gets nothing for it
        for kind in (achievements.KING_TODAY, achievements.KING_SEASON):
            achievements.advance(role, kind)
        reward = [Bonus(CURRENCY, SKILL_POINTS, 10 if won else 4)]
    role.add(reward)
    battles.tell_result(role, battles.Kind.KING_CRAFT, won, reward, [before, role.crown["score"]])
    open_panel(role, None)


@answer("CG_KINGCRAFT_BATTLE_RECORDS")
def show_log(role, ask):
    role.tell("GC_KINGCRAFT_BATTLE_RECORDS", notices=[
        {"lang": [text(one["words"])], "time": one["time"], "extraInfo": text(one["words"])["extraInfo"]} for one in role.crown["log"]])


@answer("CG_KINGCRAFT_RANK_LIST")
def show_ranks(role, ask):
    ranks = rank_players(role.world, RANKING)[:30]
    role.tell("GC_KINGCRAFT_RANK_LIST", crossRankList=ranks, localRankList=ranks)


@answer("CG_KINGCRAFT_SKILL_PANEL")
def show_skills(role, ask):
    role.tell("GC_KINGCRAFT_SKILL_PANEL", kingCraftSkills=[
        {"skillId": key, "level": skill["level"], "curExp": skill["exp"]} for key, skill in role.crown["skills"].items()])


@answer("CG_KINGCRAFT_SKILL_UP_LEVEL")
def learn(role, ask):
    """The first two skills are about the score, the others about harm. Each has its price."""
    skill, levels = role.crown["skills"].get(ask.skillId), tables.King_KingCraftSkillLevelTemplateVO
    if not skill or ask.addExpCost < 1 or skill["level"] + 1 not in levels:
        raise Refusal("You cannot learn that.")
    role.pay([Bonus(CURRENCY, SKILL_POINTS, ask.addExpCost)])
    skill["exp"] += ask.addExpCost
    column = "scoreLevelUpCost" if ask.skillId <= 2 else "harmLevelUpCost"
    while skill["level"] + 1 in levels and skill["exp"] >= (need := getattr(levels[skill["level"] + 1], column)):
        skill["level"] += 1
        skill["exp"] -= need
    show_skills(role, None)


@answer("CG_KING_CRAFT_TOP_VERSUS")
def show_best_duels(role, ask):
    ranks = rank_players(role.world, RANKING)
    role.tell("GC_KING_CRAFT_TOP_VERSUS", topVersus=[
        {"timeSecond": int(time.time()) - 600 * place, "win": place % 3 > 0, "leftCharName": left["name"], "rightCharName": right["name"],
         "leftServerId": 1, "rightServerId": 2, "leftBattleForce": left["firstAtk"], "rightBattleForce": right["firstAtk"],
         "leftScore": left["rankValue"], "rightScore": right["rankValue"]}
        for place, (left, right) in enumerate(zip(ranks[:20:2], ranks[1:20:2]))])
