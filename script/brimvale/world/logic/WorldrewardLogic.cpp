/*
 * Shows the wanted player, where he is and the bonus for him, with buttons to go there, ask for
 * another, take the bonus or buy attempts. All of it is drawn from the profile in updateView,
 * which runs again when the reward or the daily data changes.
 */
#include "Item.ui.h"
#include "Rewards.ui.h"
#include "WorldPlaces.ui.h"
#include "Worldreward.ui.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_World.h"

class WorldrewardLogic : public WorldrewardBase {
    Profile_World& world = *l_profile->world;

    void setView() override {
        on({g_signal_OPEN_REWARD_BROAD, g_signal_Daily_Data_Info}, [this] { updateView(); });
    }
    void requestMsg() override { world.askOfficeReward(); }
    void updateView() override {
        const auto& wanted = world.getRewardCharacters();
        // City 0 means that no place is known yet, and status 0 that the bounty is still open.
        const bool isKnown = world.getRewardCityId() != 0, isOpen = world.getRewardStatus() == 0;
        view->Img_head->update(PlayerHead::of(wanted));
        view->Text_name->setString(wanted.name);
        view->Text_where->setString(
            isKnown ? l_lang->getText("WorldrewardLogic0", {world.getRewardPos(), Profile_World::getCityName(world.getRewardCityId())})
                    : "");
        view->Node_bonus->update({world.getRewardBonus()});
        // Going there and asking for another need an open bounty with a known city. Taking needs
        // one that is no longer open, so these buttons never show beside it.
        view->Button_go->setVisible(isKnown && isOpen);
        view->Button_fresh->setVisible(isKnown && isOpen);
        view->Button_take->setVisible(!isOpen);
        // Without attempts left the button stays in sight, but can't be pressed.
        view->Button_take->setEnabled(Profile_World::getRewardLeft() > 0);
        view->Text_left->setString(Profile_World::getRewardLeft());
    }
    void onButton_freshClick() override {
        world.askFreshOfficeReward();
        rest(view->Button_fresh, g_signal_OPEN_REWARD_BROAD);
    }
    void onButton_moreClick() override {
        buyAttempts(Profile_World::getReWardBuyMaxCount(), Profile_World::getRewardPrice,
                    [this](int count) { world.buyRewardTimes(count); });
    }
    void onButton_goClick() override {
        // The button shows only with a known city, so the id isn't 0 here.
        open(WorldPlaces{world.getRewardCityId()});
        close();
    }
    void onButton_takeClick() override {
        world.askOfficeRewardBonus();
        rest(view->Button_take, g_signal_OPEN_REWARD_BROAD);
    }
};
LOGIC(Worldreward)
