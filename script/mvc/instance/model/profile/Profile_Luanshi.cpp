#include "profile/Profile_Luanshi.h"

#include "Menofwar.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/battle.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/ReachedRewards.h"

Profile_Luanshi::Profile_Luanshi() {
    lights(kHomeFuncWarnType::kLuanshi, [this] { return rewardWarn(); });
    on(GC_LUANSHI_STATUS, [this](auto& change) {
        status = change;
        emit(g_signal_action_status_luanshi);
        emit(g_signal_FuncWarnRefresh);
    });
    on(GC_LUANSHI_PANEL, [this](auto& info) {
        panel = info;
        isPanelKnown = true;
        dailyBoxes = info.gotDayBox;
        danBoxes = info.gotUpDanBox;
        emit(g_signal_luanshi_data_back);
    });
    on(GC_LUANSHI_OPEN_BONUS_SUCCEED, [this](auto& opened) {
        if (opened.bonusType == 1) setBonusType1(opened.templateIds);
        if (opened.bonusType == 2) setBonusType2(opened.templateIds);
    });
    on(GC_BATTLE_RESULT, [this](auto& result) {
        if (result.battleSmallType != kBattleSmallType::kLuanshi) return;
        hasFought = true;
        hasWon = result.victoryType != 0;
    });
    on(GC_LUANSHI_RANK, [this](auto& list) {
        rank = list;
        setScore(list.score);
    });
    on(GC_LUANSHI_BATTLE_LOG, [this](auto& record) {
        log = record;
        setScore(record.score);
        emit(g_signal_rizhi_data_back);
    });
}

void Profile_Luanshi::setScore(int score) {
    if (isPanelKnown) panel.score = score;  // without it, nobody knows which boxes are open
}

bool Profile_Luanshi::isFuncOpen() const {
    const auto& common = *l_profile->common;
    return status.status != 0 && common.isGameFuncOpen(kGameFuncType::kLuanShiYingJie) &&
           common.checkSysFuncIsOpen(kSysFuncTypeSwitch::LUAN_SHI);
}

static void add(std::vector<int>& boxes, const std::vector<int>& opened) {
    for (const int box : opened)
        if (!contains(boxes, box)) boxes.push_back(box);
}

void Profile_Luanshi::setBonusType1(const std::vector<int>& ids) { add(dailyBoxes, ids); }
void Profile_Luanshi::setBonusType2(const std::vector<int>& ids) { add(danBoxes, ids); }

bool Profile_Luanshi::setDailyBonusWarn() const {
    const auto& boxes = menofwar_LuanshiDailyBonusTemplateVO;
    return ReachedRewards::isOneReady(boxes, dailyBoxes, panel.battleCount, [&](int64_t box) { return boxes.getBattleCount(box); });
}

bool Profile_Luanshi::setDanWarn() const {
    const auto& dans = menofwar_LuanshiDanTemplateVO;
    auto without = danBoxes;
    without.push_back(static_cast<int>(dans.getKeyList().front()));  // there everybody begins
    return ReachedRewards::isOneReady(dans, without, panel.score, [&](int64_t dan) { return dans.getNeedScore(dan); });
}
