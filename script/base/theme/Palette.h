#pragma once

#include "base/theme/Colors.h"

// Colours of texts, as they look on dusk. On paper each becomes dark by itself, see Styles.h.
namespace palette {

using ui::Color;

inline constexpr Color white = colors::onDusk, grey = colors::smallOnDusk, gold = colors::glow, ink = colors::ink;
inline constexpr Color red = ui::rgb(0xFF8F76), green = ui::rgb(0x9BD6A2), blue = ui::rgb(0x8CCBE4), purple = ui::rgb(0xD2A6E6),
                       orange = ui::rgb(0xFFB46B);

// Of items and heroes by quality, see kQuality.
inline constexpr Color quality[] = {colors::quality[0], colors::quality[1], colors::quality[2], colors::quality[3], colors::quality[4],
                                    colors::quality[5], colors::lantern,    ui::rgb(0xC57B4A),  ui::rgb(0x5FC9BC),  colors::glow};

// Still asked for by drawings that have no colours of their own yet.
inline constexpr Color night = colors::ink, panel = colors::nearNight, row = colors::dusk, raised = ui::rgb(0x7562B0),
                       edge = colors::lantern, shadow{0x1D, 0x1B, 0x3A, 110};

}  // namespace palette
