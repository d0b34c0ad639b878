/*
 * Shows one totem with its stone, its slots and its next talent. The window draws the name, the
 * stone count and the talent; a child node lays the slots out around the picture; each slot finds
 * its own pattern, redraws on the totem panel signal and opens a different window when filled than
 * when empty.
 */
#include "Totem.tables.h"
#include "Totem_Change.ui.h"
#include "Totem_TF.ui.h"
#include "Totem_att.ui.h"
#include "Totem_bag.ui.h"
#include "Totem_chapter.ui.h"
#include "Totem_geminfo.ui.h"
#include "Totem_xq.ui.h"
#include "brimvale/Totem/model/PatternSlot.h"
#include "brimvale/Totem/model/Talent.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Totem.h"

class Totem_chapterLogic : public Totem_chapterBase {
    void setView() override {
        // Neither signal rebuilds the totem node, since the slots listen for themselves.
        on(g_signal_SET_TOTEM_PANEL, [this] { showTalent(); });
        on(g_signal_bagChanged, [this] { showStones(); });
    }
    void updateView() override {
        view->Title->setString(totem_TotemTemplateVO.getName(arg.id));
        refill(view->Node_1, create(Totem_chapter1{arg.id}));
        showStones();
        showTalent();
    }
    void showStones() {
        constexpr int stone = 81;
        view->Text_6->setString(l_profile->bag->getItemCount(stone));
    }
    void showTalent() {
        const int talent = l_profile->totem->getNextTalent(arg.id);
        // A talent of 0 means that no further one is to come, so the picture goes.
        view->Img_talent->setVisible(talent != 0);
        view->Text_1->setString(conditionOf(talent));
        view->Text_1_Copy->setString(giftsOf(talent));
    }

    void onButton_attClick() override { open(Totem_att{}); }
    void onButton_att_CopyClick() override { open(Totem_bag{}); }
    void onButton_att_Copy_0Click() override { open(Totem_TF{arg.id}); }
    void onButton_getClick() override { open(Totem_Change{}); }
};
LOGIC(Totem_chapter)

class Totem_chapter1Logic : public Totem_chapter1Base {
    static constexpr int pictures = 10;  // further totems have them again

    // Where the slots lie around the stone, on each totem in another way
    static std::vector<ui::Vec2> places(int totem, int count) {
        static const std::vector<ui::Vec2> three[] = {
            {{-200, 40}, {0, 165}, {200, 40}}, {{-210, -30}, {-130, 130}, {190, 70}}, {{-180, 110}, {180, 110}, {215, -50}}};
        static const std::vector<ui::Vec2> four[] = {{{-215, -10}, {-125, 140}, {125, 140}, {215, -10}},
                                                     {{-190, 110}, {-215, -50}, {190, 110}, {215, -50}},
                                                     {{-230, 30}, {-90, 160}, {80, 160}, {210, 40}}};
        static const std::vector<ui::Vec2> five[] = {{{-240, -30}, {-170, 110}, {0, 168}, {170, 110}, {240, -30}},
                                                     {{-200, -60}, {-240, 70}, {-100, 160}, {110, 160}, {225, 40}},
                                                     {{-225, 30}, {-110, 160}, {100, 160}, {235, 80}, {200, -60}},
                                                     {{-190, 130}, {-245, 0}, {0, 168}, {190, 130}, {245, 0}}};
        // The totem picks the layout by remainder: totem 7 takes the second of the three layouts
        // for 4 slots, and the fourth of the four for 5 slots. Each layout holds exactly as many
        // places as its table is named for, so a totem with more than five slots would need a
        // further table.
        if (count <= 3) return three[totem % std::size(three)];
        return count == 4 ? four[totem % std::size(four)] : five[totem % std::size(five)];
    }

    void updateView() override {
        // Subtracting 1 before the remainder and adding it after keeps the numbers within 1 to 10:
        // totem 10 has picture 10, and totem 11 has picture 1 again.
        view->Image_18->loadTexture(formatText("image/ui/Totem/%d.png", {(arg.totem - 1) % pictures + 1}));
        // Only slots with a kind above 0 exist, and they are closed up: 3, 0, 5 becomes 3, 5 and
        // fills the first two controls. The count then decides the layout.
        std::vector<int> kinds;
        for (int slot = 0; slot < std::ssize(view->gem_); ++slot)
            if (const int kind = static_cast<int>(totem_TotemTemplateVO.getSlots(arg.totem, slot)); kind > 0) kinds.push_back(kind);
        const auto there = places(arg.totem, static_cast<int>(kinds.size()));
        // Places are offsets from the middle of the picture, so the slots move along with it.
        const ui::Vec2 middle = view->Image_18->getPosition();
        for (int slot = 0; slot < std::ssize(view->gem_); ++slot) {
            view->gem_[slot]->setVisible(slot < std::ssize(kinds));
            // Controls beyond the existing slots are hidden and skipped, as they have neither a
            // kind nor a place.
            if (slot >= std::ssize(kinds)) continue;
            view->gem_[slot]->setPosition(middle.x + there[slot].x, middle.y + there[slot].y);
            view->gem_[slot]->update({kinds[slot], arg.totem});
        }
    }
};
LOGIC(Totem_chapter1)

class Totem_gemLogic : public Totem_gemBase {
    // The pattern in this slot, or 0 when it is empty. The slot is known by its kind, which
    // setSlotsVacancy turns into the position getPattern works with; if there is none, -1 is
    // passed.
    int pattern() const {
        return l_profile->totem->getPattern(arg.totemId, Profile_Totem::setSlotsVacancy(arg.totemId, arg.slotId).value_or(-1));
    }

    void setView() override {
        on(g_signal_SET_TOTEM_PANEL, [this] { updateView(); });
        // An empty slot warns as soon as the bag holds a pattern at all, a filled one when its
        // pattern can be strengthened or exchanged.
        showWhile(view->Image_warn, [this] {
            if (!pattern()) return !l_profile->bag->getBattlePatternList().empty();
            return Profile_Totem::totemStrengWarn(pattern()) || Profile_Totem::totemCanEquipment(pattern());
        });
    }
    void updateView() override {
        const int now = pattern();
        showSlot(view->Image_gem, arg.slotId, now);
        view->Image_28->setVisible(now > 0);
        view->Text_lv->setString(l_lang->getText("ActGMMainCellLogic1", {Profile_Totem::getTotemLevel(now)}));
        view->Image_2->setVisible(!now);
        if (!now) glow();
    }
    // An empty slot asks to be filled.
    void glow() {
        // Drawing happens again on each totem signal; without stopping first, endless fades would
        // pile up on the same image.
        view->Image_2->stopAllActions();
        view->Image_2->run(ui::forever(ui::sequence(ui::fadeTo(1, 255), ui::fadeTo(2, 20))));
    }

    void onImage_orbClick() override {
        // Read at the click, so the choice follows what the slot holds now.
        if (pattern())
            open(Totem_geminfo{arg.totemId, arg.slotId});
        else
            open(Totem_xq{arg.totemId, arg.slotId});
    }
};
LOGIC(Totem_gem)
