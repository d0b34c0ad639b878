#include "Invitations.ui.h"
#include "MausoleumMailList.ui.h"
#include "MausoleumMain.ui.h"
#include "profile/Profile_Tomb.h"

class MausoleumMailListLogic : public MausoleumMailListBase {
    void setView() override {
        on({g_signal_TOMB_INVIT_MAIL_LIST, g_signal_remove_invite_data}, [this] { updateView(); });
        on(g_signal_UPDATE_STAGE_DATA, [this] { receiveInvite(); });
    }
    void updateView() override {
        std::vector<Invitation> invitations;
        for (const auto& one : l_profile->tomb->getTombMail())
            invitations.push_back({one.inventorName, formatText("VIP %d", {one.vipLevel}), one.battleForce, one.inventTimeSec,
                                   [host = one.inventorId](bool accepts) { answer(host, accepts); }});
        view->Node_invitations->update({invitations});
    }
    static void answer(int64_t host, bool accepts) {
        l_profile->tomb->removeInvite(host);
        if (accepts) send(CG_TOMB_RAIDER_APPLY_INVENT{host, true});
    }
    void receiveInvite() {
        open(MausoleumMain{false, l_profile->tomb->getStageData()});
        close();
    }
};
LOGIC(MausoleumMailList)
