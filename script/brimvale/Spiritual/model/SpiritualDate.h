#pragma once

#include <string>
#include <vector>

#include "base/util/Attribute.h"

// What the rare books' tables and the player's books say together.
namespace SpiritualDate {

std::vector<int> getAllSpiritData();  // the books
int getMaxLevelById(int book);        // 0: there is no such book
int getLevelById(int book);           // the player's
std::string pictureOf(int book);

// Titles, for those who have read two books so far
int getReachedTitle();                                // the highest; 0: none yet. One that is missing bars those behind it.
std::vector<AttributeLine> giftsOfTitles(int title);  // of all titles up to this one

}  // namespace SpiritualDate
