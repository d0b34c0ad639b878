#include "A_buildMailList.ui.h"
#include "base/util/StringUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Role.h"

static Profile_AllianceCityExt& city() { return *l_profile->alliancecityext; }

class A_buildMailListLogic : public A_buildMailListBase {
    void setView() override {
        on(g_signal_Invitation_List, [this] { updateView(); });
    }
    void updateView() override {
        const auto invitations = city().getBuildInvitation();
        view->Text_No->setVisible(invitations.empty());
        view->ListView_1->setVisible(!invitations.empty());
        asynLoadListView(view->ListView_1, invitations, [](auto& invitation) { return create(A_buildMailCell{invitation}); });
    }
};
LOGIC(A_buildMailList)

class A_buildMailCellLogic : public A_buildMailCellBase {
    void updateView() override {
        const auto& invitation = arg.invitation;
        const std::string age = StringUtil::formatDuration(std::max<int64_t>(0, Profile_Role::getClientTimeStamp() - invitation.time));
        view->Text_name->setString(invitation.inviterName);
        view->Text_lmname_Copy->setString(invitation.inviteGuildName);
        view->Text_name_Copy->setString(Banquets::nameOf(invitation.dinnerType));
        view->Text_1->setString(l_lang->getText("ASGroupon_MailCellLogic0", {age}));
    }
    void onButton_1Click() override {
        if (!Profile_AllianceCityExt::checkIsOpenCityExt() || city().checkIsJoinDinner() || !Banquets::iscanjoinbanquet()) return;
        city().setIsHouseMaster(false);
        city().responseDinnerInvite(arg.invitation.deskId, true);
    }
    void onButton_1_CopyClick() override { city().responseDinnerInvite(arg.invitation.deskId, false); }
};
LOGIC(A_buildMailCell)
