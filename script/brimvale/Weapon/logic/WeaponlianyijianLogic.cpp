#include <algorithm>

#include "Globalyesorno.ui.h"
#include "Price.ui.h"
#include "WeaponPicture.ui.h"
#include "WeaponScores.ui.h"
#include "Weaponlianyijian.ui.h"
#include "base/TagEnum.h"
#include "base/effect/EffectManager.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/godWeapon.h"
#include "network/item.h"
#include "network/system.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

class WeaponlianyijianLogic : public WeaponlianyijianBase {
    static constexpr int oil = 40, _costlianhua = 5, _costyuanbao = 50, redGrade = 5;
    bool _continuesaodang = false;  // it goes on by itself

    const BagItem& weapon() const { return WeaponModel::getWeapon(arg.uuid); }
    bool isWaiting() const { return countFilled(WeaponRows(weapon()).trans) > 0; }
    static bool isAsking() { return l_command->isOpen({Weaponlianhuayesorno::module}); }

    // Counted from 1. The weapon may have lost rows since they were locked.
    std::set<int> lockedRows() const {
        const auto rows = WeaponRows(weapon()).prop;
        auto locked = l_profile->weapon->getLianHuaLockStateCache(arg.uuid);
        std::erase_if(locked, [&](int place) { return place > std::ssize(rows) || !rows[place - 1].isFilled(); });
        return locked;
    }

    void setView() override {
        on(GC_ITEM_UPDATE, [this](auto& update) {
            if (update.item.uuid == arg.uuid) followResult();
        });
        on(GC_REMOVE_ITEM, [this] { updateView(); });
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { stop(), updateView(); });
        on(g_signal_bagIsThere, [this] { stop(), updateView(); });
    }

    void updateView() override { showWeapon(false); }
    void showWeapon(bool isResultNew) {
        if (!arg.uuid.empty() && weapon().templateId == 0) return close();
        view->Image_weapon->update({.uuid = arg.uuid});
        view->Node_scores->update({static_cast<double>(weapon().score), WeaponRows(weapon()).transScore, isWaiting()});
        view->Text_xiaohao_Copy->update({{TagEnum::ITEM, oil, _costlianhua}});
        view->Button_44->setEnabled(isWaiting());
        showLoop();
        showLockPrice();
        fillList(isResultNew);
    }

    void fillList(bool isNew) {
        const auto rows = WeaponRows(weapon());
        const auto lines = writeEightRows(weapon());
        const auto locked = lockedRows();
        std::vector<int> places(lines.size());
        std::ranges::generate(places, [place = 0]() mutable { return ++place; });
        asynLoadListView(view->ListView_1, places, [=, this](int place) -> ModuleControl* {
            const auto rowOf = [place](const WeaponRows::List& list) { return place <= std::ssize(list) ? list[place - 1] : WeaponRow(); };
            if (!rowOf(rows.prop).isFilled()) return create(Weaponlianyijiancell02{lines[place - 1]});
            const auto next = rowOf(rows.trans).isFilled() ? writeRow(rowOf(rows.trans)) : WeaponLine();
            return create(Weaponlianyijiancell01{lines[place - 1], next, locked.contains(place), isNew && !next.text.empty(),
                                                 [this, place](bool isLocked) { lock(place, isLocked); }});
        });
    }

    // Locks

    void showLockPrice() {
        const auto count = lockedRows().size();
        view->Row_locked->setVisible(count > 0);
        view->Text_xiaohao_Copy_Copy->update({Items::gold(_costyuanbao * static_cast<int64_t>(count))});
    }

    void lock(int place, bool isLocked) {
        const auto before = l_profile->weapon->getLianHuaLockStateCache(arg.uuid);
        auto locked = before;
        if (isLocked)
            locked.insert(place);
        else
            locked.erase(place);
        l_profile->weapon->setLianHuaLockStateCache(arg.uuid, locked);
        showLockPrice();
        if (!isWaiting()) return;
        const auto drop = [request = CG_GOD_WEAPON_CLEAR_TRANSMUTATION{weapon().index, arg.uuid}] { send(request); };
        ask("WeaponlianyijianLogic5", drop, [uuid = arg.uuid, before] { l_profile->weapon->setLianHuaLockStateCache(uuid, before); });
    }

    // Who refines by himself waits for the answer.
    void ask(
        const char* question, std::function<void()> yes, std::function<void()> no = [] {}) {
        open(Weaponlianhuayesorno{.dis = l_lang->getText(question),
                                  .callback = std::move(yes),
                                  .cancelback =
                                      [this, page = ui::Weak<ui::Node>(view), no = std::move(no)] {
                                          no();
                                          if (!page) return;
                                          updateView();
                                          goOn();
                                      },
                                  .yesTitle = l_lang->getText("LoginModel5"),
                                  .noTitle = l_lang->getText("AllianceListCellLogic2")});
    }

    // Refining

    bool refine() {
        const auto locked = lockedRows();
        if (std::ssize(locked) == countFilled(WeaponRows(weapon()).prop)) return alert("WeaponlianyijianLogic8"), false;
        std::vector<int> lockedIndex;
        for (const int place : locked) lockedIndex.push_back(place - 1);
        const Answer result{GC_ITEM_UPDATE, {view->Button_46, view->Button_44}, arg.uuid};  // or the player would take what he hasn't seen
        payNow({}, result, [&] { send(CG_GOD_WEAPON_TRANSMUTATION{weapon().index, arg.uuid, lockedIndex}); });
        return true;
    }
    void onButton_46Click() override {
        stop();
        refine();
    }

    void followResult() {
        showWeapon(true);
        rest(view->Button_46);
        goOn();
    }

    void onButton_44Click() override {
        const auto take = [request = CG_GOD_WEAPON_TRANSMUTATION_REPLACE{weapon().index, arg.uuid}] { send(request); };
        if (losesRedRow()) return ask("WeaponlianyijianLogic9", take);
        if (weapon().score > WeaponRows(weapon()).transScore) return ask("WeaponlianyijianLogic10", take);
        take();
        rest(view->Button_44, GC_ITEM_UPDATE, arg.uuid);
    }
    bool losesRedRow() const {
        const auto locked = lockedRows();
        return std::ranges::any_of(WeaponRows(weapon()).prop, [&, place = 0](const WeaponRow& row) mutable {
            return !locked.contains(++place) && row.grade == redGrade;
        });
    }

    // Going on by itself

    void showLoop() { view->Button_45->setString(l_lang->getText(_continuesaodang ? "WeaponlianyijianLogic7" : "WeaponlianyijianLogic6")); }
    void setLoop(bool isOn) {
        if (std::exchange(_continuesaodang, isOn) != isOn) rest(view->Button_45);  // it does the opposite now
        showLoop();
    }
    void stop() { setLoop(false); }

    void onButton_45Click() override { setLoop(!_continuesaodang && refine()); }

    void goOn() {
        if (!_continuesaodang || isAsking()) return;
        const auto resume = [this, page = ui::Weak<ui::Node>(view)] {
            if (!page) return;
            setLoop(true);
            refineLater();
        };
        if (WeaponModel::compareToAttrs(weapon(), lockedRows(), resume)) return stop();
        refineLater();
    }
    void refineLater() {
        after(1.5f, [this] {
            if (_continuesaodang && !isAsking()) setLoop(refine());
        });
    }
};
LOGIC(Weaponlianyijian)

