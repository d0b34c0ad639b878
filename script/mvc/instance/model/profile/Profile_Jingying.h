#pragma once

#include "network/shared.h"
#include "profile/Campaign.h"
#include "profile/StageProgress.h"

// The elite campaign. Its chapters have four stages each, and the keys 1000, 1001 and so on.
class Profile_Jingying : public Campaign {
public:
    Profile_Jingying();
    void clear() override;

    static std::string getRaidTalkContent(int stage);  // what its enemy says

    bool checkChapterIsPass(int chapter) const;
    PassBox checkChapterGiftState(int chapter) const;
    bool checkHasBonusByBid(int chapter) const override;

    // The foreign enemies that have invaded chapters, by their keys.
    const std::vector<IntKeyValue>& getRaidEnemyList() const { return enemies; }
    const IntKeyValue* getRaidEnemyInfo(int chapter) const;

private:
    void hearOpened(int chapterCount) override;
    void hearPassed(int stage, bool isLastOfChapter) override;
    std::vector<IntKeyValue> enemies;
};
