#pragma once

#include "profile/Campaign.h"

struct RaidMarks {
    bool raidPassState = false;     // a stage has been won
    bool raidSaoDangState = false;  // for the screens of the campaign
    bool effectSiglePlaying = false;
};

// The campaign.
class Profile_Raid : public Campaign, public RaidMarks {
public:
    Profile_Raid();
    void clear() override;

    static bool checkIsBossChapter(int stage);
    static bool checkIsBoxChapter(int stage);
    static bool checkRaidHasDialog(int stage);  // a story follows its last battle
    static ui::Vec2 getSubChapterPos(int stage);
    static int getResetCost(int resetKey);

    bool isLevelFinish(int chapter) const;
    bool checkHasBonusByBid(int chapter) const override;

private:
    void hearOpened(int chapterCount) override;
    void hearPassed(int stage, bool isLastOfChapter) override;
};
