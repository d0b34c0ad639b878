/*
 * Raises a weapon by using up other weapons, serving two pages with one class: the ordinary stage
 * page and the dark gold level page, told apart by isDark(). The up to four chosen uuids in picked
 * are the central state. Every change to them ends in fillSlots(), which drops vanished weapons,
 * recomputes silver and hands the experience to showSums(). onButton_upClick relies on those
 * results, and ask() turns the uuids into bag indexes for the request.
 */
#include <algorithm>
#include <array>

#include "AttributeList.ui.h"
#include "Godweapon.tables.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "WeaponMainViewup.ui.h"
#include "WeaponPicture.ui.h"
#include "Weaponaddlist.ui.h"
#include "base/effect/EffectManager.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "network/godWeapon.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"

class WeaponMainViewupLogic : public WeaponMainViewupBase {
    using Fodder = std::array<std::string, 4>;  // uuids by their slots; "": the slot is free
    Fodder picked;
    // Kept so that the item update can tell a rise in stage from a mere gain of experience.
    int quality = 0;        // at the last look
    int64_t silver = 0;     // what the fodder costs
    bool isFilled = false;  // the fodder is enough for the next step
    static constexpr int highestStage = 6, highestLevel = 6;

    // The module under which the page was opened decides, not the weapon's quality.
    bool isDark() const { return ownName == WeaponDarkgoldLevelup::module; }
    bool isFull() const { return isDark() ? weapon().darkGoldGodWeaponLevel >= highestLevel : weapon().quality >= highestStage; }
    int64_t have() const { return isDark() ? weapon().darkGoldGodWeaponExp : weapon().stageExp; }
    int64_t need() const {
        if (!isDark()) return godweapon_GodWeaponStageTemplateVO.getUpStateNeedExp(weapon().quality);
        // The table key joins quality and level: quality 6 at level 2 reads row 602.
        return godweapon_GodWeaponDarkGoldLevelTemplateVO.getNeedExp(weapon().quality * 100 + weapon().darkGoldGodWeaponLevel);
    }
    std::vector<BagItem> candidates() const { return WeaponModel::getSortWeaponCanbePosedList(uuid, isDark()); }

    void setView() override {
        on(GC_ITEM_UPDATE, [this](auto& update) {
            if (!view->isVisible() || update.item.uuid != uuid) return;
            // This must come before updateView(), which overwrites quality with the new value;
            // afterwards no rise could be seen.
            if (!isDark() && update.item.quality > quality) celebrate();
            updateView();
        });
        // When a weapon leaves the bag only its slot is freed, and the remaining picks stay,
        // unlike in updateView().
        on(GC_REMOVE_ITEM, [this] { fillSlots(); });
        on(g_signal_bagIsThere, [this] { updateView(); });
    }

    void updateView() override {
        // A redraw drops the choice, since the weapon or the bag may have changed under it.
        picked = {};
        quality = weapon().quality;
        view->Image_417->update({.uuid = uuid});
        view->Text_num->setString(isDark() ? weapon().darkGoldGodWeaponLevel : quality - 1);
        view->Node_attributes->update({WeaponModel::getBaseAttrs(weapon()), nextAttributes()});
        view->Text_LvFull->setVisible(isFull());
        view->Node_1->setVisible(!isFull());
        view->Button_add->setEnabled(!candidates().empty());
        if (!isDark()) showNextStage();
        fillSlots();
    }

    WeaponModel::Lines nextAttributes() const {
        // At the top there is no next step to look up, so an empty list is passed on.
        if (isFull()) return {};
        return isDark() ? WeaponModel::getAJSWBaseAttrs(weapon().darkGoldGodWeaponLevel + 1, quality)
                        : WeaponModel::getSWBaseAttrs(quality + 1);
    }

    void showNextStage() {
        static constexpr const char* hints[] = {"WeaponMainViewupLogic1", "WeaponMainViewupLogic1", "WeaponMainViewupLogic2",
                                                "WeaponMainViewupLogic3", "WeaponMainViewupLogic4"};
        // The parts have different node types, so each is cast to the common base to fit into one
        // list.
        for (ui::Node* part : {(ui::Node*)view->Image_370, (ui::Node*)view->Image_418, (ui::Node*)view->Text_58, (ui::Node*)view->Text_59})
            part->setVisible(!isFull());
        if (isFull()) return;
        // Relies on template ids being consecutive by stage: the picture of the next stage is
        // found at templateId + 1.
        view->Image_418->update({.templateId = weapon().templateId + 1});
        view->Text_58->setString(l_lang->getText(quality >= 3 ? "WeaponMainViewupLogic5" : "WeaponMainViewup_Text_58"));
        // The clamp keeps the index within the five hints: quality 0 or 1 takes the first, 3 the
        // third, 5 and above the last.
        view->Text_59->setString(l_lang->getText(hints[std::clamp(quality, 1, 5) - 1]));
    }