class Weaponlianyijiancell01Logic : public Weaponlianyijiancell01Base {
    void updateView() override {
        view->Text_01->setString(arg.pre.text);
        view->Text_01->setTextColor(arg.pre.color);
        view->Image_jiantou1->setVisible(!arg.next.text.empty());
        view->Text_0101->setString(arg.next.text);
        view->Text_0101->setTextColor(arg.next.color);
        showLock();
        if (arg.isNew && !arg.isLocked) sparkle();
    }
    void showLock() {
        view->Image_8->loadTexture(arg.isLocked ? "image/ui/Common/Button/suoon.png" : "image/ui/Common/Button/suodisable.png");
        view->atk01->setVisible(!arg.isLocked);
    }
    void sparkle() {
        const ui::Size size = view->getContentSize();
        view->addChild(EffectManager("2").play(1, 10, true, [] {}).node.get())->setPosition(size.width / 2, size.height / 2);
    }

    void onImage_8Click() override {
        arg.isLocked = !arg.isLocked;
        showLock();
        if (arg.callback) arg.callback(arg.isLocked);
    }
};
LOGIC(Weaponlianyijiancell01)

class Weaponlianyijiancell02Logic : public Weaponlianyijiancell02Base {
    void updateView() override {
        view->Text_01->setString(arg.pre.text);
        view->Text_01->setTextColor(arg.pre.color);
    }
};
LOGIC(Weaponlianyijiancell02)
