/*
 * Lists the attacks on the player's places from the profile, asks for them at the start and draws
 * anew when their signal comes; an empty list shows Node_none instead.
 */
#include "CounsellorListNone.ui.h"
#include "FightRow.ui.h"
#include "WorldRizhi.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_World.h"

class WorldRizhiLogic : public WorldRizhiBase {
    void setView() override {
        on(g_signal_SET_DEFENCE_PANEL, [this] { updateView(); });
    }
    void requestMsg() override { l_profile->world->askDefensePanel(); }
    void updateView() override {
        const auto& fights = l_profile->world->getDefenceInfo();
        view->Node_none->setVisible(fights.empty());
        asynLoadListView(view->ListView_1, fights, [](auto& fight) {
            // The row's text takes its values in this order: attacker, number of the place, city.
            const std::string city = Profile_World::getCityName(fight.toCityId);
            return create(
                FightRow{fight.time, l_lang->getText("WorldRizhiLogic0", {fight.charName, fight.toPositionIndex, city}), fight.win});
        });
    }
};
LOGIC(WorldRizhi)
