#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "network/campaign.h"
#include "profile/Profile.h"
#include "profile/Profile_Jingying.h"
#include "profile/Profile_Raid.h"
#include "profile/Profile_Talk.h"

struct CampaignTest : GameTest {
    enum Kind { normal = 1, elite };
    enum Status { locked, open, passed };
    Profile_Raid& campaign = *l_profile->raid;
    Profile_Jingying& eliteCampaign = *l_profile->jingying;
    Profile_Talk& stories = *l_profile->talk;

    static RaidState stage(int id, int status, int star = 0, int bonusStatus = 1) {
        return {.id = id, .status = status, .star = star, .bonusStatus = bonusStatus};
    }
};

TEST_F(CampaignTest, APassedStageMayHaveAStoryAndEndItsChapter) {
    receive(GCRaidDataMessage{normal,
                              {{.id = 2, .raids = {stage(201, locked)}},
                               {.id = 1, .raids = {stage(110, open), stage(109, open)}},
                               {.id = 1001, .raids = {stage(91, passed)}}}});
    EXPECT_EQ(campaign.getBPassLevel(), 2) << "a newcomer's first steps don't count";
    EXPECT_FALSE(campaign.isLevelFinish(2));
    EXPECT_TRUE(campaign.isLevelFinish(1));
    EXPECT_FALSE(campaign.isLevelFinish(3));

    receive(GCRaidInfoMessage{elite, stage(110, passed)});
    EXPECT_FALSE(campaign.raidPassState) << "a stage of the other campaign";
    receive(GCRaidInfoMessage{normal, stage(109, passed)});
    EXPECT_TRUE(campaign.raidPassState);
    EXPECT_FALSE(stories.getEndFlag());
    EXPECT_FALSE(stories.getCharapterEndFlag(1));
    receive(GCRaidInfoMessage{normal, stage(110, passed)});
    EXPECT_TRUE(stories.getEndFlag());
    EXPECT_TRUE(stories.getCharapterEndFlag(1));

    stories.setEndFlag(false);
    receive(GCRaidInfoMessage{normal, stage(110, passed, 3)});
    EXPECT_FALSE(stories.getEndFlag()) << "it is told once";
    EXPECT_EQ(campaign.getSubChapterStateDataById(1, 110)->star, 3);

    l_profile->clear();
    EXPECT_EQ(campaign.getBPassLevel(), 0);
    EXPECT_FALSE(campaign.raidPassState) << "the next player has won nothing yet";
}

TEST_F(CampaignTest, AChapterOpensOnce) {
    for (int again = 0; again < 2; ++again) {
        receive(GCChapterInfoMessage{normal, {.id = 1, .raids = {stage(102, open), stage(101, passed)}}});
        receive(GCChapterInfoMessage{elite, {.id = 1001, .raids = {stage(200011, open)}}});
        EXPECT_EQ(campaign.getBPassLevel(), 1);
        EXPECT_EQ(campaign.getSPassLevel(), 2);
        EXPECT_EQ(eliteCampaign.getBPassLevel(), 1) << "which has a chapter 1001 of its own";
        EXPECT_EQ(stories.getCharapterOpenFlag(1), !again);
        EXPECT_EQ(stories.getJingyingCharapterOpenFlag(1), !again);
        stories.clearCharapterOpenFlag();
        stories.clearJingyingCharapterOpenFlag();
    }
}

