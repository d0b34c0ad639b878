#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Canvas.h"

namespace ui {

// Finds pictures by name. One form of name serves frames of loaded sheets and files: the sheets are asked first, then
// the disk, then the stand-in. A picture that is missing or broken is named in the log once.
class Pictures {
public:
    PicturePtr find(std::string_view name);       // never null
    PicturePtr findFrame(std::string_view name);  // only in loaded sheets; null when missing

    // A sheet is a frame list and its texture. Adding one again is cheap; sprites on screen keep a removed one's texture.
    void addSheet(const std::string& frameList, const std::string& texture);
    void removeSheet(const std::string& frameList);

    // What is shown for a name without a file.
    struct Drawn {
        Bitmap bitmap;
        float density = 1;
        Insets slice;
    };
    void setStandIn(std::function<Drawn(std::string_view name)> draw) { standIn = std::move(draw); }

private:
    std::function<Drawn(std::string_view)> standIn;
};

Pictures& pictures();

}  // namespace ui
