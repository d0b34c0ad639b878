#include "PracticeTest.h"
#include "RecruitMainView.ui.h"
#include "profile/Profile_Hero.h"

namespace {

struct RecruitWays : PracticeTest {};

TEST_F(RecruitWays, HeroesSignAtBothTables) {
    enter();
    auto* recruit = GameTest::open(RecruitMainView{});
    const auto heroes = [] { return l_profile->hero->heroList.size(); };
    ASSERT_TRUE(comes([&] { return recruit->Table_inn->Text_free->getString() == "Free today: 5"; })) << practice.log();
    const size_t before = heroes();
    press(recruit->Table_inn->Button_one);
    ASSERT_TRUE(comes([&] { return heroes() == before + 1; })) << practice.log();
    EXPECT_EQ(recruit->Table_inn->Text_free->getString(), "Free today: 4");
    press(opened<RecruitMainViewInner>()->Button_ok);
    advance(0.5f);

    EXPECT_EQ(recruit->Table_royal->Text_free->getString(), "9 others before a famous one");
    press(recruit->Table_royal->Button_one);
    EXPECT_TRUE(comes([&] { return recruit->Table_royal->Text_free->getString() == "8 others before a famous one"; })) << practice.log();
    press(opened<RecruitMainViewInner>()->Button_ok);
    advance(0.5f);
    press(recruit->Table_royal->Button_ten);
    EXPECT_TRUE(comes([&] { return heroes() == before + 12; })) << practice.log();
}

}  // namespace
