#pragma once

#include "network/crusade.h"
#include "profile/Store.h"

struct CrusadeState {
    GCCrusadePanelMessage panel;
    bool battleState = false;  // for the crusade's screens
    int chapterNum = 0;
};

inline constexpr Signal<> g_signal_paneldata_back{"paneldata_back"};

// The crusade: sections of levels, won with up to three stars each, and rewards for all stars together.
class Profile_Crusade : public Store<CrusadeState> {
public:
    Profile_Crusade();
    using CrusadeState::battleState, CrusadeState::chapterNum;

    const GCCrusadePanelMessage& getPanelData() const { return panel; }
    int getStarNumByChapterId(int section) const;
    int getStarNumByNpcId(int level) const;
    int64_t getAllStarNum() const;
    std::vector<int> getBoxBonusStateByChapter(int section) const;
    std::vector<int> getStarJiangLiList() const;  // the rewards for stars; those received stand last

    static int getBuyAtkCost(int count);  // what so many more fights cost

    static bool isCrusadeFuncOpen();
    static bool ifAtkTimesExist();
    bool setStarRewarWarn() const;  // a reward can be had
    bool allWarnForCrusade() const;
};
