#include "AttributeList.ui.h"
#include "ConferBag.ui.h"
#include "ConferBagselect.ui.h"
#include "ConferChange.ui.h"
#include "ConferMain.ui.h"
#include "ConferRecovery.ui.h"
#include "ConferUpgradeView.ui.h"
#include "Conferupcell.ui.h"
#include "CounsellorListNone.ui.h"
#include "GameTest.h"
#include "GlobalHeadUP.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "GrowthStep.ui.h"
#include "Person.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Price.ui.h"
#include "Stars.ui.h"
#include "base/Services.h"
#include "brimvale/Confer/model/CityModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/widget/ListView.h"
#include "network/fiefCity.h"
#include "network/hero.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Confer.h"

namespace {

// Reedham (301) and Little Tarn (302) are founded with ten deeds (55001), Fennbridge (401) is better.
struct ConferScreensTest : GameTest {
    static constexpr int reedham = 301, tarn = 302, fennbridge = 401, deed = 55001, plan = 55101;
    static constexpr int64_t leader = 1, bram = 2;
    static constexpr const char* unbuilt = R"({"1":0,"2":0,"3":0,"4":0})";

    ConferScreensTest() {
        receive(GCHeroListMessage{2,
                                  {{.heroUUID = bram, .battleState = 1, .heroTempID = 61001, .quality = 5},
                                   {.heroUUID = leader, .leader = true, .battleState = 1, .heroTempID = 1001, .quality = 2}}});
        setRole(RoleProperty::SILVER, 1'000'000);
        setRole(RoleProperty::GOLDOFCHARGE, 200);
    }
    static CityKnapsackBean city(int id, int64_t hero = 0, int level = 1, int prosperity = 0) {
        return {id, level, prosperity, unbuilt, hero};
    }
    void own(std::vector<CityKnapsackBean> cities) { receive(GCCityKnapsackInfoMessage{std::move(cities)}); }
    void change(const CityKnapsackBean& city) { receive(GCUpdateCityKnapsackInfoMessage{1, city}); }
    void ownItem(int item, int count) {
        setBag(item == plan ? Profile_Bag::PRIM : Profile_Bag::CITYCHIP, {{.templateId = item, .count = count}});
    }
    static ui::Button* raiseButton(ui::Node* screen) { return cells<GrowthStep>(screen).at(0)->Button_raise; }
    static std::vector<std::string> lines(const ui::Node* screen) {
        std::vector<std::string> texts;
        for (auto* line : cells<AttributeListCell>(screen))
            texts.push_back(line->Text_name->getString() + " " + line->Text_now->getString());
        return texts;
    }
};

TEST_F(ConferScreensTest, HeroesAreShownInTurnWithTheirCities) {
    own({city(reedham, leader, 3, 2), city(fennbridge)});
    auto* screen = open(ConferMain{});
    EXPECT_EQ(screen->Text_178->getString(), "Reedham") << "the leader comes first";
    EXPECT_EQ(lines(screen).back(), "A wall: Defence +40") << "the skill of its prosperity";
    tap(screen->Button_41righe);
    EXPECT_FALSE(screen->Column_city->isVisible());
    tap(screen->Button_66add);
    tap(cells<ConferCityItem>(opened<ConferBagselect>()).at(1)->Button_3);
    EXPECT_TRUE(sent(CG_ENFEOFFS_HERO{fennbridge, bram}));
    EXPECT_FALSE(isOpen("ConferBagselect"));
    change(city(fennbridge, bram));
    EXPECT_EQ(screen->Text_178->getString(), "Fennbridge");
    tap(screen->Button_41righe);
    tap(screen->Button_42left);
    EXPECT_EQ(screen->Text_178->getString(), "Fennbridge");

    receive(GCHeroDeleteMessage{bram});
    EXPECT_EQ(screen->Text_178->getString(), "Reedham") << "who was shown has left";
}

TEST_F(ConferScreensTest, ACityIsTakenAwayOrExchanged) {
    own({city(reedham, leader), city(fennbridge)});
    l_profile->confer->setNowSelectHeroUUID(leader);
    auto* screen = open(ConferChange{leader});
    tap(screen->Button_10);
    tap(cells<ConferCityItem>(opened<ConferBagselect>()).at(1)->Button_3);
    change(city(reedham));
    EXPECT_TRUE(isOpen("ConferChange")) << "between the two events he holds none";
    change(city(fennbridge, leader));
    EXPECT_EQ(cells<ConferCityItem>(screen).at(0)->item_name->getString(), "Fennbridge");

    tap(screen->Button_9);
    EXPECT_TRUE(sent(CG_ENFEOFFS_HERO{fennbridge, 0}));
    change(city(reedham, 0, 2));
    EXPECT_TRUE(isOpen("ConferChange"));
    change(city(fennbridge));
    EXPECT_FALSE(isOpen("ConferChange"));

    open(ConferChange{leader});
    own({city(fennbridge)});
    EXPECT_FALSE(isOpen("ConferChange")) << "the answer was lost with the connection";
}

TEST_F(ConferScreensTest, WhoHasNoCityIsShownHisDeeds) {
    ownItem(deed, 4);
    press(open(ConferMain{})->Button_66add);
    EXPECT_EQ(cells<ConferBagListCell2>(opened<ConferBag>()).size(), 1);
}

TEST_F(ConferScreensTest, WhoHasNoDeedEitherIsShownWhereToGetOne) {
    press(open(ConferMain{})->Button_66add);
    tap(opened<ConferBag>()->Node_noDeed->Btn_go);
    EXPECT_TRUE(isOpen("Globalsuoyin"));
}

TEST_F(ConferScreensTest, CitiesAreFoundedWhileThereAreDeeds) {
    ownItem(deed, 10);
    auto* bag = open(ConferBag{});
    EXPECT_TRUE(bag->Node_noCity->isVisible());
    tap(cells<GlobalTab>(bag).at(1)->Button_1);
    EXPECT_EQ(cells<ConferBagListCell2>(bag).at(0)->Text_count->getString(), "10 / 10");
    tap(cells<ConferBagListCell2>(bag).at(0)->Button_5);
    auto* choice = opened<ConferBagselect>();
    const auto button = [&](int place) { return cells<ConferCityItem>(choice).at(place)->Button_3; };
    tap(button(2));
    EXPECT_TRUE(sent(CG_SYNTHESIS_CITY{tarn}));
    EXPECT_EQ(floatingText(), "") << "the server hasn't answered";
    ownItem(deed, 3);
    EXPECT_FALSE(button(3)->isEnabled());
    receive(GCUpdateCityKnapsackInfoMessage{0, city(tarn)});
    EXPECT_EQ(floatingText(), "You have founded Little Tarn (Purple).");
    EXPECT_EQ(button(2)->getString(), "Yours already");
    tap(cells<ButtonBack>(choice).at(0)->Btn_back);
    advance(1);
    tap(cells<ConferBagListCell2>(bag).at(0)->Button_5);
    EXPECT_TRUE(isOpen("Globalsuoyin")) << "three are too few";
}

TEST_F(ConferScreensTest, StepsFollowWhatThePlayerHasAndOneGoesAtATime) {
    own({city(reedham, 0, 149)});
    auto* step = open(Conferupcell1{reedham});
    EXPECT_FALSE(raiseButton(step)->isEnabled());
    ownItem(plan, 999);
    EXPECT_TRUE(raiseButton(step)->isEnabled());
    tap(raiseButton(step));
    EXPECT_TRUE(sent(CG_UPGRADE_CITY{reedham}));
    change(city(reedham, 0, 150));
    EXPECT_FALSE(raiseButton(step)->isVisible());
    EXPECT_EQ(step->Text_bingli1->getString(), "Level 150");
    receive(GCUpdateCityKnapsackInfoMessage{3, city(reedham)});
    EXPECT_FALSE(isOpen("Conferupcell1")) << "the city is gone";

    own({city(reedham, 0, 1, 4)});
    auto* stars = open(Conferupcell2{reedham});
    EXPECT_EQ(stars->Text_6601->getString(), "A clock tower");
    change(city(reedham, 0, 1, 5));
    EXPECT_FALSE(stars->Column_next->isVisible());
}

TEST_F(ConferScreensTest, OnlyThisCitysRebirthClosesItsPanel) {
    own({city(reedham, 0, 3), city(fennbridge)});
    auto* screen = open(ConferUpgradeView{reedham});
    tap(screen->Button_1);
    auto* panel = opened<ConferRecovery>();
    change(city(fennbridge, 0, 2));
    ASSERT_TRUE(isOpen("ConferRecovery"));
    setRole(RoleProperty::GOLDOFCHARGE, 199);
    EXPECT_FALSE(panel->Button_yes->isEnabled());
    setRole(RoleProperty::GOLDOFCHARGE, 200);
    tap(panel->Button_yes);
    EXPECT_TRUE(sent(CG_ENFEOFFS_REBORN{reedham}));
    change(city(fennbridge, 0, 3));
    press(panel->Button_yes);
    EXPECT_FALSE(sent(CG_ENFEOFFS_REBORN{reedham})) << "it isn't paid yet";
    change(city(reedham));
    EXPECT_FALSE(isOpen("ConferRecovery"));
    EXPECT_FALSE(screen->Button_1->isEnabled()) << "nothing is left to return";
}

TEST_F(ConferScreensTest, CitiesThatThePlayerLacksCanOnlyBeLookedAt) {
    auto* screen = open(ConferUpgradeView{fennbridge});
    tap(cells<ConferUpgrade1>(screen).at(0)->Button_2);
    EXPECT_EQ(floatingText(), "You don't have this city yet.");
    EXPECT_FALSE(isOpen("Conferupcell1"));
    tap(cells<ConferUpgrade2>(screen).at(0)->Button_24);
    EXPECT_EQ(cells<Conferupcelskillcell>(opened<Conferupcelskill>()).size(), 6);
}

TEST_F(ConferScreensTest, SetsCountWhenAllTheirCitiesAreThere) {
    own({city(reedham)});
    EXPECT_FALSE(CityModel::isTujianComplete(1));
    own({city(reedham), city(tarn, bram)});
    EXPECT_TRUE(CityModel::isTujianComplete(1));
    auto* bag = open(ConferBag{});
    tap(cells<GlobalTab>(bag).at(2)->Button_1);
    EXPECT_EQ(lines(bag->ProjectNode_19->ListView_2), std::vector<std::string>{"Health +500"});
}

TEST_F(ConferScreensTest, CitiesWithImpossibleNumbersAreShownButDontGrow) {
    CityKnapsackBean vast = city(fennbridge, leader, 30'000, 6);
    vast.cityBuildingStrJson = R"({"1":2000000000,"2":100,"3":-7})";
    own({vast, city(9999, bram, -1, -128)});
    setBag(Profile_Bag::PRIM, {{.templateId = plan, .count = 999}, {.templateId = 55102, .count = 999}});
    auto* main = open(ConferMain{});
    tap(main->Button_41righe);
    open(ConferBag{});
    open(ConferRecovery{fennbridge});
    for (const int id : {fennbridge, 9999}) {
        open(ConferUpgradeView{id});
        EXPECT_FALSE(raiseButton(open(Conferupcell1{id}))->isVisible());
        EXPECT_FALSE(raiseButton(open(Conferupcell2{id}))->isVisible());
    }
    for (const int building : {1, 2}) EXPECT_FALSE(raiseButton(open(Conferbuildup{building, fennbridge}))->isVisible());
}

TEST_F(ConferScreensTest, AttributesGrowWithLevelsAndStopAtTheLast) {
    const auto row = Profile_Confer::getCityProsperityAttrById(reedham, 1);
    const auto at = [&](int level) { return CityModel::getCityLevelUpAttr(row, level); };
    EXPECT_EQ(at(10).now.at(0).value, 40 + 12);
    EXPECT_EQ(at(10).next.at(0).value, 40 + 12 + 1);
    EXPECT_EQ(at(149).next.size(), 2);
    EXPECT_TRUE(at(150).next.empty());
}

// From the home screen to the reward, on the practice server.
struct FiefWayTest : PracticeTest {
    static constexpr int reedham = ConferScreensTest::reedham, plan = ConferScreensTest::plan;
    Profile_Confer& cities = *l_profile->confer;

    CityKnapsackBean city() const { return cities.getConferCityBagData().at(0); }
    void press(ui::Node* widget) {
        const ui::Weak<ui::Node> held(widget);
        advance(0.5f);                                                   // it opens
        EXPECT_TRUE(comes([] { return !l_loadingView->isLoading(); }));  // until then nothing can be tapped
        ASSERT_TRUE(held) << "a list was filled anew meanwhile";
        tap(widget);
    }
    void press(ui::Node* widget, const std::function<bool()>& answered) {
        press(widget);
        ASSERT_TRUE(comes(answered)) << practice.log();
        practice.pass(0);  // all answers are here before the next widget is looked for: they fill lists anew
        advance(0.1f);
    }
    void pressRaise(ui::Node* screen, const std::function<bool()>& answered) { press(ConferScreensTest::raiseButton(screen), answered); }
};

TEST_F(FiefWayTest, ACityIsFoundedAlsoWhenTheAnswerIsLost) {
    enter();
    press(GameTest::open(ConferMain{})->Button_35, [] { return isOpen("ConferBag"); });
    press(cells<GlobalTab>(opened<ConferBag>()).at(1)->Button_1, [] { return !cells<ConferBagListCell2>(opened<ConferBag>()).empty(); });
    press(cells<ConferBagListCell2>(opened<ConferBag>()).at(0)->Button_5, [] { return isOpen("ConferBagselect"); });
    practice.obey("cut GC_UPDATE_CITY_KNAPSACK_INFO");
    press(cells<ConferCityItem>(opened<ConferBagselect>()).at(0)->Button_3, [] { return isOpen("Globalyesorno"); });
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return cities.isHaveConferCityForHero(); })) << practice.log();
}

