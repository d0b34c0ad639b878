"""The biographies of heroes: stories of checkpoints, each with several fights."""
from types import SimpleNamespace

from game import CURRENCY, GOLD, Bonus, Part, Refusal, answer, tables
from rules import battles, counters
from rules.role import LEVEL

TRIES = 5             # a day
PURCHASES, REVIVALS = 111, 112  # counter; price list
ENOUGH = 4            # of the six opponents must be beaten in a run
MOST_REVIVALS = 3     # in a run
ALL = 100             # percent of a checkpoint
SCALE = 10            # levels of difficulty, from 1


class Biographies(Part):
    """{checkpoint: how much of it is done, the most difficult times, and whether it was rewarded}, and the run"""

    def new(self, role):
        return {"done": {}, "difficulty": 1, "bracket": 1, "tries": TRIES, "run": {}, "revivals": 0}

    def begin_day(self, role, now):
        now["tries"] = max(now["tries"], TRIES)

    def tell(self, role, now):
        role.tell("GC_DOVRANDEL_INFO", dovrandelInfoJson=progress(now, now["done"]), difficulty=now["difficulty"],
                  levelTemplateId=now["bracket"], availableNumber=now["tries"])

    def tell_change(self, role, before, now):
        changed = [key for key in now["done"] if now["done"][key] != before["done"].get(key)]
        if changed:
            role.tell("GC_FB_CHECKPOINT_INFO", dovrandelInfoJson=progress(now, changed))
        if now["tries"] != before["tries"]:
            role.tell("GC_FB_AVAILABLE_NUMBER_INFO", availableNumber=now["tries"])


def progress(now, checkpoints):
    stories = {}
    for key in checkpoints:
        stories.setdefault(str(key // 100), {})[str(key)] = now["done"][key]
    return stories


def armies(role, checkpoint):
    own = role.biographies
    row = tables.Heroes_DovrandelNpcOrAwardTemplateVO.get(checkpoint * 1000 + own["difficulty"] * 10 + own["bracket"])
    if not row:
        raise Refusal("Nobody has written this chapter.")
    return [int(army) for place in range(6) if (army := getattr(row, f"npcIdCollection{place}"))], row


def is_open(own, checkpoint):
    has_gate = tables.Heroes_DovrandelCheckpointTemplateVO[checkpoint].precedingChaptersId
    return not has_gate or own["done"].get(checkpoint - 1, {}).get("clearance")


@answer("CG_DOVRANDEL_INFO")
def show(role, ask):
    role.show("biographies")


@answer("CG_SET_DIFFICULTY_OR_LEVEL")
def choose(role, ask):
    bracket = tables.Heroes_DovrandelLevelTemplateVO.get(ask.levelTemplateId)
    can = ask.difficulty in range(1, SCALE + 1) and bracket is not None and bracket.levelLowerLimit <= role.properties[LEVEL]
    if can:
        role.biographies.update(difficulty=ask.difficulty, bracket=ask.levelTemplateId)
    role.tell("GC_SET_DIFFICULTY_OR_LEVEL", result=can)


@answer("CG_ENTRY_FB")
def enter(role, ask):
    """A run takes one try, however many fights it has."""
    own = role.biographies
    armies(role, ask.fbTemplateId)
    if not is_open(own, ask.fbTemplateId):
        raise Refusal("Finish the one before it first.")
    if not own["tries"]:
        raise Refusal("That was all for today.")
    own["tries"] -= 1
    own |= {"run": {"checkpoint": ask.fbTemplateId, "beaten": [], "lost": False}, "revivals": 0}


@answer("CG_FB_BATTLE")
def fight(role, ask):
    run = role.biographies["run"]
    if not run or run["checkpoint"] != ask.checkpointId:
        enter(role, SimpleNamespace(fbTemplateId=ask.checkpointId))
        run = role.biographies["run"]
    all, _ = armies(role, ask.checkpointId)
    if run["lost"]:
        raise Refusal("You have to stand up again first.")
    if ask.npcId not in all or ask.npcId in run["beaten"]:
        raise Refusal("There is nobody to fight with.")
    battles.start(role, battles.Kind.kDovran, battles.rival_army(role, ask.npcId), lambda won: end(role, ask.checkpointId, ask.npcId, won))


def end(role, checkpoint, npc, won):
    own = role.biographies
    if own["run"]:
        own["run"]["lost"] = not won and role.report is not None  # who left the fight was told of no defeat, and may try again
    if won and own["run"]:
        own["run"]["beaten"].append(npc)
        wins = len(own["run"]["beaten"])
        done = own["done"].setdefault(checkpoint, {"reductionDegree": 0, "maxDifficulty": 0, "isReceiveAward": 0})
        done["reductionDegree"] = max(done["reductionDegree"], ALL * wins // ENOUGH)
        if wins == ENOUGH:
            done |= {"clearance": 1, "maxDifficulty": max(done["maxDifficulty"], own["difficulty"]),
                     "maxLevelId": max(done.get("maxLevelId", 0), own["bracket"])}
            own["run"] = {}
    battles.tell_result(role, battles.Kind.kDovran, won)


@answer("CG_EXIT_FB")
def leave(role, ask):
    role.biographies["run"] = {}


@answer("CG_RECEIVE_AWARD")
def draw(role, ask):
    done = role.biographies["done"].get(ask.checkpointId)
    if not done or done["isReceiveAward"] or done["reductionDegree"] < ALL:
        raise Refusal("You have not finished this chapter.")
    done["isReceiveAward"] = 1
    role.tell("GC_RECEIVE_AWARD", checkpointId=ask.checkpointId, result=True)
    role.give(tables.Heroes_DovrandelCheckpointTemplateVO[ask.checkpointId].bonuses("perfectBonus"))


@answer("CG_SWEEP_AWAY_FB")
def sweep(role, ask):
    own = role.biographies
    done = own["done"].get(ask.checkpointId, {})
    if not done.get("clearance") or done["maxDifficulty"] < own["difficulty"] or done["maxLevelId"] < own["bracket"]:
        raise Refusal("You have not finished this chapter.")
    if not own["tries"]:
        raise Refusal("That was all for today.")
    own["tries"] -= 1
    _, row = armies(role, ask.checkpointId)
    role.tell("GC_SWEEP_AWAY_FB", result=True)
    cells = [[int(getattr(row, f"awardBean_{part}{place}")) for part in ("bonusType", "bonusId", "upperLimit")] for place in range(3)]
    role.give([Bonus(*cell) for cell in cells if cell[0]])


@answer("CG_PURCHASE_NUMBER")
def buy(role, ask):
    counters.buy(role, PURCHASES, ask.number)
    role.biographies["tries"] += ask.number
    role.tell("GC_PURCHASE_NUMBER", result=True)


@answer("CG_RESURRECTION")
def revive(role, ask):
    own = role.biographies
    if not own["run"] or not own["run"]["lost"] or own["revivals"] == MOST_REVIVALS:
        raise Refusal("Nobody gets up more often than that.")
    role.pay([Bonus(CURRENCY, GOLD, counters.price(REVIVALS, own["revivals"]))])
    own["revivals"] += 1
    own["run"]["lost"] = False
    role.tell("GC_RESURRECTION_NUM", resurrectionNum=MOST_REVIVALS - own["revivals"])
