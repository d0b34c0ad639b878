#include "Item.ui.h"
#include "Rewards.ui.h"
#include "WorldPlaces.ui.h"
#include "Worldreward.ui.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "profile/Profile_World.h"

class WorldrewardLogic : public WorldrewardBase {
    Profile_World& world = *l_profile->world;

    void setView() override {
        on(g_signal_OPEN_REWARD_BROAD, [this] { updateView(); });
    }
    void requestMsg() override { world.askOfficeReward(); }
    void updateView() override {
        const auto& wanted = world.getRewardCharacters();
        const bool isKnown = world.getRewardCityId() != 0, isOpen = world.getRewardStatus() == 0;
        view->Img_head->update(PlayerHead::of(wanted));
        view->Text_name->setString(wanted.name);
        view->Text_where->setString(
            isKnown ? l_lang->getText("WorldrewardLogic0", {world.getRewardPos(), Profile_World::getCityName(world.getRewardCityId())})
                    : "");
        view->Node_bonus->update({world.getRewardBonus()});
        view->Button_go->setVisible(isKnown && isOpen);
        view->Button_fresh->setVisible(isKnown && isOpen);
        view->Button_take->setVisible(!isOpen);
    }
    void onButton_freshClick() override {
        world.askFreshOfficeReward();
        rest(view->Button_fresh, g_signal_OPEN_REWARD_BROAD);
    }
    void onButton_goClick() override {
        open(WorldPlaces{world.getRewardCityId()});
        close();
    }
    void onButton_takeClick() override {
        world.askOfficeRewardBonus();
        rest(view->Button_take, g_signal_OPEN_REWARD_BROAD);
    }
};
LOGIC(Worldreward)
