/*
 * Reads a property list of frames into pictures that each show a part of one shared texture. For
 * each name, readFrame looks up the place and turns pixels into shares of the texture's size; a
 * frame that it refuses doesn't get into the sheet.
 */
#include "engine/draw/Sheet.h"

#include <cstdio>
#include <pugixml.hpp>
#include <utility>

#include "engine/draw/Texture.h"

namespace ui {

// In a frame list a value stands behind its key, not inside it.
static pugi::xml_node valueOf(pugi::xml_node dict, const char* key) {
    // A missing key gives an empty node, whose text is empty too, so the caller needs no test of
    // its own.
    return dict.find_child([&](pugi::xml_node n) { return n.text().get() == std::string_view(key); }).next_sibling();
}

static bool readFrame(pugi::xml_node dict, const Texture& texture, Picture& picture) {
    Rect at;
    const char* text = valueOf(dict, "frame").text().get();
    if (std::sscanf(text, "{{%f,%f}, {%f,%f}}", &at.x, &at.y, &at.width, &at.height) != 4) return false;
    picture.size = {at.width, at.height};
    picture.rotated = valueOf(dict, "rotated").name() == std::string_view("true");
    // The size is that of the upright picture; a rotated 30 by 10 takes 10 by 30 on the texture.
    if (picture.rotated) std::swap(at.width, at.height);
    const auto width = static_cast<float>(texture.width()), height = static_cast<float>(texture.height());
    picture.part = {at.x / width, at.y / height, at.width / width, at.height / height};
    return !at.empty() && at.x >= 0 && at.y >= 0 && at.maxX() <= width && at.maxY() <= height;
}

Sheet readSheet(std::string_view frameList, const std::shared_ptr<Texture>& texture) {
    Sheet sheet;
    pugi::xml_document document;
    document.load_buffer(frameList.data(), frameList.size());
    const auto frames = valueOf(document.child("plist").child("dict"), "frames");
    for (const auto key : frames.children("key")) {
        Picture picture{texture};
        if (readFrame(key.next_sibling(), *texture, picture)) sheet[key.text().get()] = std::make_shared<Picture>(picture);
    }
    return sheet;
}

}  // namespace ui
