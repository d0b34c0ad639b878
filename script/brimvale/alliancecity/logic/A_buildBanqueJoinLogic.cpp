#include "A_buildBanqueJoin.ui.h"
#include "A_buildBanquet.ui.h"
#include "Globalyesorno.ui.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildBanqueJoinLogic : public A_buildBanqueJoinBase {
    void setView() override {
        on({g_signal_BuildingDinner_DetailInfo, g_signal_Update_Building_Value}, [this] { updateView(); });
    }
    void updateView() override {
        view->Node_table->update({city().getMsgBuildingDinnerDetailInfo()});
        view->Title->setString(Banquets::nameOf(city().getMsgBuildingDinnerDetailInfo().dinnerType));
        view->Text_inviteNum->setString(std::max(0, Banquets::leftToJoin()));
        view->Text_seated->setVisible(city().getIsJoinDinner());
        view->Button_start->setVisible(!city().getIsJoinDinner());
    }
    void onButton_startClick() override {
        open(Globalyesorno{.dis = l_lang->getText("A_buildBanqueJoinLogic0"), .callback = [] { city().buildJoinDinner(); }});
    }
    void onButton_rewardClick() override { open("A_buildRewardjoin"); }
};
LOGIC(A_buildBanqueJoin)
