/*
 * Starts the client, runs its frames until the server's answers are on the screen, and writes the
 * result as a PNG. takeScreenshot takes either what is on the screen or the modules asked for,
 * each of which takePicture opens in a fresh scene and lets settle. Waiting for the server goes
 * through waitUntil, which runs frames itself and throws when time is up or the window must end.
 */
#include "Screenshots.h"

#include <chrono>
#include <functional>
#include <stdexcept>
#include <thread>

#include "ContactSheet.h"
#include "GameClient.h"
#include "Options.h"
#include "base/Services.h"
#include "brimvale/scene/GameScene.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/draw/Png.h"
#include "engine/draw/Window.h"
#include "engine/platform/Device.h"
#include "engine/platform/Log.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "network/Session.h"
#include "network/login.h"
#include "network/system.h"

using ui::director;

static void showFrames(int count) {
    for (; count > 0; --count) director().frame(1 / 60.f);
}

static void waitUntil(const std::function<bool()>& isDone) {
    using Clock = std::chrono::steady_clock;
    // Twenty seconds of real time, whereas a frame counts as a sixtieth of a second however long
    // it takes.
    const auto end = Clock::now() + std::chrono::seconds(20);
    while (!isDone()) {
        if (Clock::now() > end) throw std::runtime_error("the server doesn't answer");
        if (ui::Window::mustEnd()) throw std::runtime_error("ended before there was a picture");
        showFrames(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
}

// The server answers in turn: when it has answered this, it has answered all that was asked before.
class LastAnswer : SignalListener {
public:
    LastAnswer() {
        // The handler stands before the ping goes out, so the answer can't be missed.
        on(GC_PING, [this] { isHere = true; });
        send(CG_PING{device().time()});
    }
    bool isHere = false;
};

void settle() {
    // An answer can make a panel ask for more, hence several rounds. Before the player's data is
    // in, no ping is sent and a round is just 20 frames, a third of a second for the client.
    for (int round = 0; round < 3; ++round) {
        showFrames(20);
        if (!session.isServerDataSyncDone()) continue;
        const LastAnswer answer;
        waitUntil([&] { return answer.isHere; });
    }
}

// What the player sees before he is in the game stands there on its own.
static ui::Ref<ui::Scene> sceneOf(const std::string& module) {
    if (module == "Login" || module == "CreateMain") return new LoginScene;
    return new GameScene;
}

static ui::Bitmap takePicture(ui::Window& window, const std::string& module) {
    l_command->destoryModuleAll();
    director().replaceScene(sceneOf(module));
    showFrames(1);
    l_command->createModule(module, ModuleControl::sampleOf(module));
    settle();
    return window.picture();
}

static ui::Bitmap takePictures(ui::Window& window, const std::vector<std::string>& modules) {
    // A sheet halves its pictures; a single module keeps its full size.
    if (modules.size() == 1) return takePicture(window, modules[0]);
    ContactSheet sheet;
    for (const std::string& module : modules) sheet.add(takePicture(window, module), module);
    return sheet.draw();
}

// Waits until the player is in the game. False: the server doesn't want him, and the screen says why.
static bool enterGame() {
    bool isRefused = false;
    SignalListener listener;
    listener.on(GC_LOGIN_FAILED, [&] { isRefused = true; });
    listener.on(GC_CREATE_ROLE_RESULT, [&](auto& result) { isRefused = !result.success; });
    waitUntil([&] { return session.isServerDataSyncDone() || isRefused; });
    return !isRefused;
}

bool takeScreenshot(ui::Window& window, const Options& options) {
    Options start = options;
    // The client must not open the modules itself, as takePictures opens them one at a time. They
    // need a player in the game, so a missing account gets a fixed name.
    start.open.clear();
    if (!options.open.empty() && options.account.empty()) start.account = "Ann";
    if (!start.account.empty()) start.agree = true;
    GameClient::start(start);
    const bool isIn = start.account.empty() || enterGame();
    settle();
    const bool showsModules = isIn && !options.open.empty();
    if (!ui::writePng(options.shot, showsModules ? takePictures(window, options.open) : window.picture())) return false;
    printInfo("The picture is in %s", options.shot);
    return true;
}
