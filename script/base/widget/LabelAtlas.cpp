/*
 * Builds a number from sprites, one for each character, cut out of a single strip. initWithString
 * keeps the strip's measures, and each setString throws the old sprites away and makes new ones
 * from them.
 */
#include "base/widget/LabelAtlas.h"

#include "engine/draw/Pictures.h"
#include "engine/platform/Log.h"

using namespace ui;

static bool isThere(const char* name, bool there) {
    if (!there) printError("LabelAtlas has no %s", name);
    return there;
}

static bool isComplete(const std::string& pathImg, float itemWidth, float itemHeight, int startCharMap) {
    // "&=" goes on after a missing value, so that the log names all of them at once.
    bool all = isThere("pathImg", !pathImg.empty());
    all &= isThere("itemWidth", itemWidth > 0);
    all &= isThere("itemHeight", itemHeight > 0);
    all &= isThere("startCharMap", startCharMap > 0);
    return all;
}

void LabelAtlas::initWithString(std::string_view text, const std::string& picture, float width, float height, int firstGlyph) {
    stringValue = text;
    if (!picture.empty()) pathImg = picture;
    if (width > 0) itemWidth = width;
    if (height > 0) itemHeight = height;
    if (firstGlyph > 0) startCharMap = firstGlyph;
    // Checks what was passed, not what is kept: a call with a value missing draws nothing, but a
    // later setString can, with the values kept from before.
    if (isComplete(picture, width, height, firstGlyph)) setString(text);
}

void LabelAtlas::setString(std::string_view text) {
    if (!isComplete(pathImg, itemWidth, itemHeight, startCharMap)) return;
    stringValue = text;
    removeAllChildren();
    setContentSize({itemWidth * static_cast<float>(text.size()), itemHeight});
    const PicturePtr strip = pictures().tryFind(pathImg);
    if (!strip) return;  // the log has its name
    float x = itemWidth / 2;
    for (const char character : text) {
        const bool hasOwnPoint = startCharMap <= '.';
        // With "0" as the first glyph, "5" is at place 5, "-" at 10 and "." at 11. With "." as the
        // first, the point is at 0 and "-" at 12.
        const int code = character == '-' ? '9' + 1 : character == '.' && !hasOwnPoint ? '9' + 2 : static_cast<unsigned char>(character);
        const PicturePtr glyph = cut(*strip, {static_cast<float>(code - startCharMap) * itemWidth, 0, itemWidth, itemHeight});
        addChild(new Sprite(glyph))->setPosition(x, itemHeight / 2);
        x += itemWidth;
    }
}
