#pragma once

#include "mvc/instance/model/cfg2profile/GameTable.h"
#include "network/foodWar.h"
#include "network/rankHall.h"
#include "profile/ScreenHelpers.h"
#include "profile/Store.h"

struct GuildGranaryState {
    using Guild = GCFoodWarGuildsMessage::Guilds;
    using GuildRank = GCFoodWarGuildRankListMessage::Guilds;

    GCFoodWarActStatusMessage phase;
    GCFoodWarSelfInfoMessage self;
    std::vector<Guild> guilds;
    FoodWarGuild guild;
    GCMyFoodWarMessage granary;
    RoleBriefWithServer attacked;
    bool beAttacked = false;  // and the player hasn't looked at the records yet

    std::vector<int> takenQuests;
    bool areQuestsKnown = false;
    std::vector<GeneralRankPlayerInfo> localRanks, crossRanks;
    std::vector<GuildRank> guildRanks;
};

inline constexpr Signal<> g_signal_GUILD_FOOD_SELF_INFO{"GUILD_FOOD_SELF_INFO"};
inline constexpr Signal<> g_signal_SHOW_FOOD_CROSS_RANK{"SHOW_FOOD_CROSS_RANK"};
inline constexpr Signal<> g_signal_SHOW_FOOD_GUILD_RANK{"SHOW_FOOD_GUILD_RANK"};
inline constexpr Signal<> g_signal_SHOW_FOOD_QUEST{"SHOW_FOOD_QUEST"};
inline constexpr Signal<> g_signal_SHOW_FOOD_RANK{"SHOW_FOOD_RANK"};
inline constexpr Signal<> g_signal_SHOW_FOOD_WAR_GUILD{"SHOW_FOOD_WAR_GUILD"};
inline constexpr Signal<> g_signal_SHOW_FOOD_WAR_GUILD_MEMBER{"SHOW_FOOD_WAR_GUILD_MEMBER"};
inline constexpr Signal<> g_signal_SHOW_MY_FOOD_LIST{"SHOW_MY_FOOD_LIST"};

// The food war, in which guilds rob each other's grain. Members attack those of other guilds, take revenge, and help each other
// against robbers.
class Profile_GuildGranary : public Store<GuildGranaryState>, public ScreenHelpers {
public:
    Profile_GuildGranary();

    static void stopTimer(int slot) { stopCdTime(slot); }
    static void yesOrNoToVip();  // there is nothing left to buy: offers to look at what VIPs may

    static bool isGuildFoodOpen();
    enum Status { closed, running, over };
    int getFoodWarStatus() const { return phase.status; }
    int getNextStatusTime() const { return phase.nextStatusTime; }
    static std::vector<std::string> getHelpText();

    // The player and his guild. g_signal_GUILD_FOOD_SELF_INFO tells that this has come.
    void openFoodWarPanel() { send(CG_OPEN_FOOD_WAR_PANEL{}); }
    int getSelfFood() const { return self.selfFood; }
    int getSelfRank() const { return self.selfRank; }
    int getGuildFood() const { return self.guildFood; }
    int getGuildRank() const { return self.guildRank; }
    int getAttackTimes() const { return self.attackTimes; }
    int getRevengeCount() const { return self.revengeCount; }
    int getHelpCount() const { return self.helpCount; }
    int getNextAttackTime() const { return self.nextGainAttackTime; }  // when there is one more attack
    void resetNextAttackTime(int seconds);
    static std::string showRankWord(int rank);               // "rank 5"
    static std::string showFoodWarRank(int food, int rank);  // "1200 (rank 5)", of what has come

    // Purchases, by their daily counter. getBuyNumValue tells the price.
    enum Purchase { attacks = 68, revenges, helps, callForHelp };
    static int getMaxNum(int purchase);  // how many the day still allows
    void buyFoodWarAddTime(int purchase, int count) { send(CG_BUY_FOOD_WAR_TIME{purchase, count}); }

