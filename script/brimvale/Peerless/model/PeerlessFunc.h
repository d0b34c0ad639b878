#pragma once

#include <string>

namespace ui {
class ImageView;
class Text;
}  // namespace ui

// What the screens of the peerless stages say and show alike.
namespace PeerlessFunc {

std::string getPowerChinese(long long power);  // in short, as in "12K"

// The hero who waits at an elite level.
void setHeroPortrait(ui::ImageView* image, int level);
void setHeroPortraitName(ui::Text* label, int level);

}  // namespace PeerlessFunc
