#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Sheet.h"

namespace ui {

// Finds pictures by name. One form of name serves frames of loaded sheets and files: the sheets are asked first, then
// the disk, then the stand-in. A file is a PNG or else an SVG drawing, whatever ending the name has. What is broken, and what nobody
// provides, is named in the log once and shown as a grey box.
class Pictures {
public:
    PicturePtr find(std::string_view name);     // never null
    PicturePtr tryFind(std::string_view name);  // null when missing
    // A picture again and again, side by side, until `size` is full. Its own sides are powers of two.
    PicturePtr repeat(std::string_view name, Size size);
    // What of a picture lies on a stencil, wherever that isn't empty. Its middle lies so far to the right of the stencil's.
    PicturePtr cutOut(std::string_view name, std::string_view stencil, float toTheRight = 0);
    // The same drawing for somebody who shows it so many times as large. What is no drawing stays as it is, and so does what is large.
    PicturePtr enlarged(const PicturePtr& picture, float times);

    // A sheet is a frame list and its texture. Adding one again is cheap; sprites on screen keep a removed one's texture.
    enum class Stay { untilRemoved, whileUsed };
    void addSheet(const std::string& frameList, const std::string& texture, Stay stay = Stay::untilRemoved);
    void removeSheet(const std::string& frameList);

    // What is shown for a name without a file. An empty bitmap: the name is unknown here too.
    struct Drawn {
        Bitmap bitmap;
        float density = 1;
        Insets slice;
        Ground ground = Ground::none;
    };
    void setStandIn(std::function<Drawn(std::string_view name)> draw) { standIn = std::move(draw); }

    // Forgets the pictures that nobody has used since the last call. Happens by itself now and then.
    void dropUnused();

private:
    struct Loaded {
        PicturePtr picture;    // null: missing
        bool resting = false;  // nobody held it at the last dropUnused
    };
    struct LoadedSheet {
        std::string frameList;
        Sheet frames;
        Stay stay;
        bool resting = false;
    };
    struct Enlarged {
        std::weak_ptr<const Picture> of;
        PicturePtr picture;  // null: it can't be any sharper
        float times = 1;
    };
    PicturePtr findFrame(std::string_view name);
    Drawn read(std::string_view name) const;
    PicturePtr load(std::string_view name);
    PicturePtr loadTile(std::string_view name) const;
    Sheet loadSheet(const std::string& frameList, const std::string& texture) const;
    std::map<std::string, Loaded, std::less<>> loaded;  // all but the frames of sheets
    std::unordered_map<const Picture*, Enlarged> larger;
    std::vector<LoadedSheet> sheets;
    std::function<Drawn(std::string_view)> standIn;
};

Pictures& pictures();

float screenDensity();  // pixels to a point, as sharp as the screen can show

}  // namespace ui
