#include "brimvale/Totem/model/PatternSlot.h"

#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "engine/widget/ImageView.h"
#include "profile/Profile_Totem.h"

void showSlot(ui::ImageView* image, int kind, int pattern) {
    const auto icon = [](int id) { return GlobalFunc::getItemInfo(TagEnum::ITEM, id).icon; };
    const std::string own = pattern > 0 ? icon(pattern) : "";
    const std::string shown = own.empty() ? icon(Profile_Totem::simplestOf(kind)) : own;
    if (!shown.empty()) image->loadTexture(shown);
    image->setOpacity(own.empty() ? 90 : 255);
}
