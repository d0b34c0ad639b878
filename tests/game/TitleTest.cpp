/*
 * Feeds title messages to the client's profile and checks which titles can be worn or activated.
 * The first tests put server messages in by hand and read the answers through Profile_Title or the
 * settings screen. The last one goes through the title page on the practice server, where a press
 * counts once the profile has changed.
 */
#include "ASGChenghao.ui.h"
#include "PracticeTest.h"
#include "SysSettingLayer.ui.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "network/item.h"
#include "network/player.h"
#include "network/title.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Title.h"

struct TitleTest : GameTest {
    const Profile_Title& titles = *l_profile->title;
};

TEST_F(TitleTest, WhatCanBeWorn) {
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    receive(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{Profile_Role::TITLE_IN_USE, 101}}});
    receive(GCTitleActivateStatusListMessage{.titleInfo = {{101, 0}, {102, 0}, {103, now - 5}, {201, now + 500}}});
    // 101 is worn already, 103 ended five seconds ago and 202 was not in the list. 102 has the end
    // time 0 and can still be worn, so 0 doesn't mean that it has run out.
    const std::pair<int, bool> cases[] = {{101, false}, {102, true}, {103, false}, {201, true}, {202, false}};
    for (const auto& [title, canBeWorn] : cases) EXPECT_EQ(titles.canEquipTitle(title), canBeWorn) << title;
    EXPECT_EQ(titles.getTitleEndTime(201), now + 500);
    EXPECT_EQ(titles.getTitleEndTime(202), 30) << "days";
}

TEST_F(TitleTest, SomeTitlesAreActivatedWithAnItem) {
    const int earlyBird = 401, itsItem = 305;
    EXPECT_FALSE(titles.canActivateTitle(earlyBird));
    receive(GCBagUpdateMessage{1, 50, {{.uuid = "a", .bagId = 1, .templateId = itsItem, .count = 1}}});
    EXPECT_TRUE(titles.canActivateTitle(earlyBird));
    receive(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{Profile_Role::TITLE_IN_USE, earlyBird}}});
    EXPECT_FALSE(titles.canActivateTitle(earlyBird));
}

TEST_F(TitleTest, TheOnlyOneMayRunOutWhileItIsAboutToBeChosen) {
    // The title ends at now + 50 and the sleep of 100 passes that. The row is still shown then, so
    // the tap itself has to notice it.
    receive(GCTitleActivateStatusListMessage{.titleInfo = {{201, static_cast<int>(TimeUtil::getNowTimeStamp()) + 50}}});
    auto* settings = open(SysSettingLayer{});
    ASSERT_TRUE(settings->Row_title->isVisible());
    sleep(100);
    tap(settings->Btn_title);
    EXPECT_FALSE(settings->Row_title->isVisible());
    EXPECT_FALSE(isOpen("ASGChenghao"));
}

TEST_F(PracticeTest, ATitleIsActivatedWornAndTakenOff) {
    enter();
    constexpr int earlyBird = 401;
    const Profile_Title& titles = *l_profile->title;
    // The page is opened anew for each step, as its one button changes its text with the state of
    // the title. So the answer to one step has to be awaited before the next.
    const auto act = [&](const char* title) {
        auto* page = GameTest::open(ASGChenghao{earlyBird, true});
        EXPECT_EQ(page->Button_1->getString(), title);
        press(page->Button_1);
    };
    act("Activate");
    EXPECT_TRUE(comes([&] { return titles.canEquipTitle(earlyBird); })) << practice.log();
    act("Wear");
    EXPECT_TRUE(comes([&] { return titles.isCurTitle(earlyBird); })) << practice.log();
    act("Take off");
    EXPECT_TRUE(comes([&] { return titles.getCurrentTitle() == 0; })) << practice.log();
}
