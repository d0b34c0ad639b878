#include "engine/draw/Atlas.h"

#include <algorithm>
#include <map>

#include "engine/draw/Texture.h"

namespace ui {

static constexpr int edge = 1;  // around each picture, so that scaling doesn't mix it with its neighbours
static constexpr int pageWidth = 1024, pageHeight = 512, largest = pageHeight - 2 * edge;

Atlas& sharedAtlas() {
    static auto& atlas = *new Atlas;
    return atlas;
}

// A strip across the page for pictures of about one height.
class Shelf {
public:
    Shelf(int shelfY, int shelfHeight) : y(shelfY), height(shelfHeight) {}
    const int y, height;

    int take(int width) {  // -1: there is no room
        const auto room = std::ranges::find_if(gaps, [&](const auto& gap) { return gap.second >= width; });
        if (room == gaps.end()) return -1;
        const auto [x, wide] = *room;
        gaps.erase(room);
        if (wide > width) gaps[x + width] = wide - width;
        return x;
    }
    void giveBack(int x, int width) {
        auto gap = gaps.emplace(x, width).first;
        const auto next = std::next(gap);
        if (next != gaps.end() && next->first == x + width) {
            gap->second += next->second;
            gaps.erase(next);
        }
        if (gap == gaps.begin()) return;
        const auto previous = std::prev(gap);
        if (previous->first + previous->second != x) return;
        previous->second += gap->second;
        gaps.erase(gap);
    }

private:
    std::map<int, int> gaps{{0, pageWidth}};  // their widths by their left edge; no two touch
};

struct Atlas::Page {
    Texture texture{pageWidth, pageHeight};
    std::vector<Shelf> shelves;
};

struct Atlas::Spot {
    const std::shared_ptr<Page> page;
    const size_t shelf;
    const int x, y, width;
    ~Spot() { page->shelves[shelf].giveBack(x, width); }
};

// The first shelf that is high enough and wastes less than half of it, else a new shelf, else a new page.
std::shared_ptr<Atlas::Spot> Atlas::findSpot(int width, int height) {
    for (const auto& page : pages) {
        auto& shelves = page->shelves;
        if (page.use_count() == 1) shelves.clear();  // nothing lies on it any more
        for (size_t i = 0; i < shelves.size(); ++i) {
            if (height > shelves[i].height || height * 2 < shelves[i].height) continue;
            if (const int x = shelves[i].take(width); x >= 0) return std::shared_ptr<Spot>(new Spot{page, i, x, shelves[i].y, width});
        }
        const int y = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
        if (y + height > pageHeight) continue;
        shelves.emplace_back(y, height);
        return std::shared_ptr<Spot>(new Spot{page, shelves.size() - 1, shelves.back().take(width), y, width});
    }
    pages.push_back(std::make_shared<Page>());
    return findSpot(width, height);
}

static Bitmap withEdge(const Bitmap& bitmap) {
    Bitmap wider(bitmap.width + 2 * edge, bitmap.height + 2 * edge);
    for (int y = 0; y < wider.height; ++y) {
        const Color* row = &bitmap.at(0, std::clamp(y - edge, 0, bitmap.height - 1));
        std::copy_n(row, bitmap.width, &wider.at(edge, y));
        std::fill_n(&wider.at(0, y), edge, row[0]);
        std::fill_n(&wider.at(edge + bitmap.width, y), edge, row[bitmap.width - 1]);
    }
    return wider;
}

PicturePtr Atlas::add(Bitmap bitmap, float density, Insets slice, Ground ground) {
    const Size size{static_cast<float>(bitmap.width) / density, static_cast<float>(bitmap.height) / density};
    const bool opaque = std::ranges::all_of(bitmap.pixels, [](Color pixel) { return pixel.a == 255; });
    if (bitmap.empty() || bitmap.width > largest || bitmap.height > largest)
        return std::make_shared<Picture>(
            Picture{std::make_shared<Texture>(std::move(bitmap)), {0, 0, 1, 1}, false, size, slice, opaque, ground});
    const Bitmap content = withEdge(bitmap);
    const auto spot = findSpot(content.width, content.height);
    Texture& texture = spot->page->texture;
    texture.write(spot->x, spot->y, content);
    const auto share = [](int pixels, int all) { return static_cast<float>(pixels) / static_cast<float>(all); };
    const Rect part{share(spot->x + edge, pageWidth), share(spot->y + edge, pageHeight), share(bitmap.width, pageWidth),
                    share(bitmap.height, pageHeight)};
    // The picture's hold on the texture is its hold on the spot.
    return std::make_shared<Picture>(Picture{std::shared_ptr<Texture>(spot, &texture), part, false, size, slice, opaque, ground});
}

}  // namespace ui
