#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "Invitations.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"

class InvitationsLogic : public InvitationsBase {
    void updateView() override {
        std::ranges::stable_sort(arg.all, std::greater(), &Invitation::time);
        view->Node_none->setVisible(arg.all.empty());
        asynLoadListView(view->List_all, arg.all, [](auto& invitation) { return create(invitation); });
    }
};
LOGIC(Invitations)

class InvitationLogic : public InvitationBase {
    void updateView() override {
        const std::string age = TimeUtil::formatTimeInterval4(std::max<int64_t>(0, TimeUtil::getNowTimeStamp() - arg.time));
        view->Text_name->setString(arg.name);
        view->Text_note->setString(arg.note);
        view->Text_power->getParent()->setVisible(arg.power > 0);
        view->Text_power->setString(GlobalFunc::getBigNumberDec(arg.power));
        view->Text_time->setString(l_lang->getText("ASGroupon_MailCellLogic0", {age}));
    }
    void onButton_yesClick() override { answer(true); }
    void onButton_noClick() override { answer(false); }
    void answer(bool accepts) {
        if (arg.answer) std::function(arg.answer)(accepts);  // this row goes with the invitation
    }
};
LOGIC(Invitation)
