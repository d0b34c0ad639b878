#pragma once

#include <string>

// Whether the player may buy something, and what it takes.
struct ShopCondition {
    bool passes = true;
    std::string message;

    static ShopCondition check(int type, int param);  // as the tables of goods say it
};
