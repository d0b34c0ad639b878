#include <algorithm>

#include "ActGMMain.ui.h"
#include "GlobalHelp.ui.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "brimvale/activity/model/ActTime.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kWeiXinShareState.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Activity.h"

using CommonUtil::highFirst, CommonUtil::lowFirst;

class ActGMMainLogic : public ActGMMainBase {
    const GmActInfo* activity() const { return l_profile->activity->getGmActInfoById(actId); }

    void setView() override {
        on(g_signal_UpdateActivity, [this](auto& update) {
            if (actId == update.actId) showTargets();
        });
        on(g_signal_BuyActItem, [this] { showBoughtTarget(); });
    }

    void updateView() override {
        const bool isShare = actId == 0;
        view->Text_name->setVisible(!isShare);
        view->Text_6->setVisible(isShare);
        view->Button_help->setVisible(activity() && !activity()->actContent.empty());
        isShare ? showShares() : showTargets();
    }

    void showTargets() {
        const GmActInfo* info = activity();
        if (!info) return;
        showActEnd(view->Text_time, *info);
        auto targets = info->targetMsgInfo;
        if (info->actType == kActType::TIME_BUY) CommonUtil::tableSort(targets, highFirst(canBuy), lowFirst(&GmActTarget::targetId));
        if (info->actType == kActType::SINGLE_CHARGE_WEAL)
            CommonUtil::tableSort(targets, highFirst(rankOfTopUp), lowFirst(&GmActTarget::targetId));
        view->ListView->jumpToTop();
        asynLoadListView(view->ListView, std::move(targets), [id = info->actId, type = info->actType](const GmActTarget& target) {
            return create(ActGMMainCell{{id, type, target}});
        });
    }
    static bool canBuy(const GmActTarget& target) {
        const ActAim limit = findLastAim(target);
        return target.getCondVal(limit.key) < limit.value;
    }
    static int rankOfTopUp(const GmActTarget& target) {
        enum { done, mayTopUp, ready };
        const ActTopUps topUps(target);
        const int most = target.getCondVal(ActCondition::TOP_UP);
        if (target.state.curState >= kActStateType::DUMMY || topUps.taken >= most) return done;
        return topUps.taken == topUps.made ? mayTopUp : ready;
    }

    // The others stay where they are.
    void showBoughtTarget() {
        const auto bought = std::exchange(l_profile->activity->curGainBonusTargetId, std::nullopt);
        const GmActInfo* info = activity();
        if (!bought || !info) return;
        if (const auto* target = findBy(info->targetMsgInfo, &GmActTarget::targetId, *bought))
            emit(g_signal_UpdateActCell, GMTargetCellData{info->actId, info->actType, *target});
    }

    void showShares() {
        auto shares = l_profile->activity->getWeiXinShareList().shareList;
        const auto order = [](const auto& share) { return share.status == kWeiXinShareState::GAIN ? -10 : share.status; };
        CommonUtil::tableSort(shares, highFirst(order), lowFirst(&GCWeixinShareListMessage::ShareList::id));
        asynLoadListView(view->ListView, std::move(shares), [](const auto& share) { return create(ActShareCell{share}); });
    }

    void onButton_helpClick() override {
        if (const GmActInfo* info = activity()) open(GlobalHelp{{info->actContent}});
    }
};
LOGIC(ActGMMain)
