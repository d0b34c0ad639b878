#include "base/widget/RichText.h"

#include <algorithm>
#include <charconv>

namespace {

// The bracket that closes the one at `open`, others within counted.
size_t closingBracket(std::string_view text, size_t open) {
    int depth = 0;
    for (size_t i = open; i < text.size(); ++i) {
        if (text[i] == '[') ++depth;
        if (text[i] == ']' && --depth == 0) return i;
    }
    return std::string_view::npos;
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
        if (key == "fontSize") readNumber(value, segment.fontSize);
        if (key == "fontName") segment.fontName = value;
        if (key == "image") segment.image = value;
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
    size_t done = 0;
    for (size_t open = text.find('['); open != std::string_view::npos; open = text.find('[', open)) {
        const size_t end = closingBracket(text, open);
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
        const std::string closing = "[/" + std::string(tag.substr(0, tag.find('='))) + "]";
        const size_t close = std::min(text.find(closing, end), text.size());
        readTag(tag, add(text.substr(end + 1, close - end - 1)));
        open = done = std::min(close + closing.size(), text.size());
    }
    if (done < text.size()) add(text.substr(done));
    return segments;
}
