/*
 * Finds and reads files along the search paths, and replaces files in one step. A write goes to a
 * draft beside the target, which is flushed and then renamed over it. The draft's name ends in the
 * number of the writing process, and closeFolder relies on that to tell which drafts have lost
 * their writer, so both take the name from draftOf.
 */
#include "engine/platform/Files.h"

#include <SDL.h>
#include <fcntl.h>
#include <nettle/base16.h>
#include <nettle/md5.h>
#include <pwd.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <memory>

#include "engine/platform/Log.h"

namespace fs = std::filesystem;

static fs::path programFolder() {
    const std::unique_ptr<char, decltype(&SDL_free)> path(SDL_GetBasePath(), SDL_free);
    // SDL's path ends with a slash, and parent_path takes off just that: "/a/build/play/" becomes
    // "/a/build/play". Otherwise the two steps up in the constructor would end at "/a/build" and
    // not at "/a".
    return path ? fs::path(path.get()).parent_path() : fs::current_path();
}

Files::Files() {
    const fs::path program = programFolder(), repository = program.parent_path().parent_path();  // it is built in build/play
    searchPaths = {program, repository, program / "generated"};
}

std::string Files::find(std::string_view name) const {
    // Passed so that is_regular_file does not throw; whatever it cannot look at counts as missing,
    // and so does a folder.
    std::error_code missing;
    const fs::path relative(name);
    if (relative.is_absolute()) return fs::is_regular_file(relative, missing) ? relative.string() : "";
    for (const fs::path folder : searchPaths)
        if (fs::is_regular_file(folder / relative, missing)) return folder / relative;
    return "";
}

std::optional<std::string> Files::read(std::string_view name) const {
    const std::string path = find(name);
    if (path.empty()) return std::nullopt;
    // Opened at its end, so that tellg gives the size. An empty file is read as an empty string,
    // not as nullopt.
    std::ifstream in(path, std::ios::binary | std::ios::ate);
    std::string bytes(in ? static_cast<size_t>(in.tellg()) : 0, '\0');
    in.seekg(0);
    if (in.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) return bytes;
    printError("cannot read %s", path);
    return std::nullopt;
}

static std::string draftOf(const std::string& path, pid_t writer) { return path + "." + std::to_string(writer); }

static bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        // May take only a part of the bytes; the loop goes on with the rest, and a call that a
        // signal broke off is made again.
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    return fsync(file) == 0;  // the name must not change before the bytes are safe
}

bool Files::write(const std::string& path, std::string_view bytes, Readers readers) {
    std::error_code failed;
    const fs::path folder = fs::path(path).parent_path();
    if (!folder.empty()) fs::create_directories(folder, failed);
    // It lies in the target's own folder because a rename cannot cross file systems.
    const std::string draft = draftOf(path, getpid());
    unlink(draft.c_str());  // a process of the same number may have ended while it wrote, or somebody has put a link there
    const int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_NOFOLLOW | O_CLOEXEC, readers == Readers::all ? 0666 : 0600);
    bool done = file >= 0 && writeAll(file, bytes);
    // The close comes before `done` in the condition, or a failed write would leave the file open.
    // An error on closing counts as a failed write.
    if (file >= 0) done = close(file) == 0 && done;
    if (done) fs::rename(draft, path, failed);
    if (done && !failed) return true;
    // If the open failed, whatever bears the draft's name is not ours to remove.
    if (file >= 0) unlink(draft.c_str());
    printError("cannot write %s", path);
    return false;
}

void Files::closeFolder(const std::string& path) {
    std::error_code failed;
    const fs::path folder = fs::path(path).parent_path();
    fs::create_directories(folder, failed);
    fs::permissions(folder, fs::perms::owner_all, failed);
    for (const auto& entry : fs::directory_iterator(folder, failed)) {
        const std::string name = entry.path().string();
        // "save.txt.123" gives 123. As atoi also takes "123abc" for 123, the comparison with
        // draftOf then checks the whole name, and that it belongs to this very path.
        const pid_t writer = std::atoi(name.c_str() + name.rfind('.') + 1);
        // Signal 0 sends nothing and only asks whether the process is there. Just ESRCH means that
        // it is gone; a process of another user fails with a different error and keeps its draft.
        if (writer > 0 && name == draftOf(path, writer) && kill(writer, 0) != 0 && errno == ESRCH) unlink(name.c_str());
    }
}

std::string Files::md5(const std::string& path) {
    std::ifstream in(path, std::ios::binary);
    if (!in) return "";
    md5_ctx sum;
    md5_init(&sum);
    // The last part is mostly shorter than the buffer and makes the read fail, yet its bytes must
    // count. So the loop goes by gcount and not by the stream's state.
    for (char part[4096]; in.read(part, sizeof part), in.gcount() > 0;)
        md5_update(&sum, static_cast<size_t>(in.gcount()), reinterpret_cast<const uint8_t*>(part));
    uint8_t digest[MD5_DIGEST_SIZE];
    md5_digest(&sum, sizeof digest, digest);
    std::string digits(BASE16_ENCODE_LENGTH(sizeof digest), '\0');
    base16_encode_update(digits.data(), sizeof digest, digest);
    return digits;
}

static std::string homeFolder() {
    if (const char* home = std::getenv("HOME"); home && *home) return home;
    const passwd* user = getpwuid(getuid());
    return user ? user->pw_dir : "/";
}

std::string Files::userFolder(std::string_view program) {
    const char* data = std::getenv("XDG_DATA_HOME");
    // A relative path would depend on the folder the program was started in, so it is passed over.
    if (data && *data == '/') return fs::path(data) / program;
    return fs::path(homeFolder()) / ".local/share" / program;
}

Files& files() {
    static Files instance;
    return instance;
}
