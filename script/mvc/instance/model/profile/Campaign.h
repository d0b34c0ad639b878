#pragma once

#include <string>

#include "engine/scene/Geometry.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"
#include "network/campaign.h"
#include "profile/Store.h"

struct CampaignState {
    std::vector<RaidChapter> chapters;  // those that are open, and their stages, in the order of their keys
};
struct CampaignRequests {
    bool isSweeping = false;
};

// What the campaign and the elite campaign have in common. Chapters have numbers from 1 on; what isn't there is 0 or null.
class Campaign : public Store<CampaignState, CampaignRequests> {
public:
    int raidType() const { return plan.raidType; }  // how requests name the campaign
    int64_t keyOf(int64_t chapter) const { return chapter + plan.firstKey - 1; }

    // The plan
    std::vector<int> getMainChapterIds() const;                           // the keys of all chapters
    std::vector<int> getSubChapterById(int chapter) const;                // the keys of its stages
    int getSubChaterIndex(int chapter, int stage) const;                  // the place of a stage among them, from 1 on
    int getPreChapterDataById(int chapter, int stage) const;              // the stage before
    int getBidBySid(int stage) const;                                     // the key of its chapter
    static std::vector<ui::Vec2> getRaidPath(const std::string& pieces);  // "1,2": the way along these pieces
    static int getChapterGainExp();                                       // for each stage that is won
    static int getChapterGainSilver();

    struct StarBox {
        int star, bonusBagId;  // how many stars open it, and what it holds; 0: there is none in this place
    };
    std::vector<StarBox> getChapterGiftBox(int chapter) const;
    bool checkIsBossChapter(int stage) const;
    bool checkIsBoxChapter(int stage) const;
    ui::Vec2 getSubChapterPos(int stage) const;  // on the map
    static int getResetCost(int resetKey);

    // Rows of its tables
    std::vector<GameTable::Row*> getMainChapterId() const;
    std::vector<GameTable::Row*> getMainChapterData() const;  // also the one that doesn't count as a chapter
    GameTable::Row& getMainChapterDataById(int chapter) const { return plan.chapters.getRowData(keyOf(chapter)); }
    GameTable::Row& getSubChapterDataById(int stage) const { return plan.stages.getRowData(stage); }

    // How far the player is
    const RaidChapter* getMainChapterStateDataById(int chapter) const;
    const RaidState* getSubChapterStateDataById(int chapter, int stage) const;
    int getRaidBoxState(int chapter, int stage) const;       // 0: its box waits
    int getChapterBoxGainState(int chapter, int box) const;  // boxes from 1 on; 1: taken
    int getBeforTotalJifen(int chapter) const;               // stars
    int getBPassLevel() const { return static_cast<int>(chapters.size()); }
    int getSPassLevel() const;  // the place of the stage that is to be won next, in the last chapter

    void sweep(int stage, int fights);  // shows what that has brought, wherever the player is by then

    // Red dots
    bool checkHasJifenBonusByBid(int chapter) const;  // a box can be had for stars
    virtual bool checkHasBonusByBid(int chapter) const = 0;
    bool checkHasBonusAll() const;

protected:
    struct Plan {
        int raidType;
        const GameTable &chapters, &stages;
        int boxes;      // for stars, in each chapter
        int firstKey;   // of chapter 1
        int apart = 0;  // the key of one that doesn't count
    };
    explicit Campaign(const Plan& plan);

private:
    virtual void hearOpened(int chapterCount) = 0;
    virtual void hearPassed(int stage, bool isLastOfChapter) = 0;
    void arrange();
    std::vector<int> stagesOf(int64_t key) const;

    const Plan plan;
};