TEST_F(FiefWayTest, ACityGrowsAndBeginsAnew) {
    enter();
    const auto plans = [] { return l_profile->bag->getItemCount(plan); };
    const auto begun = plans();
    cities.sendSynthesisCity(reedham);
    ASSERT_TRUE(comes([&] { return cities.isHaveConferCityForHero(); })) << practice.log();

    auto* main = GameTest::open(ConferMain{});
    press(main->Button_66add, [] { return isOpen("ConferBagselect"); });
    press(cells<ConferCityItem>(opened<ConferBagselect>()).at(0)->Button_3, [&] { return city().heroUUID != 0; });
    EXPECT_EQ(main->Text_178->getString(), "Reedham");
    pressRaise(GameTest::open(Conferupcell1{reedham}), [&] { return city().cityLevel == 2; });
    pressRaise(GameTest::open(Conferupcell2{reedham}), [&] { return city().cityProsperity == 1; });
    pressRaise(GameTest::open(Conferbuildup{3, reedham}), [&] { return Profile_Confer::getBuildingLevel(city(), 3) == 1; });
    EXPECT_EQ(plans(), begun - 1);

    press(GameTest::open(ConferChange{city().heroUUID})->Button_9, [&] { return city().heroUUID == 0; });
    press(GameTest::open(ConferRecovery{reedham})->Button_yes, [&] { return city().cityLevel == 1; });
    EXPECT_TRUE(comes([&] { return plans() == begun; }));
}

}  // namespace
