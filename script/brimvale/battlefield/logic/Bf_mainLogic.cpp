#include <algorithm>
#include <utility>

#include "Battlefield.tables.h"
#include "Bf_Atest.ui.h"
#include "Bf_Fz.ui.h"
#include "Bf_log.ui.h"
#include "Bf_main.ui.h"
#include "Bf_playerInfo.ui.h"
#include "DayQuests.ui.h"
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "WeaponDepot.ui.h"
#include "base/theme/town/Landmarks.h"
#include "brimvale/battlefield/model/BattleFieldAttack.h"
#include "brimvale/global/model/GrowMap.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile.h"
#include "profile/Profile_BattleField.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_Role.h"

class Bf_mainLogic : public Bf_mainBase {
    using Place = Profile_BattleField::Place;
    static constexpr int columns = 4, rows = 3;  // in sight
    static constexpr int width = 16;             // of the map, from 0 on

    Profile_BattleField& field = *l_profile->battlefield;
    Place own{-1, -1}, corner{};  // where the player was seen last, and the lower left place in sight
    bool isFilled = false;        // anew, as after a fight: the map may have changed

    void setView() override {
        growMap(*view->Node_places);
        on(GC_UPDATE_PLAYER_INFO, [this] { follow(); });
        on(g_signal_map_data_back, [this] {
            if (!field.getIsJump()) return showPlaces();
            field.setIsJump(false);
            look(field.getJumpPos());
        });
        on(g_signal_map_resourece_back, [this] { showResources(); });
        dot(view->Btn_log, [this] { return field.getNewRecordData(); });
        dot(view->Btn_holdings, [this] { return field.getTunTianWarn() || field.getZhengBingWarn() || field.getAllFaZhanWarn(); });
        dot(view->Btn_trials, [] { return l_profile->character->getBattleFieldYanWu().curCount > 0; });
        dot(view->Btn_depot, [this] { return field.checkWeaponDot(); });
        dot(view->Btn_quests, [] { return Profile_BattleField::setDailyBonusWarn(); });
    }
    void requestMsg() override {
        send(CG_GET_DEVELOP_LIST{});
        send(CG_WEAPON_DEPOT_OPEN{});
    }
    void updateView() override {
        isFilled = true;
        field.setGuildInfo(arg.guildData);
        send(CG_BATTLE_FIELD_PANEL_INFO{});
        send(CG_REQ_OTHER_PLAYER_INFO{l_profile->role->getRoleUUID()});
        showResources();
    }
    void destoryModule() override { field.clearMapData(); }

    // The view stays where it is unless the player has moved.
    void follow() {
        const auto& self = field.getSelfData();
        const bool hasMoved = self.positionX != own.x || self.positionY != own.y;
        own = {self.positionX, self.positionY};
        showResources();
        const bool isNew = std::exchange(isFilled, false);
        if (hasMoved) return look(own);
        if (isNew) ask();
    }
    void look(Place middle) { turn({middle.x - columns / 2, middle.y - rows / 2}); }
    void turn(Place to) {
        const int height = static_cast<int>(battlefield_BattleFieldCentreTemplateVO.getKeyList().size());
        corner = {std::clamp(to.x, 0, width - columns), std::clamp(to.y, 1, std::max(1, height - rows + 1))};
        showPlaces();
        ask();
    }
    void ask() { send(CG_ENTER_MAP{corner.x + columns / 2, corner.y + rows / 2}); }

    void showPlaces() {
        for (int i = 0; i < view->Node_place.size(); ++i)
            view->Node_place[i]->update({corner.x + i % columns, corner.y + rows - 1 - i / columns});
    }
    void showResources() {
        const auto& has = field.getDefaultResourceData();
        const auto& self = field.getSelfData();
        view->Text_moves->setString(formatText("%d/%d", {has.moveToken, has.defaultMoveToken}));
        view->Text_food->setString(formatText("%d/%d", {has.food, has.defaultFood}));
        view->Text_soldiers->setString(formatText("%d/%d", {self.soldiers, self.defaultSoldiers}));
        view->Text_pay->setString(has.soldierPay);
        view->Text_store->setString(has.warStore);
    }

    void onBtn_ownClick() override { look(own); }
    void onBtn_westClick() override { turn({corner.x - columns + 1, corner.y}); }
    void onBtn_eastClick() override { turn({corner.x + columns - 1, corner.y}); }
    void onBtn_northClick() override { turn({corner.x, corner.y + rows - 1}); }
    void onBtn_southClick() override { turn({corner.x, corner.y - rows + 1}); }
    void onBtn_logClick() override { open(Bf_log{}); }
    void onBtn_holdingsClick() override { open(Bf_Fz{}); }
    void onBtn_skillsClick() override { open(Bf_Fz2{}); }
    void onBtn_trialsClick() override { open(Bf_Atest{}); }
    void onBtn_depotClick() override { open(WeaponDepot{}); }
    void onBtn_questsClick() override { open(DayQuests{Profile_DailyTask::battlefield_daily}); }
    void onBtn_helpClick() override { help({"Bf_mainLogic0", "Bf_mainLogic1", "Bf_mainLogic2", "Bf_mainLogic3", "Bf_mainLogic4"}); }
};
LOGIC(Bf_main)

class Bf_placeLogic : public Bf_placeBase {
    Profile_BattleField& field = *l_profile->battlefield;

    void updateView() override {
        constexpr int open = 0;
        const auto* holder = field.getDataByPos(arg.x, arg.y);
        const bool isOpen = arg.x >= 0 && battlefield_BattleFieldCentreTemplateVO.getTmp(arg.y, arg.x) == open;
        view->Img_free->setVisible(!holder && isOpen);
        view->Node_holder->setVisible(holder);
        if (holder) view->Node_holder->update(std::visit([this](auto& one) { return describe(one); }, *holder));
    }
    MapPlace describe(const MapPlayerInfo& player) const {
        const bool isOwn = player.guildId == field.getSelfData().guildId;
        if (player.charId == field.getSelfData().charId)
            return {.name = l_lang->getText("Bf_placeLogic2"), .sign = "tent", .note = player.name, .banner = town::bannerOf(true)};
        return {.name = player.name, .sign = isOwn ? "friend" : "sword", .note = player.allianceName, .banner = town::bannerOf(isOwn)};
    }
    MapPlace describe(const MapAllianceInfo& guild) const {
        return {.name = guild.allianceName,
                .sign = "castle",
                .note = l_lang->getText("ActGMMainCellLogic1", {guild.level}),
                .banner = town::bannerOf(guild.guildId == field.getSelfData().guildId)};
    }

    void onImg_freeClick() override {
        const int moves = field.getResourceData().moveToken;
        if (moves < 1) return alert("Bf_placeLogic1");
        open(Globalyesorno{.dis = l_lang->getText("Bf_placeLogic0", {moves}), .callback = [x = arg.x, y = arg.y] {
                               send(CG_MOVE_GROUND{BattleFieldAttack::player, x, y});
                           }});
    }
    void onNode_holderClick() override {
        const auto* holder = field.getDataByPos(arg.x, arg.y);
        if (!holder) return;
        if (const auto* player = std::get_if<MapPlayerInfo>(holder)) return open(Bf_playerInfo{*player});
        open(Bf_guildInfo{std::get<MapAllianceInfo>(*holder)});
    }
};
LOGIC(Bf_place)
