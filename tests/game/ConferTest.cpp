#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/framework/SignalListener.h"
#include "network/hero.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Confer.h"

// Reedham (301) is the simplest city, Fennbridge (401) a better one. Plans (55101) pay for levels, 55102 for buildings.
class ConferTest : public GameTest, protected SignalListener {
protected:
    static constexpr int reedham = 301, fennbridge = 401;
    static constexpr int64_t leader = 1;

    static CityKnapsackBean city(int id, int64_t hero = 0, int16_t level = 1, int16_t prosperity = 0) {
        return {id, level, prosperity, R"({"1":0,"2":2,"3":0,"4":0})", hero};
    }
    void update(int8_t operation, const CityKnapsackBean& city) { receive(GCUpdateCityKnapsackInfoMessage{operation, city}); }
    void own(int item, int count) { setBag(Profile_Bag::PRIM, {{.templateId = item, .count = count}}); }
    Profile_Confer& confer = *l_profile->confer;
};

TEST_F(ConferTest, CitiesComeChangeAndGo) {
    receive(GCCityKnapsackInfoMessage{{city(reedham)}});
    update(0, city(fennbridge, leader));
    update(1, city(reedham, 0, 5));
    update(1, city(402));
    EXPECT_EQ(confer.getConferCityBagData().size(), 2);
    EXPECT_EQ(confer.getCityDataInBagById(reedham)->cityLevel, 5);
    EXPECT_EQ(confer.getHeroConferCityInfo(leader)->cityTemplateId, fennbridge);
    EXPECT_EQ(confer.getHeroConferCityInfo(0), nullptr);
    update(3, city(reedham));
    EXPECT_FALSE(confer.getIsHaveCityInBag(reedham));
    l_profile->clear();
    EXPECT_TRUE(confer.getConferCityBagData().empty());
}

TEST_F(ConferTest, ScreensHearOfEachChangeAndOfACityThatIsTakenBack) {
    std::string heard;
    on(g_signal_undate_city_bag, [&] { heard += "changed "; });
    on(g_signal_unload_city_hero, [&] { heard += "taken back "; });
    receive(GCCityKnapsackInfoMessage{{city(reedham, leader), city(fennbridge)}});
    confer.setNowSelectHeroUUID(leader);
    confer.sendSelectCity(fennbridge);
    EXPECT_TRUE(sent(CG_ENFEOFFS_HERO{fennbridge, leader}));

    confer.sendSelectCity(reedham, 0);
    update(1, city(fennbridge));
    update(1, city(reedham, leader, 2));
    EXPECT_EQ(heard, "changed changed changed ") << "the server may have refused";
    update(1, city(reedham));
    EXPECT_EQ(heard, "changed changed changed changed taken back ");
    heard.clear();
    update(1, city(reedham));
    EXPECT_EQ(heard, "changed ");

    confer.sendSelectCity(reedham, 0);
    confer.sendSelectCity(fennbridge);
    update(1, city(reedham));
    EXPECT_EQ(heard, "changed changed ") << "the hero is about to get another one";

    confer.sendSelectCity(reedham, 0);
    l_profile->clear();
    update(0, city(reedham));
    EXPECT_EQ(heard, "changed changed changed ") << "another player";
}

TEST_F(ConferTest, ARebirthReturnsWhatWasSpent) {
    const auto refund = confer.getCityRecoveryRetrurn(fennbridge, 3, 2);
    EXPECT_EQ(refund.silver, 2000 + 4000 + 40'000 + 80'000);
    ASSERT_EQ(refund.items.size(), 2);
    EXPECT_EQ(refund.items[0].count, 4);
    EXPECT_EQ(refund.items[1].count, 2 + 4);
    EXPECT_TRUE(confer.getCityRecoveryRetrurn(fennbridge, 1, 0).items.empty());

    CityKnapsackBean built = city(reedham);
    built.cityBuildingStrJson = R"({"1":2,"2":1,"4":-3})";
    ASSERT_EQ(confer.getBuildRecovertyRetrun(built).size(), 1);
    EXPECT_EQ(confer.getBuildRecovertyRetrun(built)[0].count, 1 + 2 + 1);
    built.cityBuildingStrJson = "no JSON";
    EXPECT_TRUE(confer.getBuildRecovertyRetrun(built).empty());
}

TEST_F(ConferTest, StepsThatThePlayerCanPayAreLit) {
    setRole(RoleProperty::SILVER, 1'000'000);
    receive(GCCityKnapsackInfoMessage{{city(reedham, 0, 149), city(fennbridge, leader, 150, 5)}});
    own(55101, 999);
    EXPECT_TRUE(confer.cityCanLevelUpBy(reedham));
    EXPECT_FALSE(confer.cityCanLevelUpBy(fennbridge)) << "it is at its highest level";
    EXPECT_FALSE(confer.cityCanLevelUp()) << "nobody has Reedham";
    EXPECT_FALSE(confer.cityCanLevelUpBy(9999));

    own(55001, 2);
    EXPECT_TRUE(confer.cityCanUpFanRongById(reedham));
    own(55002, 999);
    EXPECT_FALSE(confer.cityCanUpFanRongById(fennbridge));

    own(55102, 2);
    EXPECT_FALSE(confer.cityBuildCanLevelUpById(reedham, 2)) << "its next level costs 3";
    EXPECT_TRUE(confer.cityBuildCanLevelUpById(reedham, 1));
    EXPECT_FALSE(confer.cityBuildCanLevelUpById(reedham, 7));
    EXPECT_TRUE(confer.cityBuildCanLevelUp());
}

TEST_F(ConferTest, FreeCitiesAndChipsAreLit) {
    receive(GCHeroListMessage{1, {{.heroUUID = leader, .leader = true, .heroTempID = 1001}}});
    EXPECT_FALSE(l_profile->isLit(kHomeFuncWarnType::kConfer));
    receive(GCCityKnapsackInfoMessage{{city(reedham)}});
    EXPECT_TRUE(confer.isHaveMoreFitCity());
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kConfer));
    receive(GCCityKnapsackInfoMessage{{city(reedham, leader), city(302)}});
    EXPECT_FALSE(confer.isHaveMoreFitCity()) << "it is no better";
    update(0, city(fennbridge));
    EXPECT_TRUE(confer.isHaveMoreFitCity());

    constexpr int cityChips = Profile_Bag::CITYCHIP;
    EXPECT_EQ(confer.getChipConsumeNum(55001), 10);
    EXPECT_EQ(confer.getChipConsumeNum(7), 9999999);
    const auto ownChips = [](int a, int b) { setBag(cityChips, {{.templateId = 55003, .count = a}, {.templateId = 55003, .count = b}}); };
    ownChips(15, 14);
    EXPECT_FALSE(confer.redSynthesisCity());
    ownChips(15, 15);
    EXPECT_TRUE(confer.redSynthesisCity()) << "two stacks count together";
}
