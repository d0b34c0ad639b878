#pragma once

#include "network/crusade.h"
#include "profile/Store.h"

struct CrusadeState {
    GCCrusadePanelMessage panel;
    bool battleState = false;
    int chapterNum = 0;
};

inline constexpr Signal<> g_signal_paneldata_back{"paneldata_back"};

// The crusade: sections of levels, won with up to three stars each, and rewards for all stars together.
class Profile_Crusade : public Store<CrusadeState> {
public:
    Profile_Crusade();

    const GCCrusadePanelMessage& getPanelData() const { return panel; }
    int getStarNumByChapterId(int section) const;
    int getStarNumByNpcId(int level) const;
    int64_t getAllStarNum() const;
    std::vector<int> getBoxBonusStateByChapter(int place) const;  // of the first section, the second and so on
    const std::vector<int>& getReceiveBonusList() const { return panel.receivedStarBonuseId; }
    void setHasGetBonusList(const std::vector<int>& received);
    std::vector<int> getStarJiangLiList() const;  // the rewards for stars; those received stand last

    static int getBuyAtkCost(int count);  // what so many more fights cost

    static bool isCrusadeFuncOpen();
    static bool ifAtkTimesExist();
    bool setStarRewarWarn() const;  // a reward can be had
    bool allWarnForCrusade() const;

    // For the crusade's screens
    void setBattleState(bool isFighting) { battleState = isFighting; }
    bool getBattleState() const { return battleState; }
    void saveChapterNum(int chapter) { chapterNum = chapter; }
    int getChapterNum() const { return chapterNum; }
};
