/*
 * Keeps what the server tells about the expedition team, its invitations, its ranking and the run
 * through the rooms, and passes changes on to screens by signals. The constructor subscribes to
 * the messages: those about the team and invitations go through the hear() overloads, those about
 * the run land straight in run. Moves, room states and the result are recorded only after a screen
 * has called setNeedClearBattleMsg(false), and clearBattleInfo() starts the run afresh.
 */
#include "profile/Profile_ZZJZGrp.h"

#include "BS_9zBoss_MianView.ui.h"
#include "Generalbook.tables.h"
#include "Globalbuycishu.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"

static constexpr int ranking = 3;  // the server's number, as others have theirs

Profile_ZZJZGrp::Profile_ZZJZGrp() {
    on(GC_TEAM_INFO, [this](auto& info) { hear(info); });
    on(GC_CROSS_TEAM_UPDATE_BONUS_ADD, [this](auto& change) {
        if (hear(change)) emit(g_signal_UPDATE_TEAM_BONUS_ADD_ZhengZhan);
    });
    on(GC_UPDATE_POSITION_READY, [this](auto& change) { hear(change); });
    on(GC_CROSS_TEAM_INVITATION, [this](auto& list) {
        if (hear(list)) emit(g_signal_UPTATE_INVITATION_LIST_ZhengZhan);
    });
    on(GC_ADD_INVITATION, [this](auto& added) {
        if (!hear(added)) return;
        invitationsChanged();
        refreshWarn(kHomeFuncWarnType::kBattle);
        emit(g_signal_FLASH_INVIT_MAIL_LIST);
    });
    on(GC_REMOVE_INVITATION, [this](auto& removed) {
        if (hear(removed)) invitationsChanged();
    });
    on(GC_REMOVE_TEAMER, [this](auto& removed) {
        if (removed.teamType == teamType) hasTeam = false;
    });
    on(GC_CROSS_GROUP_RANK_LIST, [this](auto& list) {
        // Rankings are told apart by this number alone: Profile_World asks for its own with 4
        // through the same kind of request. Without the test another list could replace rank.
        if (list.rankType != ranking) return;
        rank = list;
        emit(g_signal_SET_CROSS_TEAM_UI_ZZJZ_ZhengZhan);
    });
    on(GC_ZHENG_ZHAN_MAP_INFO, [this](auto& map) { run.room = map; });
    on(GC_ZHENG_ZHAN_MOVE, [this](auto& move) {
        if (!forgetsRun && move.roleId != l_profile->role->getRoleUUID()) run.moves.push_back(move.endRoomId);
    });
    on(GC_ZHENG_ZHAN_ROOM_STATUS, [this](auto& change) {
        if (forgetsRun) return;
        // Status 1 goes to the rooms and 2 to the boxes; a change with another status is dropped.
        if (change.status == 1) run.roomStates.push_back(change);
        if (change.status == 2) run.boxStates.push_back(change);
    });
    on(GC_CHECK_POINT_ZHENG_ZHAN_PANEL, [this](auto& panel) {
        // While no screen wants the run, its result wipes what was kept of it, the map included;
        // otherwise the result stays until clearBattleInfo().
        if (forgetsRun)
            clearBattleInfo();
        else
            run.result = panel;
    });
    on(GC_ATTACK_ZHENG_ZHAN_BOSS, [](auto& result) { open(BS_9zBoss_MianView{result}); });
    on(g_signal_ZHENG_ZHAN_SCORCE_ZhengZhan, [] { l_profile->commonshop->flashShopDataByType(kShopType::kZhengZhanJiuZhouShop); });
}

void Profile_ZZJZGrp::invitationsChanged() {
    emit(g_signal_UPTATE_INVITATION_LIST_ZhengZhan);
    emit(g_signal_UPTATE_INVITATION_LIST_WARING_ZhengZhan);
}

// The team

