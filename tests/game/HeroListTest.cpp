#include "ConferMain.ui.h"
#include "GeneralGrowth.ui.h"
#include "GeneralList.ui.h"
#include "GlobalTab.ui.h"
#include "GrowthStep.ui.h"
#include "Item.ui.h"
#include "Person.ui.h"
#include "PracticeTest.h"
#include "WeaponMain.ui.h"
#include "WeaponMainView.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/instance/command/Command.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

namespace {

using HeroListTest = PracticeTest;

TEST_F(HeroListTest, HeroesAreListedByCountryAndLeadToWhatTheyHave) {
    enter();
    houseOf("GeneralList")->enter();
    auto* list = opened<GeneralList>();
    ASSERT_TRUE(list);
    const auto rows = [&] { return cells<GeneralListCell>(list); };
    const size_t all = l_profile->hero->heroList.size();
    EXPECT_TRUE(comes([&] { return rows().size() == all; }));

    press(list->Button_country5);
    EXPECT_TRUE(comes([&] { return !rows().empty() && rows().size() < all; }));
    for (auto* row : rows()) EXPECT_TRUE(row->Text_where->getString().starts_with("Wrenwood"));
    press(list->Button_city);
    EXPECT_TRUE(isOpen("ConferMain")) << "the player's own hero is chosen until another one is";
    l_command->destoryModule("ConferMain");
    press(rows().at(0)->Image_1);
    press(list->Button_city);
    EXPECT_FALSE(isOpen("ConferMain"));
    EXPECT_EQ(floatingText(), "Only who fights can hold a city.");

    press(list->Button_country1);
    EXPECT_TRUE(comes([&] { return rows().size() == all; }));
    const std::string second = rows().at(1)->Text_name->getString();
    press(rows().at(1)->Image_1);
    press(list->Button_city);
    EXPECT_EQ(cells<Podium>(opened<ConferMain>()).at(0)->Text_title->getString(), second);
    l_command->destoryModule("ConferMain");
    press(list->Button_weapon);
    ASSERT_TRUE(isOpen("WeaponMain"));
    EXPECT_EQ(cells<WeaponMainView>(opened<WeaponMain>()).at(0)->ProjectNode_29->Text_name->getString(), second);
}

TEST_F(GameTest, HeroesLeaveOnceTheirFarewellsAreOpen) {
    receive(GCGameFuncListMessage{{{.id = kGameFuncType::kRecycle, .conditions = {{.type = 1, .param = 16}}}}});
    auto* list = open(GeneralList{});
    const auto isOffered = [&] { return advance(1), list->Button_recover->isVisible(); };
    EXPECT_FALSE(isOffered());
    receive(GCOpenNewFuncListMessage{{kGameFuncType::kRecycle}});
    EXPECT_TRUE(isOffered());
}

TEST_F(HeroListTest, AHeroGrowsByStarsSoulsAndSublimation) {
    enter();
    const auto& heroes = *l_profile->hero;
    const int64_t hero = heroes.getHeroDataByTemplateId(61001)->heroUUID;
    auto* growth = GameTest::open(GeneralGrowth{hero});
    const auto raise = [&](int way) {
        press(cells<GlobalTab>(growth).at(way)->Button_1);
        press(growth->Node_step->Button_raise);
    };
    press(growth->Node_step->Button_raise);
    EXPECT_TRUE(comes([&] { return Profile_Hero::getDarkStarId(hero) == 1; }));
    const auto souls = l_profile->role->getJiangHun();
    const int price = Profile_Hero::getHeroSoulsForLevel(hero);
    raise(1);
    EXPECT_TRUE(comes([&] { return Profile_Hero::getDarkSoulLevel(hero) == 1; }));
    EXPECT_EQ(l_profile->role->getJiangHun(), souls - price);
    raise(2);
    EXPECT_TRUE(comes([&] { return Profile_Hero::getHeroSublimeId(hero) == 1; }));
    EXPECT_EQ(growth->Text_stage->getString(), "Sublimation: level 1");

    auto* leader = GameTest::open(GeneralGrowth{heroes.getLeaderHero().heroUUID});
    EXPECT_EQ(cells<GlobalTab>(leader).size(), 1) << "he doesn't rise to dark gold";
}

}  // namespace
