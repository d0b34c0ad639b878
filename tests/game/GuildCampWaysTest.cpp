#include "A_buildBanqueJoin.ui.h"
#include "A_buildBanquet.ui.h"
#include "A_buildBanquetGet.ui.h"
#include "A_buildInfo.ui.h"
#include "A_buildMainView.ui.h"
#include "AllianceCampLvUp.ui.h"
#include "AllianceCampMain.ui.h"
#include "AllianceCampSkillMain.ui.h"
#include "AllianceMeritMain.ui.h"
#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "TownStreet.ui.h"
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

TEST_F(PracticeTest, ACampForgetsItsSkillsOnceAlsoWhenTheConnectionIsLost) {
    enter();
    const auto pause = [this] { comes([] { return false; }, 1); };
    l_profile->allianceCity->openSkillTree();
    auto* skills = GameTest::open(AllianceCampSkillMain{});
    const auto first = [&] { return cells<AllianceCampSkillIcon>(skills).at(0)->Text_point->getString(); };
    ASSERT_TRUE(comes([&] { return first() == "2/5"; }));
    pause();
    const int64_t gold = l_profile->role->getGold();
    practice.obey("cut GC_OPENED_SKILL_TREE");
    tap(skills->Button_reset);
    pause();
    tap(opened<AllianceCampReset>()->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes(isInGame)) << practice.log();
    EXPECT_TRUE(comes([&] { return first() == "0/5"; })) << "it shows what has become of them";
    EXPECT_EQ(l_profile->role->getGold(), gold - 20);
    EXPECT_EQ(skills->Text_spn->getString(), std::to_string(l_profile->role->getGuileSkillPoint()));
}

TEST_F(PracticeTest, ABanquetIsPaidOnceAlsoWhenTheConnectionIsLost) {
    enter();
    const auto pause = [this] { comes([] { return false; }, 1); };
    const auto comeBack = [&] {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        pause();
    };
    auto* map = GameTest::open(A_buildMainView{});
    pause();
    tap(map->Node_8->Btn_site);
    pause();
    auto* hall = opened<A_buildBanquet>();
    ASSERT_TRUE(hall);
    const int64_t gold = l_profile->role->getGold();
    practice.obey("cut GC_BUILDING_DINNER_DETAIL_INFO");
    tap(hall->Node_offer2->Button_invite);
    pause();
    tap(opened<Globalyesorno>()->Button_yes);
    comeBack();
    EXPECT_TRUE(comes([&] { return hall->Node_going->isVisible(); })) << "the guests are on their way";
    EXPECT_EQ(l_profile->role->getGold(), gold - 100);

    ASSERT_TRUE(comes([&] { return hall->Node_table->node_player2->Image_hero->isVisible(); })) << practice.log();
    practice.obey("cut GC_BUILDING_DINNER_BONUS");
    tap(hall->Button_start);
    comeBack();
    EXPECT_TRUE(comes([&] { return hall->Node_setup->isVisible(); })) << "it is over, and nobody has said so";

    tap(hall->Button_yanhui);
    ASSERT_TRUE(comes([] { return isOpen("A_buildInfo") && !cells<A_buildInfoCell>(opened<A_buildInfo>()).empty(); }));
    pause();
    tap(cells<A_buildInfoCell>(opened<A_buildInfo>()).at(0)->Button_go);
    ASSERT_TRUE(comes([] { return isOpen("A_buildBanqueJoin"); }));
    pause();
    tap(opened<A_buildBanqueJoin>()->Button_start);
    pause();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("A_buildBanquetGet"); })) << practice.log();
    pause();
    tap(opened<A_buildBanquetGet>()->btn_confirm);
    EXPECT_TRUE(comes([] { return !isOpen("A_buildBanqueJoin"); }));
    EXPECT_TRUE(hall->Node_setup->isVisible());
}
