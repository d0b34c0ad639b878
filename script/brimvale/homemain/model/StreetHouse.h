#pragma once

#include <functional>
#include <string>

// A house in a street of the town, see StreetView.ui.
struct StreetHouse {
    std::string id;  // the name of its button
    std::string name;
    std::string sign;  // what hangs over its door, a word of image/family/names.txt
    std::function<void()> enter;
    std::function<bool()> hasNews{};
    bool isLit = true;  // one can enter
    int level = 0;      // that opens it
};
