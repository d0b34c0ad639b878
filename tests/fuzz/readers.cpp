#include "tests/fuzz/readers.h"

#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <vector>

#include "base/Json.h"
#include "base/widget/RichText.h"
#include "engine/draw/Png.h"
#include "engine/draw/Svg.h"
#include "engine/layout/LayoutItem.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/FrameCutter.h"
#include "network/Layout.h"

// Each frame is read as every kind of event.
static void readEvents(FrameCutter& cutter) {
    for (; cutter.hasFrame(); cutter.dropFrame()) {
        const std::string_view frame = cutter.getFrame().substr(4);
        const std::vector<char> fields(frame.begin(), frame.end());  // alone, so that a step beyond its end is seen
        for (const EventLayout* event : eventLayouts) readEvent(event->messageType, ByteWindow({fields.data(), fields.size()}));
    }
}

static void readFrames(std::string_view bytes) {
    const auto cutter = std::make_unique<FrameCutter>();
    const size_t piece = 1 + bytes.size() % 3000;  // the network cuts where it likes
    while (!bytes.empty() && !cutter->isBroken()) {
        const std::span<char> room = cutter->getRoom();
        const size_t count = std::min({piece, bytes.size(), room.size()});
        bytes.copy(room.data(), count);
        bytes.remove_prefix(count);
        cutter->add(count);
        readEvents(*cutter);
    }
    cutter->dropRest();
}

static void readJson(std::string_view text) {
    const std::string written = table2json(json2tableOrNull(text));
    if (table2json(json2tableOrNull(written)) != written) std::abort();  // it doesn't understand itself
}

static void readTexts(std::string_view text) {
    parseRichText(text, {});
    formatText(text, {"a text", 5, -1e300});
}

static void readSettings(std::string_view text) {
    static const std::string folder = std::filesystem::temp_directory_path() / ("fuzz" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/settings", std::ios::binary) << text;
    Settings settings;
    settings.open(folder + "/settings");
    settings.add("level", settings.integer("level"));
    std::filesystem::remove_all(folder);
}

static void readLayouts(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
        const std::string line(text.substr(at, text.find('\n', at) - at));
        ui::readRoot(line);
        ui::readItem(line);
        at += line.size() + 1;
    }
}

const std::map<std::string_view, void (*)(std::string_view)> readers = {
    {"frames", readFrames},     {"json", readJson},
    {"layouts", readLayouts},   {"pngs", [](std::string_view bytes) { ui::readPng(bytes); }},
    {"settings", readSettings}, {"svgs", [](std::string_view text) { ui::Svg(text).picture(1); }},
    {"texts", readTexts},
};
