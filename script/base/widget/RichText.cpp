#include "base/widget/RichText.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/text/Font.h"

namespace {

// For each opening bracket the one that closes it, others within counted; npos when none does.
std::vector<size_t> closingBrackets(std::string_view text) {
    std::vector<size_t> closing(text.size(), std::string_view::npos), open;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '[') open.push_back(i);
        if (text[i] != ']' || open.empty()) continue;
        closing[open.back()] = i;
        open.pop_back();
    }
    return closing;
}

// Cuts off and returns what stands before the first `separator`, which goes too.
std::string_view cutAt(std::string_view& text, char separator) {
    const size_t at = std::min(text.find(separator), text.size());
    const std::string_view part = text.substr(0, at);
    text.remove_prefix(std::min(at + 1, text.size()));
    return part;
}

void readNumber(std::string_view digits, float& number) {
    if (digits.find_first_not_of("0123456789.") != std::string_view::npos) return;
    float value = 0;
    const char* end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, value);
    if (stop == end && error == std::errc()) number = value;
}

// A notice may have a headline. But each size of a letter takes room of its own.
void readSize(std::string_view digits, float& size) {
    constexpr float largest = 60;
    readNumber(digits, size);
    size = std::min(std::round(size), largest);
}

// Texts also come from the server, which has no business with other files of the player's.
bool isOurs(std::string_view path) { return path.starts_with("image/") && path.find("..") == std::string_view::npos; }

// Six digits, read from the end, so that a "#" or "0x" before them does no harm. A wrong pair changes nothing.
void readColor(std::string_view digits, ui::Color& color) {
    for (uint8_t* channel : {&color.b, &color.g, &color.r}) {
        if (digits.size() < 2) return;
        const std::string_view pair = digits.substr(digits.size() - 2);
        uint8_t value = 0;
        if (std::from_chars(pair.data(), pair.data() + 2, value, 16).ptr == pair.data() + 2) *channel = value;
        digits.remove_suffix(2);
    }
}

void readTag(std::string_view attributes, RichSegment& segment) {
    while (!attributes.empty()) {
        std::string_view value = cutAt(attributes, ' ');
        const std::string_view key = cutAt(value, '=');
        value = cutAt(value, '=');
        if (key == "fontColor") readColor(value, segment.fontColor);
        if (key == "fontSize") readSize(value, segment.fontSize);
        if (key == "fontName" && isOurs(value) && ui::Font::exists(value)) segment.fontName = value;
        if (key == "image" && isOurs(value)) segment.image = value;
        if (key == "scale") readNumber(value, segment.scale);
    }
}

}  // namespace

std::vector<RichSegment> parseRichText(std::string_view text, const RichSegment& usual) {
    std::vector<RichSegment> segments;
    const auto add = [&](std::string_view run) -> RichSegment& {
        segments.push_back(usual);
        segments.back().text = run;
        return segments.back();
    };
    const std::vector<size_t> closing = closingBrackets(text);
    size_t done = 0;
    for (size_t open = text.find('['); open != std::string_view::npos; open = text.find('[', open)) {
        const size_t end = closing[open];
        if (end == std::string_view::npos) {
            ++open;
            continue;
        }
        std::string_view tag = text.substr(open + 1, end - open - 1);
        if (tag.starts_with('/') || tag.find('=') == std::string_view::npos) {
            open = end;
            continue;
        }
        if (open > done) add(text.substr(done, open - done));
        const std::string endTag = "[/" + std::string(tag.substr(0, tag.find('='))) + "]";
        const size_t close = std::min(text.find(endTag, end), text.size());
        readTag(tag, add(text.substr(end + 1, close - end - 1)));
        open = done = std::min(close + endTag.size(), text.size());
    }
    if (done < text.size()) add(text.substr(done));
    return segments;
}
