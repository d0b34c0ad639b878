#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// Where the console stands, and what it may see of the disk: the download folder, and the pictures and tables that belong to the client.
// A link counts as what it leads to.
class Folder {
public:
    Folder();  // in the download folder
    std::string path() const { return current; }
    void enter(const std::string& name);  // "~" is the download folder; stays where it is if it can't
    std::vector<std::string> list() const;
    std::optional<std::string> read(const std::string& name) const;

    // Where a download of this name belongs. Nothing: it would lie elsewhere, or be code.
    static std::optional<std::string> placeOf(const std::string& name);

private:
    std::optional<std::filesystem::path> find(const std::string& name) const;
    std::filesystem::path current;
};
