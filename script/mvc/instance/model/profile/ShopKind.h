#pragma once

#include <vector>

struct ShopGoods;

// What the common shops differ in.
struct ShopKind {
    const ShopGoods& goods;
    const char* title;  // text keys
    std::vector<const char*> taps = {};

    static const ShopKind& get(int kind);
};
