#include <algorithm>

#include "MailsSend.ui.h"
#include "Mailstxt.ui.h"
#include "brimvale/homemain/model/House.h"
#include "brimvale/mail/model/Sender.h"

class MailstxtLogic : public MailstxtBase {
    Profile_Mails::Content letter() const { return Profile_Mails::getContentTbl(arg.mail); }
    const House* destination() const { return houseOf(arg.mail.mailJumpFuncType); }

    void updateView() override {
        constexpr float width = 520, highest = 220;
        view->Text_title->setString(letter().title);
        view->Text_sender->setString(senderLine(arg.mail));
        view->Text_words->setContentSize({width, 0});
        view->Text_words->setString(letter().content);
        view->List_words->setContentSize({width, std::min(view->Text_words->getContentSize().height, highest)});
        view->List_words->setShowScrollBar(true);

        view->Btn_answer->setVisible(isFromPlayer(arg.mail) && !letter().name.empty());
        view->Btn_go->setVisible(destination());
    }
    void onBtn_answerClick() override {
        const std::string name = letter().name;
        close();
        open(MailsSend{name});
    }
    void onBtn_goClick() override {
        const House* house = destination();
        close();
        house->enter();
    }
};
LOGIC(Mailstxt)
