#pragma once

#include "mvc/framework/SignalListener.h"

enum class kHomeFuncWarnType;

// A part of the player's state: the server's events change it, screens read it. A store listens from the start of the client to
// its end, also while nobody is logged in.
class BaseStore : public SignalListener {
public:
    virtual void clear() {}  // back at the login scene

protected:
    static void refreshWarn(kHomeFuncWarnType kind);  // something changed that a red dot on the home screen depends on
};

// What a store remembers stands in a struct of its own, so that clear() can't forget a member: it assigns a new one.
//
//     struct MailsState {
//         std::vector<MailInfo> mailList;
//         bool SEND_OPEN_MAIL = false;
//     };
//     class Profile_Mails : public Store<MailsState> {
//     public:
//         Profile_Mails();                   // listens: on(GC_MAIL_LIST, [this](auto& list) { ... });
//         using MailsState::SEND_OPEN_MAIL;  // what others may change, too
//
// What outlives clear() is a member of the store itself. A getter hands out its records themselves. They may be gone after the
// next event, so a screen that keeps one copies it.
template <class State>
class Store : public BaseStore, protected State {
public:
    void clear() override { static_cast<State&>(*this) = State(); }
};
