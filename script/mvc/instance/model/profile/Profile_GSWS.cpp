/*
 * Holds the latest state of the dan ladder as the server sends it. Each handler replaces its part
 * whole; panel, rankings and enemies then emit a signal so that screens can read them again, while
 * a change of status emits none.
 */
#include "profile/Profile_GSWS.h"

#include <algorithm>

#include "base/Services.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

Profile_GSWS::Profile_GSWS() {
    on(GC_COUNTRY_UNPARALLELED_STATUS, [this](auto& change) { status = change; });
    on(GC_COUNTRY_UNPARALLELED_PANEL, [this](auto& info) {
        panel = info;
        emit(g_signal_updata_panel_info);
    });
    on(GC_COUNTRY_UNPARALLELED_RANK, [this](auto& list) {
        if (list.rankType == byDan) danRank = list.rankInfos;
        if (list.rankType == ofAllServers) crossRank = list.rankInfos;
        emit(g_signal_updata_rank_info);
    });
    on(GC_COUNTRY_UNPARALLELED_UP_NOW, [this](auto& list) {
        enemies = list.enemyInfos;
        emit(g_signal_updata_straight_data);
    });
}

bool Profile_GSWS::getGswsActionOpen() const {
    // The stored status starts at 255 too, so the ladder counts as closed until the server has
    // spoken.
    constexpr int closed = 255;
    const auto& common = *l_profile->common;
    return status.status != closed && common.isGameFuncOpen(kGameFuncType::kGSWS) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::GSWS);
}

int Profile_GSWS::getOwnRank(int rankType) const {
    // Any type but byDan reads the ranking of all servers. The place in the received list is the
    // rank: index 4 gives 5.
    const auto& ranking = rankType == byDan ? danRank : crossRank;
    const auto own = std::ranges::find(ranking, l_profile->role->getRoleUUID(), &RankEntry::charId);
    return own == ranking.end() ? 0 : static_cast<int>(own - ranking.begin()) + 1;
}

void Profile_GSWS::addBattleStart(ui::Node* node, float speed) { ARModel::addBattleStart(node, speed); }
