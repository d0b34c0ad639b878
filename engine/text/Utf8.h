#pragma once

#include <cstddef>
#include <string_view>

// Characters of UTF-8 texts.
namespace ui {

// Reads the character at `at` and moves on to the next one. A byte that makes no sense counts as U+FFFD.
char32_t nextCharacter(std::string_view text, size_t& at);
size_t countCharacters(std::string_view text);
size_t lengthOf(std::string_view text, size_t characters);  // in bytes, of the first so many characters

}  // namespace ui
