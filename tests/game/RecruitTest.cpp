#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "base/Services.h"
#include "network/player.h"
#include "network/recruit.h"
#include "profile/Profile.h"
#include "profile/Profile_Recruit.h"
#include "profile/Profile_Role.h"

class RecruitTest : public GameTest {
protected:
    static auto know(int property, int value) { return GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{property, value}}}; }
    int recruited = 0;
};

TEST_F(RecruitTest, WhatTheServerSaysReplacesWhatWasKnown) {
    const auto& recruit = *l_profile->recruit;
    receive(GCRecruitInfoMessage{0, {{1, 5}, {2, 7}}});
    EXPECT_EQ(recruit.getRecruitMsg(2).cycleCount, 7);
    receive(GCRecruitInfoMessage{0, {{1, 6}}});
    EXPECT_EQ(recruit.getRecruitMsg(1).cycleCount, 6);
    EXPECT_EQ(recruit.getRecruitMsg(2).cycleCount, 0);
    l_profile->clear();
    EXPECT_EQ(recruit.getRecruitMsg(1).cycleCount, 0);
}

TEST_F(RecruitTest, GoldPaysForMissingTokens) {
    const auto recruit = [&](int tokens) { Profile_Recruit::recruitByToken(tokens, [&] { ++recruited; }); };
    receive(know(Profile_Role::RECRUIT_ICON, 7));
    recruit(7);
    EXPECT_EQ(recruited, 1);
    EXPECT_FALSE(opened<Globalyesorno>());

    recruit(10);
    EXPECT_EQ(opened<Globalyesorno>()->Text_1->getString(), "You are 3 tokens short. Recruit for 3 gold instead?");
    tap(opened<Globalyesorno>()->Button_no);
    receive(know(Profile_Role::GOLDOFGIFT, 2));
    recruit(10);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_EQ(recruited, 1) << "two gold are too little";
    receive(know(Profile_Role::GOLDOFGIFT, 3));
    recruit(10);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_EQ(recruited, 2);
}
