"""The trial of the five elements: checkpoints with five opponents each, in six difficulties, and points to spend."""
from game import CURRENCY, Bonus, Part, Refusal, Shared, answer, tables, times
from rules import battles, counters
from rules.phases import Phases
from rules.rankings import own_rank, rank_players, values

RUNNING, SETTLEMENT = 1, 2
GUARDIAN = -1                # instead of one of the five
REWARDS, PURCHASES = 10, 121  # a day; counter of those that are bought
PRICES, POINTS = 114, 38     # whose price list they have; currency
RANKINGS = 43, 44, 45        # by what the client asks, from 1
OPEN_AT_FIRST = 12           # checkpoints, for those who practise


class Trial(Phases, Shared):
    lengths = {RUNNING: 1800, SETTLEMENT: 60}

    def tell(self, role, now):
        begin = now["until"] - Trial.lengths[now["phase"]]
        ends = now["until"] + (Trial.lengths[SETTLEMENT] if now["phase"] == RUNNING else 0)
        role.tell("GC_WXBG_STATUS", status=now["phase"], beginTime=begin * 1000, settlementTime=now["until"] * 1000, endTime=ends * 1000)


class Elements(Part):
    """The last checkpoint that was passed, whom the role has beaten at the next one, and what it has claimed."""

    def new(self, role):
        passed = 0 if role.world.newcomers else OPEN_AT_FIRST
        return {"passed": passed, "at": 0, "beaten": [], "wants": False, "score": 0, "rewards": REWARDS, "tasks": [], "bought": {},
                "guardians": [1]}

    def begin_day(self, role, now):
        now["rewards"] = REWARDS

    def tell(self, role, now):
        role.tell("GC_WXBG_PANEL_INFO", charId=role.id, difficulty=max(now["guardians"]), maxCheckPointId=now["passed"],
                  remainderReceiverAwardNum=now["rewards"], integral=now["score"], fiveElementPoint=role.has(CURRENCY, POINTS),
                  remainderPurchaseTimes=5, taskAwardReceive=now["tasks"])


for ranking in RANKINGS[:2]:
    values[ranking] = lambda role: role.elements["score"]
values[RANKINGS[2]] = lambda role: role.elements["passed"]


@answer("CG_WXBG_STATUS")
def tell_status(role, ask):
    role.show("trial")


@answer("CG_WXBG_OPEN")
def open_trial(role, ask):
    role.show("elements")


@answer("CG_WXBG_START_BATTLE")
def fight(role, ask):
    own = role.elements
    if role.world.trial["phase"] != RUNNING:
        raise Refusal("The trial is being counted.")
    if ask.npcIdIndex == GUARDIAN:
        row = tables.Property_WxbgDifficultyTemplateVO.get(ask.reqHelpcheckPointId)
        if not row or row.preCondition not in (0, *own["guardians"]):
            raise Refusal("Pass the guardian before this one first.")
        army = battles.rival_army(role, row.npcId)
        return battles.start(role, battles.Kind.kBaguaZhen, army, lambda won: end_guardian(role, row.key, won))
    row = tables.Property_WxbgCheckpointTemplateVO.get(ask.reqHelpcheckPointId)
    if not row or row.key > own["passed"] + 1 or ask.npcIdIndex not in range(5):
        raise Refusal("You are not there yet.")
    go_to(own, row.key)
    army = battles.rival_army(role, int(getattr(row, f"npcIds{ask.npcIdIndex}")))
    battles.start(role, battles.Kind.kBaguaZhen, army, lambda won: end(role, row, ask.npcIdIndex, won))


def go_to(own, checkpoint):
    if own["at"] != checkpoint:
        own.update(at=checkpoint, beaten=[])


def end_guardian(role, difficulty, won):
    if won and difficulty not in role.elements["guardians"]:
        role.elements["guardians"].append(difficulty)
    battles.tell_result(role, battles.Kind.kBaguaZhen, won)


def end(role, row, place, won):
    own, rewards = role.elements, []
    if won and own["at"] == row.key:
        own["beaten"] = sorted({*own["beaten"], place})  # after a new login the client doesn't know whom it has beaten
        if len(own["beaten"]) == 5:
            own.update(passed=max(own["passed"], row.key), at=0, beaten=[], score=own["score"] + int(row.addScore))
            if own["wants"] and own["rewards"]:
                own["rewards"] -= 1
                rewards = [bonus._replace(bonusCount=int(bonus.bonusCount)) for bonus in row.bonuses("raiderBonus")]
                role.add(rewards)
    battles.tell_result(role, battles.Kind.kBaguaZhen, won, rewards)


@answer("CG_WXBG_WANT_RECEIVE_AWARD")
def want_reward(role, ask):
    """Comes whenever the player enters a checkpoint, whether he wants it or not."""
    own = role.elements
    go_to(own, ask.checkPointId)
    own["wants"] = bool(ask.typeFlag and own["rewards"])
    role.tell("GC_WXBG_WANT_RECEIVE_AWARD", receiveAward=own["wants"])


@answer("CG_WXBG_TASK_RECEIVE_AWARD")
def draw(role, ask):
    row = tables.Property_WxbgTaskTemplateVO.get(ask.receiveId)
    if not row or row.key in role.elements["tasks"] or role.elements["passed"] < row.taskRequireId:
        raise Refusal("You are not there yet.")
    role.elements["tasks"].append(row.key)
    role.give(row.bonuses("bonusInfo"))


@answer("CG_WXBG_BUY_RECEIVE_NUM")
def buy_rewards(role, ask):
    counters.buy(role, PURCHASES, ask.buyNum, PRICES)
    role.elements["rewards"] += ask.buyNum
    role.tell("GC_WXBG_BUY_RECEIVE_NUM", result=True)


@answer("CG_WXBG_RANK")
def show_ranks(role, ask):
    if ask.rankType not in range(1, len(RANKINGS) + 1):
        raise Refusal("There is no such ranking.")
    ranks = rank_players(role.world, RANKINGS[ask.rankType - 1])
    role.tell("GC_WXBG_RANK", rankType=ask.rankType, ownRank=own_rank(role, ranks), ranks=ranks[:30])


# The shop

@answer("CG_WXBG_BUYGOOD_OPEN")
def open_shop(role, ask):
    """What has been bought is counted by thing, whichever difficulty has sold it."""
    role.tell("GC_WXBG_BUYGOOD_OPEN_RESPOND", itemUseInfo=[
        {"itemIndex": key, "itemUseNum": number} for key, number in role.elements["bought"].items()])


@answer("CG_WXBG_BUYGOOD")
def buy(role, ask):
    row = tables.Property_WxbgShopTemplateVO.get(ask.itemIndex)
    bought = role.elements["bought"].get(int(row.goodId), 0) if row else 0
    if not row or ask.itemNum < 1 or bought + ask.itemNum > row.limitTimes:
        raise Refusal("You cannot buy that.")
    role.pay([Bonus(int(row.currenyType), int(row.currenyId), int(row.currenyCount) * ask.itemNum)])
    role.elements["bought"][int(row.goodId)] = bought + ask.itemNum
    role.give(times([Bonus(int(row.goodType), int(row.goodId), int(row.goodCount))], ask.itemNum))
    role.tell("GC_WXGB_BUYGOOD_RESPOND", itemIndex=ask.itemIndex, itemNum=ask.itemNum)
