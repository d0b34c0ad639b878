"""The elite levels of the peerless stages, one after another, and who has won the most stars on these stages."""
from game import Refusal, answer, tables
from rules import battles, counters
from rules.people import NAMES
from rules.peerless import FARTHEST
from rules.role import MOST_STARS

TRIES, PURCHASES = 26, 27  # counters
BEATEN = 468               # a number that the client knows by this key
STARS = 3                  # the ranking's kind
MOST = 84                  # stars of the best of those who are made up
LISTED = 30


@answer("CG_KINGDOM_ELITE_CHALLENGE")
def fight(role, ask):
    row, beaten = tables.Kingdom_KingdomEliteChallengeVO.get(ask.raidId), role.properties.get(BEATEN, 0)
    if not row or ask.raidId > beaten + 1 or row.preposeRaidId > role.properties.get(FARTHEST, 0):
        raise Refusal("This level is not open yet.")
    counters.count(role, TRIES)
    enemy = battles.led_by(row.showHeroId, battles.rival_army(role, row.npcGroupId, 0.2 + 0.08 * row.key))
    battles.start(role, battles.Kind.kKingdom, enemy, lambda won: end(role, row, won))


def end(role, row, won):
    rewards = row.bonuses("passBonus") if won else []
    if won and role.properties.get(BEATEN, 0) < row.key:
        role.properties[BEATEN] = row.key
        rewards += row.bonuses("firstWinBonus")
    role.add(rewards)
    battles.tell_result(role, battles.Kind.kKingdom, won, rewards)


@answer("CG_KINGDOM_ELITE_BUY_CHALLENGE_COUNT")
def buy_try(role, ask):
    counters.buy(role, PURCHASES, 1)
    role.counters[TRIES] = role.counters.get(TRIES, 0) - 1


@answer("CG_REQUEST_STAR_RANK")
def show_best(role, ask):
    if ask.rankType != STARS:
        raise Refusal("There is no such ranking.")
    players = {one.name: one.properties.get(MOST_STARS, 0) for one in role.world.all()}
    made = {name: MOST - 3 * place for place, name in enumerate(NAMES[:MOST // 3])}
    order = sorted(((name, stars) for name, stars in (made | players).items() if stars), key=lambda one: -one[1])
    ranks = [{"rank": rank, "name": name, "star": stars} for rank, (name, stars) in enumerate(order, 1)]
    role.tell("GC_STAR_RANK_LIST", rankType=STARS, ranks=ranks[:LISTED],
              ownRank=next((one for one in ranks if one["name"] == role.name), {"name": role.name}))