TEST_F(CampaignTest, BoxesWaitForStars) {
    const auto state = [&](int star, std::vector<int> taken, int bonusStatus = 1) {
        receive(GCRaidDataMessage{normal, {{.id = 1, .starBonusStatus = taken, .raids = {stage(105, passed, star, bonusStatus)}}}});
        return campaign.checkHasBonusAll();
    };
    EXPECT_FALSE(state(9, {0, 0, 0}));
    EXPECT_TRUE(state(10, {0, 0, 0}));
    EXPECT_FALSE(state(10, {1, 0, 0}));
    EXPECT_TRUE(state(30, {1, 1}));
    EXPECT_FALSE(state(30, {1, 1, 1})) << "there are no more boxes";
    EXPECT_TRUE(state(0, {}, 0)) << "the boss has left a box";

    receive(GCRaidDataMessage{normal, {{.id = 1, .raids = {stage(101, passed, 10)}}}});
    receive(GCChapterStarChangeMessage{elite, 1, {1, 0, 0}});
    EXPECT_TRUE(campaign.checkHasBonusByBid(1));
    receive(GCChapterStarChangeMessage{normal, 1, {1, 0, 0}});
    receive(GCChapterStarChangeMessage{normal, 99, {0}});
    EXPECT_FALSE(campaign.checkHasBonusByBid(1));
}

TEST_F(CampaignTest, EliteChaptersHaveABoxAtTheirEndAndEnemies) {
    const auto chapter = [&](int status, int finishBonusStatus) {
        std::vector<RaidState> stages;
        for (const int id : {200001, 200002, 200003}) stages.push_back(stage(id, passed));
        stages.push_back(stage(200004, status));
        receive(GCRaidDataMessage{elite, {{.id = 1000, .raids = stages, .finishBonusStatus = finishBonusStatus}}});
        return eliteCampaign.checkChapterGiftState(1);
    };
    EXPECT_EQ(chapter(open, 0), PassBox::LOCKED);
    EXPECT_FALSE(eliteCampaign.checkHasBonusAll());
    EXPECT_EQ(chapter(passed, 0), PassBox::READY);
    EXPECT_TRUE(eliteCampaign.checkHasBonusAll());
    EXPECT_EQ(chapter(passed, 1), PassBox::TAKEN);
    EXPECT_FALSE(eliteCampaign.checkHasBonusAll());
    EXPECT_EQ(eliteCampaign.checkChapterGiftState(2), PassBox::LOCKED) << "it isn't open";

    receive(GCForeignEnemyInvadeMessage{{{1004, 1}, {1000, 2}}});
    EXPECT_EQ(eliteCampaign.getRaidEnemyInfo(1)->value, 2);
    EXPECT_TRUE(eliteCampaign.checkHasBonusAll());
    l_profile->clear();
    EXPECT_FALSE(eliteCampaign.getRaidEnemyInfo(1));
}

TEST_F(CampaignTest, ThePlan) {
    setRole(Profile_Role::LEVEL, 10);
    EXPECT_EQ(campaign.getChapterGainExp(), 60);
    EXPECT_EQ(campaign.getMainChapterIds(), (std::vector{1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_EQ(eliteCampaign.getSubChapterById(2), (std::vector{200011, 200012, 200013, 200014}));
    const struct {
        const Campaign& plan;
        int chapter, stage, place, before, key;
    } cases[] = {
        {campaign, 2, 201, 1, 0, 2},
        {campaign, 2, 210, 10, 209, 2},
        {campaign, 2, 101, 0, 0, 1},
        {campaign, 99, 91, 0, 0, 0},
        {eliteCampaign, 2, 200013, 3, 200012, 1001},
    };
    for (const auto& [plan, chapter, stage, place, before, key] : cases) {
        EXPECT_EQ(plan.getSubChaterIndex(chapter, stage), place) << stage;
        EXPECT_EQ(plan.getPreChapterDataById(chapter, stage), before) << stage;
        EXPECT_EQ(plan.getBidBySid(stage), key) << stage;
    }
    EXPECT_EQ(campaign.getSubChapterPos(101), (ui::Vec2{80, 120}));
    EXPECT_EQ(campaign.getChapterGiftBox(1).size(), 9) << "the server counts the empty places, too";
    EXPECT_EQ(campaign.getMainChapterData().size(), 9);
    EXPECT_EQ(Campaign::getRaidPath("1,99,2").size(), 6) << "there is no piece 99";
    EXPECT_NE(eliteCampaign.getRaidTalkContent(200001), "");
    EXPECT_NE(eliteCampaign.getRaidTalkContent(7), "");
}