    // Whom the player can rob: g_signal_SHOW_FOOD_WAR_GUILD, and the members of one guild: g_signal_SHOW_FOOD_WAR_GUILD_MEMBER
    void askGuildList() { send(CG_FOOD_WAR_GUILDS{}); }
    const std::vector<Guild>& getGuildList() const { return guilds; }
    void askFoodWarGuildMemberInfo(int64_t guildId) { send(CG_FOOD_WAR_GUILD_DETAIL{guildId}); }
    const FoodWarGuild& getGuild() const { return guild; }
    int64_t getGuildId() const { return guild.guildId; }
    const std::string& getGuildName() const { return guild.guildName; }
    int getGuildLevel() const { return guild.guildLevel; }
    int getGuildServerId() const { return guild.serverId; }
    int getTotalFood() const { return guild.totalFood; }
    const std::vector<FoodWarGuild::GuildMembers>& getGuildMemberList() const { return guild.guildMembers; }

    enum AttackType { attack, revenge, help };
    void foodWarAttack(int64_t guildId, int64_t memberId, AttackType type, int64_t helpId = 0) {
        send(CG_FOOD_WAR_ATTACK{guildId, memberId, type, helpId});
    }
    void setAttackCharacter(const RoleBriefWithServer& character) { attacked = character; }
    const RoleBriefWithServer& getAttackCharacter() const { return attacked; }
    const std::string& getAttackCharacterName() const { return attacked.name; }
    int getAttackCharacterQuality() const { return attacked.quality; }
    int64_t getAttackCHaracterUuid() const { return attacked.charId; }

    // The player's own granary, and who has robbed it: g_signal_SHOW_MY_FOOD_LIST
    void askMyFood() { send(CG_MY_FOOD_WAR{}); }
    const std::string& getFoodWarTag() const { return granary.tag; }  // the battle cry
    void setFoodWarTag(const std::string& content) { send(CG_SET_FOOD_WAR_TAG{content}); }
    const std::vector<GCMyFoodWarMessage::SelfRecords>& getSelfRecords() const { return granary.selfRecords; }
    const std::vector<GCMyFoodWarMessage::SharedRecords>& getSharedRecords() const { return granary.sharedRecords; }  // those of others
    void askFoodWarHelp(int64_t robber) { send(CG_FOOD_WAR_REQUEST_HELP{robber}); }
    void setBeAttackRecord(bool isNew) { beAttacked = isNew; }
    bool getBeAttackWarn() const { return beAttacked; }

    // Quests, by their keys: g_signal_SHOW_FOOD_QUEST. They, and the rewards of ranks, are read from the tables when asked for.
    static constexpr int allQuests = -1;
    void askFoodWarQuest() { send(CG_FOOD_WAR_QUEST{}); }
    void getFoodWarQuest(int questId) { send(CG_GET_FOOD_WAR_QUEST{questId}); }  // asks for its reward
    static std::vector<int> getSelfQuest();
    static std::vector<int> getGuildQuest();
    const std::vector<int>& getHasGetQuest() const { return takenQuests; }
    bool isQuestCanGet(int questId) const;

    // Rankings: g_signal_SHOW_FOOD_RANK, g_signal_SHOW_FOOD_CROSS_RANK, g_signal_SHOW_FOOD_GUILD_RANK
    void askLocalGeneralRankList() { send(CG_LOCAL_GENERAL_RANK_LIST{localRanking}); }
    void askCrossGroupRankList() { send(CG_CROSS_GROUP_RANK_LIST{crossRanking}); }
    void askFoodWarGuildRankList() { send(CG_FOOD_WAR_GUILD_RANK_LIST{}); }
    const std::vector<GeneralRankPlayerInfo>& getLocalGeneralRankList() const { return localRanks; }
    const std::vector<GeneralRankPlayerInfo>& getRankPlayerInfo() const { return crossRanks; }
    const std::vector<GuildRank>& getFoodWarGuildRankList() const { return guildRanks; }
    static std::vector<GameTable::Bonus> getRankBonuse(int rank);
    static std::vector<GameTable::Bonus> getGuildRankBonuse(int rank);

    // Red dots
    bool isGuildFoodWarn() const;
    bool guildFoodQuestWarn() const;

private:
    static constexpr int localRanking = 3, crossRanking = 1;  // the server's numbers, as others have theirs
};
