#include "ActSBkfjs.ui.h"
#include "PlayerRankView.ui.h"
#include "Rewards.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/activity/model/ActTarget.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Activity.h"

class ActSBkfjsLogic : public ActSBkfjsBase {
    bool isRace() const { return actId == 0; }

    void updateView() override {
        view->Button_1->setVisible(isRace());
        isRace() ? showRace() : showFights();
    }

    void showRace() {
        l_profile->activity->closeOpenServerRaceWarn();
        const auto* race = l_profile->activity->getActivityMsgInfoByType(kActType::OPEN_SERVER_RACE);
        if (race && !race->activityTempList.empty()) showLadder(race->activityTempList.front());
    }
    void showFights() {
        view->Text_Title->setString(l_lang->getText("ActSBkfjsLogic1"));
        view->Text_info->setString(l_lang->getText("ActSBkfjsLogic0"));
        l_profile->activity->setAreanWarn(false);
        if (const auto* activity = l_profile->activity->getGmActInfoById(actId)) showLadder(*activity);
    }

    template <class Activity>
    void showLadder(const Activity& activity) {
        view->Text_15->setString(CommonUtil::timeStampConvertToDate(activity.endTime));
        asynLoadListView(view->ListView_2, makeLadder({activity.targetMsgInfo.begin(), activity.targetMsgInfo.end()}),
                         [](auto& step) { return create(ActSBkfjsCell{step}); }, {.columns = 2});
    }

    void onButton_1Click() override {
        if (requireGameFunc(kGameFuncType::kPlayerRank)) open(PlayerRankView{});
    }
    void onButton_2Click() override {
        if (requireGameFunc(kGameFuncType::kArena)) open("ArenaMain");
    }
};
LOGIC(ActSBkfjs)

class ActSBkfjsCellLogic : public ActSBkfjsCellBase {
    void updateView() override {
        view->Text_title->setString(arg.step.describe());
        view->ListView_1->update({unfoldChoices(arg.step.target.targetBonusList)});
    }
};
LOGIC(ActSBkfjsCell)
