#pragma once

#include "base/theme/PictureName.h"
#include "engine/draw/Colors.h"

namespace drawings {

// A time of the evening: the sky from top to bottom, the light in it, and the hills from the farthest to the nearest.
struct Mood {
    std::string_view word;
    ui::Color top, middle, foot, light, far, near;
};

inline constexpr Mood moods[] = {
    {"dusk", ui::rgb(0x23234B), ui::rgb(0x75568A), ui::rgb(0xE69C80), ui::rgb(0xFFE7B8), ui::rgb(0xA9708C), ui::rgb(0x3A2F66)},
    {"morning", ui::rgb(0x43386F), ui::rgb(0xC67C96), ui::rgb(0xFFCFA2), ui::rgb(0xFFF0CC), ui::rgb(0xB87A94), ui::rgb(0x4F3C70)},
    {"sunset", ui::rgb(0x33204A), ui::rgb(0xB04E5E), ui::rgb(0xF79A54), ui::rgb(0xFFE9B0), ui::rgb(0x9A4C60), ui::rgb(0x4C2E54)},
    {"night", ui::rgb(0x181838), ui::rgb(0x3B3768), ui::rgb(0x75568A), ui::rgb(0xFFECC6), ui::rgb(0x5A4A80), ui::rgb(0x241F48)},
};

// The one that the picture's name tells, or any.
inline const Mood& moodOf(const PictureName& name) {
    for (const Mood& mood : moods)
        if (name.has(mood.word)) return mood;
    return moods[name.seed % std::size(moods)];
}

}  // namespace drawings
