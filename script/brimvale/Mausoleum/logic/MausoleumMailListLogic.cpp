#include <algorithm>

#include "MausoleumMailList.ui.h"
#include "MausoleumMain.ui.h"
#include "base/util/StringUtil.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Tomb.h"

class MausoleumMailListLogic : public MausoleumMailListBase {
    void setView() override {
        on({g_signal_TOMB_INVIT_MAIL_LIST, g_signal_remove_invite_data}, [this] { updateView(); });
        on(g_signal_UPDATE_STAGE_DATA, [this] { receiveInvite(); });
    }
    void updateView() override {
        auto invitations = l_profile->tomb->getTombMail();
        std::ranges::stable_sort(invitations, std::greater(), &GCTombRaiderBeInventMessage::inventTimeSec);
        view->Text_No->setVisible(invitations.empty());
        asynLoadListView(view->ListView_1, std::move(invitations), [](auto& invitation) {
            return create(MausoleumMailCell{invitation, [host = invitation.inventorId](bool accepts) { answer(host, accepts); }});
        });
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

class MausoleumMailCellLogic : public MausoleumMailCellBase {
    void updateView() override {
        const auto& invitation = arg.invitation;
        const std::string age = StringUtil::formatDuration(TimeUtil::getNowTimeStamp() - invitation.inventTimeSec);
        view->Text_name->setString(invitation.inventorName);
        view->Text_vip->setString(formatText("VIP %d", {invitation.vipLevel}));
        view->Text_zhanli->setString(GlobalFunc::getBigNumberDec(invitation.battleForce));
        view->Text_1->setString(l_lang->getText("ASGroupon_MailCellLogic0", {age}));
    }
    void onButton_1Click() override { answer(true); }
    void onButton_1_CopyClick() override { answer(false); }
    void answer(bool accepts) {
        if (arg.answer) std::function(arg.answer)(accepts);  // this row goes with the invitation
    }
};
LOGIC(MausoleumMailCell)
