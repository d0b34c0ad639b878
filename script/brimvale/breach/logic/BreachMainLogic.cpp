#include "Breach.tables.h"
#include "BreachMailList.ui.h"
#include "BreachMain.ui.h"
#include "BreachReady.ui.h"
#include "CShopMainView.ui.h"
#include "GlobalHelp.ui.h"
#include "Invitations.ui.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kShopType.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Camp.h"
#include "profile/Profile_Role.h"

class BreachMainLogic : public BreachMainBase {
    Profile_Breach& breach = *l_profile->breach;

    void setView() override {
        on(g_signal_CREATE_BREACH_TEAM, [this] { enterTeam(); });
        on(GC_AUTO_FIND_RESULT, [](auto& search) {
            if (!search.succ) alert("BreachMainLogic0");
        });
        on({g_signal_BREACH_BONUS_COUNT_CHANGE, g_signal_BREACH_SCORE_CHANGE}, [this] { showOwn(); });
        dot(view->Button_mail, [this] { return breach.mailWarn(); });
        dot(view->Button_shop, [] { return Profile_Breach::shopWarn(); });
    }
    void updateView() override {
        showOwn();
        asynLoadListView(view->ListView_1, breach_BreachRaidTemplateVO.getKeyList(),
                         [](int64_t raid) { return create(BreachMainCell{static_cast<int>(raid)}); });
    }
    void showOwn() {
        view->Text_left->setString(l_profile->role->getBreachBonuseCount());
        view->Text_score->setString(l_profile->role->getBreachScore());
    }
    void enterTeam() {
        if (!breach.getTeamInfor().empty() && !l_command->isOpen({BreachReady::module})) open(BreachReady{});
    }

    void onButton_mailClick() override { open(BreachMailList{}); }
    void onButton_rankClick() override {
        breach.openBreachRank();
        open("BreachRank");
    }
    void onButton_shopClick() override { open(CShopMainView{kShopType::kBreachShop}); }
    void onButton_helpClick() override { open(GlobalHelp{Profile_Breach::getHelpText()}); }
    void onButton_buyClick() override { breach.createBreachBuyTimes(); }
};
LOGIC(BreachMain)

class BreachMainCellLogic : public BreachMainCellBase {
    void setView() override { dot(view->Button_found, Profile_Breach::bonuseWarn); }
    void updateView() override {
        const auto& raids = breach_BreachRaidTemplateVO;
        const int level = static_cast<int>(raids.getOpenLevel(arg.raid));
        const bool isOpen = l_profile->role->getLevel() >= level;
        view->Text_name->setString(raids.getNameKey(arg.raid));
        view->Text_level->setString(l_lang->getText(isOpen ? "BreachMainCellLogic0" : "BreachMainCellLogic1", {level}));
        Items rewards(TagEnum::ITEM, raids.getPassedBonusesKey0(arg.raid), raids.getPassedBonusesValue0(arg.raid));
        const Items inBox = Profile_Camp::getDropGroupItemListInfo(static_cast<int>(raids.getStarDropBagId(arg.raid)));
        rewards.insert(rewards.end(), inBox.begin(), inBox.end());
        view->Row_rewards->update({rewards});
        view->Button_found->setVisible(isOpen);
        view->Button_find->setVisible(isOpen);
    }
    void onButton_foundClick() override {
        rest(view->Button_found, GC_BREACH_TEAM_INFO);
        l_profile->breach->setStageId(arg.raid);
        l_profile->breach->createTeam();
    }
    void onButton_findClick() override {
        rest(view->Button_find, GC_AUTO_FIND_RESULT);
        l_profile->breach->setStageId(arg.raid);
        l_profile->breach->autoFindCrossTeam();
    }
};
LOGIC(BreachMainCell)

class BreachMailListLogic : public BreachMailListBase {
    void setView() override {
        on({g_signal_FLASH_INVIT_MAIL_LIST, GC_CROSS_TEAM_INVITATION}, [this] { updateView(); });
        on(g_signal_CREATE_BREACH_TEAM, [this] { close(); });
    }
    void requestMsg() override { l_profile->breach->openCrossTeamInvite(); }
    void updateView() override {
        std::vector<Invitation> invitations;
        for (const auto& one : l_profile->breach->getCrossTeamInvite())
            invitations.push_back({one.inviterName, formatText("VIP %d", {one.vipLevel}), one.firstAtk, one.time,
                                   [team = one.teamId](bool accepts) { l_profile->breach->responseInvite(team, accepts); }});
        view->Node_invitations->update({invitations});
    }
};
LOGIC(BreachMailList)
