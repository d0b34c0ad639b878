#pragma once

#include <map>

#include "network/assaultMode.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

struct GCBattleVsInfoMessage;

// A run along the ten positions of a stage, which count from 1 on. Its screens keep here what they must know of each other.
struct AssaultRun {
    struct Health {
        int64_t current = 100, max = 100;
    };
    int runLevel = 0;     // the stage
    int runPosition = 1;  // where the player is
    int positionBattleType = 0;
    bool runAlive = true;
    Health playerHp;
    std::map<int, Health> enemyHp;  // by position
    std::map<int, bool> npcAlive;   // by position
    std::map<int, int> npcBuffs;    // by position
    std::vector<int> npcPositions, runBuffIds;
    std::map<std::pair<int, int>, int64_t> shopBuyCounts;  // by kind and id of the goods, for those of the stage's magic shop
    bool inGameScene = false, isBackPause = false, viewPaused = false;
    bool propInUse = false, attackingBoss = false, charging = false;
};

struct AssaultState {
    int starSum = 0, currentChapter = 1;
    int frontierStageId = 101;  // the stage that is to be won next
    std::vector<int> claimedRewardIds;
    std::vector<GCChongfengxianzhenPanelMessage::StageInfo> stageRecords;
    std::vector<GCChongfengxianzhenReturnDonateInfoMessage::DonateInfo> donationList;
    std::vector<GCChongfengxianzhenItemtypeInfoMessage::ItemTypeInfo> itemTypeLevels;
    std::map<int, int> modeBag;      // how many of each item
    std::map<int, int> chosenItems;  // by slot
    bool isDecisive = false;         // the run belongs to the decisive engagement, whose fights are like those here
    AssaultRun run;
};

inline constexpr Signal<> g_signal_UPDATE_STAR_COUNT{47000};
inline constexpr Signal<> g_signal_UPDATE_STAR_BONUS_HAS{47001};
inline constexpr Signal<> g_signal_UPDATE_CHOOSE_ITEM_LIST{47003};
inline constexpr Signal<> g_signal_UPDATE_ITEM_COUNT{47004};
inline constexpr Signal<> g_signal_UPDATE_ITEM_EXP{47006};
inline constexpr Signal<> g_signal_UPDATE_BAG_DATA{47007};
inline constexpr Signal<> g_signal_UPDATE_DONATE_INFO{47008};

// The charge formation: stages in chapters, won with stars, and a workshop that makes items of pieces.
class Profile_Assault : public Store<AssaultState> {
public:
    Profile_Assault();
    bool openAssaultCShop = false;  // its shop counts fragments, too
    using AssaultState::run, AssaultState::isDecisive, AssaultState::currentChapter;

    static bool isChongFengFuncOpen();
    static bool isOpenNewAssaultFunc();  // the decisive engagement
    static void sendPanelMessage() { send(CG_CHONGFENGXIANZHEN_PANEL{}); }

    // Stages and stars
    using StageRecord = GCChongfengxianzhenPanelMessage::StageInfo;
    std::map<int, StageRecord> getLevelParticularsByChapter(int chapter) const;  // by their number in the chapter
    bool isChapterOpen(int chapter) const;
    int getMaxCanAtkChapter() const { return frontierStageId; }
    int getStarCount() const { return starSum; }
    std::vector<int> getJiangLiList() const;  // the rewards for stars; those received stand last

    // The run
    bool getIsKillAllDef() const;  // no defender stands any more
    void setEncounterCurHps(const std::vector<int>& player, const std::vector<int>& enemies);
    AssaultRun::Health getEnemyHp(int position) const;
    void clearBattleInfo() { run = {}; }
    void accordQuit() const;

    // Items
    const std::map<int, int>& getBagData() const { return modeBag; }
    int getItemCountByTemplateId(int item) const;
    const std::map<int, int>& getChooseItemList() const { return chosenItems; }
    static void addChooseItem(int slot, int item) { send(CG_CHONGFENGXIANZHEN_CHOOSES_ITEM{slot, item}); }
    static void buyMigicItem(int id, int count) { send(CG_CHONGFENGXIANZHEN_CHALLENGE_NPC_REWARD{id, count}); }
    const auto& getDaoJuInfo() const { return itemTypeLevels; }  // the levels of kinds of items
    const auto& getGiveRequest() const { return donationList; }  // pieces that players ask for
    static std::vector<AttributeLine> getAttributeStr(int buffId);

    static int getBuyAtkCost(int count, bool decisive);  // what so many more challenges cost

    // Red dots
    bool setWorkButtonWarn(int itemType) const;  // the workshop can make an item of this kind
    bool setWorkFangWarn() const;                // or of any
    bool setfriendWarn() const;                  // somebody asks for a piece that the player has
    bool setStarRewarWarn() const;
    static bool ifAtkTimesExist();
    bool allWarnForZhengZhan() const;

private:
    void hear(const GCBattleVsInfoMessage& battle);
    bool canMake(int64_t item) const;
};
