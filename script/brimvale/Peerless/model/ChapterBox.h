#pragma once

#include "brimvale/global/model/Items.h"

// The boxes that chapters of the peerless stages have for the stars won there.
namespace ChapterBox {

constexpr int stages = 3;  // of a chapter
enum Tier { least, more, most };

Tier earnedBy(int stars);
Items contentOf(int chapter, int tier);  // with what a festival adds

}  // namespace ChapterBox
