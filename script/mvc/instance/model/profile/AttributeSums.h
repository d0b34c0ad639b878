#pragma once

#include <vector>

// An attribute of heroes by the number of its property: what is added to it, and what it is multiplied by.
struct AttributeSum {
    int id;
    double amount = 0, ratio = 0;
};

// Adds up what several things give, for screens that show it together. Other attributes than these don't count.
class AttributeSums {
public:
    void setTuqianAtt(int id, double value);  // adds it; up to 1 it is a ratio
    void clearTuqianAtt() { sums = AttributeSums().sums; }
    const std::vector<AttributeSum>& getTuqianAtt() const { return sums; }

private:
    std::vector<AttributeSum> sums{{301}, {303}, {304}, {305}, {306}, {307}, {308}, {309}, {310}, {311}, {317}, {318}};
};
