#include <cstdio>
#include <exception>

#include "GameClient.h"
#include "Options.h"
#include "base/HostConfig.h"
#include "engine/draw/Window.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"
#include "engine/platform/MixerAudio.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"

// Shows what the screen looks like once it has opened, without waiting for it.
static void savePicture(ui::Window& window, const std::string& file) {
    for (int frame = 0; frame < 60; ++frame) ui::director().frame(1 / 60.f);
    if (window.screenshot(file)) printInfo("The picture is in %s", file);
}

static void play(const Options& options) {
    const std::string folder = Files::userFolder("brimvale");
    hostConfig.DOWNLOAD_PATH = folder + "/download/";
    settings().open(folder + "/settings");
    MixerAudio sound;
    useAudio(&sound);
    ui::Window window("Brimvale", {options.width ? options.width : 960.f, options.height ? options.height : 540.f});
    GameClient::start(options);
    if (!options.shot.empty())
        savePicture(window, options.shot);
    else if (window.isVisible() || !options.host.empty())
        window.run();
    else
        savePicture(window, folder + "/first-screen.png");
    settings().flush();
    ui::director().end();
    useAudio(nullptr);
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
        play(options);
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
