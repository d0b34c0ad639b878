#pragma once

#include <string>

std::string countryName(int country);  // 1 to 4; empty for others
