/*
 * Edits one of the guild's two notices, chosen by arg.announceType. The button just sends the
 * text; the window closes when the change of that same notice is announced.
 */
#include "AllianceInput.ui.h"
#include "brimvale/enum/kGuildNoticeType.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Alliance.h"

class AllianceInputLogic : public AllianceInputBase {
    bool hasSent = false;
    // The content last taken from arg, not what the player has typed since.
    std::string shown;

    void setView() override {
        // Another officer's notice mustn't take away what the player has typed.
        on(g_signal_announceChange, [this](auto& change) {
            if (hasSent && change.announceType == arg.announceType) close();
        });
        view->TextField_Input->onFocus([this] { GlobalFunc::markRow(view->Img_frame, true); });
    }

    void updateView() override {
        const bool isOuter = arg.announceType == kGuildNoticeType::kOuterNotice;
        l_lang->setString(view->Title, isOuter ? "AllianceInputLogic0" : "AllianceInputLogic2");
        l_lang->setString(view->Txt_desc, isOuter ? "AllianceInputLogic1" : "AllianceInputLogic3");
        view->TextField_Input->setMaxLength(isOuter ? 20 : 60);
        // The exchange stores the new content and returns the former one, so the field is filled
        // when arg brings another text, and a mere redraw leaves the typing alone.
        if (std::exchange(shown, arg.content) != arg.content)
            view->TextField_Input->setString(arg.content);  // else it stays as it is typed
    }

    void onBtn_YesClick() override {
        // Set before sending, so the answer finds it in place.
        hasSent = true;
        send(CG_CHANGE_ANNOUNCE{arg.announceType, view->TextField_Input->getString()});
    }
};
LOGIC(AllianceInput)
