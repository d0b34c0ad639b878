#include "brimvale/Peerless/model/ChapterBox.h"

#include "Kingdom.tables.h"
#include "base/Services.h"
#include "brimvale/global/model/DropBox.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"

namespace ChapterBox {

Tier earnedBy(int stars) { return stars < 6 ? least : stars < 9 ? more : most; }

Items contentOf(int chapter, int tier) {
    constexpr int shown = 2;
    Items items = contentOfBox(kingdom_KingdomChapterBonusTemplateVO.getBonusesDropBox(chapter, tier), shown);
    if (l_profile->activity->checkFestivalActIsOpen())
        for (const Item& more : contentOfBox(kingdom_KingdomChapterBonusTemplateVO.getFestivalBonusDropBox(chapter, tier), 1))
            items.push_back(more);
    return items;
}

}  // namespace ChapterBox
