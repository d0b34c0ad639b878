#include <cmath>

#include "HomeMainView.ui.h"
#include "IcoCapita.ui.h"
#include "Item.ui.h"
#include "NextStep.ui.h"
#include "SysSettingLayer.ui.h"
#include "TownStreet.ui.h"
#include "VipMainView.ui.h"
#include "base/TagEnum.h"
#include "base/theme/town/Valley.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/homemain/model/House.h"
#include "brimvale/scene/Lanterns.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Box.h"
#include "engine/platform/Log.h"
#include "engine/scene/Ambient.h"
#include "engine/scene/Director.h"
#include "mvc/framework/TouchBinding.h"
#include "mvc/instance/command/Command.h"
#include "network/player.h"
#include "network/shop.h"
#include "network/system.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_SysBonus.h"

class HomeMainViewLogic : public HomeMainViewBase {
    std::string shown;  // of the town

    void setView() override {
        on({g_signal_Property_change_number, g_signal_reName, g_signal_ZhanliUpdate}, [this] { showPlayer(); });
        on({GC_OPEN_NEW_FUNC_LIST, GC_GAME_FUNC_CHANGE, GC_SYSTEM_FUNC_LIST, g_signal_OPEN_FUNC_ARRIVE, g_signale_GCSysFuncChange,
            g_signale_InitTopBtns, g_signal_refresh_homemainview_module, GC_SYS_BONUS_ADD, g_signal_Receive_SysBonus_UpDate},
           [this] { showTown(); });
    }

    void updateView() override {
        showPlayer();
        showTown();
        l_profile->login->weiXinHandleRole();
    }

    void showPlayer() {
        const auto& role = *l_profile->role;
        const auto openSettings = [] { open(SysSettingLayer{}); };
        view->Item_head->update({.type = TagEnum::HERO, .id = role.getIcon(), .callback = openSettings, .quality = role.getQuality()});
        view->Text_name->setString(role.getName());
        view->Text_level->setString(l_lang->getText("HomeMainViewLogic1", {role.getLevel()}));
        GlobalFunc::setPart(view->Bar_exp, role.getCurExp(), role.getMaxExp());
        view->Text_power->setString(GlobalFunc::getBigNumberDec(role.getBattlePower()));
    }

    // Its windows light up with the features that open.
    void showTown() {
        size_t open = 0, all = 0;
        std::string state = std::to_string(l_profile->role->getIcon());
        for (int district = 0; district < 5; ++district)
            for (const House* house : housesIn(static_cast<HousePlace>(district))) {
                const bool isOpen = house->isOpen();
                ++all, open += isOpen;
                state += isOpen ? '1' : '0';
            }
        for (const House* house : housesIn(HousePlace::home)) state += house->isOpen() ? house->module : "";
        if (std::exchange(shown, state) == state) return;

        constexpr size_t most = 7;  // tenths of the windows; somebody is always asleep
        const town::Valley valley{{ui::director().screen.size()}, static_cast<int>((open * most + all - 1) / std::max<size_t>(1, all))};
        auto* place = refill(view->Node_valley, new ui::Node);
        place->addChild(new ui::Sprite(valley.picture()))->setAnchorPoint({0, 0});
        addLife(place, valley.stage);
        for (size_t district = 0; district < 5; ++district) addLandmark(place, valley.stage, static_cast<town::District>(district));
        showButtons();
    }

    // Lanterns rise from the bridge, and the player breathes.
    static void addLife(ui::Node* place, const town::Stage& stage) {
        const Lanterns fromTheBridge{{{330, 420}, {440, 330}, {250, 190}, {470, 40}}, 7, 60, 0.22f, 0.7f};
        const auto rise = fromTheBridge.addTo(*place, stage);
        place->run(ui::ambient([=, player = addPlayer(place, stage), scale = stage.scale()](float age) {
            if (!l_command->isTopModule(place)) return;
            rise(age);
            player->setScale(scale, scale * (1 + 0.012f * std::sin(1.9f * age)));
        }));
    }

    static ui::Sprite* addPlayer(ui::Node* place, const town::Stage& stage) {
        auto* player = place->addChild(new ui::Sprite(formatText("image/ui/town/wayfarer%d.png", {l_profile->role->getIcon()})));
        player->setAnchorPoint({64 / 200.f, 10 / 200.f});
        player->setScale(stage.scale());
        player->setPosition(stage({140, 466}));
        return player;
    }

    static int opensAt(const std::vector<const House*>& houses) {
        int first = 0;
        for (const House* house : houses)
            if (const int level = house->openingLevel(); level && (!first || level < first)) first = level;
        return first;
    }

    static void addLandmark(ui::Node* place, const town::Stage& stage, town::District district) {
        const std::vector<const House*> houses = housesIn(static_cast<HousePlace>(district));
        const bool isOpen = std::ranges::any_of(houses, &House::isOpen);
        const std::string word(town::districtWords[static_cast<size_t>(district)]);
        const town::Place& there = town::placeOf(district);
        const float down = there.sign * stage.scale();
        auto* site = place->addChild(create(TownSite{.id = word,
                                                     .name = l_lang->getText("HomeMainView_" + word),
                                                     .level = isOpen ? 0 : opensAt(houses),
                                                     .isLit = isOpen,
                                                     .picture = isOpen ? town::landmarkPicture(district) : "",
                                                     .box = there.box,
                                                     .scale = there.scale * stage.scale(),
                                                     .down = down,
                                                     .enter = [district] { open(TownStreet{static_cast<int>(district)}); },
                                                     .hasNews = [houses] { return std::ranges::any_of(houses, &House::hasNews); }}));
        const ui::Vec2 foot = stage(there.foot);
        const ui::Size size = site->getContentSize();
        site->setPosition(foot.x - size.width / 2, foot.y - size.height - down);
    }

    // What is always at hand.
    void showButtons() {
        view->Row_main->removeAllChildren();
        for (const House* house : housesIn(HousePlace::home)) {
            if (!house->isOpen()) continue;
            auto* button = view->Row_main->addChild(create(HomeButton{house->picture, l_lang->getText(house->name)}));
            button->Btn_house->setName(house->module);
            bindEventCallBack(button->Btn_house, [house] { house->enter(); });
            dot(button->Btn_house, [house] { return house->hasNews(); });
        }
    }

    void onBtn_goldClick() override { open(VipMainView{}); }
};
LOGIC(HomeMainView)
