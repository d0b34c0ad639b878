#include "BackpackSell.ui.h"
#include "BackpackUse.ui.h"
#include "Backpackmain.ui.h"
#include "BagSelectOnePopup.ui.h"
#include "CounsellorListNone.ui.h"
#include "GlobalHeCheng.ui.h"
#include "GlobalTab.ui.h"
#include "Globalsuoyin.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/item.h"
#include "profile/Jump.h"
#include "profile/Profile_Bag.h"

class BackpackmainLogic : public BackpackmainBase {
    std::vector<int> bags;  // of the pages
    int tab = 1;

    void setView() override {
        view->Node_none->update({[] { Jump("GeneralShopMain").go(); }});
        on(g_signal_bagChanged, [this] { showItems(); });
    }
    void updateView() override {
        const std::vector<std::string> names = addPages();
        tab = std::min(tab, static_cast<int>(names.size()));
        view->Tabs->update({names, [this](int chosen) { choose(chosen); }, tab});
        showItems();
    }
    // Gives their names. Equipment and its pieces have a page only while there are some.
    std::vector<std::string> addPages() {
        static constexpr int all[] = {Profile_Bag::PRIM, Profile_Bag::EQUIP, Profile_Bag::TREASURE, Profile_Bag::HERO_FRAGMENT,
                                      Profile_Bag::EQUIP_FRAGMENT};
        const auto isRare = [](int bag) { return bag == Profile_Bag::EQUIP || bag == Profile_Bag::EQUIP_FRAGMENT; };
        std::vector<std::string> names;
        bags.clear();
        for (const int bag : all) {
            if (isRare(bag) && l_profile->bag->getBagListByType(bag).empty()) continue;
            bags.push_back(bag);
            names.push_back(l_lang->getText("BackpackmainLogic" + std::to_string(std::ranges::find(all, bag) - all + 1)));
        }
        return names;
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
        const auto& table = item_ItemTemplateVO;
        Item icon{.type = TagEnum::ITEM, .id = item.templateId, .count = item.count};
        if (item.bagId == Profile_Bag::EQUIP || item.bagId == Profile_Bag::TREASURE) {  // each lies there on its own, and may grow
            icon.count = 0;
            if (item.enhanceLevel > 1) icon.tag = formatText("+%d", {item.enhanceLevel});
            if (table.getCanSell(item.templateId)) icon.callback = [item] { open(BackpackSell{item}); };
        }
        if (table.getCanUse(item.templateId)) icon.callback = [id = item.templateId] { use(id); };
        const int need = table.getComposeTargetId(item.templateId) ? table.getComposeNeedCount(item.templateId) : 0;
        if (!need) return icon;
        icon.rangeCount = formatText("%d/%d", {item.count, need});
        icon.callback = [item, need] { putTogether(item, static_cast<double>(item.count) / need); };
        return icon;
    }
    static void use(int id) {
        constexpr int holdsChoice = 21;
        if (item_ItemTemplateVO.getUseEffectId(id) != holdsChoice) return open(BackpackUse{id});
        open(BagSelectOnePopup{item_ItemTemplateVO.getUseEffectParam0(id), [id](int choice) {
                                   if (const auto* box = l_profile->bag->getItemById(id))
                                       send(CG_USE_ITEM{box->bagId, box->index, 0, std::to_string(choice)});
                               }});
    }
    static void putTogether(const BagItem& item, double most) {
        if (most < 1) return open(Globalsuoyin{item.templateId});
        open(GlobalHeCheng{.id = item.templateId, .type = TagEnum::ITEM, .max = most, .indexInBag = item.index});
    }
};
LOGIC(Backpackmain)
