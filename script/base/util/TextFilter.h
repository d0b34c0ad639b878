#pragma once

#include <string>
#include <string_view>

// What a text may hold when it is shown: ASCII, all letters of two bytes (Latin, Greek, Cyrillic ...), the common
// Chinese characters, kana and full-width signs. Anything else becomes a "?", emoji too, since a phone's font may
// lack it. Every text set on a label or a text field passes through here; SHIELDEMOJISWITCH turns it off.
std::string filter_spec_chars(std::string_view text);
