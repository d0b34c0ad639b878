#pragma once

#include "engine/draw/Colors.h"

// The colours of the game: dusk outside, paper in lamplight inside. ui::light and ui::dark make lighter and darker ones.
namespace colors {

using ui::Color, ui::rgb;

// Grounds, from the sky down.
inline constexpr Color ink = rgb(0x1D1B3A), night = rgb(0x2B2A55), nearNight = rgb(0x3B3768), dusk = rgb(0x4A4277),
                       lateDusk = rgb(0x75568A), rose = rgb(0xC67C86), peach = rgb(0xF2B083), glow = rgb(0xFFE2AE), paper = rgb(0xFBEBCB);

// Windows and sheets, which darken downwards, and what lies on them. The paper above is that of lanterns and of texts on dusk.
inline constexpr Color sheetTop = rgb(0xFFF3D9), sheetBottom = rgb(0xF7DDB0), slip = rgb(0xFFF8E6), stripe = rgb(0xF2D3A0),
                       input = rgb(0xF2D6A6), chosenInput = rgb(0xFFFAEA);

// Things.
inline constexpr Color lantern = rgb(0xFFC04D), ember = rgb(0xD8523F), leaf = rgb(0x5E9A6B), lake = rgb(0x3E8AA3), plum = rgb(0x8A569C),
                       amber = rgb(0xE8843C), wood = rgb(0x8A5A3C), steel = rgb(0xA9B3C9), mist = rgb(0xF6BFA6);

// Texts on paper and on dusk.
inline constexpr Color onPaper = rgb(0x3B2648), smallOnPaper = rgb(0x8B6670), isShort = rgb(0xC93A34), grows = rgb(0x3F7A52),
                       onDusk = paper, smallOnDusk = rgb(0xD9CFE3);

// Of items and heroes, see kQuality.
inline constexpr Color quality[] = {steel, rgb(0x6BB07A), rgb(0x4A9CC9), rgb(0xA66BC4), rgb(0xEF8B3C), rgb(0xE04A44)};

}  // namespace colors
