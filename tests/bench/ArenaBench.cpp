#include <algorithm>

#include "ArenaMain.ui.h"
#include "Bench.h"
#include "QuietGame.h"
#include "engine/draw/Canvas.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "network/arena.h"

// The arena of a player with 40 opponents. A frame is as the window makes it, up to the graphics card.
class Arena : QuietGame {
public:
    Arena() {
        l_command->createModule(ArenaMain::module, Argument(ArenaMain{}));
        for (int frames = 0; frames < 30; ++frames) frame();
    }
    void show() {
        GCArenaInfoMessage info{.selfRankInfo = {.rank = 20, .historyMaxRank = 20}};
        for (int rank = 1; rank <= opponents; ++rank)
            info.challengeList.push_back({.charId = rank,
                                          .name = "Ann of the hills",
                                          .firstAtk = 80000,
                                          .level = 50,
                                          .icon = 61001 + rank % 10,
                                          .quality = rank % 5 + 1,
                                          .rank = rank,
                                          .masterTempId = 61001 + rank % 10});
        l_framework->messageHandout(GC_ARENA_INFO, &info);
        for (int frames = 0; frames < 600 && std::ssize(list().getItems()) < opponents; ++frames) frame();
    }
    void scroll() { list().scrollToPercentHorizontal(100, 1); }
    void frame() {
        ui::director().frame(1 / 60.f);
        if (!ui::Node::takeChanges()) return;
        canvas.clear(ui::director().screen.size());
        ui::director().runningScene()->paint(canvas);
    }

private:
    static constexpr int opponents = 40;
    static ui::ListView& list() { return *static_cast<ArenaMainControl*>(l_command->getModuleByName(ArenaMain::module))->neikuang2; }
    ui::Canvas canvas;
};

static const Figure opponents("40 opponents stand in the arena", 30, "ms", [] {
    Arena arena;
    return milliseconds([&] { arena.show(); });
});

static const Figure scrolling("the longest frame while that list is scrolled", 2, "ms", [] {
    Arena arena;
    arena.show();
    arena.scroll();
    double longest = 0;
    for (int frame = 0; frame < 60; ++frame) longest = std::max(longest, milliseconds([&] { arena.frame(); }));
    return longest;
});
