#include "A_buildMailList.ui.h"
#include "Invitations.ui.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildMailListLogic : public A_buildMailListBase {
    void setView() override {
        on(g_signal_Invitation_List, [this] { updateView(); });
    }
    void updateView() override {
        std::vector<Invitation> invitations;
        for (const auto& one : city().getBuildInvitation())
            invitations.push_back({one.inviterName, Banquets::nameOf(one.dinnerType) + ", " + one.inviteGuildName, 0, one.time,
                                   [desk = one.deskId](bool accepts) { answer(desk, accepts); }});
        view->Node_invitations->update({invitations});
    }
    static void answer(int desk, bool accepts) {
        if (accepts) {
            if (!Profile_AllianceCityExt::checkIsOpenCityExt() || city().checkIsJoinDinner() || !Banquets::iscanjoinbanquet()) return;
            city().setIsHouseMaster(false);
        }
        city().responseDinnerInvite(desk, accepts);
    }
};
LOGIC(A_buildMailList)
