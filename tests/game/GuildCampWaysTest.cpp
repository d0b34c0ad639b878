#include "A_buildMainView.ui.h"
#include "AllianceCampLvUp.ui.h"
#include "AllianceCampMain.ui.h"
#include "AllianceCampSkillMain.ui.h"
#include "AllianceMeritMain.ui.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Role.h"

// A day of a camp, with a server that plays along.
TEST_F(PracticeTest, ACampGrowsAndStudies) {
    enter();
    auto* map = GameTest::open(AllianceCampMain{});
    const auto own = [&] {
        for (auto* place : cells<AllianceCampMainPageCell>(map))
            if (place->Text_playerName->getString() == l_profile->role->getName()) return place;
        return static_cast<AllianceCampMainPageCellControl*>(nullptr);
    };
    ASSERT_TRUE(comes([&] { return own() != nullptr; }));
    comes([] { return false; }, 1);  // the map turns to it
    tap(own()->Panel_button);
    ASSERT_TRUE(comes([] { return isOpen("A_buildMainView"); }));
    comes([] { return false; }, 1);
    tap(opened<A_buildMainView>()->Button_MyCamp);
    ASSERT_TRUE(comes([] { return isOpen("AllianceCampLvUp"); }));
    auto* camp = opened<AllianceCampLvUp>();
    ASSERT_TRUE(comes([&] { return camp->Button_Get->isVisible() && camp->Text_campProgress->getString() == "420 / 1200"; }));

    const int points = l_profile->role->getGuileSkillPoint();
    comes([] { return false; }, 1);
    tap(camp->Button_Get);
    ASSERT_TRUE(comes([&] { return !camp->Button_Get->isVisible(); }));
    EXPECT_EQ(l_profile->role->getGuileSkillPoint(), points + 2);

    tap(camp->Button_skill);
    ASSERT_TRUE(comes([] { return isOpen("AllianceCampSkillMain"); }));
    auto* skills = opened<AllianceCampSkillMain>();
    comes([] { return false; }, 1);
    tap(cells<AllianceCampSkillIcon>(skills).at(0)->Image_ground);
    comes([] { return false; }, 1);
    tap(opened<AllianceCampSkillUp>()->Button_yes);
    EXPECT_TRUE(comes([&] { return cells<AllianceCampSkillIcon>(skills).at(0)->Text_point->getString() == "3/5"; }));
    tap(skills->Button_reset);
    comes([] { return false; }, 1);
    tap(opened<AllianceCampReset>()->Button_yes);
    EXPECT_TRUE(comes([&] { return cells<AllianceCampSkillIcon>(skills).at(0)->Text_point->getString() == "0/5"; }));
    l_command->destoryModule("AllianceCampSkillMain");
    comes([] { return false; }, 1);

    tap(camp->Button_add);
    comes([] { return false; }, 1);
    auto* merit = opened<AllianceMeritMain>();
    const auto quest = [&](size_t place) { return cells<AllianceMeritMainCell>(merit).at(place); };
    for (size_t place = 0; place < 4; ++place) {
        const std::string text = quest(place)->Node_quest->Text_what->getString();
        tap(quest(place)->Node_quest->Button_get);
        ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << text;
        l_command->destoryModule("GlobalBonus");
        comes([] { return false; }, 1);
    }
    EXPECT_EQ(cells<AllianceMeritMainCell>(merit).size(), 3) << "nothing is missed any more";
    EXPECT_TRUE(comes([] { return l_profile->allianceCity->getGuildCampInfo().currMerit > 420 + 60 + 40; }));
    EXPECT_EQ(practice.log(), "");
}
