#include "profile/Profile_Battle.h"

#include <algorithm>
#include <utility>

#include "Globalyesorno.ui.h"
#include "Raid.tables.h"
#include "TalkMain.ui.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/PackedText.h"
#include "brimvale/battle/model/BattleResultPanel.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kCopy.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/language/Lang.h"
#include "brimvale/scene/BattleScene.h"
#include "engine/platform/Device.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "network/guildRaid.h"
#include "network/invasion.h"
#include "network/login.h"
#include "network/system.h"
#include "network/team.h"
#include "network/zhuLu.h"
#include "profile/BattleCapture.h"
#include "profile/BattleSignature.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Talk.h"

using Kind = kBattleSmallType;
using ui::director;

// The end of the campaign's story about a stage. 0: there is nothing to tell.
static int closingStory(const GCBattleResultMessage& result) {
    if (result.battleType != kCopy::kPveMain || !l_profile->talk->getEndFlag() || result.extraInformation.empty()) return 0;
    return raid_RaidTemplateVO.getFinishRaidStory(result.extraInformation[0]);
}

Profile_Battle::Profile_Battle() {
    on(GC_LOGIN_NOTIC_FINISHED, [this](auto& login) { key = json2tableOrNull(login.extraInfo)["battleKey"].toText(); });
    on(GC_BATTLE_VS_INFO, [this](auto& info) {
        beginsUntil = 0;
        if (!l_command->getModuleByName("BattleView")) start(info);
    });

    // However the server says no, or decides a fight by itself: the next one is against somebody else.
    on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL, GC_BATTLE_CANCEL, GC_INVASION_NO_BATTLE, GC_LOGIN_NOTIC_FINISHED, GC_START_CHALLENGE,
        GC_CHALLENGE_FAILED_CD_TIME, GC_BATTLE_RESULT},
       [this] { expectNone(); });

    on(GC_BATTLE_RESULT, [this](auto& result) {
        end();
        const auto showResult = [end = BattleEnd{result, l_profile->role->getRoleExpInfo()}] { showBattleResultPanel(end); };
        const int story = closingStory(result);
        if (!story) return showResult();
        l_profile->talk->setEndFlag(false);
        open(TalkMain{story, showResult});
    });
    on(GC_CROSS_TEAM_BATTLE_RESULT, [this](auto& result) {
        end();
        showCrossBattleResultPanel(result);
    });

    on(GC_BATTLE_CANCEL, [this] {
        destoryModule();
        tellOutside([] { alert("Profile_Battle0"); });
    });
    on(g_signal_Battle_Cheat, [this](const std::string& reason) { exitBattle(reason); });

    on(GC_WTF_PLAYER, [this](auto& wish) {
        isTracing = wish.player == 1;
        if (!isTracing) trace.clear();
    });
}

static int maxSpeed() {
    const auto& common = *l_profile->common;
    if (common.isGameFuncOpen(kGameFuncType::kBattleThreeSpeed)) return 3;
    return common.isGameFuncOpen(kGameFuncType::kBattleTwoSpeed) ? 2 : 1;
}

void Profile_Battle::start(const GCBattleVsInfoMessage& info) {
    BattleCapture::save(info);
    // Fights of kind 0 are never signed; a server may send those of the campaign so.
    if (info.battleType != 0 && !isSigned(info, key)) return printInfo("a fight of kind %d has no valid signature", info.battleType);
    if (!findModule("BattleView")) return printInfo("there is no battle view");
    checkSpeed(info.battleType);
    checkFileMd5();
    isBattleResult = false;
    if (info.battleType == Kind::kCorssFight) isAtk = json2tableOrNull(info.extraInfo)["atk"].toBool();
    director().pushScene(new BattleScene(BattleStart{
        .info = info,
        .maxSpeed = maxSpeed(),
        .mustAutoBattle = info.extraInfo.find(R"("auto":true)") != std::string::npos,
        .canAutoBattle = l_profile->common->isGameFuncOpen(kGameFuncType::kAutoBattleType),
        .opponent = std::exchange(opponent, ""),
    }));
}

bool Profile_Battle::expect(const std::string& name) {
    constexpr double patience = 10;
    if (isExpected()) return alert("MsgSendAndRevFunc0"), false;
    beginsUntil = director().clock() + patience;
    opponent = name;
    return true;
}

bool Profile_Battle::isExpected() const { return director().clock() < beginsUntil; }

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
    tellOutside([reason] { open(Globalyesorno{.dis = l_lang->getText("Profile_Battle1") + reason}); });
}

void Profile_Battle::checkSpeed(int battleType) {
    if (!checkIsPvpBattle(battleType)) return;
    const long long now = device().time();
    if (lastTime != 0) writeWTFInof(formatText("a fight of kind %d, %d s after the last", {battleType, now - lastTime}));
    lastTime = now;
}

void Profile_Battle::writeWTFInof(const std::string& line) {
    constexpr size_t most = 24000;  // bytes, which fit into a request however badly they pack; the newest count
    if (!isTracing) return;
    trace += line + "\n";
    if (trace.size() > most) trace.erase(0, trace.size() - most);
}

void Profile_Battle::sendWTFInof() {
    if (!trace.empty()) send(CG_WTF_PLAYER_INFO{packText(std::exchange(trace, {}))});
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
