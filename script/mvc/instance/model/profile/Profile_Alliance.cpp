#include "profile/Profile_Alliance.h"

#include <algorithm>
#include <functional>
#include <tuple>
#include <utility>

#include "Alliance.tables.h"
#include "AllianceSearchView.ui.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/allianceRaid/model/RaidHours.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kGuildNoticeType.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "network/blacksmith.h"
#include "network/guildActivity.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Role.h"

static int64_t charIdOf(const GuildMemberEntry& member) { return member.characters[0].charId; }

static auto orderOf(const GuildMemberEntry& member) {
    const RoleBrief& character = member.characters[0];
    return std::tuple(member.privilege, character.firstAtk, character.level);
}

Profile_Alliance::Profile_Alliance() {
    lights(kHomeFuncWarnType::kAlliance, [this] { return isPalyerJoinAlliance() && hasNews(); });
    // Looking for a guild
    on(GC_REQUEST_GUILD_LIST, [this](auto& page) { hear(page); });
    on(GC_SEARCH_GUILD_RESULT, [](auto& result) {
        if (l_command->isOpen({"AllianceListView"})) open(AllianceSearchView{result.guilds});
    });
    on(GC_APPLY_GUILD_LIST, [this](auto& applications) { tAppliedGuildIds = applications.guildId; });
    on(GC_APPLY_GUILD_SUCC, [this](auto& application) {
        tAppliedGuildIds.push_back(application.guildId);
        emit(g_signal_applyStateChange, application.guildId);
    });
    on(GC_CANCEL_APPLY_GUILD_SUCC, [this](auto& application) {
        std::erase(tAppliedGuildIds, application.guildId);
        emit(g_signal_applyStateChange, application.guildId);
    });

    // Having one, and having none any more
    on(GC_CREATE_GUILD_SUCC, [] { enterHall(); });
    on({GC_DISMISS_GUILD_SUCC, GC_QUIT_GUILD_SUCC}, [this] { endMembership(); });
    on(GC_GUILD_DETAIL_PANEL, [this](auto& panel) {
        pGuildInfo = panel.guild;
        kPrivilege = panel.privilege;
        emit(g_signal_guildDetailInfo, pGuildInfo);
        if (l_command->isOpen({"AllianceListView"})) enterHall();  // somebody has accepted the player while he was looking
    });
    on(GC_ANNOUNCE_CHANGE, [this](auto& change) {
        const bool isOuter = change.announceType == kGuildNoticeType::kOuterNotice;
        (isOuter ? pGuildInfo.outNotice : pGuildInfo.innerNotice) = change.content;
        emit(g_signal_announceChange, change);
    });
    on(GC_UPDATE_GUILD_ACT, [this](auto& act) {
        currSelfAct = act.currSelfAct;
        guildAct = act.guildAct;
    });
    on(GC_VISIT, [] { alert("Profile_Alliance0"); });

    // Members and applicants
    on(GC_GUILD_MEMBER_PANEL, [this](auto& panel) {
        tMemberList = panel.guildMembers;
        std::erase_if(tMemberList, [](const auto& member) { return member.characters.empty(); });
        std::ranges::stable_sort(tMemberList, std::greater(), orderOf);
        tellMembers();
    });
    on(GC_KICK_GUILD_MEMBER_SUCC, [this](auto& gone) {
        if (gone.charId == l_profile->role->getRoleUUID()) return endMembership();
        removeBy(tMemberList, charIdOf, gone.charId);
        tellMembers();
    });
    on(GC_GUILD_PRIVILGE_CHANGE, [this](auto& change) {
        if (change.charId == l_profile->role->getRoleUUID()) kPrivilege = change.privilege;
        send(CG_GUILD_MEMBER_PANEL{});
        send(CG_GUILD_DETAIL_PANEL{});  // it names the chairman
    });
    on(GC_GUILD_APPLY_PANEL, [this](auto& panel) {
        tApplyChars = panel.applyChars;
        emit(g_signal_applyChars, tApplyChars);
    });
    on(GC_PROCESS_GUILD_APPLY_SUCC, [this](auto& done) {
        removeApplicantsById(done.charId);
        send(CG_GUILD_DETAIL_PANEL{});
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });

    // News, prayers and the smithy
    on(GC_GUILD_NOTICE_PANEL, [](auto& panel) { emit(g_signal_guildNotice, panel); });
    on(GC_GUILD_PRAY_PANEL, [](auto& panel) { emit(g_signal_guildPrayInfo, panel); });
    on(GC_GUILD_PRAY_SUCCESS, [](auto& prayer) {
        emit(g_signal_guildPraySucc, prayer);
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });
    on(GC_GET_GUILD_PRAY_BONUS_SUCC, [](auto& bonus) {
        emit(g_signal_guildPrayBonusSucc, bonus.index);
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });
    on(GC_BLACKSMITH_SEARCH, [this] { setRedP(); });
}

void Profile_Alliance::enterHall() {
    for (const char* module : {"AllianceSearchView", "AllianceCreateView", "AllianceListView"}) close(module);
    open("AllianceMainView");
}

void Profile_Alliance::endMembership() {
    clear();
    inTurn([] { l_command->showGameMain(); });
}

