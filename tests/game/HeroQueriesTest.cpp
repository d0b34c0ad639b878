#include "GameTest.h"
#include "base/Services.h"
#include "engine/platform/Log.h"
#include "network/formation.h"
#include "network/hero.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

// Bram fights. One of his bonds takes Perrin or Garrick as helpers.
class HeroQueriesTest : public GameTest {
protected:
    using P = HeroProperty;
    enum Uuid { leader = 1, bram, garrick, perrin, otherPerrin, isolde, godLikeBram, silas };

    HeroQueriesTest() {
        receive(
            GCHeroListMessage{8,
                              {{.heroUUID = leader, .leader = true, .heroTempID = 1001, .quality = 4},
                               {.heroUUID = bram, .heroTempID = 61001, .quality = 5, .karmaList = {{.combineId = 101}, {.combineId = 102}}},
                               {.heroUUID = garrick, .heroTempID = 61005, .quality = 3},
                               {.heroUUID = perrin, .heroTempID = 61009, .quality = 1, .intProperties = {{P::level, 2}}},
                               {.heroUUID = otherPerrin, .heroTempID = 61009, .quality = 1, .intProperties = {{P::level, 9}}},
                               {.heroUUID = isolde, .heroTempID = 61002, .quality = 4},
                               {.heroUUID = godLikeBram, .heroTempID = 61501, .quality = 6},
                               {.heroUUID = silas, .heroTempID = 64001, .quality = 5}}});
        stand({});
    }
    void stand(std::vector<int64_t> helpers, std::vector<int64_t> helpersOfSilas = {}) {
        receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = leader},
                                           {.index = 2, .heroUuid = bram, .assistantHeors = std::move(helpers)},
                                           {.index = 3, .heroUuid = silas, .assistantHeors = std::move(helpersOfSilas)}}});
    }
    static std::string textOf(const std::vector<ViceCandidate>& candidates) {
        std::string text;
        for (const auto& one : candidates) text += formatText("%d:%d ", {one.hero.heroUUID, one.karamCount});
        return text;
    }
    static std::string textOf(const HeroQueries::Heroes& heroes) {
        std::string text;
        for (const auto& hero : heroes) text += formatText("%d ", {hero.heroUUID});
        return text;
    }
    Profile_Hero& heroes = *l_profile->hero;
};

TEST_F(HeroQueriesTest, TheMostUsefulHelperComesFirst) {
    EXPECT_EQ(textOf(heroes.getAllCanBeViceListNoRepeat(bram)), "3:1 5:1 4:1 6:0 ") << "nobody helps himself, not even as a god";

    stand({perrin});
    EXPECT_EQ(textOf(heroes.getAllCanBeViceList(bram, perrin)), "3:1 4:1 6:0 ") << "with who is there, but not with his double";
    EXPECT_EQ(textOf(heroes.getAllCanBeViceList(bram, 0)), "3:1 6:0 ");
    EXPECT_EQ(textOf(heroes.getAllCanBeViceListNoRepeat(bram)), "3:1 6:0 ");

    stand({}, {perrin});
    EXPECT_EQ(textOf(heroes.getAllCanBeViceList(bram, 0)), "3:1 5:1 6:0 ");
    EXPECT_EQ(textOf(heroes.getAllCanBeViceListNoRepeat(bram)), "3:1 6:0 ") << "one of the two helps somebody else";
    EXPECT_EQ(heroes.getKarmaCountByViceHero(99, 61009), 0);
}

TEST_F(HeroQueriesTest, AHeroHasManyForms) {
    for (const int form : {61001, 61501, 161001, 201001}) EXPECT_TRUE(heroes.checkTwoHeroIsSame(form, 61001)) << form;
    EXPECT_FALSE(heroes.checkTwoHeroIsSame(61001, 61002));
    EXPECT_FALSE(heroes.checkTwoHeroIsSame(0, 0));
    EXPECT_EQ(heroes.getHeroFragmentIdByHeroId(61501), 61001);
    EXPECT_EQ(heroes.getHeroFragmentIdByHeroId(0), 0);

    EXPECT_EQ(heroes.getHeroTemplateIdByUUID(godLikeBram), 61501);
    receive(GCPropertyChangedNumberMessage{.roleType = 2, .roleUUID = godLikeBram, .properties = {{P::godBeforeHeroId, 61001}}});
    EXPECT_EQ(heroes.getHeroTemplateIdByUUID(godLikeBram), 61001);
    EXPECT_EQ(heroes.getHeroTemplateIdByUUID(99), 0);
    EXPECT_EQ(heroes.getHeroBodyIdBuUUID(godLikeBram), 61001);

    EXPECT_EQ(heroes.getHeroCountByHeroUpNeed(perrin, 61009), 1);
    heroes.setHeroRebornByUUID(otherPerrin);
    EXPECT_EQ(heroes.getHeroCountByHeroUpNeed(perrin, 61009), 0) << "the other one has grown";
}

TEST_F(HeroQueriesTest, HeroesUpToPurpleAreCountedWhileTheyAreFree) {
    EXPECT_EQ(heroes.getBlueAndGreenAndCanRecoveryNum(), 3);
    stand({perrin});
    EXPECT_EQ(heroes.getBlueAndGreenAndCanRecoveryNum(), 2);
}

TEST_F(HeroQueriesTest, TheMirrorTakesBetterHeroesFromHigherPlayers) {
    const struct {
        int level;
        const char* offered;
    } cases[] = {{109, "6 "}, {119, "6 "}, {120, "7 6 "}};
    for (const auto& [level, offered] : cases) {
        receive(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{Profile_Role::LEVEL, level}}});
        EXPECT_EQ(textOf(heroes.getBaguaHero()), offered) << level;
    }
    receive(GCBattleColumnListMessage{});
    EXPECT_EQ(textOf(heroes.getBaguaHero()), "7 2 8 6 ") << "the leader never";
}
