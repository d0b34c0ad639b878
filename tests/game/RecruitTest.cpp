/*
 * Checks how recruiting is paid for: with tokens or letters where they suffice, otherwise with
 * gold after a question. The tests hand in role properties and bag contents as the server would,
 * then read the stored counts, the question's text or the look of the buttons.
 */
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "RecruitMainView.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "engine/draw/Pictures.h"
#include "engine/widget/Button.h"
#include "network/player.h"
#include "network/recruit.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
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
    // Entry 2 is absent from the second message, so it falls back to 0 instead of keeping 7.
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

    // The 7 tokens are still known after the first recruiting, because no message has lowered
    // them: 10 - 7 leaves 3 missing, at one gold each.
    recruit(10);
    EXPECT_EQ(opened<Globalyesorno>()->Text_1->getString(), "Tokens missing: 3. Recruit for 3 gold instead?");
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

TEST_F(RecruitTest, LettersCallToTheTableThatTheyPayFor) {
    constexpr int village = 301, royal = 302;
    // Plenty of gold, so that the letters alone decide which button is golden.
    receive(know(Profile_Role::GOLDOFGIFT, 100'000));
    auto* screen = open(RecruitMainView{});
    const auto offers = [&](std::vector<BagItem> letters) {
        setBag(Profile_Bag::PRIM, std::move(letters));
        advance(0.6f);
        std::string golden;
        // One sign per button, * for golden: the single one at the inn, then the single one and
        // the ten at the royal table.
        for (const ui::Button* button : {screen->Table_inn->Button_one, screen->Table_royal->Button_one, screen->Table_royal->Button_ten})
            golden += button->getPicture() == ui::pictures().find("image/ui/button/golden.png") ? "*" : "-";
        return (l_profile->isLit(kHomeFuncWarnType::kRecruit) ? "lit " : "dark ") + golden;
    };
    // Without letters the ten is golden but the home warning stays dark. Nine royal letters pay
    // for a single recruit only; the tenth moves the gold to the ten.
    EXPECT_EQ(offers({}), "dark --*");
    EXPECT_EQ(offers({{.templateId = village, .count = 1}}), "lit *--");
    EXPECT_EQ(offers({{.templateId = royal, .count = 9}}), "lit -*-");
    EXPECT_EQ(offers({{.templateId = royal, .count = 10}}), "lit --*");
}
