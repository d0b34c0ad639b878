#include <chrono>
#include <cstdio>
#include <exception>
#include <thread>

#include "GameClient.h"
#include "Options.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/draw/Window.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"
#include "engine/platform/MixerAudio.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"

// Shows what the screen looks like once it has opened and the server has answered. A player who logs in gets many answers, which come
// in their own time.
static bool savePicture(ui::Window& window, const std::string& file, bool inGame) {
    for (int frame = 0; frame < 60; ++frame) {
        ui::director().frame(1 / 60.f);
        const bool waits = l_loadingView->isLoading();
        if (waits || inGame) std::this_thread::sleep_for(std::chrono::milliseconds(16));
        if (waits) frame = 0;
    }
    if (!window.screenshot(file)) return false;
    printInfo("The picture is in %s", file);
    return true;
}

static bool play(const Options& options) {
    const std::string folder = Files::userFolder("brimvale");
    hostConfig.DOWNLOAD_PATH = folder + "/download/";
    settings().open(folder + "/settings");
    MixerAudio sound;
    useAudio(&sound);
    ui::Window window("Brimvale", {static_cast<float>(options.width), static_cast<float>(options.height)});
    GameClient::start(options);
    bool done = true;
    if (!options.shot.empty())
        done = savePicture(window, options.shot, !options.account.empty());
    else if (window.isVisible() || options.unseen)
        window.run();
    else
        done = savePicture(window, folder + "/first-screen.png", false);
    settings().flush();
    ui::director().end();
    useAudio(nullptr);
    return done;
}

int main(int count, char** arguments) {
    Options options;
    const std::string wrong = readOptions({arguments + 1, arguments + count}, options);
    if (!wrong.empty()) {
        std::fprintf(stderr, "%s\n%s", wrong.c_str(), helpText().c_str());
        return 2;
    }
    if (options.help) {
        std::printf("%s", helpText().c_str());
        return 0;
    }
    try {
        return play(options) ? 0 : 1;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
