#pragma once

#include "base/Services.h"
#include "brimvale/scene/GameScene.h"
#include "mvc/framework/init.h"
#include "network/MessageService.h"
#include "network/Session.h"

// The home screen of a player who is in the game, and a server that hears everything and says nothing.
class QuietGame {
public:
    QuietGame() {
        endServices();
        startServices();
        delete std::exchange(l_messageService, new MessageService(std::make_unique<Line>()));
        l_messageService->reconnect();
        session = {Session::inGame};
        ui::director().replaceScene(new GameScene);
        ui::director().frame(0);
    }
    ~QuietGame() {
        endServices();
        session = {};
    }
    QuietGame(const QuietGame&) = delete;

private:
    class Line : public QNSocketTCP {
        void connect(const std::string&, int) override { state = State::open; }
        State poll() override { return state; }
        void close() override { state = State::closed; }
        size_t receive(std::span<char>) override { return 0; }
        void send(std::string_view) override {}
        State state = State::closed;
    };
};
