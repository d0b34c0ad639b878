#include "profile/Banquets.h"

#include <algorithm>
#include <numeric>

#include "A_buildBanquetGet.ui.h"
#include "AllianceCity.tables.h"
#include "Globalyesorno.ui.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/alliancecity/model/CampCosts.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "network/friend.h"
#include "network/guild.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Role.h"

static constexpr int hall = 8;  // the building

Banquets::Banquets() {
    enum Tab { tables = 1, log };
    on(GC_BUILDING_DINNER_LISTS, [this](auto& lists) {
        dinnerlists = lists.dinners;
        emit(g_signal_BuildingDinnerLists, tables);
    });
    on(GC_BUILDING_REMOVE_DINNER, [this](auto& removed) {
        removeBy(dinnerlists, &GCBuildingDinnerListsMessage::Dinners::deskId, removed.deskId);
        emit(g_signal_BuildingDinnerLists, tables);
    });
    on(GC_BUILDING_DINNER_LOG, [this](auto& news) {
        logs = news.logs;
        emit(g_signal_BuildingDinnerLogs, log);
    });
    on(GC_BUILDING_DINNER_DETAIL_INFO, [this](auto& news) { hear(news.detailDinners); });
    on(GC_BUILDING_OPEN_DINNER_PANEL, [] { refreshDots(); });
    on(GC_BUILDING_EXCHANGE_DINNER_OPEN, [this](auto& change) {
        const auto& [deskId, isOpen, extraInfo] = change.detailDinners;
        if (deskId == dinnerdetailinfo.deskId) dinnerdetailinfo.open = isOpen;
        emit(g_signal_BuildingDinnerHouseOpenState);
    });

    const auto tellInvitations = [] {
        emit(g_signal_Invitation_List);
        emit(g_signale_InitTopBtns);
        refreshDots();
    };
    on(GC_ADD_BUILDING_INVITATION, [=, this](auto& invitation) {
        buildinvitations.push_back(invitation);
        tellInvitations();
    });
    on(GC_REMOVE_DINNER_INVITATION, [=, this](auto& removed) {
        removeBy(buildinvitations, &GCAddBuildingInvitationMessage::deskId, removed.deskId);
        tellInvitations();
    });
    on(GC_GUILD_MEMBER_PANEL, [] { emit(g_signal_open_friend_req_panel); });
    on(GC_BUILDING_DINNER_BONUS, [this](auto& bonus) { showBonus(bonus); });
}

void Banquets::clear() {
    Store::clear();
    waiting.stop();
}

void Banquets::refreshDots() {
    emit(g_signal_alliancecityext_reddot, hall);
    refreshWarn(kHomeFuncWarnType::kAlliance);
}

// The table

// The panel ends the banquet when it closes, so it must not go down with a fight.
void Banquets::showBonus(const GCBuildingDinnerBonusMessage& bonus) {
    inTurn([this, bonus] { open(A_buildBanquetGet{bonus}); });
}

std::vector<bool> Banquets::posInt32ToBufTable(int seats) {
    std::vector<bool> taken;
    for (int seat = 0; seat < 8; ++seat) taken.push_back(seats >> seat & 1);
    return taken;
}

void Banquets::hear(const DinnerDetail& table) {
    isTableKnown = true;
    auto& shown = dinnerdetailinfo;
    shown = {table.deskId, table.dinnerType, table.open, 0, {}, table.addBonusPres, table.maxCount};
    const auto taken = posInt32ToBufTable(table.guestPostion);
    auto guest = table.guests.begin();
    for (size_t seat = 0; seat < taken.size() && guest != table.guests.end(); ++seat)
        if (taken[seat]) shown.guests[static_cast<int>(seat) + 1] = *guest++;

    startTime = Profile_Role::getClientTimeStamp() + std::max(table.leftTime, 0);
    waiting.every(1, [this] {
        if (!isTimeDown()) return;
        waiting.stop();
        refreshDots();
    });
    const bool isFree = !l_command->isOpen({"BattleView", "A_buildBanqueJoin"});
    if (!isdinnerHouseMaster && isFree && std::exchange(wantsTable, false)) open("A_buildBanqueJoin");
    refreshDots();
    emit(g_signal_BuildingDinner_DetailInfo);
}

DinnerTable Banquets::getMsgBuildingDinnerDetailInfo() const {
    DinnerTable table = dinnerdetailinfo;
    table.leftTime = static_cast<int>(std::max<int64_t>(startTime - Profile_Role::getClientTimeStamp(), 0));
    return table;
}

bool Banquets::getIsJoinDinner() const {
    return std::ranges::any_of(dinnerdetailinfo.guests,
                               [](const auto& seat) { return seat.second.charId == l_profile->role->getRoleUUID(); });
}

bool Banquets::checkIsJoinDinner() const {
    if (getIsJoinDinner()) alert("Profile_AllianceCityExt2");
    return getIsJoinDinner();
}

