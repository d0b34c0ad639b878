/*
 * Rebuilds the bytes that were signed, computes their HMAC with the caller's key and compares its
 * hexadecimal form with `sign`.
 */
#include "profile/BattleSignature.h"

#include <nettle/base16.h>
#include <nettle/hmac.h>
#include <nettle/memops.h>

#include <algorithm>

#include "network/ByteArray.h"
#include "network/Layout.h"
#include "network/battle.h"

// Writes the record again: a record has only one form in which it travels.
static std::string bytesBeforeSign(const GCBattleVsInfoMessage& info) {
    Layout layout = info.layout;
    // The cut is made in a copy, so the message keeps its full layout. If no field is called
    // `sign`, `find` gives the end and all fields are written.
    const auto sign = std::ranges::find(layout.fields, std::string_view("sign"), &Field::name);
    layout.fields = {layout.fields.begin(), sign};
    ByteArray out;
    writeRecord(out, layout, &info);
    return out.bytes;
}

static const uint8_t* start(const std::string& bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }

bool isSigned(const GCBattleVsInfoMessage& info, const std::string& key) {
    if (key.empty()) return false;
    const std::string bytes = bytesBeforeSign(info);
    hmac_sha256_ctx hmac;
    hmac_sha256_set_key(&hmac, key.size(), start(key));
    hmac_sha256_update(&hmac, bytes.size(), start(bytes));
    uint8_t digest[SHA256_DIGEST_SIZE];
    hmac_sha256_digest(&hmac, sizeof digest, digest);
    char digits[BASE16_ENCODE_LENGTH(sizeof digest)];
    base16_encode_update(digits, sizeof digest, digest);
    // The size is checked first because `memeql_sec` reads 64 characters from both sides. `digits`
    // has no closing zero, so it can't be compared as a C string.
    return info.sign.size() == sizeof digits && memeql_sec(info.sign.data(), digits, sizeof digits);  // takes the same time for any
}
