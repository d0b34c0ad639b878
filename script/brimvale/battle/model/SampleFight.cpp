#include "brimvale/battle/model/SampleFight.h"

#include "brimvale/enum/kBattleSmallType.h"

static BattleUnit hero(int place, int number, int health) {
    return {.postion = place, .heroTemplateId = number, .phyAtk = 640, .phyDef = 54, .hpMax = 4000, .hpCur = health};
}

BattleStart sampleFight() {
    const BattleSide own{
        .battleUnits = {hero(2, 1001, 4000), hero(3, 61001, 4000), hero(4, 61003, 2800), hero(6, 64002, 1900), hero(7, 61004, 4000)}};
    const BattleSide enemy{
        .battleUnits = {hero(2, 62001, 2900), hero(3, 63002, 4000), hero(4, 63004, 4000), hero(6, 63001, 2500), hero(7, 64001, 4000)}};
    return {.info = {.battleType = kBattleSmallType::PVP_ARENA, .randomSeed = "1", .attackerAndDefender = {own, enemy}}, .maxSpeed = 3};
}
