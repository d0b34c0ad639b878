/*
 * Copies a text character by character and puts a single "?" in the place of each one that may not
 * be shown. The replacements of l_lang come first, so what they put in is filtered too.
 */
#include "base/util/TextFilter.h"

#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"

namespace {

// How many bytes the character that begins with `lead` takes. A byte that begins nothing stands alone.
size_t lengthOf(unsigned char lead) {
    if (lead < 0xC0 || lead > 0xFD) return 1;
    return lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : lead < 0xF8 ? 4 : lead < 0xFC ? 5 : 6;
}

bool isCommonChinese(std::string_view character) {
    // Bytes compare in the order of the code points, but E5 41 41 lies between the bounds too,
    // hence the look at both following bytes. It needs three bytes, which isShown checks first.
    return character >= "\u4E00" && character <= "\u9FA5" && (character[1] & 0xC0) == 0x80 && (character[2] & 0xC0) == 0x80;
}

bool isShown(std::string_view character) {
    const auto lead = static_cast<unsigned char>(character.front());
    if (lead < 0x80 || lengthOf(lead) == 2) return true;
    return character.size() == 3 && (lead == 0xE3 || lead == 0xEF || isCommonChinese(character));
}

}  // namespace

std::string filter_spec_chars(std::string_view text) {
    if (SHIELDEMOJISWITCH == Switch::off) return std::string(text);
    if (l_lang) text = l_lang->replaceStr(text);
    std::string shown;
    shown.reserve(text.size());
    while (!text.empty()) {
        const size_t length = lengthOf(static_cast<unsigned char>(text.front()));
        const std::string_view character = text.substr(0, length);
        text.remove_prefix(character.size());
        // For two bytes isShown goes by the first alone and would let half a character through.
        if (length == 2 && character.size() < 2) continue;  // cut off at the end
        if (isShown(character))
            shown += character;
        else
            shown += '?';
    }
    return shown;
}
