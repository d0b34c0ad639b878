#include "Backpackmain.ui.h"
#include "CounsellorListNone.ui.h"
#include "GlobalHeCheng.ui.h"
#include "GlobalTab.ui.h"
#include "Globalsuoyin.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"

class BackpackmainLogic : public BackpackmainBase {
    static constexpr int bags[] = {Profile_Bag::PRIM, Profile_Bag::EQUIP, Profile_Bag::TREASURE, Profile_Bag::HERO_FRAGMENT,
                                   Profile_Bag::EQUIP_FRAGMENT};
    int tab = 1;

    void setView() override {
        on({GC_ITEM_UPDATE, GC_REMOVE_ITEM, GC_BAG_UPDATE}, [this] { showItems(); });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("BackpackmainLogic", 1, std::size(bags)), [this](int chosen) { choose(chosen); }, tab});
        showItems();
    }
    void choose(int chosen) {
        tab = chosen;
        view->ListView_1->jumpToTop();
        showItems();
    }
    void showItems() {
        auto items = l_profile->bag->getBagListByType(bags[tab - 1]);
        view->Node_none->setVisible(items.empty());
        asynLoadListView(view->ListView_1, std::move(items), [](const BagItem& item) { return create(iconOf(item)); }, {.columns = 8});
    }

    static Item iconOf(const BagItem& item) {
        const int64_t need =
            item_ItemTemplateVO.getComposeTargetId(item.templateId) ? item_ItemTemplateVO.getComposeNeedCount(item.templateId) : 0;
        if (!need) return {.type = TagEnum::ITEM, .id = item.templateId, .count = item.count};
        return {
            .type = TagEnum::ITEM, .id = item.templateId, .rangeCount = formatText("%d/%d", {item.count, need}), .callback = [item, need] {
                putTogether(item, static_cast<double>(item.count) / need);
            }};
    }
    static void putTogether(const BagItem& item, double most) {
        if (most < 1) return open(Globalsuoyin{item.templateId});
        open(GlobalHeCheng{.id = item.templateId, .type = TagEnum::ITEM, .max = most, .indexInBag = item.index});
    }
};
LOGIC(Backpackmain)
