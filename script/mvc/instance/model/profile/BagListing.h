#pragma once

#include <vector>

class Bag;
struct BagItem;

// What a bag screen shows of a bag. Sorting puts the bag itself in order: what is worn, then the best. Fragments learn whether there
// are enough of them, and those that are used up stay away.
std::vector<BagItem> listBag(int bagId, Bag& bag, bool isSorted);
