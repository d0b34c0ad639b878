/*
 * Finds the item that a word and a number stand for and draws it from an SVG. names.txt is read
 * once into a list of families and a map of words; thingOf searches both and gives a family, a
 * number within it and whether it is a broken piece. Choice turns that number into an outline
 * file, a set of colours and a sign, and draw and picture paint it.
 */
#include "base/theme/Things.h"

#include <charconv>
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Svg.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"

using ui::Color, ui::Path, ui::Svg, ui::rgb;

namespace {

constexpr const char* folder = "image/family/";

// What image/family/names.txt says.
class Names {
public:
    Names() : text(files().read(std::string(folder) + "names.txt").value_or("")) {
        for (std::string_view rest = text; !rest.empty();) {
            const std::string_view line = take(rest, '\n');
            if (!line.starts_with('#')) read(line);
        }
    }

    const Thing* find(std::string_view word) const {
        const auto found = things.find(word);
        return found == things.end() ? nullptr : &found->second;
    }

    // As the rows of the game's tables name them.
    std::optional<Thing> byNumber(int number) const {
        constexpr int first = 10000, each = 100;
        // 10305 gives place 3 and number 5: the third family in the file, its variant 5. The order
        // of the family lines is thus part of the numbering, and a line put between others shifts
        // those after it.
        const size_t place = (number - first) / each;
        if (number < first + each || place > families.size()) return {};
        return Thing{families[place - 1], number % each};
    }

private:
    static std::string_view take(std::string_view& rest, char end) {
        const std::string_view part = rest.substr(0, rest.find(end));
        // Drops the separator, too; the min is for the last part, which has none after it.
        rest.remove_prefix(std::min(rest.size(), part.size() + 1));
        return part;
    }

    static Thing thing(std::string_view word) {
        const size_t digits = std::min(word.size(), word.find_first_of("0123456789"));
        Thing thing{word.substr(0, digits)};
        std::from_chars(word.data() + digits, word.data() + word.size(), thing.which);
        return thing;
    }

    // "flask potion ink": a family and other words for it. "capital1 = gold silver": what one folder has from this number on.
    void read(std::string_view line) {
        const std::string_view first = take(line, ' ');
        if (first.empty()) return;
        if (line.starts_with("= ")) return readNumbered(first, line.substr(2));
        families.push_back(first);
        // emplace keeps the entry that is there, so a word listed twice belongs to the earlier
        // line.
        things.emplace(first, Thing{first});
        while (!line.empty()) things.emplace(take(line, ' '), Thing{first});
    }

    void readNumbered(std::string_view first, std::string_view rest) {
        auto [word, number, isPiece] = thing(first);
        while (!rest.empty()) things.emplace(std::string(word) + std::to_string(number++), thing(take(rest, ' ')));
    }

