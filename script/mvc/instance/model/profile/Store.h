#pragma once

#include <cstdint>
#include <functional>
#include <unordered_map>

#include "mvc/framework/SignalListener.h"

enum class kHomeFuncWarnType;

// A part of the player's state: the server's events change it, screens read it. A store listens from the start of the client to
// its end, also while nobody is logged in.
class BaseStore : public SignalListener {
public:
    virtual void clear() {}            // back at the login scene. The other stores may be cleared already, or not yet.
    virtual void connectionEnded() {}  // what was asked for won't come
    bool lightsKind(kHomeFuncWarnType kind) const;
    bool isLit(kHomeFuncWarnType kind) const;

protected:
    // Red dots of this kind show while the rule holds; several rules and stores may light one. Where a dot is in sight, the rule is asked
    // twice a second. So it only reads: what the server must be asked is asked once, at the login or when a screen opens.
    void lights(kHomeFuncWarnType kind, std::function<bool()> rule) { lightRules.emplace_back(kind, std::move(rule)); }
    static void refreshWarn(kHomeFuncWarnType kind);  // screens that show more than the dot of this kind show it anew

private:
    std::vector<std::pair<kHomeFuncWarnType, std::function<bool()>>> lightRules;
};

struct NoRequests {};

// What a store remembers stands in structs of its own, so that no member is forgotten when its time is over: a new one is assigned.
//
//     struct MailsState {  // of the player: told anew at each login, or when a screen asks for it
//         std::vector<MailInfo> mailList;
//     };
//     struct MailsRequests {  // of a connection: what has been asked for, and who is to be called when it comes
//         bool SEND_OPEN_MAIL = false;
//     };
//     class Profile_Mails : public Store<MailsState, MailsRequests> {
//     public:
//         Profile_Mails();                      // listens: on(GC_MAIL_LIST, [this](auto& list) { ... });
//         using MailsRequests::SEND_OPEN_MAIL;  // what others may change, too
//         int chosenTab = 0;                    // a member of the store itself: of the run, whoever plays
//         OfRole<MailsSeen> seen;               // of a role, through all logins
//
// Lists are handed out as copies or as the list itself, never as pointers into it, since a screen may fill its rows later. One record may
// be handed out as a pointer: it is for use at once, and may be gone after the next event.
template <class State, class Requests = NoRequests>
class Store : public BaseStore, protected State, protected Requests {
public:
    void clear() override {
        static_cast<State&>(*this) = State();
        connectionEnded();
    }
    void connectionEnded() override { static_cast<Requests&>(*this) = Requests(); }
};

int64_t currentRole();  // its roleUUID; 0: nobody plays

// What a player has set or seen, and what the server tells only once: kept while the client runs, for this role alone.
template <class Record>
class OfRole {
public:
    Record& operator*() const { return records[currentRole()]; }
    Record* operator->() const { return &**this; }

private:
    mutable std::unordered_map<int64_t, Record> records;
};