int Banquets::getAddDinnerBonus() const {
    const auto& parts = dinnerdetailinfo.addBonusPres;
    return std::accumulate(parts.begin(), parts.end(), 0);
}

bool Banquets::isTimeDown() const { return dinnerdetailinfo.deskId && startTime <= Profile_Role::getClientTimeStamp(); }

void Banquets::resetBuildingDinnerDetailInfo() {
    dinnerdetailinfo = {};
    clickDinnerpos = 0;
    isdinnerHouseMaster = true;
    waiting.stop();
    close("A_buildBanqueJoin");
    emit(g_signal_BuildingDinner_DetailInfo);
    refreshDots();
}

// To give a banquet, or to go to one

static int64_t levelRowOfHall() { return BuildingCityExtFunc::getRowDataById(hall, l_profile->alliancecityext->getLevel(hall)); }

static const auto& levels = allianceCity_GuildCityCampBuildingInfoTemplateVO;

int Banquets::leftToGive() {
    return static_cast<int>(levels.getHasDinnerCount(levelRowOfHall())) -
           l_profile->alliancecityext->getBuildNumberValue().openedDinnerCount;
}

int Banquets::leftToJoin() {
    return static_cast<int>(levels.getJoinDinnerCount(levelRowOfHall())) -
           l_profile->alliancecityext->getBuildNumberValue().joinedDinnerCount;
}

std::string Banquets::nameOf(int kind) { return l_lang->getText(kind == 1 ? "A_buildInfoCell1Logic0" : "A_buildInfoCell1Logic1"); }

void Banquets::setBanquetLevel(int8_t kind) {
    if (checkIsJoinDinner()) return;
    if (leftToGive() < 1) return alert("Profile_AllianceCityExt4");
    dinnerType = kind;
    if (!canPay(banquetCosts(kind))) return;
    open(Globalyesorno{.dis = l_lang->getText("A_buildBanquetLogic9", {nameOf(kind)}), .callback = [this, kind] {
                           payNow(banquetCosts(kind), GC_BUILDING_DINNER_DETAIL_INFO, [this] { buildingOpenDinner(); });
                       }});
}

void Banquets::buildingOpenDinner() {
    send(CG_BUILDING_OPEN_DINNER{dinnerType, static_cast<int64_t>(levels.getDinnerPersonCount(levelRowOfHall()))});
}

void Banquets::openDinnerPanel() {
    if (!isTableKnown) dinnerdetailinfo = {};
    send(CG_BUILDING_OPEN_DINNER_PANEL{});
}

bool Banquets::iscanjoinbanquet() {
    const bool can = leftToJoin() > 0;
    if (!can) alert("Profile_AllianceCityExt3");
    return can;
}

void Banquets::buildCheckDinner(int deskId) {
    wantsTable = true;
    send(CG_BUILDING_CHECK_DINNER{deskId});
}

void Banquets::buildJoinDinner(int seat) {
    const auto* host = findIn(dinnerdetailinfo.guests, 1);
    const auto& parts = dinnerdetailinfo.addBonusPres;
    if (host) send(CG_BUILDING_JOIN_DINNER{dinnerdetailinfo.deskId, host->charId, seat - 1, {parts.begin(), parts.end()}});
}

// Invitations

void Banquets::responseDinnerInvite(int deskId, bool accept) {
    wantsTable = wantsTable || accept;
    send(CG_RESPONSE_DINNER_INVITE{deskId, accept});
}

void Banquets::requestFriendList() {
    send(CG_OPEN_FRIEND_LIST{});
    send(CG_GUILD_MEMBER_PANEL{});
}

std::vector<RoleBrief> Banquets::getFriendOnlineAlliance() {
    std::map<int64_t, RoleBrief> people;
    for (const auto& one : l_profile->friend_->getFriendList())
        people[one.charId] = {one.charId, one.name,     one.vipLevel,  one.icon,  one.quality,
                              one.level,  one.firstAtk, one.guildName, one.title, one.offlineTimestampSeconds};
    for (const auto& member : l_profile->alliance->getGuildMemberList())
        for (const auto& one : member.characters) people[one.charId] = one;
    people.erase(l_profile->role->getRoleUUID());
    std::vector<RoleBrief> list;
    for (const auto& [id, one] : people) list.push_back(one);
    return list;
}

// Red dots

bool Banquets::openedAndjoinedDinnerCount() {
    return l_profile->role->getLevel() >= levelForBanquets && l_profile->alliancecityext->getMsgBuildingPanelByBuildId(hall).id &&
           (leftToGive() > 0 || leftToJoin() > 0);
}

bool Banquets::canOpenDinner() const {
    const auto seats = static_cast<size_t>(levels.getDinnerPersonCount(levelRowOfHall()));
    return getIsJoinDinner() && (dinnerdetailinfo.guests.size() >= seats || isTimeDown());
}
