#include <sys/wait.h>
#include <unistd.h>

#include "Bench.h"
#include "GameClient.h"
#include "Options.h"
#include "engine/draw/Window.h"
#include "engine/platform/MixerAudio.h"
#include "engine/scene/Director.h"

static double firstPicture() {
    MixerAudio sound;
    useAudio(&sound);
    ui::Window window("start");
    const double taken = milliseconds([&] {
        GameClient::start({});
        ui::director().frame(0);
        window.picture();
    });
    ui::director().end();
    useAudio(nullptr);
    return taken;
}

// A client starts once, so each run has a process of its own.
static const Figure start("from an empty window to the first picture", 100, "ms", [] {
    int ends[2];
    double taken = Figure::noLimit;
    if (pipe(ends) != 0) return taken;
    const pid_t child = fork();
    if (child == 0) {
        taken = firstPicture();
        _exit(write(ends[1], &taken, sizeof taken) == sizeof taken ? 0 : 1);
    }
    close(ends[1]);
    if (read(ends[0], &taken, sizeof taken) != sizeof taken) taken = Figure::noLimit;
    close(ends[0]);
    waitpid(child, nullptr, 0);
    return taken;
});
