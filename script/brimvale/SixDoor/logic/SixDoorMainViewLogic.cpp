/*
 * Shows the treasures of six doors under tabs, in two columns, and lets the player activate those
 * he has enough pieces for. The page keeps only the chosen door and reads its treasures from the
 * profile whenever it fills the list. The cells know just a template id; they listen for changes
 * themselves and look up their entry each time. A click on a cell activates the treasure, shows
 * it, or tells where its pieces come from.
 */
#include "GlobalHelp.ui.h"
#include "GlobalTab.ui.h"
#include "Globalsuoyin.ui.h"
#include "Item.tables.h"
#include "SixDoorItemShow.ui.h"
#include "SixDoorMainView.ui.h"
#include "Sixdoor.tables.h"
#include "Stars.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/SixDoor/model/Treasure.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Locked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"

class SixDoorMainViewLogic : public SixDoorMainViewBase {
    static constexpr int doors = 6;
    // Doors count from 1, like the tabs and the language keys.
    int index = 1;

    void setView() override {
        on(g_signal_GC_UPDATE_SIX_DOOR_TREASURE_INFO, [this](auto& change) {
            // Without refreshall the list and its order stay as they are; the cells hear the same
            // signal and redraw themselves.
            if (change.refreshall) updateTab();
        });
    }
    void requestMsg() override {
        if (!l_profile->cangbaoge->initData()) send(CG_SIX_DOOR_INFO{});  // which asks by itself the first time
    }

    void updateView() override {
        std::vector<std::string> names;
        for (int door = 1; door <= doors; ++door) names.push_back(l_lang->getText("SixDoorMainViewDoor" + std::to_string(door)));
        view->Tabs->update(
            {names, [this](int door) { selecIndex(door); }, index, [](int door) { return l_profile->cangbaoge->tabRedDot(door); }});
        updateTab();
    }
    void selecIndex(int door) {
        index = door;
        // The doors share one list, which would otherwise keep the scroll position of the former
        // door.
        view->Panel_1->jumpToTop();
        updateTab();
    }

    // First what can be taken, then what the player has, the best first.
    void updateTab() {
        auto treasures = l_profile->cangbaoge->getSixdoorInfo(index);
        // Group 0 can be activated, 1 is activated, 2 is neither. Activation is tested first, so a
        // treasure that the player has stays in group 1 even if its pieces would suffice again.
        const auto group = [](const TreasureEntry& treasure) {
            return treasure.activate ? 1 : Profile_CangBaoGe::isCanActivate(treasure.templateid) ? 0 : 2;
        };
        // A later key decides only where the earlier ones are equal: within a group, quality 7
        // comes before 5, and of two with quality 7 the lower template id comes first. This makes
        // the order definite.
        CommonUtil::tableSort(treasures, CommonUtil::lowFirst(group), CommonUtil::highFirst(&TreasureEntry::quality),
                              CommonUtil::lowFirst(&TreasureEntry::templateid));
        // This count and the size in the text below must be read before the treasures are moved
        // into the list.
        const auto own = std::ranges::count_if(treasures, &TreasureEntry::activate);
        view->Text_477->setString(l_lang->getText("SixDoorMainViewLogic0", {own, treasures.size()}));
        asynLoadListView(view->Panel_1, std::move(treasures),
                         [](const TreasureEntry& treasure) { return create(SixDoorItemCell{treasure.templateid}); }, {.columns = 2});
    }

    void onButton_48Click() override { open(GlobalHelp{l_lang->getTexts("SixDoorMainViewLogic", 1, 5)}); }
};
LOGIC(SixDoorMainView)

class SixDoorItemCellLogic : public SixDoorItemCellBase {
    const TreasureEntry* treasure() const { return l_profile->cangbaoge->getSixdoorInfoByTemplateId(arg.templateid); }
    // Says only that the treasure can be activated; whether it already is has to be asked of the
    // entry.
    bool isenough() const { return Profile_CangBaoGe::isCanActivate(arg.templateid); }

    void setView() override {
        // What one treasure takes, others may lack.
        on({g_signal_GC_UPDATE_SIX_DOOR_TREASURE_INFO, g_signal_bagChanged}, [this] { updateView(); });
        showWhile(view->hd, [this] { return l_profile->cangbaoge->isShowRedDot(arg.templateid); });
        view->Text_141_Copy->run(ui::forever(ui::sequence(ui::scaleTo(0.6f, 1.15f), ui::scaleTo(0.6f, 1))));
    }

    void updateView() override {
        const auto* entry = treasure();
        if (!entry) return;
        view->Text_65->setString(sixdoor_SixDoorTemplateVO.getName(arg.templateid));
        view->Text_65->setTextColor(kQualityFontColor3b(entry->quality));
        view->Image_3->loadTexture(pictureOf(arg.templateid));
        showLocked(*view->Image_3, !entry->activate);
        // The stars and Image_41 exclude each other: the first belongs to an activated treasure,
        // the second to one that is not.
        view->Node_star->setVisible(entry->activate);
        view->Node_star->update({starsOf(*entry)});
        view->Image_41->setVisible(!entry->activate);
        // One of two texts is visible: the pulsing one if the pieces suffice, otherwise the count.
        view->Text_141_Copy->setVisible(isenough());
        view->Text_141->setVisible(!isenough());
        const int piece = Profile_CangBaoGe::getSourceId(arg.templateid);
        // Pieces in the bag over pieces needed, such as 12/30. It is set even while hidden, and
        // the bag signal keeps it up to date.
        view->Text_141->setString(
            formatText("%d/%d", {l_profile->bag->getItemCount(piece), item_ItemTemplateVO.getComposeNeedCount(piece)}));
    }

    void onImage_40Click() override {
        const auto* entry = treasure();
        if (!entry) return;
        // Holds the id and not the cell, so it still works from the other window if the list has
        // been refilled meanwhile.
        const auto show = [id = arg.templateid] { open(SixDoorItemShow{id}); };
        // The order matters: an activated treasure is shown even if isenough() holds, so no second
        // activation is sent for it.
        if (entry->activate) return show();
        if (isenough()) return send(CG_ACTIVATION_SIX_DOOR_TREASURE{arg.templateid});
        // With too few pieces the window for the piece opens, and its button leads to the
        // treasure's page after all.
        open(Globalsuoyin{.templateId = Profile_CangBaoGe::getSourceId(arg.templateid),
                          .clickbtntxt = l_lang->getText("SixDoorMainViewLogic6"),
                          .clickcallback = show});
    }
};
LOGIC(SixDoorItemCell)
