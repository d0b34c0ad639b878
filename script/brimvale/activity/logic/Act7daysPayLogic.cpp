#include <algorithm>

#include "Act7daysPay.ui.h"
#include "Activity.tables.h"
#include "Charge.tables.h"
#include "Dropgroup.tables.h"
#include "Rewards.ui.h"
#include "base/util/CommonUtil.h"
#include "base/util/TimeUtil.h"
#include "brimvale/activity/model/ActTarget.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Activity.h"

class Act7daysPayLogic : public Act7daysPayBase {
    enum { days = 7, extra = 8 };  // targets are known by their place in the order of their ids
    static constexpr int aDay = 86400;
    int today = 0;

    void setView() override {
        on(GC_UPDATE_ACTIVITY, [this] { initButton(); });
        for (int day = 1; day <= days; ++day) view->Text_day[day - 1]->setString(l_lang->getText("Act7daysPayLogic4", {day}));
    }

    void updateView() override {
        const auto* rebate = l_profile->activity->getActivityMsgInfoByType(kActType::TIANTIAN_FANLI);
        if (!rebate || rebate->activityTempList.empty()) return;
        const int64_t start = rebate->activityTempList.front().startTime;
        today = l_profile->activity->getRebateDay();
        view->Text_time->setString(l_lang->getText("Act7daysPayLogic0", {CommonUtil::timeStampConvertToDate1(start),
                                                                         CommonUtil::timeStampConvertToDate1(start + days * aDay + 1)}));
        for (int day = 1; day <= days; ++day) {
            GlobalFunc::markRow(view->Img_daybg[day - 1], day == today);
            view->Img_daybg[day - 1]->setOpacity(day < today ? 130 : 255);
        }

        const int charge = activity_TianTianFanLiTemplateVO.getChargeId(targetAt(today).targetId);
        view->Text_help1->setString(l_lang->getText("Act7daysPayLogic2", {charge_ChargeTemplateVO.getDiamondNum(charge)}));
        view->ListView_item1->update({dropgroup_CharChooseBoxTemplateVO.getBonusInfo(boxOf(targetAt(today)))});
        view->ListView_item5->update({dropgroup_CharChooseBoxTemplateVO.getBonusInfo(boxOf(extraTarget()))});
        initButton();
    }

    // The targets

    static std::vector<ActivityTargetState> targets() {
        const auto* rebate = l_profile->activity->getFirstActivity(kActType::TIANTIAN_FANLI);
        std::vector<ActivityTargetState> all = rebate ? rebate->targetList : std::vector<ActivityTargetState>();
        std::ranges::sort(all, {}, &ActivityTargetState::targetId);
        return all;
    }
    static ActivityTargetState targetAt(int place) {  // with the id 0: there is none
        const auto all = targets();
        return place >= 1 && place <= std::ssize(all) ? all[place - 1] : ActivityTargetState();
    }
    ActivityTargetState extraTarget() const { return today == extra ? ActivityTargetState() : targetAt(extra); }
    static int boxOf(const ActivityTargetState& target) { return activity_TianTianFanLiTemplateVO.getBonusBonusId0(target.targetId); }

    // The buttons

    void initButton() {
        using State = kActGainStateType;
        const auto now = targetAt(today), last = extraTarget();
        const auto all = targets();
        const auto reached =
            std::count_if(all.begin(), all.begin() + std::min<size_t>(days, all.size()), [](auto& day) { return day.curState > 0; });
        view->Text_help5->setString(l_lang->getText("Act7daysPayLogic3", {reached}));
        view->Button_pay->setVisible(now.targetId && now.curState == State::UNFINISH);
        view->Button_g1->setVisible(now.targetId && now.curState == State::FINISH);
        view->Image_ylq1->setVisible(now.targetId && now.curState == State::GAIN);
        view->Button_g5->setVisible(last.targetId && last.curState != State::GAIN);
        view->Button_g5->setEnabled(last.curState == State::FINISH);
        view->Image_ylq5->setVisible(last.targetId && last.curState == State::GAIN);
    }

    static void choose(const ActivityTargetState& target) {
        if (const auto* rebate = l_profile->activity->getFirstActivity(kActType::TIANTIAN_FANLI))
            claimBonus(rebate->id, target.targetId, boxOf(target));
    }
    void onButton_g1Click() override { choose(targetAt(today)); }
    void onButton_g5Click() override { choose(extraTarget()); }
    void onButton_payClick() override { open("VipMainView"); }
    void onButton_19Click() override { help({"Act7daysPayLogic5", "Act7daysPayLogic6", "Act7daysPayLogic7"}); }
};
LOGIC(Act7daysPay)
