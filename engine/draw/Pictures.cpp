#include "engine/draw/Pictures.h"

#include <algorithm>

#include "engine/draw/Atlas.h"
#include "engine/draw/Png.h"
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

PicturePtr Pictures::load(std::string_view name) {
    Drawn drawn{readFile(name)};
    if (drawn.bitmap.empty() && standIn) drawn = standIn(name);
    if (drawn.bitmap.empty()) {
        if (!files().exists(fileOf(name))) printError("there is no picture %s", name);
        drawn.bitmap = Bitmap(64, 64, {128, 128, 128, 255});
    }
    return sharedAtlas().add(drawn.bitmap, drawn.density, drawn.slice);
}

PicturePtr Pictures::find(std::string_view name) {
    if (const PicturePtr frame = findFrame(name)) return frame;
    auto found = loaded.find(name);
    if (found == loaded.end()) found = loaded.emplace(name, Loaded{load(name)}).first;
    found->second.unused = false;
    return found->second.picture;
}

PicturePtr Pictures::findFrame(std::string_view name) {
    for (const LoadedSheet& sheet : sheets)
        if (const auto found = sheet.frames.find(name); found != sheet.frames.end()) return found->second;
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

void Pictures::addSheet(const std::string& frameList, const std::string& texture) {
    for (const LoadedSheet& sheet : sheets)
        if (sheet.frameList == frameList) return;
    sheets.push_back({frameList, loadSheet(frameList, texture)});
}

void Pictures::removeSheet(const std::string& frameList) {
    std::erase_if(sheets, [&](const LoadedSheet& sheet) { return sheet.frameList == frameList; });
}

void Pictures::dropUnused() {
    const auto isHeld = [](const Loaded& l) { return l.picture.use_count() > 1; };
    std::erase_if(loaded, [&](const auto& entry) { return entry.second.unused && !isHeld(entry.second); });
    for (auto& [name, l] : loaded) l.unused = !isHeld(l);
}

}  // namespace ui