    const std::string text;  // what all names point to
    std::vector<std::string_view> families;
    // Keys are strings of their own, since a name like capital2 is put together and needn't stand
    // in the text. std::less<> lets find take a view.
    std::map<std::string, Thing, std::less<>> things;
};

const Names& names() {
    // Never freed, so the families that a Thing points to stay valid until the program ends.
    static const auto& known = *new Names;
    return known;
}

std::string fileOf(std::string_view family, int outline) {
    return folder + std::string(family) + (outline > 1 ? std::to_string(outline) : "") + ".svg";
}

int countOutlines(std::string_view family) {
    // The keys are views, so a family's characters have to last as long as this map, as those kept
    // by names() do.
    static auto& known = *new std::map<std::string_view, int>;
    int& count = known[family];
    // Counts once per family and stops at the first gap: with flask.svg, flask2.svg and flask4.svg
    // the count is 2. The first file isn't checked.
    if (count == 0) do
            ++count;
        while (files().exists(fileOf(family, count + 1)));
    return count;
}

// Colours that are told apart at a glance, and what stands out on them.
struct Dress {
    Color first, second, metal;
};
constexpr Dress dresses[] = {
    {rgb(0x58A978), rgb(0xFFC04D), rgb(0xBCC5D8)}, {rgb(0xC8473C), rgb(0xFFE2AE), rgb(0xFFC04D)},
    {rgb(0x4A9CC9), rgb(0xFBEBCB), rgb(0xD98A54)}, {rgb(0xA66BC4), rgb(0xF3CE6B), rgb(0x7F8AAE)},
    {rgb(0xE8843C), rgb(0x2F6F93), rgb(0xF0B6A0)}, {rgb(0xE7C04E), rgb(0xC8473C), rgb(0x79B8A6)},
};

// Star, rhomb, heart, house, moon, drop.
const Path& signOf(int number) {
    static const auto& signs = *new std::array<Path, 6>{
        Path::star({0, 0}, 10.5f),
        "M0,-10 L9,0 L0,10 L-9,0Z",
        "M0,9 C-16,-2 -8,-13 0,-6 C8,-13 16,-2 0,9Z",
        "M-8,8 V-3 L0,-11 L8,-3 V8Z",
        "M3,-10 A10,10 0 1 0 9,6 A8,8 0 1 1 3,-10Z",
        "M0,-11 C9,-3 8,9 0,10 C-8,9 -9,-3 0,-11Z",
    };
    return signs[number % signs.size()];
}

}  // namespace

std::optional<Thing> thingOf(std::string_view word, int number) {
    constexpr int pieces = 600000;  // have the number of what they are a piece of, and this
    const bool isPiece = number > pieces;
    if (isPiece) number -= pieces;
    // The word with its number comes first, then the table's number, then the word alone, where
    // the number becomes which. So flask with 600012 is a piece of flask 12, unless names.txt has
    // an entry for flask12.
    if (const Thing* found = names().find(std::string(word) + std::to_string(number))) return Thing{found->family, found->which, isPiece};
    if (auto found = names().byNumber(number)) return Thing{found->family, found->which, isPiece};
    if (const Thing* found = names().find(word)) return Thing{found->family, number, isPiece};
    return {};
}

namespace {

// What a number chooses. Neighbours differ in all three, and none of the first hundred is the same.
struct Choice {
    explicit Choice(const Thing& thing) : isPlain(thing.which <= 0) {
        const int count = isPlain ? 1 : countOutlines(thing.family), n = isPlain ? 0 : thing.which - 1, round = n / colors;
        // round shifts the outline when the six dresses start again. With two outlines, numbers 2
        // and 8 share dress and sign but get outlines 2 and 1; number 14 has outline 2 again, but
        // with the next sign.
        drawing = &ui::svg(fileOf(thing.family, 1 + (n + round) % count));
        dress = &dresses[n % colors];
        sign = n + round / count;
    }
    void draw(ui::Brush& brush) const {
        if (isPlain) return drawing->draw(brush);
        drawing->draw(brush, {{"first", dress->first}, {"second", dress->second}, {"third", dress->metal}}, signOf(sign));
    }
    static constexpr int colors = std::size(dresses);
    const bool isPlain;
    const Svg* drawing;
    const Dress* dress;
    int sign;
};

}  // namespace

void draw(ui::Brush& brush, const Thing& thing) {
    if (!thing.isPiece) return Choice(thing).draw(brush);
    const auto there = brush.at({3, 3}, 1.1f);
    // Cuts away the lower right along a jagged line. The cut is made inside the placement above,
    // so it grows with the drawing.
    const auto piece = brush.cut("M-40,-40 H16 L8,-22 L18,-8 L4,4 L10,16 L-6,20 L-10,34 L-40,24Z");
    Choice(thing).draw(brush);
}

ui::Pictures::Drawn picture(const Thing& thing, float scale) {
    const ui::Rect box = Choice(thing).drawing->box;
    ui::Brush brush({box.width * scale, box.height * scale});
    {
        const auto there = brush.at({-box.x * scale, -box.y * scale}, scale);
        draw(brush, thing);
    }
    return brush.take();
}
