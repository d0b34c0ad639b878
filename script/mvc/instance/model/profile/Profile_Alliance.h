#pragma once

#include <optional>

#include "network/guild.h"
#include "profile/Store.h"

struct AllianceState {
    std::vector<GuildBrief> tGuilds;  // the directory, as far as it has come
    int nextPage = 0;                 // of the directory
    std::vector<int64_t> tAppliedGuildIds;

    GuildPanelInfo pGuildInfo;
    int kPrivilege = 0;
    std::vector<GuildMemberEntry> tMemberList;
    std::vector<RoleBrief> tApplyChars;
    int currSelfAct = 0, guildAct = 0;
};

inline constexpr Signal<int64_t> g_signal_applyStateChange{19002};  // the guild's id
inline constexpr Signal<GCAnnounceChangeMessage> g_signal_announceChange{19003};
inline constexpr Signal<std::vector<RoleBrief>> g_signal_applyChars{19004};
inline constexpr Signal<std::vector<RoleBrief>> g_signal_updateApplyChars{19005};
inline constexpr Signal<> g_signal_updateMemberList{19006};
inline constexpr Signal<GCGuildNoticePanelMessage> g_signal_guildNotice{19007};
inline constexpr Signal<GCGuildPrayPanelMessage> g_signal_guildPrayInfo{19008};
inline constexpr Signal<GCGuildPraySuccessMessage> g_signal_guildPraySucc{19009};
inline constexpr Signal<GuildPanelInfo> g_signal_guildDetailInfo{19010};
inline constexpr Signal<int> g_signal_guildPrayBonusSucc{19011};  // the box

// The player's guild and, while he looks for one, the directory of all. Who has no guild has an empty one.
class Profile_Alliance : public Store<AllianceState> {
public:
    Profile_Alliance();

    static bool isPalyerJoinAlliance();     // the player has a guild
    bool isApplied(int64_t guildId) const;  // the player has asked to join it
    void applyOrWithdraw(int64_t guildId) const;
    static int getMaxGuildMemberByLevel(int level);
    static int getSacrificeGitBoxId(int boxIndex, int guildLevel);  // what is in one of the four boxes for prayers, from 0

    const GuildPanelInfo& getGuildInfo() const { return pGuildInfo; }
    const GuildPanelInfo& getGuildCityInfo() const { return pGuildInfo; }  // its cityLevel and curCityExp
    int getPersonalLive() const { return currSelfAct; }                    // how lively the player is, and the guild
    int getGuildAct() const { return guildAct; }

    // Members, the highest office first, then the strongest. Each entry has one character.
    const std::vector<GuildMemberEntry>& getGuildMemberList() const { return tMemberList; }
    int getkPrivilege() const { return kPrivilege; }  // the player's office, a kGuildPrivilege
    bool isGuildLeader() const;
    std::optional<int> getkPrivilegeByCharacterId(int64_t charId) const;  // nothing: isn't a member
    bool isAbove(int64_t charId) const;                                   // the player can decide about this member
    int getViceChairmanNum() const;
    static std::string getOfflineTimeStr(int offlineTimestampSeconds);

    // Who wants to join. g_signal_updateApplyChars brings those that are left.
    void clearApplyChars();
    void removeApplicantsById(int64_t charId);

    // Red dots
    static bool isHaveApplyers() { return isLit(1); }
    static bool isCanGetAllianceSacrificeGift() { return isLit(2); }
    static bool isCanGetAllianceBonus() { return isLit(3); }
    static bool isCanGetAllianceRaidBonus() { return isLit(4); }
    bool isShowGuildLimitShopWarn() const { return !HAS_CHECK_ALLIANCE_LIMITWarn && isLit(5); }
    static bool isCanGetRedPacketBonus();
    static bool isCanGetRedPacketAchievement() { return isLit(7); }
    static bool isCanGuildWarBattleRedWarn();
    static bool isShowGuildWarQuestRedWarn();
    static bool isCanGetAllianceSacrifice();             // the player hasn't prayed today
    bool isCanBattleAllianceRaid() const;                // now
    static bool checkGuildActWarn();                     // a quest for the guild is done
    bool getRedP() const { return !hasSearchedSmithy; }  // the player hasn't looked for a smithy yet
    void setRedP() { hasSearchedSmithy = true; }
    bool hasNews() const;  // any of them but the smithy's and those of the war, which its own store knows

    // What the player has looked at stays known until the client ends.
    bool HAS_CHECK_ALLIANCE_LIMITWarn = false;

private:
    static bool isLit(int redPoint);
    void hear(const GCRequestGuildListMessage& page);
    void tellMembers();
    static void enterHall();
    void endMembership();

    bool hasSearchedSmithy = false;
};

// The whole directory.
struct GuildDirectory {
    std::vector<GuildBrief> guilds;
    int64_t nextTime;  // when the player may join a guild again; 0: now
};
inline constexpr Signal<GuildDirectory> g_signal_queryguildList{19001};
