#include <map>
#include <string>
#include <vector>

#include "GlobalHelp.ui.h"
#include "WeaponBookGroupMainOut.ui.h"
#include "WeaponMain.ui.h"
#include "WeaponMainView.ui.h"
#include "WeaponRankView.ui.h"
#include "WeaponRed.ui.h"
#include "WeaponShopMain.ui.h"
#include "Weaponchenghao.ui.h"
#include "Weaponjiangli.ui.h"
#include "brimvale/Weapon/model/WeaponTab.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/hero/model/HeroModel.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "network/formation.h"
#include "profile/Jump.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Weapon.h"

class WeaponMainLogic : public WeaponMainBase {
    struct Tab {
        std::string tag;
        const char *module, *colouredModule;  // the second from coloured gold on; null: the same
        std::vector<ui::Button*> buttons;     // in the row for ordinary weapons, and in that for dark gold
    };
    std::vector<Tab> tabs;
    std::map<std::string, ModuleControl*> pages;  // by their tags, those that were shown already
    std::string shown;                            // the tag of the page in sight

    std::vector<int64_t> _heroList;  // who can wear a weapon; empty: it is only about one weapon
    size_t _selectIndex = 0;
    std::string _weapuuid;  // what the pages are about; "": the hero wears none

    bool isAboutHeroes() const { return arg.uuid.empty(); }
    int64_t hero() const { return _selectIndex < _heroList.size() ? _heroList[_selectIndex] : 0; }
    const std::string& chosenWeapon() const { return isAboutHeroes() ? WeaponModel::getWearedSWUId(hero()) : arg.uuid; }

    void setView() override {
        tabs = {{"SW", WeaponMainView::module, nullptr, {view->Button_weapon, view->Button_anjin}},
                {"SJ", "WeaponMainViewup", nullptr, {view->Button_up}},
                {"LH", "WeaponMainViewlianhua", nullptr, {view->Button_xilian}},
                {"AJLevelUP", "WeaponDarkgoldLevelup", nullptr, {view->Button_anjin_levelup}},
                {"AJStar", "WeaponDarkgoldupstar", "WeaponColorgoldupstar", {view->Button_anjin_star}},
                {"AJLH", "WeaponDarkgoldlianhua", nullptr, {view->Button_anjin_lianhua}},
                {"AJLJ", "WeaponDarkgoldlianji", "WeaponColorgoldlianji", {view->Button_anjin_lianji}},
                {"AJRL", "WeaponDarkgoldrongzhu", nullptr, {view->Button_anjin_rongzhu}}};

        on({GC_BATTLE_FORMATION_LIST, GC_BATTLE_COLUMN_LIST, GC_BATTLE_COLUMN_UPDATE, g_signal_bagChanged}, [this] { followWeapon(); });

        dot(view->Button_111, [] { return l_profile->weapon->weapon_jiangli_dot; });
        dot(view->Button_bag, [] { return WeaponModel::checkCanCompound(); });
        dot(view->Button_Tupu, [] { return l_profile->weapon->isRedDot(); });
        showWhile(view->Button_Tupu, [] { return l_profile->common->isGameFuncOpen(kGameFuncType::kGodWeaponTupu); });
    }

    void updateView() override {
        if (isAboutHeroes() && _heroList.empty()) listHeroes();
        _weapuuid = chosenWeapon();
        updateAnJinBtnState();
        onTapClick(!shown.empty() ? shown : isAboutHeroes() ? "SW" : arg.tag);
    }

    void listHeroes() {
        for (const auto& hero : HeroModel::sortHeroList(l_profile->hero->heroList)) {
            if (!WeaponModel::checkHasSwSystem(hero.heroUUID)) continue;
            if (hero.heroUUID == arg.heroUUID) _selectIndex = _heroList.size();
            _heroList.push_back(hero.heroUUID);
        }
    }

    void destoryModule() override { emit(g_signal_onweapon_detial_close); }

    // The weapon may have been taken off, used up or raised.
    void followWeapon() {
        const bool isOther = std::exchange(_weapuuid, chosenWeapon()) != _weapuuid;
        const bool isGone = WeaponModel::getWeapon(_weapuuid).templateId == 0;
        updateAnJinBtnState();
        if (isGone && !isAboutHeroes()) return close();
        if ((isGone || isOther) && shown != "SW") onTapClick("SW");
    }

    // Pages

    void updateAnJinBtnState() {
        const bool isDark = WeaponModel::getWeapon(_weapuuid).quality >= WeaponModel::darkGold;
        view->Node_1->setVisible(isDark);
        view->Node_2->setVisible(!isDark);
    }

