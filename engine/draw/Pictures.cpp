#include "engine/draw/Pictures.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/draw/Atlas.h"
#include "engine/draw/Png.h"
#include "engine/draw/Svg.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"

namespace ui {

Pictures& pictures() {
    static auto& instance = *[] {
        constexpr double secondsUnused = 20;
        auto* made = new Pictures;
        director().scheduler.every(secondsUnused, [made] { made->dropUnused(); });
        return made;
    }();
    return instance;
}

static float enlargedNow = 1;  // what is being drawn is shown so many times as large

float screenDensity() { return std::clamp(director().screen.scaleX, 1.f, 3.f) * enlargedNow; }

// Names come with the endings of several platforms; the file beside them is always a PNG.
static std::string fileOf(std::string_view name) {
    for (const std::string_view ending : {".pvr.ccz", ".jpg"})
        if (name.ends_with(ending)) return std::string(name.substr(0, name.size() - ending.size())) + ".png";
    return std::string(name);
}

// Nothing when there is no such file or it is broken.
static Bitmap readFile(std::string_view name) {
    const std::string file = fileOf(name);
    if (!files().exists(file)) return {};
    auto bitmap = readPng(files().read(file).value_or(""));
    if (!bitmap) printError("the picture %s is broken", file);
    return std::move(bitmap).value_or(Bitmap());
}

// Not kept: the picture that is made of it stays while it is used.
static Pictures::Drawn readSvg(std::string_view name) {
    const std::string file = fileOf(name), drawing = file.substr(0, file.rfind('.')) + ".svg";
    const auto text = files().exists(drawing) ? files().read(drawing) : std::nullopt;
    if (!text) return {};
    const Svg svg(*text);
    if (!svg.fault.empty()) printError("%s: unknown is %s", drawing, svg.fault);
    constexpr float large = 300000, most = 1.5f;  // a ground for the whole screen is soft anyway, and would take much memory
    return svg.picture(svg.box.width * svg.box.height > large ? std::min(most, screenDensity()) : screenDensity());
}

Pictures::Drawn Pictures::read(std::string_view name) const {
    Drawn drawn{readFile(name)};
    if (drawn.bitmap.empty()) drawn = readSvg(name);
    if (drawn.bitmap.empty() && standIn) drawn = standIn(name);
    if (drawn.bitmap.empty() && !files().exists(fileOf(name))) printError("there is no picture %s", name);
    return drawn;
}

PicturePtr Pictures::load(std::string_view name) {
    Drawn drawn = read(name);
    return drawn.bitmap.empty() ? nullptr : sharedAtlas().add(std::move(drawn.bitmap), drawn.density, drawn.slice, drawn.ground);
}

// Other pictures share a texture, which cannot repeat.
PicturePtr Pictures::loadTile(std::string_view name) const {
    Drawn drawn = read(name);
    const auto width = static_cast<unsigned>(drawn.bitmap.width), height = static_cast<unsigned>(drawn.bitmap.height);
    if (drawn.bitmap.empty()) return nullptr;
    if (!std::has_single_bit(width) || !std::has_single_bit(height)) {
        printError("the sides of the picture %s are no powers of two", name);
        return nullptr;
    }
    const Size size{static_cast<float>(width) / drawn.density, static_cast<float>(height) / drawn.density};
    auto texture = std::make_shared<Texture>(std::move(drawn.bitmap), Texture::Beyond::repeats);
    return std::make_shared<Picture>(Picture{std::move(texture), {0, 0, 1, 1}, false, size});
}

PicturePtr Pictures::repeat(std::string_view name, Size size) {
    const auto known = loaded.find(name);
    if (known == loaded.end() || (known->second.picture && !known->second.picture->texture->repeats()))
        loaded.insert_or_assign(std::string(name), Loaded{loadTile(name)});
    const PicturePtr tile = find(name);
    if (!tile->texture->repeats()) return tile;  // it is missing
    const Rect part{0, 0, size.width / tile->size.width, size.height / tile->size.height};
    const std::shared_ptr<Texture> texture(tile, tile->texture.get());  // whoever holds it holds the tile
    return std::make_shared<Picture>(Picture{texture, part, false, size});
}

PicturePtr Pictures::cutOut(std::string_view name, std::string_view stencil, float toTheRight) {
    const Drawn whole = read(name);
    Drawn part = read(stencil);
    if (whole.bitmap.empty() || part.bitmap.empty()) return find(name);
    const float scale = whole.density / part.density;
    const auto source = [&](int at, int length, int wholeLength, float shift) {
        const float fromMiddle = static_cast<float>(at) + 0.5f - static_cast<float>(length) / 2 - shift * part.density;
        return static_cast<int>(std::floor(fromMiddle * scale + static_cast<float>(wholeLength) / 2));
    };
    for (int y = 0; y < part.bitmap.height; ++y)
        for (int x = 0; x < part.bitmap.width; ++x) {
            const int fromX = source(x, part.bitmap.width, whole.bitmap.width, toTheRight);
            const int fromY = source(y, part.bitmap.height, whole.bitmap.height, 0);
            const bool isThere = fromX >= 0 && fromX < whole.bitmap.width && fromY >= 0 && fromY < whole.bitmap.height;
            Color& pixel = part.bitmap.at(x, y);
            pixel = pixel.a > 0 && isThere ? whole.bitmap.at(fromX, fromY) : Color{0, 0, 0, 0};
        }
    return sharedAtlas().add(std::move(part.bitmap), part.density);
}

PicturePtr Pictures::enlarged(const PicturePtr& picture, float times) {
    constexpr float sharpEnough = 0.9f, most = 4, largest = 400000;  // larger ones are soft anyway, and would take much memory
    times = std::min(times, most);
    if (times * sharpEnough <= 1 || picture->size.width * picture->size.height * times * times > largest) return picture;
    Enlarged& known = larger[picture.get()];
    if (known.of.lock() != picture) known = {picture};
    if (known.times < times * sharpEnough) {
        known.times = times;
        const auto named = std::ranges::find_if(loaded, [&](const auto& entry) { return entry.second.picture == picture; });
        if (named == loaded.end()) return picture;
        enlargedNow = times;
        Drawn drawn = read(named->first);
        enlargedNow = 1;
        if (drawn.density > screenDensity()) known.picture = sharedAtlas().add(std::move(drawn.bitmap), drawn.density, {}, drawn.ground);
    }
    return known.picture ? known.picture : picture;
}

PicturePtr Pictures::find(std::string_view name) {
    static const auto& greyBox = *new PicturePtr(sharedAtlas().add(Bitmap(64, 64, {128, 128, 128, 255})));
    const PicturePtr found = tryFind(name);
    return found ? found : greyBox;
}

PicturePtr Pictures::tryFind(std::string_view name) {
    if (PicturePtr frame = findFrame(name)) return frame;
    auto found = loaded.find(name);
    if (found == loaded.end()) found = loaded.emplace(name, Loaded{load(name)}).first;
    found->second.resting = false;
    return found->second.picture;
}

PicturePtr Pictures::findFrame(std::string_view name) {
    for (LoadedSheet& sheet : sheets) {
        const auto found = sheet.frames.find(name);
        if (found == sheet.frames.end()) continue;
        sheet.resting = false;
        return found->second;
    }
    return nullptr;
}

Sheet Pictures::loadSheet(const std::string& frameList, const std::string& texture) const {
    if (!files().exists(frameList)) {
        if (!standIn) printError("there is no sheet %s", frameList);
        return {};
    }
    Bitmap bitmap = readFile(texture);
    if (bitmap.empty()) return {};
    Sheet sheet = readSheet(files().read(frameList).value_or(""), std::make_shared<Texture>(std::move(bitmap)));
    if (sheet.empty()) printError("the sheet %s is broken", frameList);
    return sheet;
}

void Pictures::addSheet(const std::string& frameList, const std::string& texture, Stay stay) {
    for (LoadedSheet& sheet : sheets) {
        if (sheet.frameList != frameList) continue;
        if (stay == Stay::untilRemoved) sheet.stay = stay;
        sheet.resting = false;
        return;
    }
    sheets.push_back({frameList, loadSheet(frameList, texture), stay});
}

void Pictures::removeSheet(const std::string& frameList) {
    std::erase_if(sheets, [&](const LoadedSheet& sheet) { return sheet.frameList == frameList; });
}

static bool isHeld(const PicturePtr& picture) { return picture.use_count() != 1; }  // none: a missing one is remembered

static bool isHeld(const Sheet& sheet) {
    return std::ranges::any_of(sheet, [](const auto& frame) { return isHeld(frame.second); });
}

void Pictures::dropUnused() {
    std::erase_if(loaded, [](const auto& entry) { return entry.second.resting && !isHeld(entry.second.picture); });
    std::erase_if(larger, [](const auto& entry) { return entry.second.of.expired(); });
    std::erase_if(sheets, [](const LoadedSheet& s) { return s.stay == Stay::whileUsed && s.resting && !isHeld(s.frames); });
    for (auto& [name, l] : loaded) l.resting = !isHeld(l.picture);
    for (LoadedSheet& sheet : sheets) sheet.resting = !isHeld(sheet.frames);
}

}  // namespace ui
