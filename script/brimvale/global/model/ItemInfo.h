#pragma once

#include <string>

namespace ui {
class Text;
}

// What can be owned, won or paid: one name, picture and quality for everything that icons show.
namespace GlobalFunc {

struct ItemInfo {
    std::string itemname, icon, desc;
    int qulity = 0;
};
ItemInfo getItemInfo(int type, int id);  // type: a kind of reward, see TagEnum::GainItemType. For what isn't known all is empty.

void showName(ui::Text* label, int type, int id);  // in the colour of its quality

}  // namespace GlobalFunc
