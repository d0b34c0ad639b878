/*
 * Fills an activity's view with its end time and a four-column grid of what its lanterns can drop.
 * The drops come from joined tables: each lantern names a drop group, and each row of that group
 * names one thing.
 */
#include <map>

#include "ActSLuckGift.ui.h"
#include "Activity.tables.h"
#include "Dropgroup.tables.h"
#include "brimvale/activity/model/ActTime.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Items.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Activity.h"

class ActSLuckGiftLogic : public ActSLuckGiftBase {
    void updateView() override {
        const auto* activity = l_profile->activity->getGmActInfoById(actId);
        if (!activity) return;
        showActEnd(view->Text_time, *activity);
        asynLoadListView(view->ListView_item, listDrops(), [](const Item& drop) { return GlobalFunc::getItemView(drop); }, {.columns = 4});
    }

    // Of all lanterns, each thing once
    static std::vector<Item> listDrops() {
        const auto& drops = dropgroup_SingleDropBoxTemplateVO;
        // Keyed by id, so the grid runs in ascending id order, whatever the order of the lanterns.
        std::map<int, Item> found;
        for (const int64_t lantern : activity_KongmingLightTemplateVO.getKeyList())
            for (const int64_t drop : drops.keysWith("boxId", activity_KongmingLightTemplateVO.getDropGroup(lantern))) {
                const int id = drops.getBonusId(drop);
                // An id that is already there stays as it is: if two lanterns drop id 7, it is
                // listed once, with the type found first.
                found.try_emplace(id, Item{.type = static_cast<int>(drops.getBonusType(drop)), .id = id, .isshowcount = false});
            }
        std::vector<Item> all;
        for (const auto& [id, drop] : found) all.push_back(drop);
        return all;
    }
};
LOGIC(ActSLuckGift)
