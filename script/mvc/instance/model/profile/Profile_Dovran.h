#pragma once

#include <map>
#include <utility>

#include "base/Signal.h"
#include "network/biography.h"
#include "profile/FightRun.h"

struct GCBattleResultMessage;

inline constexpr Signal<> g_signal_dovran_data_back{"dovran_data_back"};
inline constexpr Signal<> g_signal_dovran_times_refresh{"dovran_times_refresh"};
inline constexpr Signal<> g_signal_update_dov_bonus{"update_dov_bonus"};        // a reward was taken
inline constexpr Signal<bool> g_signal_dovran_battle_end{"dovran_battle_end"};  // the player has won

// How far the player has come in a checkpoint.
struct BiographyProgress {
    int reductionDegree = 0;  // percent
    bool clearance = false;   // the next checkpoint is open
    int maxDifficulty = 0, maxLevelId = 0;
    bool isReceiveAward = false;
};

struct DovranState {
    GCDovrandelInfoMessage info;
    bool isKnown = false;
    std::map<int, std::map<int, BiographyProgress>> progress;  // by story and checkpoint
    std::map<int, bool> received;                              // by checkpoint
    int hardIndex = 1, levelIndex = 1;
    int challenges = 2;
    int resumeTimes = 3;
    int outChapterId = 0;
    std::pair<int, int> chapterandNpc;
};

// The biographies of heroes: stories of four checkpoints. In each the player fights several opponents in one run, as difficult as he
// chooses. The screens send the requests.
class Profile_Dovran : public Store<DovranState>, public FightRun {
public:
    Profile_Dovran();
    void clear() override;

    static bool isFuncOpen();
    const GCDovrandelInfoMessage& getDovranData() const { return info; }         // with the choice that the server has accepted
    const std::map<int, BiographyProgress>& getDecodeDataById(int story) const;  // by checkpoint: story * 100 + 1 to 4
    int getRefreshNums() const { return challenges; }                            // that are left today
    static int getDovranBuyCostByNum(int count);                                 // in gold, of that many more
    static void buyChallenges();                                                 // as many as the player chooses

    // What the player has chosen
    void setHardIndex(int difficulty) { hardIndex = difficulty; }
    int getHardIndex() const { return hardIndex; }
    void setLevelIndex(int bracket) { levelIndex = bracket; }
    int getLevelIndex() const { return levelIndex; }
    void setOutChapterId(int story) { outChapterId = story; }
    int getOUtChapterId() const { return outChapterId; }  // 0: none

    // The reward of a checkpoint
    void setIsGetBonus(bool isReceived, int checkpoint);
    bool judgeGetBonusById(int checkpoint) const;

    // The run. Who has lost may go on for gold, three times.
    void beginRun(int checkpoint);
    void endRun();
    void setResumeTimes(int times) { resumeTimes = times; }
    void setResumeTimes() { --resumeTimes; }
    int getResumeTimes() const { return resumeTimes; }
    int getDovranFuhuoByNum(int count) const;  // what that many more cost
    void setChapterandNpc(int checkpoint, int npc) { chapterandNpc = {checkpoint, npc}; }
    std::pair<int, int> getChapterandNpc() const { return chapterandNpc; }
    void clearChapterandNpc() { chapterandNpc = {}; }
    void setAtkId(int place) { attacked = place; }
    int getAtkId() const { return attacked; }
    void clearAtkId() { attacked = 0; }

    // Red dots
    bool isShowWarnById(int story) const;  // a reward of it waits
    bool hasReward() const;                // of any
    bool isShowWarMainWarn() const;        // the same, or the player can still play today
    bool getDOvranFastBtnState() const { return isShowWarMainWarn(); }

private:
    void setDovranData(const GCDovrandelInfoMessage& record);
    void chooseAccepted();
    void setRefreshNums(int left);
    void hear(const GCBattleResultMessage& fight);
    void decodeJsonData(const std::string& json);
};
