/*
 * Reads the options, sets up host settings, sound and window, and then either runs the game until
 * the window's loop ends or takes one screenshot. The exit code is 0 for success, 1 for a failed
 * screenshot or an exception, and 2 for wrong options.
 */
#include <cstdio>
#include <exception>

#include "GameClient.h"
#include "Options.h"
#include "Screenshots.h"
#include "base/HostConfig.h"
#include "engine/draw/Window.h"
#include "engine/platform/Files.h"
#include "engine/platform/MixerAudio.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"

static bool play(Options options) {
    const std::string folder = Files::userFolder("brimvale");
    hostConfig.LOCALETYPE = "en_US";
    hostConfig.DOWNLOAD_PATH = folder + "/download/";
    if (options.shot.empty()) settings().open(folder + "/settings");  // a picture doesn't depend on them
    MixerAudio sound;
    useAudio(&sound);
    ui::Window window("Brimvale", {static_cast<float>(options.width), static_cast<float>(options.height)});
    // Without a visible window a normal start turns into a screenshot, unless the options ask to
    // run unseen.
    if (!window.isVisible() && !options.unseen && options.shot.empty()) options.shot = folder + "/first-screen.png";
    bool done = true;
    if (options.shot.empty()) {
        GameClient::start(options);
        window.run();
    } else {
        done = takeScreenshot(window, options);
    }
    settings().flush();
    ui::director().end();
    // `sound` is a local and dies on return, so it is unhooked here, after the director has ended.
    useAudio(nullptr);
    return done;
}

int main(int count, char** arguments) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);  // also in a file: a crash takes no line along
    Options options;
    const std::string wrong = readOptions({arguments + 1, arguments + count}, options);
    if (!wrong.empty()) {
        std::fprintf(stderr, "%s\n./play --help lists the options.\n", wrong.c_str());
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
