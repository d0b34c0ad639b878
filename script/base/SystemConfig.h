#pragma once

#include "engine/scene/Geometry.h"

// The colours of texts that say more than their words: how rare a thing is, what is missing, what can be had.
namespace SystemConfig {

inline constexpr ui::Color PURPLE_COLOR3B{217, 107, 255};
inline constexpr ui::Color ORANGE_COLOR3B{255, 157, 14};
inline constexpr ui::Color WHITE_COLOR3B{255, 255, 255};
inline constexpr ui::Color BLACK_COLOR3B{0, 0, 0};
inline constexpr ui::Color GREEN_COLOR3B{15, 249, 15};
inline constexpr ui::Color BLUE_COLOR3B{15, 190, 255};
inline constexpr ui::Color RED_COLOR3B{234, 0, 0};

inline constexpr ui::Color Frame_White{83, 83, 83};
inline constexpr ui::Color Frame_Green{0, 226, 0};
inline constexpr ui::Color Frame_Blue{94, 147, 255};
inline constexpr ui::Color Frame_Purple{217, 107, 255};
inline constexpr ui::Color Frame_Orange{255, 157, 14};

inline constexpr ui::Color White_Bottom_Text{83, 83, 83};
inline constexpr ui::Color Black_Bottom_Text{255, 255, 255};
inline constexpr ui::Color White_Bottom_Red{234, 0, 0};
inline constexpr ui::Color Black_Bottom_Red{250, 99, 123};
inline constexpr ui::Color Blue_Button_Text_1{90, 199, 253};
inline constexpr ui::Color Blue_Button_Text_2{63, 140, 178};
inline constexpr ui::Color Red_Button_Text_1{234, 0, 0};
inline constexpr ui::Color Red_Button_Text_2{175, 69, 86};
inline constexpr ui::Color White_Button_Text_2{83, 83, 83};

}  // namespace SystemConfig
