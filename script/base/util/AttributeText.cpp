/*
 * Joins names and values with commas; an empty list gives an empty text.
 */
#include "base/util/AttributeText.h"

std::string inWords(const std::vector<AttributeLine>& lines) {
    std::string words;
    for (const AttributeLine& line : lines) words += (words.empty() ? "" : ", ") + line.name + " " + line.valuestr();
    return words;
}
