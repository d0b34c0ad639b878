#include "CounsellorListNone.ui.h"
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
            return create(WorldFight{
                l_lang->getText("WorldFightLogic0", {fight.charName, fight.toPositionIndex, Profile_World::getCityName(fight.toCityId)}), fight.win});
        });
    }
};
LOGIC(WorldRizhi)

class WorldFightLogic : public WorldFightBase {
    void updateView() override {
        view->Text_what->setString(arg.text);
        view->Text_result->setString(l_lang->getText(arg.win ? "WorldFightLogic1" : "WorldFightLogic2"));
    }
};
LOGIC(WorldFight)
