/*
 * Keeps count of the fragments fed to one atlas hall before the server knows of them. feed gathers
 * them by place in the bag and raises the local total, getFragments takes them off what the bag
 * still shows, and send turns them into one message. refresh throws the local portions away and
 * takes the total from the profile's record.
 */
#include "brimvale/Weapon/model/Atlas.h"

#include <algorithm>
#include <set>
#include <string>

#include "Godweapon.tables.h"
#include "Item.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/Session.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

// The fallback is static so that the reference stays valid after the call when the profile has no
// record.
const Atlas::Record& Atlas::record() const {
    static const Record empty;
    const auto* told = l_profile->weapon->getWeaponAtlaById(id);
    return told ? *told : empty;
}

int Atlas::getCost() const { return static_cast<int>(godweapon_GodWeaponAtlasTemplateVO.getCostFragmentCount(starRow(record().star))); }
// With a cost of 120 and 30 fed, 90 are missing and 50 is returned. When more has been fed than
// the star costs, it is 0 and not negative.
int Atlas::getMissing() const { return std::clamp(getCost() - fed, 0, 50); }

std::vector<AtlasFragment> Atlas::getFragments() const {
    constexpr int bright = 8;
    std::set<std::string> inUse;
    for (const auto& [index, weapon] : l_profile->weapon->getAllWeardWeaonList())
        inUse.insert(item_ItemTemplateVO.getCompositionNeedItemIds(weapon->templateId));
    std::vector<AtlasFragment> fragments;
    // Each item is a copy, so taking off the waiting count leaves the bag itself untouched.
    for (auto item : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPONCHIP).getItems()) {
        if (const auto fed = waiting.find(item.index); fed != waiting.end()) item.count -= fed->second.count;
        if (item.quality >= bright && item.count > 0) fragments.push_back({item, inUse.contains(std::to_string(item.templateId))});
    }
    using CommonUtil::highFirst, CommonUtil::lowFirst;
    // Fragments not in use come first, then lower quality, and within one quality the higher
    // template id.
    CommonUtil::tableSort(fragments, lowFirst(&AtlasFragment::isInUse), lowFirst([](const AtlasFragment& one) { return one.item.quality; }),
                          highFirst([](const AtlasFragment& one) { return one.item.templateId; }));
    return fragments;
}

// Repeated feeding from one place adds up: 1 and then 10 make a portion of 11. The template is
// kept with it so that send can tell whether the place still holds the same thing.
void Atlas::feed(const BagItem& fragment, int count) {
    auto& portion = waiting[fragment.index];
    portion = {fragment.templateId, portion.count + count};
    fed += count;
}

bool Atlas::send() {
    CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT meal{id};
    for (const auto& [index, portion] : waiting) {
        const auto* there = l_profile->bag->getDataByIndex(index, Profile_Bag::WEAPONCHIP);
        // A place in the bag can be empty or hold another item by now, and its portion is then
        // left out.
        if (!there || there->templateId != portion.templateId) continue;
        meal.costItemIndex.push_back(index);
        meal.costItemCounts.push_back(portion.count);
    }
    // This happens whether or not the message goes out, so a portion is never sent twice. The
    // total in fed stays as it is until refresh.
    waiting.clear();
    // What is asked without a connection would go out later, when other fragments may lie there.
    if (meal.costItemIndex.empty() || !session.isServerDataSyncDone()) return false;
    l_msgSender->sendMessage(meal);
    return true;
}

void Atlas::refresh() {
    waiting.clear();
    fed = record().costFragmentCount;
}
