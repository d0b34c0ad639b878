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

    static bool checkRaidHasDialog(int stage);  // a story follows its last battle
    bool isLevelFinish(int chapter) const;
    bool checkHasBonusByBid(int chapter) const override;

private:
    void hearOpened(int chapterCount) override;
    void hearPassed(int stage, bool isLastOfChapter) override;
};
