#pragma once

#include <map>

#include "network/guild.h"
#include "network/guildWar.h"
#include "profile/Store.h"

namespace ui {
class Widget;
}

inline constexpr Signal<> g_signal_GUILD_WAR_ASSIGN_CHANGE{"GUILD_WAR_ASSIGN_CHANGE"};  // the player has chosen another guard

struct AllianceBattleState {
    using Gate = GCViewGuildWarDetailMessage::Walls;
    using OverviewGuild = GCGuildWarOverviewMessage::Guilds;
    using Quest = GCGuildWarQuestListMessage::GuildQuest;

    GCGuildWarActStatusMessage guildWarStatusInfo;
    bool isStatusKnown = false;
    GuildWarMemberInfo guildWarSelfInfo;
    std::map<int64_t, std::vector<Gate>> guildWarGuildDetail;  // by guild
    std::vector<GuildWarGuildInfo> guildWarGuilds;             // enemies first, the stronger one before the other
    std::vector<OverviewGuild> guildWarOverViewGuilds;
    std::vector<GuildWarMemberInfo> guildWarMemberRecords;  // the best first
    std::vector<Quest> guildWarQuest;                       // rewards that wait go first, those that are taken last

    // What the screens have chosen: guards for a gate, and whom the player has attacked
    struct GuardChoice {
        std::vector<int64_t> defIds;
        int maxGuardsNum = 0;
    };
    GuardChoice defInfo;
    RoleBrief curFightRole;
};

// The guild war. Guilds sign up, post guards on their four gates, and attack the gates of two other guilds.
class Profile_AllianceBattle : public Store<AllianceBattleState> {
public:
    Profile_AllianceBattle();

    static constexpr int NEED_ROLE_LEVEL = 50;  // of those who fight
    enum kAllianceBattleState { kClosed, kApply, kReady, kBattle };
    enum kGuildStatus { kUnApply, kApplyed, kRemove };
    enum kAllianceBattleCityGate { kLeft = 1, kRight, kFore, kInner };
    enum kGuildWarStatus { kIntact, kBroken };  // of a gate
    enum kGuildBattleStatus { kAlive, kFall };  // of a guild

    using AllianceBattleState::guildWarStatusInfo, AllianceBattleState::guildWarSelfInfo, AllianceBattleState::guildWarGuildDetail,
        AllianceBattleState::guildWarGuilds, AllianceBattleState::guildWarOverViewGuilds, AllianceBattleState::guildWarMemberRecords,
        AllianceBattleState::guildWarQuest, AllianceBattleState::defInfo, AllianceBattleState::curFightRole;

    int getAlliaceBattleState() const { return guildWarStatusInfo.actStatus; }
    bool allianceBattleWarn() const;  // the guild can still sign up
    bool hasNews() const;             // the same, or the player can attack or take a reward
    static std::vector<GuildMemberEntry> getCanFightMemberList();
    static void showHelpInfo();
    static void buyBattleCount(ui::Widget* button = nullptr);  // lets the player buy more attacks; the button rests for 3 s
    static int getBuyAllianceWarConstNum(int count);           // what so many more cost
    static int purchaseActionPointCost(int purchase);          // what the first, the second and so on of a day costs

    // The guild is the player's own unless another is given.
    const GuildWarGuildInfo* getGuildInfoById(int64_t guildId = 0) const;  // null: isn't in the war
    Gate getGateInfoByType(int gate, int64_t guildId = 0) const;           // has only its name while nothing is known
    static int getGuildWallMaxDefValue(int gate);
    static int getGuildWallMaxNumberOfGuards(int gate);

private:
    void hear(const GCGuildWarActStatusMessage& status);
    void hear(const GCViewGuildWarDetailMessage& detail);
    void hear(const GCGuildWarGuildsMessage& list);
    void hear(const GCGuildWarQuestListMessage& quests);
};
