#include "MailsSend.ui.h"
#include "Mailstxt.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/homemain/model/House.h"
#include "brimvale/mail/model/Sender.h"

class MailstxtLogic : public MailstxtBase {
    Profile_Mails::Content letter() const { return Profile_Mails::getContentTbl(arg.mail); }
    const House* destination() const { return houseOf(arg.mail.mailJumpFuncType); }

    void updateView() override {
        view->Text_title->setString(letter().title);
        view->Text_sender->setString(senderLine(arg.mail));
        GlobalFunc::showWords(view->List_words, view->Text_words, letter().content, {520, 220});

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
