#pragma once

#include <gtest/gtest.h>

#include <set>
#include <string>
#include <vector>

#include "network/Message.h"
#include "network/QNSocketTCP.h"

// The game server as a test plays it: the other end of the client's connection, without a network.
class TestServer : public QNSocketTCP {
public:
    void say(const EventLayout& layout, const void* event);
    bool isDone() const { return saying.empty(); }
    testing::AssertionResult wasAsked(const RequestRecord& request);
    bool wasAskedAnything() const { return !heard.empty(); }
    std::set<std::string> asked();                         // the names of what it was asked since the last call
    void forget() { std::vector<Request>().swap(heard); }  // what it was asked, and the room for it

    bool reachable = true;

private:
    void connect(const std::string&, int) override { state = State::open; }
    State poll() override { return state; }
    void close() override { state = State::closed; }
    bool hasRoute() const override { return reachable; }
    size_t receive(std::span<char> room) override;
    void send(std::string_view bytes) override;

    State state = State::open;
    std::string saying;
    struct Request {
        const RequestLayout* layout;
        std::string fields;
        bool isRash;  // begins a fight, and nobody has asked whether the last one may still begin
    };
    std::vector<Request> heard;
};
