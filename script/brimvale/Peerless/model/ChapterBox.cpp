#include "brimvale/Peerless/model/ChapterBox.h"

#include "Dropgroup.tables.h"
#include "Kingdom.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"

namespace ChapterBox {

Tier earnedBy(int stars) { return stars < 6 ? least : stars < 9 ? more : most; }

static void add(Items& items, double box, int count) {
    const auto& boxes = dropgroup_AllDropBoxTemplateVO;
    for (int place = 0; place < count; ++place)
        if (boxes.getBoxItemsBonusType(box, place) > 0)
            items.push_back(Items(boxes.getBoxItemsBonusType(box, place), boxes.getBoxItemsBonusId(box, place),
                                  boxes.getBoxItemsBonusMinCount(box, place))
                                .front());
}

Items contentOf(int chapter, int tier) {
    constexpr int shown = 2;  // what comes first is what a box is opened for
    Items items;
    add(items, kingdom_KingdomChapterBonusTemplateVO.getBonusesDropBox(chapter, tier), shown);
    if (l_profile->activity->checkFestivalActIsOpen())
        add(items, kingdom_KingdomChapterBonusTemplateVO.getFestivalBonusDropBox(chapter, tier), 1);
    return items;
}

}  // namespace ChapterBox
