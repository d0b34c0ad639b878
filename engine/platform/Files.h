#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files by relative name ("image/sound/click.mp3"), looked for on the search paths in order; a full path works too.
// The client's own files come first: `image/` beside the program, or in the repository while we develop. What the build
// made stands behind them, in `generated/` beside the program.
class Files {
public:
    Files();  // with the paths named above
    explicit Files(std::vector<std::string> paths) : searchPaths(std::move(paths)) {}

    std::vector<std::string> searchPaths;

    std::string find(std::string_view name) const;  // the full path; empty when there is no such file
    bool exists(std::string_view name) const { return !find(name).empty(); }
    std::optional<std::string> read(std::string_view name) const;

    enum class Readers { all, user };
    // The file holds all of the bytes or stays as it was, whatever happens meanwhile. Missing folders are made.
    static bool write(const std::string& path, std::string_view bytes, Readers readers = Readers::all);
    // From now on the folder of this file is closed to others. What a killed process had begun to write there goes.
    static void closeFolder(const std::string& path);

    // The checksum of a file in hexadecimal digits; empty when it cannot be read.
    static std::string md5(const std::string& path);

    // Where this user's data of a program belongs, without a slash at the end.
    static std::string userFolder(std::string_view program);
};

Files& files();
