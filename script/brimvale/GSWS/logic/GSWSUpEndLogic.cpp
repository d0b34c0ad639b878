#include "GSWSUpEnd.ui.h"
#include "base/util/Records.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_GSWS.h"
#include "profile/Profile_Role.h"

class GSWSUpEndLogic : public GSWSUpEndBase {
    void onImage_bgClick() override {
        close();
        l_command->destoryModule("GSWSStraight");
        open(GSWSUpgrade{});
    }
};
LOGIC(GSWSUpEnd)

class GSWSUpgradeLogic : public GSWSUpgradeBase {
    Profile_GSWS& ladder = *l_profile->gsws;

    void setView() override {
        on(g_signal_updata_rank_info, [this] { showSides(); });
    }
    void requestMsg() override { ladder.sendRankMsg(Profile_GSWS::byDan); }

    void showSides() {
        const DanPromotion& before = ladder.getBeforeUpData();
        const int64_t id = l_profile->role->getRoleUUID();
        const std::string danRank = ASGFunc::getRankText(ladder.getOwnRank(Profile_GSWS::byDan));
        const auto* own = findBy(ladder.getGroupInfo(), &UnparalleledGroupMember::charId, id);
        view->Node_1->update({before.danIcon, before.groupRank, before.danRank, before.dayWins});
        view->Node_1_Copy->update({before.danIcon + 1, own ? own->groupRank : 0, danRank, own ? own->dayWins : 0});
    }
    void onButton_6Click() override { close(); }
};
LOGIC(GSWSUpgrade)

class GSWSUpgradeSideLogic : public GSWSUpgradeSideBase {
    void updateView() override {
        if (arg.icon) view->Image_level->loadTexture(formatText("image/ui/gsws/%d.png", {arg.icon}));
        view->Text_rank->setString(arg.rank);
        view->Text_serverrank->setString(arg.danRank);
        view->Text_win->setString(arg.wins);
    }
};
LOGIC(GSWSUpgradeSide)
