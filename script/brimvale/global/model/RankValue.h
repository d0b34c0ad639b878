#pragma once

#include <cstdint>
#include <string>

#include "base/util/BigNumber.h"

// What a rank goes by, and how it is called.
struct RankValue {
    std::string caption, value;

    RankValue(std::string caption, std::string value) : caption(std::move(caption)), value(std::move(value)) {}
    RankValue(std::string caption, int64_t value) : RankValue(std::move(caption), GlobalFunc::getBigNumberDec(value)) {}
};
