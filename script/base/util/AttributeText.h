#pragma once

#include <string>
#include <vector>

#include "base/util/Attribute.h"

// Attributes in one text: "Attack +500, Health +5%"
std::string inWords(const std::vector<AttributeLine>& lines);
