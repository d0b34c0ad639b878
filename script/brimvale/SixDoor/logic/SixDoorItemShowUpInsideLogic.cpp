/*
 * Raises a treasure by one step, paid with fixed costs and with pieces of other treasures that the
 * player picks by quality. The picks live in one map: the selection page fills it, the list shows
 * it and the yes button checks and sends it. An update of the treasure info empties the map and
 * draws the page for the new row. The small class at the end is the slot shown while nothing is
 * picked for a quality.
 */
#include "AttributeList.ui.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "SixDoorItemShowUpInside.ui.h"
#include "SixDoorItemShowUpInsideSelect.ui.h"
#include "Sixdoor.tables.h"
#include "Stars.ui.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Payment.h"

class SixDoorItemShowUpInsideLogic : public SixDoorItemShowUpInsideBase {
    static constexpr const auto& rows = sixdoor_SixDoorUpgradeConsumeTemplateVO;
    static constexpr int red = 5, darkGold = 7;
    // Reading a quality with [] creates an empty entry if there is none, so sumOf gives 0 for it
    // and no caller has to look first.
    std::map<int, Picks> picked;  // by their quality

    const TreasureEntry* treasure() const { return l_profile->cangbaoge->getSixdoorInfoByTemplateId(arg.templateid); }
    int64_t row() const { return treasure() ? treasure()->curid() : 0; }
    // Rows of successive steps have successive ids: at row 12 the attributes of row 13 are asked
    // for, and if there are none, row 12 is the last step.
    bool isComplete() const { return Profile_CangBaoGe::getAttrsById(row() + 1).empty(); }
    int needOf(int quality) const {
        return static_cast<int>(quality == red ? rows.getRedFragmentCount(row()) : rows.getDarkGoldFragmentCount(row()));
    }
    // The treasure's own fragments join the table's costs as an ordinary item, so the price
    // display, canPay and payNow all work with the same list. A need of 0 adds no item.
    Items costs() const {
        Items all = rows.getCostBonus(row());
        if (const auto own = rows.getOwnerFragmentCount(row()); own > 0)
            all.push_back(
                {.type = TagEnum::ITEM, .id = Profile_CangBaoGe::getSourceId(arg.templateid), .count = static_cast<int64_t>(own)});
        return all;
    }

    void setView() override {
        on(g_signal_GC_UPDATE_SIX_DOOR_TREASURE_INFO, [this] {
            // The picks were made for the former row, and the next one may need other numbers.
            picked.clear();
            updateView();
        });
    }

    void updateView() override {
        if (!treasure()) return;
        view->Text_SkillName->setString(sixdoor_SixDoorTemplateVO.getName(arg.templateid));
        view->Text_SkillName->setTextColor(kQualityFontColor3b(treasure()->quality));
        view->Node_stars->update({starsOf(*treasure())});
        view->Node_attributes->update({Profile_CangBaoGe::getAttrsById(row()), Profile_CangBaoGe::getAttrsById(row() + 1)});
        view->Text_MaxLevel->setVisible(isComplete());
        view->Node_price->setVisible(!isComplete());
        view->Node_price->update({costs()});
        l_lang->setString(view->Button_yes, isComplete() ? "LoginModel5" : "EscortSkillCellLogic1");
        updateConsume();
    }

    // The pieces of other treasures
    void updateConsume() {
        // Built anew each time, since a pick can replace one slot by several icons, or several
        // icons by the slot.
        view->ListView_1->removeAllChildren();
        if (!isComplete())
            for (const int quality : {red, darkGold}) showPicks(quality);
        // Stays hidden if the last step is reached or the row needs no pieces of either quality.
        view->ListView_1->setVisible(!view->ListView_1->getChildren().empty());
    }
    void showPicks(int quality) {
        const int need = needOf(quality);
        if (need <= 0) return;
        const auto choose = [this, quality] { pick(quality); };
        // The empty slot names the needed number. Once something is picked, each treasure gets an
        // icon with its count instead; slot and icons all lead to the same selection page.
        if (picked[quality].empty()) view->ListView_1->addChild(create(SixDoorItemSelect{quality, need, choose}));
        for (const auto& [kind, count] : picked[quality])
            view->ListView_1->addChild(
                create(Item{.type = TagEnum::ITEM, .id = Profile_CangBaoGe::getSourceId(kind), .count = count, .callback = choose}));
    }
    // Hands over the current picks, so the player goes on from them instead of starting again.
    void pick(int quality) {
        open(SixDoorItemShowUpInsideSelect{arg.templateid, quality, needOf(quality), picked[quality],
                                           [this, quality, page = ui::Weak<ui::Node>(view)](const Picks& chosen) {
                                               // The answer can come when this page is already
                                               // gone, so the weak pointer to its view is tested
                                               // before any member is touched.
                                               if (!page) return;
                                               picked[quality] = chosen;
                                               updateConsume();
                                           }});
    }

    void onButton_yesClick() override {
        if (isComplete()) return close();
        // The checks run from the fixed costs to dark gold to red, and the first that fails ends
        // the click, so the player sees one message at a time.
        if (!canPay(costs())) return;
        // Counts pieces over all treasures of the quality: picks of 1 and 2 meet a need of 3.
        if (sumOf(picked[darkGold]) < needOf(darkGold)) return alert("SixDoorItemShowUpInsideLogic1");
        if (sumOf(picked[red]) < needOf(red)) return alert("SixDoorItemShowUpInsideLogic0");
        CG_UP_STAR_SIX_DOOR_TREASURE ask{arg.templateid};
        // Fills two parallel lists, where the id and the count at the same position belong
        // together. Red picks of 2 and 1 and a dark gold pick of 4 give the counts 2, 1, 4.
        for (const int quality : {red, darkGold})
            for (const auto& [kind, count] : picked[quality]) {
                ask.costItemTemplateIds.push_back(Profile_CangBaoGe::getSourceId(kind));
                ask.costItemCounts.push_back(static_cast<int16_t>(count));
            }
        payNow(costs(), {GC_UPDATE_SIX_DOOR_TREASURE_INFO, view->Button_yes}, [&] { send(ask); });
    }
};
LOGIC(SixDoorItemShowUpInside)

class SixDoorItemSelectLogic : public SixDoorItemSelectBase {
    void setView() override { view->Btn_Get->run(ui::forever(ui::sequence(ui::scaleTo(0.6f, 0.85f), ui::scaleTo(0.6f, 1)))); }
    void updateView() override {
        view->ItemFrame->loadTexture(formatText("image/ui/common/item_frame%d.png", {arg.quality}));
        view->Img_select->loadTexture(formatText("image/ui/common/quality%d.png", {arg.quality}));
        view->ItemCount->setString(arg.needcount);
    }
    void onBtn_GetClick() override {
        // Calls a copy, which stays alive through the call even if the item and its arg are
        // removed meanwhile.
        if (arg.choose) std::function(arg.choose)();
    }
};
LOGIC(SixDoorItemSelect)
