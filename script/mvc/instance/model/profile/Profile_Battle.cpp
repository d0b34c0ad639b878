#include "profile/Profile_Battle.h"

#include <algorithm>

#include "BattleResult.ui.h"
#include "Globalyesorno.ui.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/language/Lang.h"
#include "brimvale/login/model/BattleChecksums.h"
#include "brimvale/scene/BattleScene.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "network/team.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

using Kind = kBattleSmallType;
using ui::director;

static constexpr double leavingTime = 1;  // seconds until the player sees the scene in which he is told why

Profile_Battle::Profile_Battle() {
    on(GC_BATTLE_VS_INFO, [this](auto& info) {
        if (!l_command->getModuleByName("BattleView")) start(info);
    });

    on(GC_BATTLE_RESULT, [this](auto& result) {
        end();  // a stage of the campaign will tell the end of its story here, before its result
        open(BattleResult{{result, l_profile->role->getRoleExpInfo()}});
    });
    on(GC_CROSS_TEAM_BATTLE_RESULT, [this](auto& result) {
        end();
        open(BattleResult{{.result = {.victoryType = result.win}}});
    });

    on(GC_BATTLE_CANCEL, [] {
        destoryModule();
        director().scheduler.once(leavingTime, [] { alert("Profile_Battle0"); });
    });
    on("Battle_Cheat", [](const std::string& reason) { exitBattle(reason); });
}

static int maxSpeed() {
    const auto& common = *l_profile->common;
    if (common.isGameFuncOpen(kGameFuncType::kBattleThreeSpeed)) return 3;
    return common.isGameFuncOpen(kGameFuncType::kBattleTwoSpeed) ? 2 : 1;
}

void Profile_Battle::start(const GCBattleVsInfoMessage& info) {
    checkFileMd5();
    isBattleResult = false;
    if (info.battleType == Kind::kCorssFight) isAtk = json2tableOrNull(info.extraInfo)["atk"].toBool();
    director().pushScene(new BattleScene(BattleStart{
        .info = info,
        .maxSpeed = maxSpeed(),
        .mustAutoBattle = info.extraInfo.find(R"("auto":true)") != std::string::npos,
        .canAutoBattle = l_profile->common->isGameFuncOpen(kGameFuncType::kAutoBattleType),
    }));
}

void Profile_Battle::end() {
    close("BattlePause");
    isBattleResult = true;
}

void Profile_Battle::destoryModule() {
    close("BattleView");
    close("BattlePause");
    director().popToRootScene();
}

void Profile_Battle::exitBattle(const std::string& reason) {
    destoryModule();
    director().scheduler.once(leavingTime, [reason] { open(Globalyesorno{.dis = l_lang->getText("Profile_Battle1") + reason}); });
}

bool Profile_Battle::checkIsPvpBattle(int battleType) {
    static constexpr int kinds[] = {Kind::DUEL,
                                    Kind::PVP_ARENA,
                                    Kind::ROB_TREASURE,
                                    Kind::PVP_WORLD_BATTLE,
                                    Kind::CROSS_CONTEND_SCORE_MATCH,
                                    Kind::CROSS_CONTEND_CHAMPTIONSHIP_BATTLE,
                                    Kind::kCorssFight,
                                    Kind::kGuildWar,
                                    Kind::KING_CRAFT,
                                    Kind::GONGCHENG,
                                    Kind::CAMP_BATTLE,
                                    Kind::GUILD_FOOD_WAR,
                                    Kind::kMatchPvp,
                                    Kind::kMatchPve,
                                    Kind::kYizuRuqin};
    return std::ranges::find(kinds, battleType) != std::end(kinds);
}
