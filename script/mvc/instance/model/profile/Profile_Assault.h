#pragma once

#include <map>
#include <string_view>

#include "base/util/Places.h"
#include "base/util/Records.h"
#include "network/assaultMode.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

struct GCBattleVsInfoMessage;
namespace ui {
class Node;
}

// A run along the ten positions of a stage, which count from 1 on.
struct AssaultRun {
    struct Health {
        int64_t current = 100, max = 100;
    };
    int runLevel = 0;     // the stage
    int runPosition = 1;  // where the player is
    int positionBattleType = 0;
    bool runAlive = true, inGameScene = false, viewPaused = false, propInUse = false;
    bool checkFlag = true, attackingBoss = false, charging = false;
    Health playerHp;
    std::map<int, Health> enemyHp;  // by position
    std::map<int, bool> npcAlive;   // by position
    std::map<int, int> npcBuffs;    // by position
    std::map<int, int> barPercents;
    std::vector<int> npcPositions, runBuffIds;
    std::map<std::pair<int, int>, int64_t> shopBuyCounts;  // by kind and id of the goods, for those of the stage's magic shop
};

struct AssaultState {
    int starSum = 0, currentChapter = 1, fightIndex = 0;
    int frontierStageId = 101;  // the stage that is to be won next
    std::vector<int> claimedRewardIds;
    std::vector<GCChongfengxianzhenPanelMessage::StageInfo> stageRecords;
    std::vector<GCChongfengxianzhenReturnDonateInfoMessage::DonateInfo> donationList;
    std::vector<GCChongfengxianzhenItemtypeInfoMessage::ItemTypeInfo> itemTypeLevels;
    std::map<int, int> modeBag;      // how many of each item
    std::map<int, int> chosenItems;  // by slot
    enum KAssaultType { chongfengxianzhen, xiangfan };
    KAssaultType ASSAULTBATTLETYPE = chongfengxianzhen;  // whose run it is: the decisive engagement has such fights, too
    AssaultRun run;
    bool isBackPause = false;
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
    using AssaultState::KAssaultType, AssaultState::chongfengxianzhen, AssaultState::xiangfan, AssaultState::ASSAULTBATTLETYPE,
        AssaultState::isBackPause;

    static bool isChongFengFuncOpen();
    static bool isOpenNewAssaultFunc();  // the decisive engagement
    static void sendPanelMessage() { send(CG_CHONGFENGXIANZHEN_PANEL{}); }

    // Stages and stars
    using StageRecord = GCChongfengxianzhenPanelMessage::StageInfo;
    std::map<int, StageRecord> getLevelParticularsByChapter(int chapter) const;  // by their number in the chapter
    bool isChapterOpen(int chapter) const;
    const std::vector<StageRecord>& getLevelParticulars() const { return stageRecords; }
    int getMaxCanAtkChapter() const { return frontierStageId; }
    void setChapter(int chapter) { currentChapter = chapter; }  // that the player looks at
    int getNowChapter() const { return currentChapter; }
    int getStarCount() const { return starSum; }
    void setHasGetBonusList(const std::vector<int>& received);  // rewards for stars
    const std::vector<int>& getHasGetBonusList() const { return claimedRewardIds; }
    std::vector<int> getJiangLiList() const;  // all of them; those received stand last

    // The run, as its screens tell each other of it
    void setNowCurrentLevel(int stage) { run.runLevel = stage; }
    int getNowCurrentLevel() const { return run.runLevel; }
    void setSurvivalState(bool isAlive) { run.runAlive = isAlive; }
    bool getSurvivalState() const { return run.runAlive; }
    void setisGameScene(bool isShown) { run.inGameScene = isShown; }
    bool getisGameScene() const { return run.inGameScene; }
    void setPausedAssaultView(bool isPaused) { run.viewPaused = isPaused; }
    bool getPausedAssaultView() const { return run.viewPaused; }
    void setPropUseState(bool isInUse) { run.propInUse = isInUse; }
    bool getPropUseState() const { return run.propInUse; }
    void setIsCheck(bool isOn) { run.checkFlag = isOn; }
    bool getIsCheck() const { return run.checkFlag; }
    void setisAtkBoss(bool isBoss) { run.attackingBoss = isBoss; }
    bool getisAtkBoss() const { return run.attackingBoss; }
    void setischongfeng(bool isCharging) { run.charging = isCharging; }
    bool getischongfeng() const { return run.charging; }
    void setFightIndex(int index) { fightIndex = index; }
    int getFightIndex() const { return fightIndex; }
    void setBarPercent(int bar, int percent) { run.barPercents[bar] = percent; }
    int getBarPercent(int bar) const { return valueOf(run.barPercents, bar); }
    static int getPercent(std::string_view text);  // "x12" is 120
    const std::vector<int>& getBuffList() const { return run.runBuffIds; }
    struct Place {
        int position, battleType;
    };
    Place getPlayerPos() const { return {run.runPosition, run.positionBattleType}; }
    void clearBattleInfo() { run = {}, isBackPause = false; }
    void accordQuit() const;
    static void addBattleStart(ui::Node* node, float speed = 1);

    // Who stands on its positions
    void addNpcPos(int position) { run.npcPositions.push_back(position); }
    const std::vector<int>& getNpcPos() const { return run.npcPositions; }
    void setNPCLifeState(int position, bool isAlive) { run.npcAlive[position] = isAlive; }
    bool getNPCLifeState(int position) const { return valueOf(run.npcAlive, position); }
    void setNPCBuff(int position, int buff) { run.npcBuffs[position] = buff; }
    int getNpcBuffById(int position) const { return valueOf(run.npcBuffs, position); }
    bool getIsKillAllDef() const;  // no defender any more

    // Their health and the player's; 100 as long as nobody has seen it
    struct Hps {
        int64_t player, enemy;
    };
    Hps getTotalHp(int position) const;
    Hps getEncounterCurHps(int position) const;
    void setEncounterCurHps(const std::vector<int>& player, const std::vector<int>& enemies);
    void setResetPlayerHp(int64_t hp) { run.playerHp.current = hp; }

    // Items
    const std::map<int, int>& getBagData() const { return modeBag; }
    int getItemCountByTemplateId(int item) const;
    const std::map<int, int>& getChooseItemList() const { return chosenItems; }
    static void addChooseItem(int slot, int item) { send(CG_CHONGFENGXIANZHEN_CHOOSES_ITEM{slot, item}); }
    // Goods of the stage's magic shop: how many were bought before, by kind and id, and how many since
    using BuyCounts = std::map<std::pair<int, int>, int64_t>;
    void initMigicBuyCount(BuyCounts counts) { run.shopBuyCounts = std::move(counts); }
    const BuyCounts& getMigicBuyCount() const { return run.shopBuyCounts; }
    static void buyMigicItem(int id, int count) { send(CG_CHONGFENGXIANZHEN_CHALLENGE_NPC_REWARD{id, count}); }
    const auto& getDaoJuInfo() const { return itemTypeLevels; }  // the levels of kinds of items
    const auto& getDaoJuInfoById(int place) const { return entryAt(itemTypeLevels, place); }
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
