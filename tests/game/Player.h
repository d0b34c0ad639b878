#pragma once

#include <algorithm>
#include <vector>

#include "base/Services.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "network/item.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile_Role.h"

// The player as a test needs him: a RoleProperty, as the server tells it.
inline void setRole(int property, int value, Framework& framework = *l_framework) {
    GCPropertyChangedNumberMessage change{.roleType = 1, .properties = {{property, value}}};
    framework.messageHandout(GC_PROPERTY_CHANGED_NUMBER, &change);
}

// The functions of the game that are open for him (kGameFuncType), and no others.
inline void setOpenFuncs(const std::vector<int>& functions) {
    GCGameFuncListMessage list;
    for (const int id : functions) list.funcs.push_back({.id = id, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}});
    l_framework->messageHandout(GC_GAME_FUNC_LIST, &list);
}

// What the server has switched on for all (kSysFuncTypeSwitch), and nothing else.
inline void setSwitches(const std::vector<int>& switches) {
    GCSystemFuncListMessage list;
    for (const size_t on : switches) {
        list.funcs.resize(std::max(list.funcs.size(), on + 1));
        list.funcs[on] = 1;
    }
    l_framework->messageHandout(GC_SYSTEM_FUNC_LIST, &list);
}

// What lies in one of his bags (Profile_Bag::BagType), in the slots from 1 on.
inline void setBag(int16_t bagId, std::vector<BagItem> items) {
    int16_t slot = 0;
    for (auto& item : items) item.bagId = bagId, item.index = ++slot;
    GCBagUpdateMessage bag{bagId, 100, std::move(items)};
    l_framework->messageHandout(GC_BAG_UPDATE, &bag);
    for (int frames = 20; frames > 0; --frames) ui::director().frame(1 / 60.f);  // until it is known that no more comes
}
