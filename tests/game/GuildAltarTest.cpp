#include "AllianceSacrificeMainView.ui.h"
#include "AllianceSkill.ui.h"
#include "GL_StarBox.ui.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "mvc/instance/command/Command.h"
#include "network/guild.h"
#include "profile/DailyCounter.h"
#include "profile/Profile_Alliance.h"

namespace {

class GuildAltarTest : public GameTest {
protected:
    void countToday(int counter, int count) { receive(GCDailyDataInfoMessage{{{.dailyDataType = counter, .curCount = count}}}); }
    void tellGuild(int privilege, int exp = 20'000) {
        receive(GCGuildDetailPanelMessage{{.id = 9, .name = "Night Market", .level = 6, .curExp = exp, .cityLevel = 1},
                                          static_cast<int8_t>(privilege)});
    }
};

TEST_F(GuildAltarTest, ABoxOpensOnceTheGuildHasPrayedEnough) {
    auto* altars = open(AllianceSacrificeMainView{});
    EXPECT_TRUE(sent(CG_GUILD_PRAY_PANEL{}));
    EXPECT_FALSE(altars->Bar_boxes->isVisible());
    receive(GCGuildPrayPanelMessage{.currentProcess = 42, .todayPrayCount = 20, .prayRelevanceGuildLevel = 6});
    const auto look = [&](int box) {
        if (isOpen("GL_StarBox")) l_command->destoryModule("GL_StarBox");
        tap(cells<RewardBox>(altars).at(box)->Img_box);
        return opened<GL_StarBox>();
    };
    EXPECT_FALSE(look(2)->Button_take->isVisible()) << "69 prayers are needed";
    tap(look(1)->Button_take);
    EXPECT_TRUE(sent(CG_GET_GUILD_PRAY_BONUS{1}));
    receive(GCGetGuildPrayBonusSuccMessage{1});
    EXPECT_FALSE(look(1)->Button_take->isVisible());
    countToday(DailyCounter::GUILD_PRAY_BONUS, 0);
    EXPECT_TRUE(look(1)->Button_take->isVisible()) << "a new day has begun";
    receive(GCGuildPrayPanelMessage{.currentProcess = 42, .prayRelevanceGuildLevel = 900});
    EXPECT_EQ(cells<RewardBox>(altars).size(), 0) << "of a level that isn't known";
}

TEST_F(GuildAltarTest, APrayerIsPaidAndMarked) {
    setRole(RoleProperty::VIP_LEVEL, 4);
    setRole(RoleProperty::GOLDOFGIFT, 20);
    auto* altars = open(AllianceSacrificeMainView{});
    receive(GCGuildPrayPanelMessage{.prayRelevanceGuildLevel = 6});
    EXPECT_FALSE(altars->ProjectNode_ts->Button_1->isEnabled());
    EXPECT_EQ(altars->ProjectNode_ts->Text_kaiqi->getString(), "VIP level 5 needed");
    tap(altars->ProjectNode_dd->Button_1);
    if (isOpen("Globalyesorno")) tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GUILD_PRAY{2}));
    EXPECT_TRUE(sent(CG_GUILD_PRAY_PANEL{}));
    receive(GCGuildPraySuccessMessage{.prayType = 2});
    EXPECT_TRUE(altars->ProjectNode_dd->Image_done->isVisible());
    EXPECT_FALSE(altars->ProjectNode_zm->Image_done->isVisible());
    EXPECT_TRUE(sent(CG_GUILD_PRAY_PANEL{}));
    countToday(DailyCounter::DAILY_GUILD_PRAY, 0);
    EXPECT_FALSE(altars->ProjectNode_dd->Image_done->isVisible()) << "a new day has begun";
}

TEST_F(GuildAltarTest, SkillsOfTheGuildComeFirstAndAreLearntUpToItsLevel) {
    tellGuild(kGuildPrivilege::kMember);
    setRole(RoleProperty::GUILD_CONTRIBUTE, 10'000);
    auto* screen = open(AllianceSkill{});
    EXPECT_TRUE(sent(CG_GUILD_SKILLS{}));
    receive(GCGuildSkillsMessage{.guildLevels = {{4, 2}, {7, 1}}, .playerLevels = {{4, 1}, {5, 3}, {7, 1}}});
    const auto card = [&](size_t place) { return cells<AllianceSkillCell>(screen).at(place); };
    EXPECT_EQ(card(0)->Num_dqsx_Copy->getString(), "1/2");
    EXPECT_EQ(card(1)->Num_dqsx_Copy->getString(), "1/1");
    EXPECT_EQ(card(2)->Num_dqsx_Copy->getString(), "0/0");
    EXPECT_FALSE(card(1)->Button_shenqing->isEnabled() || card(2)->Button_shenqing->isEnabled());
    EXPECT_FALSE(card(0)->Button_tisheng_mengzhu->isVisible());
    tap(card(0)->Button_shenqing);
    EXPECT_TRUE(sent(CG_GUILD_SKILL_UPDATE{4, false}));
    receive(GCGuildSkillUpdateMessage{false, {4, 2}});
    EXPECT_EQ(card(0)->Num_dqsx_Copy->getString(), "2/2");
    EXPECT_FALSE(card(0)->Button_shenqing->isEnabled());
}

TEST_F(GuildAltarTest, ARaiseAsksAgainWhenAnotherOfficerWasFaster) {
    tellGuild(kGuildPrivilege::kViceChairman);
    auto* screen = open(AllianceSkill{});
    receive(GCGuildSkillsMessage{.guildLevels = {{1, 1}, {2, 20}}});
    const auto raise = [&](size_t place) { tap(cells<AllianceSkillCell>(screen).at(place)->Button_tisheng_mengzhu); };
    EXPECT_FALSE(cells<AllianceSkillCell>(screen).at(1)->Button_tisheng_mengzhu->isVisible()) << "there is no higher level";
    raise(0);
    EXPECT_EQ(opened<Globalyesorno>()->Text_1->getString(), "Raise this skill for 700 experience of the guild?");
    receive(GCGuildSkillUpdateMessage{true, {1, 2}});
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_FALSE(sent(CG_GUILD_SKILL_UPDATE{1, true}));
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GUILD_SKILL_UPDATE{1, true}));
    tellGuild(kGuildPrivilege::kViceChairman, 100);
    raise(0);
    EXPECT_EQ(floatingText(), "The guild has too little experience.");
}

TEST_F(PracticeTest, AMemberPraysAndOpensABox) {
    const auto hasBox = [] { return Profile_Alliance::isCanGetAllianceSacrificeGift(); };
    const auto goToTheAltars = [this] {
        auto* altars = dynamic_cast<AllianceSacrificeMainView::Control*>(GameTest::open("AllianceSacrificeMainView"));
        EXPECT_TRUE(comes([&] { return altars->Bar_boxes->isVisible(); }));
        return altars;
    };
    enter();
    auto* altars = goToTheAltars();
    tap(altars->ProjectNode_zm->Button_1);
    EXPECT_TRUE(comes([&] { return altars->ProjectNode_zm->Image_done->isVisible(); })) << practice.log();
    ASSERT_TRUE(comes(hasBox)) << practice.log();
    showScene();
    altars = goToTheAltars();
    tap(cells<RewardBox>(altars).at(0)->Img_box);
    tap(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(comes([&] { return !hasBox(); })) << practice.log();
}

}  // namespace
