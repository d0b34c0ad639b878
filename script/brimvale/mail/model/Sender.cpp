#include "brimvale/mail/model/Sender.h"

#include "base/Services.h"
#include "brimvale/language/Lang.h"

bool isFromPlayer(const MailInfo& mail) {
    constexpr int friends = 2;
    return mail.mailType == friends;
}

std::string senderLine(const MailInfo& mail) {
    const auto letter = Profile_Mails::getContentTbl(mail);
    if (letter.name.empty()) return "";
    if (!isFromPlayer(mail) || letter.level.empty()) return l_lang->getText("MailsMainLogic4", {letter.name});
    return l_lang->getText("MailsMainLogic5", {letter.name, letter.level});
}
