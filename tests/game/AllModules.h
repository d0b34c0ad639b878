#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "mvc/instance/ModuleConfig.h"

// The names of what can be opened by itself
inline std::vector<const char*> allModules() {
    std::vector<const char*> names;
    for (const ModuleRow* row = moduleConfigAuto; row->name; ++row)
        if (!row->isCell) names.push_back(row->name);
    return names;
}

// To open all of it may take a test minutes. As a TEST_P it opens quarterOfModules(GetParam()), and its four parts run at the same time:
// INSTANTIATE_TEST_SUITE_P(, MyTest, quarters);
inline const auto quarters = testing::Range(0, 4);
inline std::vector<const char*> quarterOfModules(int quarter) {
    std::vector<const char*> names;
    const auto all = allModules();
    for (size_t place = quarter; place < all.size(); place += 4) names.push_back(all[place]);
    return names;
}