void Profile_ZZJZGrp::hear(const GCTeamInfoMessage& info) {
    if (info.teamType != teamType) return;
    setTeam(info.team);
    // Under std::greater true sorts before false, so the captain comes first, as member 1; a
    // stable sort keeps the server's order otherwise.
    std::ranges::stable_sort(teamers, std::greater(), &CrossTeamer::captain);
    newTeam = !isTeamFull();
    for (const auto& teamer : teamers)
        if (teamer.name != l_profile->role->getName()) teammate = teamer.name;
    // Counted anew with each message about this team: 2 for a pair, and setSelfStatus(false) then
    // makes it 1.
    run.survivors = static_cast<int>(teamers.size());
    canCreate = true;
    emit(g_signal_UPDATE_ZZJZ_SHOW_ZhengZhan);
}

void Profile_ZZJZGrp::creteTeam(int raidId) {
    templateId = raidId;
    create(raidId);
}

void Profile_ZZJZGrp::leftTeam() {
    leave();
    emit(g_signal_LEAVEL_TEAM_JIUZHOUZHENGZHAN_ZhengZhan);
}

std::vector<CrossHeroInfo> Profile_ZZJZGrp::getTeammateInfoById(int member) const {
    const auto* teamer = getPlayerInforFromId(member);
    return teamer ? teamer->heroInfos : std::vector<CrossHeroInfo>();
}

void Profile_ZZJZGrp::clearTeamMsg() {
    teamers.clear();
    bonusAddPre = 0;
    detailBonusAddPres.clear();
    hasTeam = false;
    teammate.clear();
    levelParam = 0;
}

// all_of also holds for an empty list, and for a captain who is ready but alone, so the team must
// be full first.
bool Profile_ZZJZGrp::getIsAllReady() const { return isTeamFull() && std::ranges::all_of(teamers, &CrossTeamer::ready); }

// Nothing answers, so nobody has to wait.
void Profile_ZZJZGrp::operateReady() {
    startReady();
    l_loadingView->removeLoading();
    emit(g_signal_UPDATE_READY_BUTTON_STATES_ZhengZhan);
}

void Profile_ZZJZGrp::setIsMotionReady(bool isReady) {
    motionReady = isReady;
    if (isReady) operateReady();
}

std::vector<TeamInvitation> Profile_ZZJZGrp::getFriendMailList() const {
    // The new ones are read backwards to put the latest in front: new A, B and listed C, D give B,
    // A, C, D.
    std::vector<TeamInvitation> invitations(newInvitations.rbegin(), newInvitations.rend());
    invitations.insert(invitations.end(), listedInvitations.begin(), listedInvitations.end());
    return invitations;
}

// What the player has earned

int Profile_ZZJZGrp::getBonusCount() { return l_profile->role->getHeroBonusCountZhengZhan(); }
int Profile_ZZJZGrp::getJiuZhouIntegral() { return l_profile->role->getJiuZhouIntegral(); }

int Profile_ZZJZGrp::getJiuZhouTeampId() {
    const int title = l_profile->role->getJiuZhouTeampId();
    return title == 0 ? static_cast<int>(getRankHonorList().back()) : title;  // without one, the lowest
}

void Profile_ZZJZGrp::GBRBuyBonusTimes() const { offerBonusTimes(GBRBuyTimes::module, DailyCounter::GBR_BONUS_BUY_TIMES); }

std::vector<int64_t> Profile_ZZJZGrp::getRankBonuseList() { return generalbook_ZhengZhanRankBonusTemplateVO.getKeyList(); }
std::vector<int64_t> Profile_ZZJZGrp::getRankHonorList() { return generalbook_ZhengZhanTitleTemplateVO.getKeyList(); }

// The run

void Profile_ZZJZGrp::setSelfStatus(std::optional<bool> lives) {
    // An empty optional doesn't equal false, so resetting the status costs no survivor. Each call
    // with false takes one off, so a fall must be told once.
    if (lives == false) --run.survivors;
    run.selfStatus = lives;
}

void Profile_ZZJZGrp::clearBattleInfo() {
    // survivors goes back to 1 until the next team message counts again; forgetsRun lies outside
    // run and keeps its value.
    run = {};
    newTeam = true;
}
