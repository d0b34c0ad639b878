#include "HomeMainView.ui.h"
#include "IcoCapita.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/homemain/logic/HomeEntry.h"
#include "brimvale/scene/Scenery.h"
#include "mvc/framework/TouchBinding.h"
#include "mvc/instance/ModuleConfig.h"
#include "network/player.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"

class HomeMainViewLogic : public HomeMainViewBase {
    std::vector<HomeEntry> entries;
    std::string timeOfDay;

    void setView() override {
        addEntries(view->Row_main->getChildren());
        addEntries(view->Row_events->getChildren());
        addEntries(view->Row_places->getChildren());

        on({g_signal_Property_change_number, g_signal_reName, g_signal_ZhanliUpdate}, [this] { showPlayer(); });
        on({GC_OPEN_NEW_FUNC_LIST, g_signal_OPEN_FUNC_ARRIVE, g_signale_GCSysFuncChange, g_signale_InitTopBtns,
            g_signal_refresh_homemainview_module},
           [this] { showFeatures(); });
    }

    // Screens that aren't there yet have no button.
    void addEntries(std::vector<ui::Ref<ui::Node>> buttons) {
        for (const auto& each : buttons) {
            const std::string module = each->getName().text();
            if (!findModule(module)) {
                each->removeFromParent();
                continue;
            }
            auto& button = static_cast<ui::Button&>(*each);
            button.setSwallowTouches(false);  // a list slides under the finger
            const HomeEntry& entry = entries.emplace_back(button);
            dot(&button, [entry] { return entry.hasNews(); });
            bindEventCallBack(&button, [module] { enter(module); });
        }
    }

    // Few of them stand in the middle of the screen; many fill it and slide.
    void centerPlaces() {
        constexpr float margin = 16;
        const float screen = view->getContentSize().width, width = std::min(view->Row_places->getContentSize().width, screen - 2 * margin);
        view->ListView_places->setContentSize({width, view->ListView_places->getContentSize().height});
        view->ListView_places->setPositionX((screen - width) / 2);
    }

    void updateView() override {
        showScenery();
        showPlayer();
        showFeatures();
        if (std::exchange(l_profile->role->IS_PLAYER_LEVELUP, false)) open("PlayerLevelUp");
        l_profile->login->weiXinHandleRole();
    }

    void showScenery() {
        if (std::exchange(timeOfDay, Scenery::timeOfDay()) != timeOfDay) refill(view->Node_scenery, new Scenery(timeOfDay));
    }

    void showPlayer() {
        const auto& role = *l_profile->role;
        view->Item_head->update({.type = TagEnum::HERO, .id = role.getIcon(), .quality = role.getQuality()});
        view->Text_name->setString(role.getName());
        view->Text_level->setString(l_lang->getText("HomeMainViewLogic1", {role.getLevel()}));
        view->Bar_exp->setPercent(100.f * role.getCurExp() / std::max(1, role.getMaxExp()));
        view->Text_vip->setString(l_lang->getText("HomeMainViewLogic2", {role.getVip()}));
        view->Text_power->setString(l_lang->getText("HomeMainViewLogic3", {GlobalFunc::getBigNumberDec(role.getBattlePower())}));
    }

    void showFeatures() {
        for (HomeEntry& entry : entries) entry.refresh();
        centerPlaces();
    }

    static void enter(const std::string& module) {
        const int func = homeFeature(module).func;
        if (!func || requireGameFunc(func)) open(module);
    }
};
LOGIC(HomeMainView)
