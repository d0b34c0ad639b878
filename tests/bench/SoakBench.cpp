#include <malloc.h>

#include <algorithm>

#include "Bench.h"
#include "QuietGame.h"
#include "engine/draw/Pictures.h"
#include "engine/platform/Log.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/login.h"
#include "network/mail.h"
#include "network/system.h"
#include "tests/RandomEvents.h"

using ui::director;

// A long time in the game: the player looks at one screen after the other, and the server tells something ten times a second.
class Soak : QuietGame {
public:
    Soak() {
        makeEvents();
        for (const ModuleRow* row = moduleConfigAuto; row->name; ++row)
            if (!row->isCell && row->name != std::string_view("HomeMainView")) modules.push_back(row->name);
    }

    // Both give back how many bytes are in use at home afterwards.
    double seeAll() {
        for (const char* module : modules) visit(module);
        return restAtHome();
    }
    double play(int minutes) {
        for (int screens = minutes * 30; screens > 0; --screens) visit(modules[random() % modules.size()]);
        return restAtHome();
    }

private:
    void visit(const char* module) {
        l_command->createModule(module, ModuleControl::sampleOf(module));
        listen(1);
        goHome();
        listen(1);
    }
    static double restAtHome() {
        goHome();
        for (int times = 0; times < 2; ++times) ui::pictures().dropUnused();
        return static_cast<double>(mallinfo2().uordblks);
    }
    static void goHome() {
        director().popToRootScene();  // from a battle
        l_command->showGameMain();
        director().frame(1);
    }

    void makeEvents() {
        // These belong to the connection, and each letter takes memory, rightly.
        constexpr int others[] = {GC_ALERT_BOX, GC_HANDSHAKE, GC_LOGIN_FAILED, GC_PING, GC_ROLE_LIST, GC_MAIL_UPDATE};
        RandomEvents server(random);
        while (events.size() < 300) {
            EventRecord event = server.make();
            if (std::ranges::find(others, event.messageType) == std::end(others)) events.push_back(std::move(event));
        }
    }
    void listen(int seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            director().frame(1 / 60.f);
            if (frame % 6 == 0) guarded([&] { l_msgSender->receiveMessage(events[random() % events.size()]); });
        }
    }

    std::mt19937 random;
    std::vector<EventRecord> events;
    std::vector<const char*> modules;
};

// What a screen's first visit takes, as for its texts and tables, stays rightly.
static const Figure growth("memory that ten minutes in the game take, all screens seen", 50, "KB", [] {
    Soak soak;
    const double before = soak.seeAll();
    return (soak.play(10) - before) / 1024;
});
