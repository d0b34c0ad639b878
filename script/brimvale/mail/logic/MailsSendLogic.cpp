#include "MailsSend.ui.h"
#include "network/system.h"
#include "profile/Profile_Mails.h"

class MailsSendLogic : public MailsSendBase {
    bool isSent = false;
    std::string name;

    void setView() override {
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] {
            if (std::exchange(isSent, false)) l_profile->mails->takeRefused();  // it still stands here
        });
    }
    void updateView() override {
        if (std::exchange(name, arg.name) == arg.name) return;  // it stays as the player has written it
        view->Field_name->setString(arg.name);
        view->Field_words->setString(arg.words);
    }

    // The server only says when it doesn't take a letter. What the player has written stays then, or stands in the next one.
    void onBtn_sendClick() override {
        const std::string &name = view->Field_name->getString(), &words = view->Field_words->getString();
        if (name.empty() || words.empty()) return alert("MailsSendLogic0");
        if (std::exchange(isSent, true)) return;
        l_profile->mails->write({name, words});
        after(1, [this] {
            if (!isSent) return;
            alert("MailsSendLogic1");
            close();
        });
    }
};
LOGIC(MailsSend)