// The server sends the directory in pages. Who opens it twice sets off two rows of them, of which each page counts once.
void Profile_Alliance::hear(const GCRequestGuildListMessage& page) {
    if (page.pageIndex == 0) {
        tGuilds.clear();
        nextPage = 0;
    }
    if (page.pageIndex != nextPage) return;
    ++nextPage;
    tGuilds.insert(tGuilds.end(), page.guilds.begin(), page.guilds.end());
    if (nextPage < page.pageTotal) return send(CG_REQUEST_GUILD_LIST{nextPage});
    emit(g_signal_queryguildList, GuildDirectory{std::exchange(tGuilds, {}), json2tableOrNull(page.extraInfo)["next"].toInt()});
}

bool Profile_Alliance::isPalyerJoinAlliance() {
    const auto& id = l_profile->role->getGuildId();
    return !id.empty() && id != "0";
}

void Profile_Alliance::applyOrWithdraw(int64_t guildId) const {
    if (isApplied(guildId)) return send(CG_CANCEL_APPLY_GUILD{guildId});
    send(CG_APPLY_GUILD{guildId});
}

bool Profile_Alliance::isApplied(int64_t guildId) const { return std::ranges::count(tAppliedGuildIds, guildId) > 0; }

int Profile_Alliance::getMaxGuildMemberByLevel(int level) { return static_cast<int>(alliance_GuildLevelTemplateVO.getMemberCount(level)); }

int Profile_Alliance::getSacrificeGitBoxId(int boxIndex, int guildLevel) {
    return static_cast<int>(alliance_GuildLevelTemplateVO.getPrayPeriodsDrop(guildLevel, boxIndex));
}

// Members

void Profile_Alliance::tellMembers() {
    pGuildInfo.memberCount = static_cast<int>(tMemberList.size());
    emit(g_signal_updateMemberList);
}

bool Profile_Alliance::isGuildLeader() const { return kPrivilege == kGuildPrivilege::kChairman; }

std::optional<int> Profile_Alliance::getkPrivilegeByCharacterId(int64_t charId) const {
    const auto* member = findBy(tMemberList, charIdOf, charId);
    return member ? std::optional(member->privilege) : std::nullopt;
}

bool Profile_Alliance::isAbove(int64_t charId) const {
    const auto office = getkPrivilegeByCharacterId(charId);
    if (!office || charId == l_profile->role->getRoleUUID()) return false;
    if (isGuildLeader()) return true;
    return kPrivilege == kGuildPrivilege::kViceChairman && *office != kGuildPrivilege::kViceChairman &&
           *office != kGuildPrivilege::kChairman;
}

int Profile_Alliance::getViceChairmanNum() const {
    return static_cast<int>(std::ranges::count(tMemberList, kGuildPrivilege::kViceChairman, &GuildMemberEntry::privilege));
}

std::string Profile_Alliance::getOfflineTimeStr(int offlineTimestampSeconds) {
    return Profile_Friend::getOfflineTimeStr(offlineTimestampSeconds);
}

void Profile_Alliance::clearApplyChars() {
    tApplyChars.clear();
    emit(g_signal_updateApplyChars, tApplyChars);
}

void Profile_Alliance::removeApplicantsById(int64_t charId) {
    removeBy(tApplyChars, &RoleBrief::charId, charId);
    emit(g_signal_updateApplyChars, tApplyChars);
}

// Red dots

bool Profile_Alliance::isLit(int redPoint) { return l_profile->common->getGuildReadPoint().contains(redPoint); }

bool Profile_Alliance::isCanGetRedPacketBonus() {
    return isLit(6) && l_profile->character->getDailyDataInfoByType(DailyCounter::RED_PACKET_DRAW_COUNT).curCount > 0;
}

static bool isWarOpen() { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::GUILD_WAR); }

bool Profile_Alliance::isCanGuildWarBattleRedWarn() {
    return isWarOpen() && (isLit(8) || l_profile->allianceBattle->guildWarSelfInfo.attackTimes > 0);
}

bool Profile_Alliance::isShowGuildWarQuestRedWarn() { return isWarOpen() && isLit(9); }
bool Profile_Alliance::isCanGetAllianceSacrifice() { return l_profile->character->getGuildPrayState() == 0; }
bool Profile_Alliance::isCanBattleAllianceRaid() const {
    const int needed = l_profile->common->numberConstantValue(kConstantsNumberType::GUILD_RAID_OPEN_LEVEL);
    return l_profile->role->getGuildRaidChagCnt() > 0 && pGuildInfo.level >= needed && RaidHours::isOpen();
}

bool Profile_Alliance::hasNews() const {
    return isHaveApplyers() || isCanGetAllianceSacrifice() || isCanGetAllianceSacrificeGift() || isCanGetAllianceBonus() ||
           isCanGetAllianceRaidBonus() || isCanBattleAllianceRaid() || isShowGuildLimitShopWarn() || isCanGetRedPacketBonus() ||
           isCanGetRedPacketAchievement() || checkGuildActWarn();
}

bool Profile_Alliance::checkGuildActWarn() {
    const auto isReached = [](int type) {
        return std::ranges::count(l_profile->dailyTask->getQuestByType(type), Profile_DailyTask::reached, &QuestState::status) > 0;
    };
    return isReached(Profile_DailyTask::alliacne_bonus) || isReached(Profile_DailyTask::alliance_daily);
}
