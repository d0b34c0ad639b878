#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "Bench.h"

using std::filesystem::path;

static bool run(const std::string& command) { return std::system((command + " >/dev/null 2>&1").c_str()) == 0; }

// A folder with a player's data, whose role stands at the practice server.
struct KnownPlayer {
    const path root = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path().parent_path();
    std::string folder = std::filesystem::temp_directory_path() / "benchXXXXXX";

    KnownPlayer() {
        folder = mkdtemp(folder.data());
        const std::string newRole = "python3 " + (root / "tests/bench/start/newRole.py").string();
        if (!run(newRole + " " + folder + "/brimvale/practice bench")) throw std::runtime_error("there is no role to play with");
    }
    ~KnownPlayer() { std::filesystem::remove_all(folder); }
};

// The picture is taken when the server has told all and nothing is waited for.
static const Figure home("from ./play to the home screen, with its server", 1500, "ms", [] {
    static const KnownPlayer player;
    const path picture = path(player.folder) / "home.png";
    std::filesystem::remove(picture);
    const std::string play = "XDG_DATA_HOME=" + player.folder + " " + (player.root / "play").string();
    const double time = milliseconds([&] { run(play + " --account bench --agree --shot " + picture.string()); });
    return std::filesystem::exists(picture) ? time : Figure::noLimit;
});
