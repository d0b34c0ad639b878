#pragma once

struct EventRecord;

// The game, as the connection knows it: who gets the server's events, and speaks with the player. It is l_msgSender.
class MessageReceiver {
public:
    virtual void receiveMessage(const EventRecord& event) = 0;
    virtual bool mayAnswer(const EventRecord& event) const = 0;  // false: the player still waits
    virtual void connectionEnded() = 0;
    virtual bool mayConnect() = 0;  // false: the player has not agreed to the terms, and is told so
    virtual void reconnecting() = 0;
    virtual void addWaiting(float longest) = 0;  // the player waits for the server, so many seconds at most
    virtual void removeWaiting() = 0;

protected:
    ~MessageReceiver() = default;
};
inline MessageReceiver* messageReceiver = nullptr;
