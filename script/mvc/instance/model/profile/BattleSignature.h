#pragma once

#include <string>

struct GCBattleVsInfoMessage;

// Whether a fight's record is as the server has sent it. `sign` is HMAC-SHA256 in 64 small hexadecimal digits, made with the key of
// this login over the bytes that travel before it: from `battleType` to the end of `attackerAndDefender`, not the frame's length and
// number. Without a key nothing is signed.
bool isSigned(const GCBattleVsInfoMessage& info, const std::string& key);
