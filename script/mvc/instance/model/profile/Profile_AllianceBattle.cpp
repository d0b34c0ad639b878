#include "profile/Profile_AllianceBattle.h"

#include <algorithm>
#include <climits>
#include <functional>
#include <tuple>
#include <utility>

#include "Alliancewar.tables.h"
#include "GlobalHelp.ui.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/language/Lang.h"
#include "engine/widget/Widget.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"
#include "profile/ScreenHelpers.h"

// What is new about guilds leaves them in their places, since screens show them by place.
template <class Guilds>
static void update(Guilds& guilds, const Guilds& news) {
    for (const auto& guild : news)
        if (auto* held = findBy(guilds, &Guilds::value_type::guildId, guild.guildId)) *held = guild;
}

Profile_AllianceBattle::Profile_AllianceBattle() {
    lights(kHomeFuncWarnType::kAlliance, [this] { return hasNews(); });
    on(GC_GUILD_WAR_ACT_STATUS, [this](auto& status) { hear(status); });
    on(GC_GUILD_WAR_SELF_INFO, [this](auto& info) { guildWarSelfInfo = info.selfInfo; });
    on(GC_GUILD_WAR_ADD_TIME, [this] {
        int& times = guildWarSelfInfo.attackTimes;
        if (guildWarSelfInfo.character.charId && times < INT_MAX) ++times;
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });
    on(GC_VIEW_GUILD_WAR_DETAIL, [this](auto& detail) { hear(detail); });
    on(GC_GUILD_WAR_GUILDS, [this](auto& list) { hear(list); });
    on(GC_GUILD_WAR_OVERVIEW, [this](auto& list) {
        if (guildWarOverViewGuilds.empty())
            guildWarOverViewGuilds = list.guilds;
        else
            update(guildWarOverViewGuilds, list.guilds);
    });
    on(GC_GUILD_WAR_MEMBER_RECORD, [this](auto& records) {
        guildWarMemberRecords = records.members;
        std::ranges::stable_sort(guildWarMemberRecords, std::greater(), &GuildWarMemberInfo::totalScore);
    });
    on(GC_GUILD_WAR_QUEST_LIST, [this](auto& quests) { hear(quests); });
}

static void closeScreens() {
    bool wasOpen = false;
    for (const auto& module : l_command->getAllModule()) {
        if (module.find("AllianceBattle") == std::string::npos) continue;
        l_command->destoryModule(module);
        wasOpen = true;
    }
    if (wasOpen) inTurn([] { l_command->createModule("AllianceMainView"); });
}

void Profile_AllianceBattle::hear(const GCGuildWarActStatusMessage& status) {
    const bool isFirst = !std::exchange(isStatusKnown, true);
    const bool isNext = std::exchange(guildWarStatusInfo, status).actStatus != status.actStatus;
    if (isFirst || isNext) closeScreens();
    if (isFirst || !isNext) return;
    // The next battle may be against others.
    guildWarGuilds.clear();
    guildWarOverViewGuilds.clear();
    guildWarGuildDetail.clear();
}

bool Profile_AllianceBattle::allianceBattleWarn() const {
    return guildWarStatusInfo.actStatus == kApply && guildWarStatusInfo.guildStatus != kApplyed;
}

bool Profile_AllianceBattle::hasNews() const {
    const int phase = guildWarStatusInfo.actStatus;
    const bool isFighting = phase == kBattle && guildWarStatusInfo.guildStatus == kApplyed;
    const bool canFight = isFighting && GuildWar::mayFight() && Profile_Alliance::isCanGuildWarBattleRedWarn();
    const bool canTakeReward = phase != kClosed && GuildWar::mayEnter() && Profile_Alliance::isShowGuildWarQuestRedWarn();
    return allianceBattleWarn() || canFight || canTakeReward;
}

std::vector<GuildMemberEntry> Profile_AllianceBattle::getCanFightMemberList() {
    std::vector<GuildMemberEntry> members;
    for (const auto& member : l_profile->alliance->getGuildMemberList())
        if (member.characters[0].level >= NEED_ROLE_LEVEL && CommonUtil::getDaysDistance(member.joinTimeSecond) > 0)
            members.push_back(member);
    return members;
}

