#pragma once

#include "base/theme/town/Buildings.h"

namespace town {

// The districts, and their words in names of pictures and in layout texts.
enum class District : uint8_t { heroes, fights, guild, market, events };
inline constexpr std::string_view districtWords[] = {"heroes", "fights", "guild", "market", "events"};
inline constexpr Color accents[] = {colors::ember, colors::ember, colors::lake, colors::amber, colors::plum};

// Of those who hold places on a map, counted from 1: the countries, in their order.
inline constexpr Color banners[] = {rgb(0xB4BE62), colors::lake, colors::ember, rgb(0x3C8468)};
constexpr int bannerOf(bool isOwnGuild) { return isOwnGuild ? 2 : 3; }

// What one sees of each from afar: towers, a ring, a gable, awnings and a wheel. The origin is the middle of its foot; it is some 100 wide.
void drawLandmark(Brush& brush, District district, float near, bool isLit);

}  // namespace town