    void celebrate() {
        // The effect is added above the page's content and then centred by the page's own size.
        auto* light = view->addChild(EffectManager("1").play(1, 8, true, [] {}).node.get(), 10);
        light->setPosition(view->getContentSize().width / 2, view->getContentSize().height / 2);
        light->setScale(1.6f);
    }

    // The weapons to be used up

    void fillSlots() {
        int64_t experience = 0;
        // Both sums start from zero on each call, so calling this repeatedly never counts a weapon
        // twice.
        silver = 0;
        for (int slot = 0; slot < std::ssize(picked); ++slot) {
            const auto& fodder = WeaponModel::getWeapon(picked[slot]);
            const bool isThere = !picked[slot].empty() && fodder.templateId != 0;
            // A uuid whose weapon is gone is cleared here, so later steps can take any non-empty
            // uuid as one that was found at the last look.
            if (!isThere) picked[slot].clear();
            view->Button_choose[slot]->setVisible(!isThere);
            view->Item_[slot]->setVisible(isThere);
            view->Image_remove[slot]->setVisible(isThere);
            if (!isThere) continue;
            view->Item_[slot]->update(
                {.type = TagEnum::ITEM, .id = fodder.templateId, .isshowcount = false, .callback = [this, slot] { remove(slot); }});
            // A weapon is worth the fixed amount for its quality plus the stage experience it has
            // gathered itself: 100 for the quality and 30 gathered give 130.
            experience += godweapon_GodWeaponStageTemplateVO.getSupportExp(fodder.quality) + fodder.stageExp;
            silver += godweapon_GodWeaponStageTemplateVO.getCostSilver(fodder.quality);
        }
        showSums(have() + experience);
    }

    void showSums(int64_t then) {
        // The experience the weapon already has counts too: with 40 stored, 60 from fodder and 100
        // needed, the step is filled.
        isFilled = then >= need();
        view->Text_54->setString(l_lang->getText("WeaponMainViewupLogic0", {then, need()}));
        // The first bar shows what is stored, the second what it would be with the fodder.
        GlobalFunc::setPart(view->LoadingBar_1, have(), need());
        GlobalFunc::setPart(view->LoadingBar_2, then, need());
        view->Text_53->update({Items::silver(silver)});
        // One filled slot is enough to go on; the step need not be completed, as experience can be
        // added bit by bit.
        view->Button_up->setEnabled(std::ranges::any_of(picked, [](auto& fodder) { return !fodder.empty(); }));
    }

    void pick(const std::vector<std::string>& weapons) {
        picked = {};
        // Takes the first weapons up to the number of slots: six candidates fill all four, two
        // leave the last two slots free.
        std::copy_n(weapons.begin(), std::min(weapons.size(), picked.size()), picked.begin());
        fillSlots();
    }
    void remove(int slot) {
        picked[slot].clear();
        fillSlots();
    }

    void onButton_addClick() override {
        std::vector<std::string> weapons;
        for (const auto& fodder : candidates()) weapons.push_back(fodder.uuid);
        pick(weapons);
    }

    void choose() {
        std::vector<std::string> now;
        // Free slots are left out, so the list page receives just the uuids already chosen.
        std::ranges::copy_if(picked, std::back_inserter(now), [](auto& fodder) { return !fodder.empty(); });
        open(Weaponaddlist{uuid, now, need(), [this, page = ui::Weak<ui::Node>(view)](const auto& weapons) {
                               // The answer comes later from another page; if this one has closed
                               // by then, it is dropped.
                               if (page) pick(weapons);
                           }});
    }
    void onButton_choose1Click() override { choose(); }
    void onButton_choose2Click() override { choose(); }
    void onButton_choose3Click() override { choose(); }
    void onButton_choose4Click() override { choose(); }

    // Raising

    void onButton_upClick() override {
        // Uses the silver total from the last fillSlots(), so the slots must be up to date before
        // this check.
        if (isDark() && !l_profile->role->chkSliverEnough(silver)) return alert("EquipLevelUpLogic3");
        const auto raise = [this, page = ui::Weak<ui::Node>(view)] {
            if (page) ask();
        };
        // Without enough experience for a step, the request goes on directly; a step that will be
        // completed passes through checkHasAttrCache first.
        if (!isFilled) return raise();
        WeaponModel::checkHasAttrCache(weapon(), l_lang->getText("WeaponMainViewupLogic6"), raise);
    }
    void ask() {
        std::vector<int> fodder;
        // The picks are read when the callback runs, so weapons that left the slots while a
        // question was open are not sent.
        for (const auto& one : picked)
            if (!one.empty()) fodder.push_back(WeaponModel::getWeapon(one).index);
        if (fodder.empty()) return;
        // The lambda borrows the local fodder by reference, so it must run before ask() returns.
        payNow({}, {GC_ITEM_UPDATE, view->Button_up, uuid}, [&] {
            if (isDark())
                send(CG_GOD_WEAPON_DARK_GOLD_UP_LEVEL{weapon().index, uuid, fodder});
            else
                send(CG_GOD_WEAPON_UP_STAGE{weapon().index, uuid, fodder});
        });
    }
};
LOGIC(WeaponMainViewup)
