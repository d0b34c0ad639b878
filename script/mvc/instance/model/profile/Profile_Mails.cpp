#include "profile/Profile_Mails.h"

#include <algorithm>
#include <tuple>

#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/common/model/LangUtil.h"
#include "network/LongText.h"
#include "network/chat.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Friend.h"

static int64_t senderOf(const std::string& extraInfo) { return idOf(json2tableOrNull(extraInfo)["sender"]); }

Profile_Mails::Profile_Mails() {
    on(GC_MAIL_LIST, [this](auto& list) {
        mailList = list.mailInfos;
        inited = true;
    });

    on(GC_MAIL_UPDATE, [this](auto& update) {
        if (!l_profile->friend_->isPlayerInBlackList(senderOf(update.extraInfo))) mailList.push_back(update.mail);
        emit(g_signal_MailList_Update);
    });

    on(GC_CHAT_BLACK_LIST_ADD_RESULT, [this](auto& result) {
        std::erase_if(mailList, [&](const MailInfo& mail) { return getSender(mail) == result.blackRole.charId; });
        emit(g_signal_UpdateAllMail);
    });

    on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] {
        if (!underway.words.empty()) refused = std::exchange(underway, {});
    });
}

// The server only says when it doesn't take a letter, and perhaps late.
void Profile_Mails::write(const Letter& letter) {
    refused = {};
    underway = letter;
    patience.once(10, [this] { underway = {}; });
    send(CG_SEND_MAIL{letter.words, letter.name});
}

std::vector<MailInfo> Profile_Mails::mailsOfType(int mailType) const {
    std::vector<MailInfo> mails;
    for (const auto& mail : mailList)
        if (mail.mailType == mailType) mails.push_back(mail);
    return mails;
}

static std::string textAt(const std::vector<std::string>& texts, size_t place) { return place < texts.size() ? texts[place] : ""; }

static std::string textAt(const std::vector<LangBuilder>& texts, size_t place) {
    return place < texts.size() ? LangUtil::resolveSingleLangBuilder(texts[place], texts[place].extraInfo) : "";
}

int64_t Profile_Mails::getSender(const MailInfo& mail) { return senderOf(mail.extraInfo); }

Profile_Mails::Content Profile_Mails::getContentTbl(const MailInfo& mail) {
    if (mail.mailLanguageType != 0) return {.title = textAt(mail.sysMail, 0), .content = textAt(mail.sysMail, 1)};
    const auto& texts = mail.rawMail;
    return {textAt(texts, 0), textAt(texts, 1), textAt(texts, 2), textAt(texts, 3)};
}

bool Profile_Mails::mailListSortFun(const MailInfo& a, const MailInfo& b) {
    return std::tie(a.mailType, a.createTime) > std::tie(b.mailType, b.createTime);
}
