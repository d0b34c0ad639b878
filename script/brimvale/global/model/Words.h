#pragma once

#include <string>

// What a player has written for others to read. Of who hasn't, the server says "null".
inline std::string wordsOf(const std::string& told) { return told == "null" ? "" : told; }
