#include "profile/Profile_Kingdom.h"

#include "Kingdom.tables.h"
#include "base/util/Records.h"
#include "brimvale/Peerless/model/EliteLevel.h"
#include "brimvale/enum/kHomeFuncWarnType.h"

using Stage = GCKingdomInfoMessage::CurRaids;

void Profile_Kingdom::tell(bool renew) { emit(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW, KingdomUpdate{renew}); }

Profile_Kingdom::Profile_Kingdom() {
    lights(kHomeFuncWarnType::kPeerlessElite, EliteLevel::canFight);
    on(GC_KINGDOM_INFO, [this](auto& all) {
        info = all;
        tell(true);
    });
    on(GC_ATTACK_KINGDOM_SUCCESS, [this](auto& win) {
        info.maxRaidId = win.maxRaidId;
        info.curStar = win.curStar;
        info.maxStar = win.maxStar;
        info.useableStar = win.useableStar;
        info.status = win.status;
        putBy(info.curRaids, &Stage::id, {win.maxRaidId, win.star});
        tell();
    });
    on(GC_CHOOSE_EXTRA_PROPS, [this](auto& offer) {
        info.chooseProps = offer.chooseProps;
        tell();
    });
    on(GC_ALL_KINGDOM_PROPS, [this](auto& bought) {
        info.extraProps = bought.extraProps;
        info.useableStar = bought.useableStar;
        tell();
    });
    on(GC_KINGDOM_FINISH_BONUS, [this](auto& offer) {
        info.finishBonus = offer.finishBonus;
        info.showPrice = offer.showPrice;
        info.realPrice = offer.realPrice;
        tell();
    });
    on(GC_UPDATE_STATUS, [this](auto& update) {
        info.status = update.status;
        tell();
    });
    on(GC_START_THREE_KINGDOM_SWEEP, [](auto& sweep) { emit(g_signal_GC_START_THREE_KINGDOM_SWEEP, sweep); });
}

int Profile_Kingdom::getRaidStar(int stage) const {
    const auto* won = findBy(info.curRaids, &Stage::id, stage);
    return won ? won->star : 0;
}

int Profile_Kingdom::getMaxLevel() { return static_cast<int>(kingdom_KingdomRaidTemplateVO.getKeyList().size()); }
