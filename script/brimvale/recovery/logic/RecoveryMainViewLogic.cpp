#include <set>

#include "CounsellorListNone.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "RecoveryMainView.ui.h"
#include "Rewards.ui.h"
#include "WeaponShopMain.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Weapon/model/StorageChoice.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kQuality.h"
#include "brimvale/hero/model/HeroModel.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/godWeapon.h"
#include "network/hero.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

class RecoveryMainViewLogic : public RecoveryMainViewBase {
    enum Way : int8_t { weapons, leave, anew } way = leave;  // the last two are what the server calls them
    enum { tells, does };                                    // what a weapon would return, or takes it apart
    std::set<int64_t> chosen;
    BagItem weapon;

    void setView() override {
        on({GC_HERO_LIST, GC_HERO_ADD, GC_HERO_DELETE, GC_HERO_UPDATE, g_signal_formation_update}, [this] { showChoice(); });
        on(GC_REBORN_HERO_INFO, [this](auto& info) {
            if (info.rebornType == way && !chosen.empty()) showBack(info.rebornInfo);
        });
        on(GC_REBORN_HERO_RESULT, [this] { forget(); });
        on(g_signal_SET_RECOVER_SHENWU, [this](auto& choice) {
            weapon = choice;
            showChoice();
            ask();
        });
        on(GC_GOD_WEAPON_REBORN, [this](auto& info) {
            if (way == weapons && weapon.index) showBack(info.rebornGive);
        });
        on(GC_REMOVE_ITEM, [this](auto& gone) {
            if (gone.bagId == weapon.bagId && gone.index == weapon.index) forget();
        });
    }
    void updateView() override { showChoice(); }

    void show(Way next) {
        way = next;
        forget();
    }
    void forget() {
        chosen.clear();
        weapon = {};
        showBack({});
        showChoice();
    }
    void onButton_leaveClick() override { show(leave); }
    void onButton_anewClick() override { show(anew); }
    void onButton_weaponClick() override { show(weapons); }

    void showBack(const std::vector<BonusEntry>& back) { view->Row_back->update({back}); }

    void showChoice() {
        view->Button_leave->setEnabled(way != leave);
        view->Button_anew->setEnabled(way != anew);
        view->Button_weapon->setEnabled(way != weapons);
        view->List_heroes->setVisible(way != weapons);
        view->Column_weapon->setVisible(way == weapons);
        view->Text_note->setString(l_lang->getText(way == leave  ? "RecoveryMainViewLogic0"
                                                   : way == anew ? "RecoveryMainViewLogic1"
                                                                 : "RecoveryMainViewLogic2"));
        way == weapons ? showWeapon() : showHeroes();
        view->Button_recover->setEnabled(weapon.index || !chosen.empty());
    }

    // Heroes

    std::vector<HeroRecord> candidates() const {
        constexpr int free = 3;
        auto heroes = HeroModel::sortHeroList(l_profile->hero->heroList);
        std::erase_if(heroes, [this](const HeroRecord& hero) {
            return hero.leader || hero.battleState != free || (way == anew && !hero.rebornFlag);
        });
        std::ranges::reverse(heroes);  // the simplest first
        return heroes;
    }
    void showHeroes() {
        const auto heroes = candidates();
        std::erase_if(chosen, [&](int64_t hero) { return !findBy(heroes, &HeroRecord::heroUUID, hero); });
        view->Node_none->setVisible(heroes.empty());
        view->Button_simple->setVisible(way == leave && HeroQueries::getBlueAndGreenAndCanRecoveryNum() > 0);
        asynLoadListView(
            view->List_heroes, heroes,
            [this](const HeroRecord& hero) {
                return create(RecoveryHeroCell{hero.heroUUID, chosen.contains(hero.heroUUID), [this, id = hero.heroUUID] { choose(id); }});
            },
            {.columns = 2});
    }
    void choose(int64_t hero) {
        if (!chosen.erase(hero)) chosen.insert(hero);
        showChoice();
        ask();
    }
    void onButton_simpleClick() override {
        for (const auto& hero : candidates())
            if (hero.quality <= kQuality::kPurple) chosen.insert(hero.heroUUID);
        showChoice();
        ask();
    }

    // Weapons

    void showWeapon() {
        view->Node_none->setVisible(false);
        view->Button_simple->setVisible(false);
        view->Item_weapon->setVisible(weapon.index);
        if (weapon.index) view->Item_weapon->update({.type = TagEnum::ITEM, .id = weapon.templateId, .isshowcount = false});
        view->Text_weapon->setString(weapon.index ? item_ItemTemplateVO.getName(weapon.templateId)
                                                  : l_lang->getText("RecoveryMainViewLogic6"));
    }
    void onButton_chooseClick() override {
        const std::string toChoose = "selectWeapon";
        open(WeaponShopMain{toChoose});
    }

    // What comes back, and then doing it

    void ask() {
        if (way == weapons) return send(CG_GOD_WEAPON_REBORN{weapon.index, tells});
        if (chosen.empty()) return showBack({});
        send(CG_REBORN_HERO_INFO{true, way, {chosen.begin(), chosen.end()}});
    }
    void onButton_recoverClick() override {
        if (way == weapons) {
            const auto text = l_lang->getText("RecoveryMainViewLogic5", {item_ItemTemplateVO.getName(weapon.templateId)});
            return open(Globalyesorno{.dis = text, .callback = [index = weapon.index] { send(CG_GOD_WEAPON_REBORN{index, does}); }});
        }
        const auto text = l_lang->getText(way == leave ? "RecoveryMainViewLogic3" : "RecoveryMainViewLogic4", {chosen.size()});
        const std::vector<int64_t> heroes(chosen.begin(), chosen.end());
        open(Globalyesorno{.dis = text, .callback = [way = way, heroes] { send(CG_REBORN_HERO_INFO{false, way, heroes}); }});
    }
};
LOGIC(RecoveryMainView)
