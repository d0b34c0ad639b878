/*
 * Decides which files the console may list, show or write. Names are first resolved to real paths,
 * without links or "..", and only then compared with the allowed folders; the other way round a
 * link could lead out of them. Reading goes through find(), writing through placeOf(), which is
 * stricter and takes only the download folder.
 */
#include "console/Folder.h"

#include <algorithm>
#include <cctype>

#include "base/HostConfig.h"
#include "engine/platform/Files.h"

namespace fs = std::filesystem;

// Passing it makes the filesystem calls report instead of throw. Its value is never read.
static std::error_code unknown;  // an answer that is empty or false says enough

static fs::path downloadFolder() {
    fs::create_directories(hostConfig.DOWNLOAD_PATH, unknown);
    return fs::canonical(hostConfig.DOWNLOAD_PATH, unknown);
}

static bool liesIn(const fs::path& path, const fs::path& folder) {
    // Compares whole parts of the path, so /a/bc doesn't lie in /a/b. An empty folder would be the
    // beginning of every path and is ruled out first.
    return !folder.empty() && std::ranges::mismatch(folder, path).in1 == folder.end();
}

static bool isOpenTo(const fs::path& path) {
    if (liesIn(path, downloadFolder())) return true;
    return std::ranges::any_of(files().searchPaths, [&](const fs::path& own) {
        // A folder that doesn't exist resolves to an empty path, which liesIn refuses.
        return liesIn(path, fs::canonical(own / "image", unknown)) || liesIn(path, fs::canonical(own / "config", unknown));
    });
}

Folder::Folder() : current(downloadFolder()) {}

std::optional<fs::path> Folder::find(const std::string& name) const {
    // An absolute name replaces `current` in this join, and still has to pass isOpenTo below.
    std::vector<fs::path> places{name == "~" ? downloadFolder() : current / name};
    for (const fs::path own : files().searchPaths) places.push_back(own / name);
    // The first place that exists and is allowed wins, so the current folder goes before the
    // search paths.
    for (const auto& place : places)
        if (const auto path = fs::canonical(place, unknown); !path.empty() && isOpenTo(path)) return path;
    return std::nullopt;
}

void Folder::enter(const std::string& name) {
    if (const auto path = find(name); path && fs::is_directory(*path, unknown)) current = *path;
}

std::vector<std::string> Folder::list() const {
    std::vector<std::string> names;
    for (const auto& entry : fs::directory_iterator(current, unknown)) names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
}

std::optional<std::string> Folder::read(const std::string& name) const {
    constexpr uintmax_t most = 8 << 20;  // bytes
    const auto path = find(name);
    // The size is asked before reading, so a huge file is never loaded.
    if (!path || !fs::is_regular_file(*path, unknown) || fs::file_size(*path, unknown) > most) return std::nullopt;
    return files().read(path->string());
}

static bool isCode(const fs::path& name) {
    std::string extension = name.extension();
    // Lower case, so that ".LUA" counts as code too. tolower needs the unsigned char, as negative
    // values aren't allowed.
    std::ranges::transform(extension, extension.begin(), [](unsigned char c) { return std::tolower(c); });
    return extension == ".lua" || extension == ".luac";
}

std::optional<std::string> Folder::placeOf(const std::string& name) {
    const fs::path relative(name), folder = downloadFolder();
    if (folder.empty() || relative.is_absolute() || !relative.has_filename() || isCode(relative)) return std::nullopt;
    // Looks for ".." as a whole part: "a/../b" is refused, "a..b" isn't.
    if (std::ranges::find(relative, "..") != relative.end()) return std::nullopt;
    // The file needn't exist yet, so only the part that does is resolved. A link in there that
    // leads out is caught by the next line.
    const auto place = fs::weakly_canonical(folder / relative, unknown);
    if (place == folder || !liesIn(place, folder) || fs::is_directory(place, unknown)) return std::nullopt;
    return place.string();
}
