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
#include "base/util/AttributeText.h"
#include "brimvale/global/model/Beside.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/item.h"
#include "profile/Jump.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Equip.h"

class BackpackmainLogic : public BackpackmainBase {
    std::vector<int> bags;  // of the pages
    int tab = 1;
    BagItem chosen;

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
        view->Panel_chosen->setVisible(!items.empty());
        if (!items.empty()) {
            const auto same = std::ranges::find_if(items, [this](const BagItem& item) { return isChosen(item); });
            chosen = same == items.end() ? items.front() : *same;
            showChosen();
        }
        asynLoadListView(view->ListView_1, std::move(items),
                         [this](const BagItem& item) {
                             auto* icon = create(iconOf(item));
                             icon->Image_choose->setVisible(isChosen(item));
                             return icon;
                         },
                         {.columns = 6});
    }
    bool isChosen(const BagItem& item) const { return item.templateId == chosen.templateId && item.index == chosen.index; }

    Item iconOf(const BagItem& item) {
        Item icon{.type = TagEnum::ITEM, .id = item.templateId, .count = item.count};
        if (liesAlone(item)) {
            icon.count = 0;
            if (item.enhanceLevel > 1) icon.tag = formatText("+%d", {item.enhanceLevel});
        }
        if (const int64_t need = neededPieces(item)) icon.rangeCount = formatText("%d/%d", {item.count, need});
        icon.callback = [this, item] {
            chosen = item;
            showItems();
        };
        return icon;
    }
    static bool liesAlone(const BagItem& item) { return item.bagId == Profile_Bag::EQUIP || item.bagId == Profile_Bag::TREASURE; }
    static int64_t neededPieces(const BagItem& item) {
        const auto& table = item_ItemTemplateVO;
        return static_cast<int64_t>(table.getComposeTargetId(item.templateId) ? table.getComposeNeedCount(item.templateId) : 0);
    }

    // The chosen thing, and what can be done with it

    void showChosen() {
        const int id = chosen.templateId;
        standBesideSheet(*view->Panel_chosen);
        Item icon = iconOf(chosen);
        icon.callback = nullptr;
        view->Item_chosen->update(icon);
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, id);
        const auto gives = Profile_Equip::getEquipAttributesWithDis(id);
        view->Text_gives->setVisible(!gives.empty());
        view->Text_gives->setString(inWords(gives));
        view->Text_desc->setString(GlobalFunc::getItemInfo(TagEnum::ITEM, id).desc);
        const auto [name, act] = deedFor(chosen);
        view->Button_use->setVisible(static_cast<bool>(act));
        if (act) view->Button_use->setString(l_lang->getText(name));
    }

    struct Deed {
        const char* name = "";
        std::function<void()> act;
    };
    static Deed deedFor(const BagItem& item) {
        const auto& table = item_ItemTemplateVO;
        if (const int64_t need = neededPieces(item)) {
            const double most = static_cast<double>(item.count) / static_cast<double>(need);
            return {most < 1 ? "BackpackmainLogic9" : "BackpackmainLogic8", [item, most] { putTogether(item, most); }};
        }
        if (table.getCanUse(item.templateId)) return {"BackpackmainLogic6", [id = item.templateId] { use(id); }};
        if (liesAlone(item) && table.getCanSell(item.templateId)) return {"BackpackmainLogic7", [item] { open(BackpackSell{item}); }};
        return {};
    }
    void onButton_useClick() override {
        if (const auto deed = deedFor(chosen); deed.act) deed.act();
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
