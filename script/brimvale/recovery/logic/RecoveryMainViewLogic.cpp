#include <algorithm>
#include <set>

#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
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
#include "profile/Profile_Bag.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

class RecoveryMainViewLogic : public RecoveryMainViewBase {
    enum Way : int8_t { leave = 1, anew, weapons } way = leave;  // the first two are what the server calls them
    enum { tells, does };                                        // what a weapon would return, or takes it apart
    std::set<int64_t> chosen;
    std::string chosenWeapon;  // its slot may be another one after a lost connection

    void setView() override {
        on({GC_HERO_LIST, GC_HERO_ADD, GC_HERO_DELETE, GC_HERO_UPDATE, g_signal_formation_update}, [this] { showChoice(); });
        on(GC_REBORN_HERO_INFO, [this](auto& info) {
            if (info.rebornType == way && !chosen.empty()) showBack(info.rebornInfo);
        });
        on(GC_REBORN_HERO_RESULT, [this] { forget(); });
        on(g_signal_SET_RECOVER_SHENWU, [this](auto& choice) {
            chosenWeapon = choice.uuid;
            showChoice();
            ask();
        });
        on(GC_GOD_WEAPON_REBORN, [this](auto& info) {
            if (slotOf(chosenWeapon)) showBack(info.rebornGive);
        });
        on({GC_REMOVE_ITEM, GC_ITEM_UPDATE}, [this] {
            if (!chosenWeapon.empty() && !slotOf(chosenWeapon)) forget();
        });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("RecoveryMainViewTab", 1, 3), [this](int tab) { show(static_cast<Way>(tab)); }, way});
        showChoice();
        ask();
    }

    void show(Way next) {
        way = next;
        forget();
    }
    void forget() {
        chosen.clear();
        chosenWeapon.clear();
        showBack({});
        showChoice();
    }

    void showBack(const std::vector<BonusEntry>& back) { view->Row_back->update({back}); }

    void showChoice() {
        view->List_heroes->setVisible(way != weapons);
        view->Column_weapon->setVisible(way == weapons);
        view->Text_note->setString(l_lang->getText(way == leave  ? "RecoveryMainViewLogic0"
                                                   : way == anew ? "RecoveryMainViewLogic1"
                                                                 : "RecoveryMainViewLogic2"));
        way == weapons ? showWeapon() : showHeroes();
        view->Button_recover->setEnabled(slotOf(chosenWeapon) || !chosen.empty());
    }

    // Heroes

    std::vector<HeroRecord> candidates() const {
        auto heroes = HeroModel::sortHeroList(l_profile->hero->heroList);
        std::erase_if(heroes, [this](const HeroRecord& hero) { return !HeroQueries::isFree(hero) || (way == anew && !hero.rebornFlag); });
        std::ranges::reverse(heroes);  // the simplest first
        return heroes;
    }
    static bool isSimple(const HeroRecord& hero) { return hero.quality < kQuality::kPurple; }
    void showHeroes() {
        const auto heroes = candidates();
        std::erase_if(chosen, [&](int64_t hero) { return !findBy(heroes, &HeroRecord::heroUUID, hero); });
        view->Node_none->setVisible(heroes.empty());
        view->Button_simple->setVisible(way == leave && std::ranges::any_of(heroes, isSimple));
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
            if (isSimple(hero)) chosen.insert(hero.heroUUID);
        showChoice();
        ask();
    }

    // Weapons

    static const BagItem& find(const std::string& uuid) { return l_profile->bag->getDataByUUID(uuid, Profile_Bag::WEAPON); }
    static int slotOf(const std::string& uuid) {  // 0: it is gone, or somebody wears it
        const BagItem& weapon = find(uuid);
        return weapon.weared ? 0 : weapon.index;
    }

    void showWeapon() {
        const BagItem& weapon = find(chosenWeapon);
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
        showBack({});  // until the server tells, and if it refuses
        if (const int slot = slotOf(chosenWeapon)) return send(CG_GOD_WEAPON_REBORN{slot, tells});
        if (chosen.empty()) return;
        send(CG_REBORN_HERO_INFO{true, way, {chosen.begin(), chosen.end()}});
    }
    void onButton_recoverClick() override {
        if (way == weapons) {
            const auto text = l_lang->getText("RecoveryMainViewLogic5", {item_ItemTemplateVO.getName(find(chosenWeapon).templateId)});
            return open(Globalyesorno{.dis = text, .callback = [weapon = chosenWeapon] {
                                          if (const int slot = slotOf(weapon)) send(CG_GOD_WEAPON_REBORN{slot, does});
                                      }});
        }
        const auto text = l_lang->getText(way == leave ? "RecoveryMainViewLogic3" : "RecoveryMainViewLogic4", {chosen.size()});
        open(Globalyesorno{.dis = text, .callback = [way = way, heroes = chosen] { recycle(way, {heroes.begin(), heroes.end()}); }});
    }
    // Until the player has answered, some may have gone or begun to fight.
    static void recycle(Way way, std::vector<int64_t> heroes) {
        std::erase_if(heroes, [](int64_t id) {
            const auto* hero = l_profile->hero->getHeroDataByUUID(id);
            return !hero || !HeroQueries::isFree(*hero);
        });
        if (!heroes.empty()) send(CG_REBORN_HERO_INFO{false, way, heroes});
    }
};
LOGIC(RecoveryMainView)
