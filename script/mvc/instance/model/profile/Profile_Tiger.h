#pragma once

#include <map>
#include <optional>

#include "mvc/instance/model/cfg2profile/GameTable.h"
#include "network/passBoss.h"
#include "profile/Store.h"

struct TigerState {
    struct BossInfo : GCHulaoBossInfoMessage {
        std::string heroName;  // who has hit it last
        int heroQuality = 0;
    };
    BossInfo boosInfo;
    int nRemainTimes = 0;  // seconds
    std::optional<GCHulaoChargeTimeRecoverInfoMessage> ChargeTimeRecoverInfo;
    std::vector<GCInspiringInfoMessage::InspiringInfo> tInspiringInfoList;
    std::map<int, std::vector<int>> tHaveReceiveGiftList;  // by kind of achievement
    int killCount = 0;
    std::vector<HulaoReport> tBattleLog;  // the newest stands last
    std::vector<int> redSpots;
    GCNewHulaoInfoMessage newMode;
    int64_t activityEndTime = 0;
};
struct TigerRequests {
    mutable bool hasAsked = false;  // for what is left of the charges, by the red dot
};

inline constexpr Signal<TigerState::BossInfo> g_signal_HuLaoBossInfo{31000};
inline constexpr Signal<> g_signal_remainTimes{31001};
inline constexpr Signal<> g_signal_chargeTimeRecoverInfo{31002};
inline constexpr Signal<> g_signal_inspiringInfoUpdate{31003};
inline constexpr Signal<GCHulaoRankingMessage> g_signal_hulaoRank{31004};
inline constexpr Signal<> g_signal_hulaoBonusState{31005};
inline constexpr Signal<> g_signal_hulaoBossHpUpdate{31006};
inline constexpr Signal<std::vector<HulaoReport>> g_signal_hulaoBattleLog{31007};
inline constexpr Signal<> g_signal_new_hulao_switch{31008};
inline constexpr Signal<> g_signal_new_hulao_challengeCount{31009};
inline constexpr Signal<> g_signal_new_hulao_boughtChallengeCount{31010};
inline constexpr Signal<> g_signal_new_hulao_nextChallengeCountRecoverTime{31011};
inline constexpr Signal<> g_signal_new_hulao_hurtSum{31012};

// The war at the tiger pass, against a boss whom all players charge. The newer mode of it has charges of its own.
class Profile_Tiger : public Store<TigerState, TigerRequests> {
public:
    Profile_Tiger();

    const TigerState::BossInfo& getBossInfo() const { return boosInfo; }
    int getActRemainSecs() const { return nRemainTimes; }
    const auto& getChargeTimeRecoverInfo() const { return ChargeTimeRecoverInfo; }  // nothing until the server has told it
    const auto& getActInspiringInfo() const { return tInspiringInfoList; }
    const std::vector<HulaoReport>& getBattleLog() const { return tBattleLog; }

    // Rewards
    static std::vector<GameTable::Bonus> getGiftInfo(int rankType, int rank);
    struct Achievement {
        int id, reachValue, hasNum;  // how much it takes, and how much the player has
        bool isCanGet, isGet;
        GameTable::Bonus bonus;
    };
    // Kind 1: peerless points, 2: kills. What can be had stands first, and what the player has got last.
    std::vector<Achievement> getHuLaoBonusLocalTemplateInfo(int kind) const;
    const std::vector<int>& getHuLaoBonusState(int kind) const;  // those that the player has got

    // The newer mode
    static constexpr int getMaxChallengeCount() { return 9; }
    static bool isShowNewHuLaoEnter();
    bool isOpenNewHuLao() const { return newMode.open; }
    int getCanChangeCountNewHuLao() const { return newMode.challengeCount; }
    int getHasBuyCount() const { return newMode.boughtChallengeCount; }
    int64_t getNextChallengeCountRecoverTime() const { return newMode.nextChallengeCountRecoverTime; }
    int64_t gethurtSum() const { return newMode.hurtSum; }
    void setActivityEndTime(int64_t time) { activityEndTime = time; }
    int64_t getActivityEndTime() const { return activityEndTime; }
    static void buyNewHuLaoChallengeCount(int count) { send(CG_BUY_NEW_HULAO_CHALLENGE_COUNT{count}); }

    // Red dots
    bool hasCharges() const;   // asks the server once if it doesn't know
    bool isCanBattle() const;  // the same, or in the newer mode
    bool newHuLaoRedDot() const;
    bool isCanGetTigerWarBonus() const;
    bool getTigerBonusRedStatus(int place) const;  // from 1 on
};
