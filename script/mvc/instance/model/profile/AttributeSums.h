#pragma once

#include "base/util/Attribute.h"

// Adds up what several things give, for screens that show it together. Rage and the like don't count.
class AttributeSums {
public:
    void setTuqianAtt(int id, double value);  // adds it; up to 1 it is a factor
    void clearTuqianAtt() { sums.clear(); }
    std::vector<AttributeLine> getTuqianAtt() const { return CommonUtil::readKeys(sums); }

private:
    CommonUtil::Attributes sums;
};
