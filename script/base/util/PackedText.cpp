/*
 * Packs a text with zlib and writes the bytes in Base64.
 */
#include "base/util/PackedText.h"

#include <nettle/base64.h>
#include <zlib.h>

#include <vector>

std::string packText(const std::string& text) {
    uLongf size = compressBound(text.size());
    std::vector<Bytef> packed(size);
    // size goes in as the room and comes back as the bytes used.
    compress(packed.data(), &size, reinterpret_cast<const Bytef*>(text.data()), text.size());  // can't fail, with room for the worst
    std::string digits(BASE64_ENCODE_RAW_LENGTH(size), ' ');
    base64_encode_raw(digits.data(), size, packed.data());
    return digits;
}
