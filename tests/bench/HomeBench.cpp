#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "Bench.h"

using std::filesystem::path;

static bool run(const std::string& command) { return std::system((command + " >/dev/null 2>&1").c_str()) == 0; }

// The first run creates the role.
static const Figure home("from ./play to the home screen, with its server", 1500, "ms", [] {
    static const struct Folder : path {
        Folder() : path(std::filesystem::temp_directory_path() / ("bench" + std::to_string(getpid()))) {}
        ~Folder() { std::filesystem::remove_all(*this); }
    } data;
    const path root = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path().parent_path(),
               picture = data / "home.png";
    std::filesystem::create_directories(data);
    std::filesystem::remove(picture);
    const std::string play = "XDG_DATA_HOME=" + data.string() + " " + (root / "play").string() + " --account bench --agree --shot ";
    const double time = milliseconds([&] { run(play + picture.string()); });
    return std::filesystem::exists(picture) ? time : Figure::noLimit;
});
