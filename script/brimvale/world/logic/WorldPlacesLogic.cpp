/*
 * Shows the places of one city with those who hold them, and starts an attack on the place that is
 * tapped. updateView makes the city the chosen one, asks for its data and draws at once with what
 * is there; the signal draws again when the data has been set. Each place is a small view of its
 * own, which gets city, number and holder.
 */
#include "Item.ui.h"
#include "WorldPlaces.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "network/battle.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_World.h"

class WorldPlacesLogic : public WorldPlacesBase {
    Profile_World& world = *l_profile->world;

    void setView() override {
        on(g_signal_SET_ZHULU_CITY_INFO, [this] { showPlaces(); });
    }
    void updateView() override {
        world.setChooseCityId(arg.city);
        view->Title->setString(Profile_World::getCityName(arg.city));
        view->Button_force->setVisible(l_profile->alliance->isGuildLeader());
        world.askOpenCity(arg.city);
        showPlaces();
    }
    // The server names only those who are there, in the order of their places.
    void showPlaces() {
        // The profile may still hold the city that was opened before. Until the ids match, each
        // place is drawn as free.
        const bool isKnown = world.getOpenCityId() == arg.city;
        const auto& taken = world.getOpenCityPlayerPos();
        const auto& players = world.getOpenCityPlayerList();
        size_t next = 0;
        for (int place = 1; place <= std::ssize(view->Place_); ++place) {
            // `taken` has an entry for each place, `players` only for the taken ones, so `next`
            // moves on just there. With taken {1, 0, 1} and players {A, B}, place 1 shows A, place
            // 2 is free and place 3 shows B.
            const bool isTaken = isKnown && place <= std::ssize(taken) && taken[place - 1] > 0 && next < players.size();
            view->Place_[place - 1]->update({arg.city, place, isTaken ? players[next++] : RoleBriefWithServer()});
        }
    }
    void onButton_forceClick() override {
        world.askForceCity(arg.city);
        alert("WorldPlacesLogic0");
    }
};
LOGIC(WorldPlaces)

class WorldPlaceLogic : public WorldPlaceBase {
    void updateView() override {
        // A holder without a charId is the empty one that showPlaces passes for a free place.
        const bool isFree = !arg.holder.charId;
        view->Img_head->setVisible(!isFree);
        view->Img_free->setVisible(isFree);
        if (!isFree) view->Img_head->update(PlayerHead::of(arg.holder));
        view->Text_name->setString(isFree ? l_lang->getText("WorldPlaceLogic0") : arg.holder.name);
        view->Text_score->setString(l_lang->getText("WorldPlaceLogic1", {l_profile->world->getIndexScore(arg.place)}));
        GlobalFunc::markRow(view->Img_row, arg.holder.charId == l_profile->role->getRoleUUID());
    }
    void onImg_rowClick() override {
        // A tap on the player's own place does nothing. After a failed attack he is told how long
        // he has to wait, and no request goes out.
        if (arg.holder.charId == l_profile->role->getRoleUUID()) return;
        const auto wait = l_profile->world->getFailCdTime() - TimeUtil::getNowTimeStamp();
        if (wait > 0) return alert(l_lang->getText("WorldPlaceLogic2", {TimeUtil::formatTimeInterval4(wait)}));
        l_profile->world->setAttackIndex(arg.place);
        l_profile->world->setAttackName(arg.holder.name);
        l_profile->world->askAttack(arg.city, arg.place);
    }
};
LOGIC(WorldPlace)
