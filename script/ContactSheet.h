#pragma once

#include <string>
#include <vector>

#include "engine/draw/Bitmap.h"

// Many pictures of the same size on one, half as large, each with its name beneath.
class ContactSheet {
public:
    void add(const ui::Bitmap& picture, const std::string& name) { entries.push_back({halve(picture), name}); }
    ui::Bitmap draw() const;

private:
    struct Entry {
        ui::Bitmap picture;
        std::string name;
    };
    static ui::Bitmap halve(const ui::Bitmap& picture);
    std::vector<Entry> entries;
};
