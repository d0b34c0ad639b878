#include "engine/text/Utf8.h"

namespace ui {

char32_t nextCharacter(std::string_view text, size_t& at) {
    constexpr char32_t nonsense = 0xFFFD;
    const auto lead = static_cast<unsigned char>(text[at++]);
    if (lead < 0x80) return lead;
    const int more = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    if (lead < 0xC2 || lead > 0xF4 || at + more > text.size()) return nonsense;
    char32_t character = lead & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        const auto byte = static_cast<unsigned char>(text[at + i]);
        if ((byte & 0xC0) != 0x80) return nonsense;
        character = character << 6 | (byte & 0x3F);
    }
    at += more;
    return character;
}

size_t countCharacters(std::string_view text) {
    size_t count = 0;
    for (size_t at = 0; at < text.size(); ++count) nextCharacter(text, at);
    return count;
}

size_t lengthOf(std::string_view text, size_t characters) {
    size_t at = 0;
    while (at < text.size() && characters-- > 0) nextCharacter(text, at);
    return at;
}

}  // namespace ui
