#pragma once

#include <string>

namespace ui {
class ImageView;
class Text;
}  // namespace ui

// The tiers of the ladder, which a score reaches.
namespace LadderTier {

int of(int score);  // 0: below all of them
std::string nameOf(int score);
void show(int tier, ui::ImageView* icon, ui::Text* name);

}  // namespace LadderTier
