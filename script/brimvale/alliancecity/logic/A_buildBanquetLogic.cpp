#include "A_buildBanquet.ui.h"
#include "GlobalHelp.ui.h"
#include "Globalyesorno.ui.h"
#include "Price.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/alliancecity/model/CampCosts.h"
#include "brimvale/alliancecity/model/CampHouse.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "engine/platform/Log.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

// The player sits at the table of somebody else.
static bool isGuest() {
    const auto guests = city().getMsgBuildingDinnerDetailInfo().guests;
    return city().getIsJoinDinner() && (!guests.contains(1) || guests.at(1).charId != l_profile->role->getRoleUUID());
}

class A_buildBanquetLogic : public A_buildBanquetBase {
    void setView() override {
        on({g_signal_BuildPanelMsg, g_signal_BuildingDinner_DetailInfo, g_signal_Update_Building_Value}, [this] { updateView(); });
        on(g_signal_BuildingDinnerHouseOpenState, [this] { view->CheckBox_2->setSelected(city().getDinnerOpenState()); });
        dot(view->Button_yaoqing, [] { return city().mailRedDot(); });
        dot(view->Button_upgrade, [] { return city().canBuildAddLevel(city().getNowOpenBuildingId()); });
    }
    void requestMsg() override {
        enterCampHouse(ownName);
        city().openDinnerPanel();
    }

    void updateView() override {
        const bool isAtTable = city().getIsJoinDinner();
        view->Node_table->update(
            {isAtTable ? city().getMsgBuildingDinnerDetailInfo() : DinnerTable()});  // not that of others, at which he looked
        view->Node_setup->setVisible(!isAtTable);
        view->Node_going->setVisible(isAtTable);
        isAtTable ? showBanquet() : showOffers();
    }
    void showOffers() {
        const int hall = city().getNowOpenBuildingId(), level = city().getLevel(hall);
        view->Text_lv->setString(level);
        view->Text_exp->setString(BuildingCityExtFunc::prosperityOf(hall, level));
        view->Text_inviteNum->setString(std::max(0, Banquets::leftToGive()));
        for (int kind = 1; kind <= view->Node_offer.size(); ++kind) view->Node_offer[kind - 1]->update({kind});
    }
    void showBanquet() {
        const DinnerTable table = city().getMsgBuildingDinnerDetailInfo();
        view->Text_type->setString(Banquets::nameOf(table.dinnerType));
        view->Text_add->setString(formatText("+%d%%", {city().getAddDinnerBonus()}));
        view->Node_host->setVisible(!isGuest());
        view->Text_wait->setVisible(isGuest());
        view->CheckBox_2->setSelected(table.open);
        l_lang->setString(view->Text_timing, "A_buildBanquetLogic8");
        const auto letBegin = [this] { l_lang->setString(view->Text_timing, "A_buildBanquetLogic8"); };
        TimeUtil::countdown(view->Text_timing, TimeUtil::getNowTimeStamp() + table.leftTime, letBegin);
    }

    void onButton_startClick() override { city().canOpenDinner() ? city().buildingStartDinner() : alert("A_buildBanquetLogic0"); }
    void onCheckBox_2Click() override { city().openHourseState(view->CheckBox_2->isSelected()); }
    void onButton_upgradeClick() override {
        if (!city().checkIsJoinDinner()) open("A_buildUp");
    }
    void onButton_addhelpClick() override { open("A_buildBanquetADD"); }
    void onButton_yanhuiClick() override { open("A_buildInfo"); }
    void onButton_yaoqingClick() override { open("A_buildMailList"); }
    void onButton_rewardClick() override { open("A_buildRewardSet"); }
    void onButton_helpClick() override { open(GlobalHelp{l_lang->getTexts("A_buildBanquetLogic", 1, 7)}); }
};
LOGIC(A_buildBanquet)

class BanquetOfferLogic : public BanquetOfferBase {
    void updateView() override {
        const Items cost = banquetCosts(arg.kind);
        const bool isLeft = Banquets::leftToGive() > 0;  // else a tap tells that it isn't
        view->Text_kind->setString(Banquets::nameOf(arg.kind));
        view->Text_free->setVisible(isLeft && cost.empty());
        view->Node_price->setVisible(isLeft && !cost.empty());
        view->Node_price->update({cost});
    }
    void onButton_inviteClick() override {
        city().setIsHouseMaster(true);
        city().setBanquetLevel(static_cast<int8_t>(arg.kind));
    }
};
LOGIC(BanquetOffer)

class BanquetTableLogic : public BanquetTableBase {
    // The host sits in the middle.
    static constexpr float places[] = {480, 316, 644, 152, 808};

    void updateView() override {
        const DinnerTable& table = arg.table;
        const bool isOver = table.guests.empty();
        for (int seat = 0; seat < view->node_player.size(); ++seat) {
            const int place = seat + 1;
            const auto guest = table.guests.find(place);
            auto* there = view->node_player[seat];
            there->setPosition(places[seat], 196);
            there->setVisible(isOver ? seat == 0 : guest != table.guests.end() || place <= table.maxCount);
            there->update({isOver ? self() : guest != table.guests.end() ? guest->second : RoleBrief(), place, !isGuest()});
        }
    }
    static RoleBrief self() {
        const auto& role = *l_profile->role;
        const int body = Profile_Fashion::getFashionBodyIconId(l_profile->hero->getLeaderHero().heroTempID);
        return {.charId = role.getRoleUUID(),
                .name = role.getName(),
                .vipLevel = static_cast<int8_t>(role.getVip()),
                .icon = body,
                .quality = static_cast<int8_t>(role.getQuality())};
    }
};
LOGIC(BanquetTable)

class BanquetSeatLogic : public BanquetSeatBase {
    void updateView() override {
        const bool isTaken = arg.guest.charId != 0;
        view->Image_hero->setVisible(isTaken);
        view->Image_namebg->setVisible(isTaken);
        view->Button_add->setVisible(!isTaken && arg.isFree);
        if (!isTaken) return;
        view->Image_hero->loadTexture(formatText("image/hero/halfbody/%d.png", {arg.guest.icon}));
        view->Text_name->setString(arg.guest.name);
        view->Text_name->setTextColor(kQualityFontColor3b(arg.guest.quality));
        view->Image_vip->setVisible(arg.guest.vipLevel > 0);
        view->Text_viplv->setVisible(arg.guest.vipLevel > 0);
        view->Text_viplv->setString(arg.guest.vipLevel);
    }
    void onButton_addClick() override {
        if (city().getIsHouseMaster()) return open("A_buildFriend");
        open(Globalyesorno{.dis = l_lang->getText("A_buildBanqueJoinLogic0"),
                           .callback = [place = arg.place] { city().buildJoinDinner(place); }});
    }
};
LOGIC(BanquetSeat)
