#include <algorithm>
#include <cmath>
#include <optional>

#include "AttributeList.ui.h"
#include "Godweapon.tables.h"
#include "Item.ui.h"
#include "WeaponColorgoldhuafunew.ui.h"
#include "base/TagEnum.h"
#include "base/util/Attribute.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kQualityChinese.h"
#include "engine/scene/Action.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/godWeapon.h"
#include "network/item.h"
#include "network/system.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

static const auto& amends = godweapon_GodWeaponTransmuteSeniorTemplateVO;

class WeaponColorgoldhuafunewLogic : public WeaponColorgoldhuafunewBase {
    using Icon = WeaponChip::Control;
    struct Feeding {
        ui::Weak<Icon> icon;
        int chip;      // what it is
        int64_t left;  // how many are still in the bag
        int useCount = 0;
        bool isHeld = false;
    };
    std::optional<Feeding> feeding;  // while a finger lies on an icon
    WeaponRow row;                   // its progress is ahead of the server's by what was sent since the last answer

    const BagItem& weapon() const { return WeaponModel::getWeapon(arg.uuid); }
    std::string amendType() const { return godweapon_GodWeaponDarkGoldPropertyTemplateVO.getAmendType(row.property); }
    int64_t setting() const { return Profile_Weapon::getHuafuTable(amendType()); }
    bool isFull(int more) const { return row.progress + more >= amends.getAmendLevel(setting()); }

    void setView() override {
        on(GC_ITEM_UPDATE, [this](auto& update) {
            if (update.item.uuid == arg.uuid || update.item.bagId == Profile_Bag::WEAPONCHIP) followChange();
        });
        on({GC_REMOVE_ITEM, GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { followChange(); });
        on(g_signal_bagIsThere, [this] {  // the connection was lost, and with it what was counted
            feeding.reset();
            updateView();
        });
    }

    // The icon under the finger is made anew. What was counted until now is fed.
    void followChange() {
        const auto held = std::exchange(feeding, {});
        updateView();
        if (held && held->isHeld) eat(*held);
    }

    void updateView() override {
        if (!arg.uuid.empty() && weapon().templateId == 0) return close();
        const auto rows = WeaponRows(weapon()).practise;
        row = arg.selectindex < std::ssize(rows) ? rows[arg.selectindex] : WeaponRow();
        view->Text_223->setString(l_lang->getText("WeaponColorgoldhuafunewLogic3", {kQualityChinese(WeaponModel::darkGold)}));
        showRow(1);
        showChips();
    }

    void showRow(int more) {
        const auto gain = [this](int progress) {
            return WeaponModel::Lines{CommonUtil::getPropertyIntr(amendType(), amends.getAmendLvValue(setting()) * progress)};
        };
        const bool isOver = isFull(0);
        view->Node_attributes->update({gain(row.progress), isOver ? WeaponModel::Lines{} : gain(row.progress + more)});
        const auto limit = CommonUtil::getPropertyIntr(amendType(), amends.getAmendMaxValue(setting())).valuestr();
        view->Text_20_Copy_5->setString(l_lang->getText("WeaponColorgoldhuafunewLogic0", {limit}));
        view->Text_22->setString(formatText("%d%%", {row.progress}));
        view->Text_32->setString(formatText("%d%%", {row.progress + more}));
        view->Text_32->setVisible(!isOver);
        view->Image_519->setVisible(!isOver);
        view->Text_225->setVisible(isOver);
    }

    void showChips() {
        std::vector<BagItem> chips;
        if (row.isFilled())
            std::ranges::copy_if(l_profile->bag->getBagListDataByType(Profile_Bag::WEAPONCHIP).getItems(), std::back_inserter(chips),
                                 [](const BagItem& chip) { return chip.quality == WeaponModel::darkGold && chip.count > 0; });
        view->Text_239->setVisible(chips.empty());
        view->ListView_1->setVisible(!chips.empty());
        asynLoadListView(view->ListView_1, std::move(chips), [this](const BagItem& chip) {
            auto* icon = create(WeaponChip{chip.templateId, chip.count});
            icon->Panel_touch->onTouch([this, icon, id = chip.templateId, left = chip.count](const ui::Touch& touch) {
                if (touch.phase == ui::Touch::began) return beginFeeding({icon, id, left});
                if (feeding) follow(touch);
            });
            return icon;
        });
    }

    // A tap feeds one. Who holds his finger feeds more and more.

    void beginFeeding(const Feeding& chosen) {
        feeding = chosen;
        after(0.8f, [this] {
            if (!feeding) return;
            feeding->isHeld = true;
            feedLater();
        });
    }
    void feedLater() {
        after(0.3f, [this] {
            if (feeding && feeding->isHeld) feedOne();
        });
    }

    void follow(const ui::Touch& touch) {
        constexpr float still = 10;
        const ui::Vec2 way = touch.position - touch.start;
        const bool slides = std::max(std::abs(way.x), std::abs(way.y)) > still || touch.phase == ui::Touch::canceled;
        if (slides) return leave();
        if (touch.phase != ui::Touch::ended) return;
        if (!feeding->isHeld && !isAtEnd()) count();
        if (feeding->useCount > 0 && isFull(feeding->useCount)) alert("WeaponColorgoldhuafunewLogic1");
        finish();
    }
    void leave() {
        if (feeding->useCount > 1) return finish();
        if (feeding->icon) feeding->icon->Item_1->logic->addCount(feeding->useCount);
        feeding.reset();
        showRow(1);
    }

    void feedOne() {
        if (isAtEnd()) return finish();
        count();
        feedLater();
    }
    // True: no more can be fed, and the player is told why.
    bool isAtEnd() const {
        if (isFull(feeding->useCount)) return alert("WeaponColorgoldhuafunewLogic1"), true;
        if (feeding->left <= 0) return alert("WeaponColorgoldhuafunewLogic2"), true;
        return false;
    }
    void count() {
        ++feeding->useCount;
        --feeding->left;
        showRow(feeding->useCount);
        if (!feeding->icon) return;
        feeding->icon->Item_1->logic->addCount(-1);
        auto* step = feeding->icon->Text_step;
        step->stopAllActions();
        step->setPosition(feeding->icon->Item_1->getPosition());
        step->setOpacity(255);
        step->run(ui::sequence(ui::show(), ui::moveBy(0.3f, {0, 80}), ui::fadeOut(0.1f), ui::hide()));
    }

    void finish() {
        const auto done = std::exchange(feeding, {});
        eat(*done);
    }
    void eat(const Feeding& fed) {
        if (fed.useCount == 0 || weapon().templateId == 0) return;
        send(CG_GOD_WEAPON_COLORED_GOLD_TRANSMUTATION_UP{weapon().index, arg.uuid, arg.selectindex, fed.chip, fed.useCount});
        row.progress += fed.useCount;
        if (fed.icon) fed.icon->Panel_touch->setTouchEnabled(false);  // until the answer
    }
};
LOGIC(WeaponColorgoldhuafunew)

class WeaponChipLogic : public WeaponChipBase {
    void updateView() override {
        view->Item_1->update({.type = TagEnum::ITEM, .id = arg.templateId, .count = arg.count, .isshowdetail = false});
    }
};
LOGIC(WeaponChip)
