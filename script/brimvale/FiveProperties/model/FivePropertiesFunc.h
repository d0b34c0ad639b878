#pragma once

#include <string>

namespace ui {
class Text;
}

// What the screens of the trial of the five elements share.
namespace FivePropertiesFunc {

std::string nameOf(int difficulty);
std::string rankText(int rank);
void showEnd(ui::Text* label);  // how long it is until the trial is counted

}  // namespace FivePropertiesFunc
