#pragma once

#include <map>

#include "mvc/instance/model/cfg2profile/GameTable.h"
#include "network/famousRaid.h"
#include "profile/StageProgress.h"
#include "profile/Store.h"

struct FamousState {
    std::map<int, FamousChapterState> chapters;  // those that are open, by key
};

// The battles of famous generals: chapters of four stages, and a boss's camp behind each.
class Profile_Famous : public Store<FamousState> {
public:
    Profile_Famous();

    // The plan. What isn't there is 0.
    static std::vector<int> getSubChapterById(int chapter);    // the keys of its stages
    static int getPreChapterDataById(int chapter, int stage);  // the stage before
    static int getBossRaidInfo(int chapter);                   // the key of its camp
    static std::vector<GameTable::Row*> getChapters();         // their rows, in order
    static GameTable::Row& getMainChapterDataById(int chapter);
    static GameTable::Row& getSubChapterDataById(int stage);
    struct Gift {
        int type, id, low, high;
    };
    static std::vector<Gift> getNormalGifts(int stage);
    static int getCoinRadio();
    static int getExpRadio();
    // What is said at a stage, here or in another place that has stages (Talk_TalkTempalteVO).
    static std::string getRaidTalkContent(int stage, int funcId = 6);

    // How far the player is
    const FamousChapterState* getChaptersState(int chapter) const;
    const FamousChapterState* getMainChapterStateDataById(int chapter) const { return getChaptersState(chapter); }
    int getBossState(int chapter) const;  // of its camp
    const FamousRaid* getSubChapterStateDataById(int chapter, int stage) const;
    int getChaptersLenth() const;  // up to the first that is missing
    int getBPassLevel() const { return static_cast<int>(chapters.size()); }
    int getSPassLevel() const;  // the place of the stage that is to be won next, in the last chapter
    bool checkChapterIsPass(int chapter) const;
    PassBox checkChapterGiftState(int chapter) const;

    // Red dots
    bool checkHasBonusByBid(int chapter) const;
    bool checkHasBonusAll() const;
};
