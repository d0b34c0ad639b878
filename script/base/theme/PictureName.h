#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What a picture's name tells: "image/ui/Common/bar_back2.png" has the words "bar" and "back", the number 2 and the
// folders' words "common", "ui" and "image".
struct PictureName {
    explicit PictureName(std::string_view name);

    bool has(std::string_view word) const;  // in the name proper or in a folder

    std::string_view text;           // the name itself
    std::vector<std::string> words;  // the last one first, then those of the folders; lower case
    size_t folderWords = 0;          // where the folders' words begin
    int number = 0;                  // the last one in the name; 0: none
    uint32_t seed;                   // differs from name to name, the same in every run
};

bool hasWord(std::string_view words, std::string_view word);  // in a list parted by spaces
