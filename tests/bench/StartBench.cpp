#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <stdexcept>

#include "Bench.h"

struct Start {
    double milliseconds, megabytes;
};

// Runs a program that stands beside this one until it shows its first picture. See start/FirstPicture.cpp.
static Start start(const char* program) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    rusage used{};
    int end = 0;
    const double time = milliseconds([&] {
        std::fflush(stdout);  // or the child would print it once more
        const pid_t child = fork();
        if (child == 0) {
            setenv("LD_PRELOAD", (folder / "libfirstpicture.so").c_str(), 1);
            setenv("SDL_VIDEODRIVER", "offscreen", 1);
            setenv("XDG_DATA_HOME", "/nonexistent", 1);  // the first start of a new player
            if (!std::freopen("/dev/null", "w", stdout) || !std::freopen("/dev/null", "w", stderr)) _exit(1);
            execl((folder / program).c_str(), program, "--server", "localhost:1", "--unseen", nullptr);
            _exit(1);
        }
        wait4(child, &end, 0, &used);
    });
    if (!WIFEXITED(end) || WEXITSTATUS(end) != 42) throw std::runtime_error(std::string(program) + " showed no picture");
    return {time, static_cast<double>(used.ru_maxrss) / 1024};
}

static double beyondBareWindow(double Start::*value) {
    static const Start bare{bestOfTen([] { return start("barewindow").milliseconds; }),
                            bestOfTen([] { return start("barewindow").megabytes; })};
    return start("client").*value - bare.*value;
}

static const Figure delay("the first picture, later than a bare window's", 100, "ms",
                          [] { return beyondBareWindow(&Start::milliseconds); });
static const Figure memory("memory at the first picture, more than a bare window's", 40, "MB",
                           [] { return beyondBareWindow(&Start::megabytes); });