void Profile_AllianceBattle::showHelpInfo() {
    auto lines = l_lang->getTexts("Profile_AllianceBattle", 4, 16);
    lines.push_back(l_lang->getText("Profile_AllianceBattle18"));
    open(GlobalHelp{lines});
}

static constexpr int purchases = DailyCounter::GUILD_WAR_CAN_BUY_ATTACK_TIMES;

int Profile_AllianceBattle::getBuyAllianceWarConstNum(int count) { return ScreenHelpers::getBuyNumValue(purchases, count); }
int Profile_AllianceBattle::purchaseActionPointCost(int purchase) { return Profile_Character::getBuyNextCost(purchases, purchase - 1); }

void Profile_AllianceBattle::buyBattleCount(ui::Widget* button) {
    const int left = l_profile->character->getDailyDataInfoByType(purchases).curCount;
    if (button && left > 0) {
        button->setTouchEnabled(false);
        button->after(3, [button] { button->setTouchEnabled(true); });
    }
    buyAttempts(left, getBuyAllianceWarConstNum, [](int count) { send(CG_BUY_GUILD_WAR_TIMES{count}); });
}

// Guilds and their gates

static int64_t orOwn(int64_t guildId) { return guildId ? guildId : l_profile->alliance->getGuildInfo().id; }

void Profile_AllianceBattle::hear(const GCGuildWarGuildsMessage& list) {
    if (!guildWarGuilds.empty()) return update(guildWarGuilds, list.guilds);
    guildWarGuilds = list.guilds;
    const auto order = [own = orOwn(0)](const auto& guild) { return std::pair(guild.guildId != own, guild.totalScore); };
    std::ranges::stable_sort(guildWarGuilds, std::greater(), order);
}

const GuildWarGuildInfo* Profile_AllianceBattle::getGuildInfoById(int64_t guildId) const {
    return findBy(guildWarGuilds, &GuildWarGuildInfo::guildId, orOwn(guildId));
}

void Profile_AllianceBattle::hear(const GCViewGuildWarDetailMessage& detail) {
    auto& gates = guildWarGuildDetail[detail.guildId] = detail.walls;
    for (Gate& gate : gates) {
        gate.maxDefPoints = getGuildWallMaxDefValue(gate.id);
        gate.maxGuardsNum = getGuildWallMaxNumberOfGuards(gate.id);
    }
}

static std::string nameOf(int gate) {
    const bool isGate = gate >= Profile_AllianceBattle::kLeft && gate <= Profile_AllianceBattle::kInner;
    return isGate ? l_lang->getText("Profile_AllianceBattle" + std::to_string(gate - 1)) : "";
}

Profile_AllianceBattle::Gate Profile_AllianceBattle::getGateInfoByType(int gate, int64_t guildId) const {
    const auto* known = findBy(valueOf(guildWarGuildDetail, orOwn(guildId)), &Gate::id, gate);
    Gate info = known ? *known : Gate();
    info.name = nameOf(gate);
    return info;
}

int Profile_AllianceBattle::getGuildWallMaxDefValue(int gate) {
    return static_cast<int>(alliancewar_GuildWarWallTemplateVO.getDefPoints(gate));
}

int Profile_AllianceBattle::getGuildWallMaxNumberOfGuards(int gate) {
    return static_cast<int>(alliancewar_GuildWarWallTemplateVO.getCount(gate));
}

// Quests

void Profile_AllianceBattle::hear(const GCGuildWarQuestListMessage& quests) {
    guildWarQuest = quests.guildQuest;
    for (Quest& quest : guildWarQuest) quest.isGet = std::ranges::count(quests.questGet, quest.id) > 0;
    std::ranges::sort(guildWarQuest, {}, [](const Quest& quest) {
        const bool isDone = quest.curValue >= alliancewar_GuildWarQuestTemplateVO.getQuestParam(quest.id);
        return std::tuple(quest.isGet, !isDone, quest.id);
    });
}
