#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Signal.h"
#include "network/rankHall.h"
#include "profile/RankHallRow.h"
#include "profile/Store.h"

namespace ui {
class Node;
}

inline constexpr Signal<> g_signal_OPEN_All_RANK{"OPEN_All_RANK"};                      // a ranking has come
inline constexpr Signal<> g_signal_GET_KINFHSLL_PANEL_INFO{"GET_KINFHSLL_PANEL_INFO"};  // how the guess stands
inline constexpr Signal<> g_signal_GET_TOP_PLAYER{"GET_TOP_PLAYER"};
inline constexpr Signal<> g_signal_GET_TIME_GUESS{"GET_TIME_GUESS"};    // the player has guessed
inline constexpr Signal<> g_signal_GET_GUESS_BONUS{"GET_GUESS_BONUS"};  // and asks for his reward

struct KingHallState {
    int shownPage = 1;
    int askedPage = 1;
    std::vector<RankHallRow> rows;
    int arenaRank = 0;

    int guessStatus = 0;
    std::optional<GCOpenRankGuessPanelMessage> guess;
    int64_t guessEnd = 0;
    std::vector<GeneralRankPlayerInfo> topPlayers;
};

struct KingHallRequests {
    bool guildRank = false;
};

// The hall of ranks: rankings of 25 kinds, and a game of guessing who will lead one of them.
class Profile_KingHall : public Store<KingHallState, KingHallRequests> {
public:
    Profile_KingHall();

    // A ranking, from 1 to 25, and its pages. Their titles and the names of what they go by are texts.
    static bool checkCanVisible(int kind);
    void setFuncId(int kind);
    int getFuncId() const { return kind; }  // 0: none yet
    int getPageNum() const;
    std::vector<std::string> getRankTile() const;
    std::vector<std::string> getrankPlayeTile() const;

    // Asks for a page. The first one may be refused, which the player is told.
    void sendPage1Meg();
    void sendPage2Meg() { ask(2); }
    void sendPage3Meg() { ask(3); }
    void setIndex(int page) { shownPage = page; }  // 1 or 2: king craft tells both at once
    int getIndex() const { return shownPage; }
    const std::vector<RankHallRow>& getBreachRankList() const { return rows; }  // of the page that was asked for last

    // The guess
    void askOpenPanel() { send(CG_OPEN_RANK_GUESS_PANEL{}); }
    GCOpenRankGuessPanelMessage getKingPanelInfo() const;  // with the time that is left now
    const std::vector<GeneralRankPlayerInfo>& getTopPlayer() const { return topPlayers; }
    bool canGuess() const { return guess && guess->guessRank == 0 && getKingPanelInfo().leftTime > 0; }
    void askGuess(int place);
    void receiveReward();
    bool hasReward() const { return guess && guess->guessSuccess && !guess->receiveWinGuessBonus; }
    enum Tab { guessing = 1, ranks };
    static int judgeShowPanel();          // the tab to begin with
    std::string getActivityName() const;  // whose ranking is guessed
    void getOpenRank(ui::Node* node);     // opens that ranking; the node is the screen
    static std::string getShowDay();
    bool setHomeWarn() const;
    int getKingState() const { return guessStatus; }

private:
    void ask(int page);
    int getContest() const;  // 0: none
    void hearPlayerRankings();
    void hearGuildRankings();
    bool isAsked(int answer, std::optional<int> rankType = {}) const;
    void setBreachRankList(std::vector<RankHallRow> ranking, std::optional<int> ownRank = {});

    int kind = 0;
};
