#pragma once

#include "engine/scene/OwnedTimer.h"
#include "network/mail.h"
#include "profile/Store.h"

struct Letter {
    std::string name, words;  // to whom
};
struct MailsState {
    std::vector<MailInfo> mailList;  // in the order of arrival
    bool inited = false;             // the whole list has come
    Letter underway;                 // the player's last one, while the server may still refuse it
    Letter refused;
};
struct MailsRequests {
    bool SEND_OPEN_MAIL = false;  // the mail screens have asked for the list
};

inline constexpr Signal<> g_signal_MailList_Update{15001};
inline constexpr Signal<> g_signal_RemoveNewMail{15002};
inline constexpr Signal<> g_signal_UpdateAllMail{15003};

class Profile_Mails : public Store<MailsState, MailsRequests> {
public:
    Profile_Mails();
    using MailsRequests::SEND_OPEN_MAIL;

    const std::vector<MailInfo>& getMailList() const { return mailList; }
    std::vector<MailInfo> sysList() const { return mailsOfType(0); }
    std::vector<MailInfo> battleList() const { return mailsOfType(1); }
    std::vector<MailInfo> friendList() const { return mailsOfType(2); }
    std::vector<MailInfo> officialList() const { return mailsOfType(3); }
    void updateLists() {}  // they are picked out of all mails when somebody asks
    bool isInited() const { return inited; }

    void write(const Letter& letter);
    Letter takeRefused() { return std::exchange(refused, {}); }  // to be written anew; empty: there is none

    struct Content {
        std::string title, name, content, level;  // name and level: the sender's, when it is a player
    };
    static Content getContentTbl(const MailInfo& mail);
    static int64_t getSender(const MailInfo& mail);                     // 0, unless it is a player
    static bool mailListSortFun(const MailInfo& a, const MailInfo& b);  // a stands before b

private:
    std::vector<MailInfo> mailsOfType(int mailType) const;
    ui::OwnedTimer patience;
};