    const char* moduleOf(const Tab& tab) const {
        const bool isColoured = WeaponModel::getWeapon(_weapuuid).quality >= WeaponModel::colouredGold;
        return isColoured && tab.colouredModule ? tab.colouredModule : tab.module;
    }

    void onTapClick(const std::string& tag) {
        for (const auto& tab : tabs) {
            for (auto* button : tab.buttons) {
                button->setEnabled(tab.tag != tag);
                button->setVisible(findModule(tab.module) && (isAboutHeroes() || tab.tag != "SW"));
            }
            if (tab.tag == tag)
                showPage(tab);
            else
                leavePage(tab);
        }
        shown = tag;
        onTopBtnRefresh();
        updateLeftAndRightBtnState();
    }

    void showPage(const Tab& tab) {
        if (!findModule(tab.module)) return alert("GeneralMainViewLogic3");
        const auto argument = tab.tag == "SW" ? Argument(WeaponMainView{hero()}) : Argument();
        auto*& page = pages[tab.tag];
        const bool isNew = !page;
        if (isNew) page = create(moduleOf(tab), argument);
        if (auto* weaponTab = page->calls<WeaponTab>()) weaponTab->setWeapon(_weapuuid);
        if (isNew) return (void)view->Panel_page->addChild(page);
        page->setVisible(true);
        page->update(argument);
    }

    // Where dark and coloured gold differ, the page is made anew each time: the weapon may have changed from one to the other.
    void leavePage(const Tab& tab) {
        const auto page = pages.find(tab.tag);
        if (page == pages.end()) return;
        if (!tab.colouredModule) return page->second->setVisible(false);
        page->second->removeFromParent();
        pages.erase(page);
    }

    void onTopBtnRefresh() {
        const bool isHero = isAboutHeroes() && shown == "SW", isRefining = isAboutHeroes() && (shown == "LH" || shown == "AJLH");
        const bool hasRed = shown == "AJLH" || l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::HONGSEJINGLIAN);
        for (auto* button : {view->Button_141, view->Button_90, view->Button_bag}) button->setVisible(isHero);
        for (auto* button : {view->Button_111, view->Button_120}) button->setVisible(isRefining);
        view->Button_redatt->setVisible(isRefining && hasRed);
        view->Button_142->setVisible(isAboutHeroes());
    }

    void showTab(const char* tag) {
        _weapuuid = chosenWeapon();
        if (_weapuuid.empty()) return alert("WeaponMainLogic8");
        onTapClick(tag);
    }

    void onButton_weaponClick() override { onTapClick("SW"); }
    void onButton_anjinClick() override { onTapClick("SW"); }
    void onButton_upClick() override { showTab("SJ"); }
    void onButton_xilianClick() override { showTab("LH"); }
    void onButton_anjin_levelupClick() override { showTab("AJLevelUP"); }
    void onButton_anjin_starClick() override { showTab("AJStar"); }
    void onButton_anjin_lianhuaClick() override { showTab("AJLH"); }
    void onButton_anjin_lianjiClick() override { showTab("AJLJ"); }
    void onButton_anjin_rongzhuClick() override { showTab("AJRL"); }

    // Heroes

    void updateLeftAndRightBtnState() {
        view->Button_145->setVisible(shown == "SW" && _selectIndex > 0);
        view->Button_146->setVisible(shown == "SW" && _selectIndex + 1 < _heroList.size());
    }
    void showHero(size_t index) {
        _selectIndex = index;
        _weapuuid = chosenWeapon();
        updateAnJinBtnState();
        onTapClick("SW");
    }
    void onButton_145Click() override { showHero(_selectIndex - 1); }
    void onButton_146Click() override { showHero(_selectIndex + 1); }

    // The upper bar

    void onButton_90Click() override { open(WeaponRankView{}); }
    void onButton_111Click() override { open(Weaponjiangli{}); }
    void onButton_120Click() override { open(Weaponchenghao{hero(), _weapuuid}); }
    void onButton_redattClick() override { open(WeaponRed{hero(), _weapuuid}); }
    void onButton_bagClick() override { open(WeaponShopMain{}); }
    void onButton_TupuClick() override { open(WeaponBookGroupMainOut{}); }
    void onButton_141Click() override {
        Jump("BreachMain").go();
        if (l_command->isOpen({"BreachMain"})) close();
    }
    void onButton_142Click() override {
        help({"WeaponMainLogic0", "WeaponMainLogic1", "WeaponMainLogic2", "WeaponMainLogic3", "WeaponMainLogic4", "WeaponMainLogic5",
              "WeaponMainLogic6", "WeaponMainLogic7", "WeaponMainLogic9", "WeaponMainLogic10", "WeaponMainLogic11", "WeaponMainLogic12"});
    }
};
LOGIC(WeaponMain)
