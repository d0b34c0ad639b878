#include <algorithm>

#include "GSWSLevel.ui.h"
#include "GSWSMain.ui.h"
#include "GSWSRank.ui.h"
#include "GSWSStraight.ui.h"
#include "GSWSUpEnd.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Person.ui.h"
#include "PracticeTest.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "brimvale/GSWS/model/DanOutlook.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_GSWS.h"
#include "profile/Profile_Role.h"

namespace {

struct DanLadderTest : GameTest {
    GSWSMainControl* const ladder = open(GSWSMain{});

    static int64_t own() { return l_profile->role->getRoleCharacterId(); }
    void tell(int dan, int place = 2, int outlook = DanOutlook::rises) {
        receive(GCCountryUnparalleledPanelMessage{
            .dan = dan,
            .selfGroupRank = place,
            .groupInfos = {{.groupRank = 1, .charId = 7, .name = "Nell", .masterTempId = 61001},
                           {.groupRank = 2, .dayWins = 4, .promoteStatus = outlook, .charId = own(), .masterTempId = 61001}}});
    }
    static std::vector<UnparalleledGroupMember> nine(int beaten) {
        std::vector<UnparalleledGroupMember> enemies;
        for (int64_t id = 1; id <= 9; ++id) enemies.push_back({.defeat = id <= beaten, .charId = id, .name = "Hob", .icon = 61001});
        return enemies;
    }
};

TEST_F(DanLadderTest, ARoomHasTenSeats) {
    tell(2);
    const auto seats = cells<GSWSMainPlayer>(ladder);
    ASSERT_EQ(seats.size(), 10);
    EXPECT_FALSE(seats[2]->Panel_Hero->isVisible());
    EXPECT_TRUE(seats[2]->Image_flag->isVisible()) << "whoever sits there will rise";
    EXPECT_FALSE(seats[3]->Image_flag->isVisible());
    EXPECT_EQ(l_profile->gsws->getGroupInfo().size(), 2) << "the empty seats are only shown";
    press(seats[0]->Panel_Hero);
    EXPECT_TRUE(sent(CG_COUNTRY_UNPARALLELED_BATTLE{1, 7}));
    tell(1);
    EXPECT_FALSE(cells<GSWSMainPlayer>(ladder).at(2)->Image_flag->isVisible()) << "nobody rises from the highest dan";
}

TEST_F(DanLadderTest, NobodyRisesAtOnceFromTheHighestDan) {
    press(ladder->Button_go);
    EXPECT_FALSE(sent(CG_COUNTRY_UNPARALLELED_UP_NOW{})) << "the room isn't known yet";
    tell(1);
    press(ladder->Button_go);
    EXPECT_EQ(floatingText(), l_lang->getText("GSWSMainLogic9"));
    tell(3);
    press(ladder->Button_go);
    EXPECT_TRUE(sent(CG_COUNTRY_UNPARALLELED_UP_NOW{}));
    EXPECT_EQ(l_profile->gsws->getBeforeUpData().dayWins, 4);
}

TEST_F(DanLadderTest, NineAreFoughtOneAfterTheOther) {
    receive(GCCountryUnparalleledUpNowMessage{nine(0)});
    EXPECT_FALSE(sent(CG_COUNTRY_UNPARALLELED_BATTLE{1, 1}));
    advance(3);
    EXPECT_TRUE(sent(CG_COUNTRY_UNPARALLELED_BATTLE{1, 1}));
    EXPECT_FALSE(sent(CG_COUNTRY_UNPARALLELED_BATTLE{2, 2}));
    receive(GCCountryUnparalleledUpNowMessage{nine(8)});
    advance(3);
    EXPECT_TRUE(sent(CG_COUNTRY_UNPARALLELED_BATTLE{9, 9}));
    receive(GCCountryUnparalleledUpNowMessage{nine(9)});
    advance(0.1f);
    press(opened<GSWSUpEnd>()->Image_bg);
    EXPECT_FALSE(isOpen("GSWSStraight"));
    EXPECT_TRUE(isOpen("GSWSUpgrade"));
}

TEST_F(DanLadderTest, WhoLeavesTheNineFightsBeginsThemAnew) {
    receive(GCCountryUnparalleledUpNowMessage{nine(0)});
    advance(2);
    EXPECT_TRUE(l_profile->gsws->getIsPlay());
    l_command->destoryModule("GSWSStraight");
    advance(3);
    EXPECT_FALSE(sent(CG_COUNTRY_UNPARALLELED_BATTLE{1, 1}));
    receive(GCCountryUnparalleledUpNowMessage{nine(0)});
    advance(3);
    EXPECT_TRUE(sent(CG_COUNTRY_UNPARALLELED_BATTLE{1, 1}));
}

TEST_F(DanLadderTest, TheDayEndsWithAnotherDanOrTheSame) {
    const auto verdict = [&](int before, int now) {
        receive(GCCountryUnparalleledEverydayDanChangeMessage{before, now});
        auto* notice = opened<GSWSLvChange>();
        const std::string text = notice->Title->getString();
        press(notice->Button_6);
        return text;
    };
    EXPECT_EQ(verdict(3, 2), l_lang->getText("GSWSLvChangeLogic1")) << "the smaller, the higher";
    EXPECT_EQ(verdict(2, 3), l_lang->getText("GSWSLvChangeLogic2"));
    EXPECT_EQ(verdict(3, 3), l_lang->getText("GSWSLvChangeLogic0"));
}

TEST_F(DanLadderTest, TheRankingShowsRewardsOnlyByDan) {
    auto* ranks = open(GSWSRank{});
    receive(GCCountryUnparalleledRankMessage{
        Profile_GSWS::byDan,
        {{.charId = 7, .name = "Nell", .icon = 61001, .dan = 1}, {.charId = own(), .name = "Ann", .icon = 61001, .dan = 2}}});
    EXPECT_EQ(ranks->Text_rank_num->getString(), "2");
    EXPECT_TRUE(cells<RankRow>(ranks).at(0)->Row_rewards->isVisible());
    receive(GCCountryUnparalleledRankMessage{Profile_GSWS::ofAllServers, {{.charId = 7, .name = "Nell", .icon = 61001}}});
    press(cells<GlobalTab>(ranks).at(1)->Button_1);
    EXPECT_FALSE(cells<RankRow>(ranks).at(0)->Row_rewards->isVisible());
    EXPECT_EQ(ranks->Text_rank_num->getString(), l_lang->getText("ChatBlackCellLogic0"));
}

struct DanLadderWays : PracticeTest {};

TEST_F(DanLadderWays, WhoBeatsNineRisesAtOnce) {
    enter();
    auto* ladder = GameTest::open(GSWSMain{});
    ASSERT_TRUE(comes([] { return !l_profile->gsws->getGroupInfo().empty(); })) << practice.log();
    press(ladder->Button_go);
    const auto hasBeaten = [](int count) {
        return [count] { return std::ranges::count(l_profile->gsws->getZhiShengData(), 1, &UnparalleledGroupMember::defeat) == count; };
    };
    ASSERT_TRUE(comes(hasBeaten(2), 90)) << practice.log();
    practice.obey("cut GC_COUNTRY_UNPARALLELED_UP_NOW");
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes([] { return isInGame() && !isOpen("GSWSStraight"); })) << practice.log();
    advance(0.5f);

    press(ladder->Button_go);
    ASSERT_TRUE(comes(hasBeaten(4), 90)) << "those who were beaten before still are " << practice.log();
    ASSERT_TRUE(comes([] { return isOpen("GSWSUpEnd"); }, 90)) << practice.log();
    EXPECT_TRUE(comes([] { return l_profile->gsws->getPanelData().dan == 8; }));
}

}  // namespace
