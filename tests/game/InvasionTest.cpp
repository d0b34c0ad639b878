#include "GlobalTab.ui.h"
#include "Globalbuycishu.ui.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "OrcInvasionAddView.ui.h"
#include "OrcInvasionMainView.ui.h"
#include "OrcInvasionRankView.ui.h"
#include "OrcInvasionReward.ui.h"
#include "Person.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "RankRow.ui.h"
#include "base/GlobalConfig.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_Role.h"

namespace {

using Hills = GCInvasionGetPositionMessage;

struct InvasionTest : GameTest {
    OrcInvasionMainViewControl* const hills = open(OrcInvasionMainView{});

    static int64_t now() { return TimeUtil::getNowTimeStamp(); }
    static Hills::PositionMsgBean holder(int place, int64_t id, int guild = 0, int server = 1) {
        return {.positionIndex = place, .charId = id, .charName = "Nell", .charIcon = 61001, .guildId = guild, .serverId = server};
    }
    void tell(std::vector<Hills::PositionMsgBean> holders, const std::string& extra = "") {
        Hills positions{
            .beginLunCiTime = (now() + 100) * 1000, .endLunCiTime = (now() + 700) * 1000, .positionMsgBean = std::move(holders)};
        positions.extraInfo = extra;
        receive(positions);
    }
    static int64_t own() { return l_profile->role->getRoleCharacterId(); }
};

TEST_F(InvasionTest, FreeHillsAreTakenAndOthersAttackedAfterARest) {
    EXPECT_TRUE(sent(CG_INVASION_GET_POSITION{}));
    tell({holder(1, 9)});
    receive(GCInvasionNoBattleMessage{.msgResult = "2", .extraInfo = R"({"cdTime":1500})"});
    EXPECT_EQ(floatingText(), l_lang->getText("OrcInvasionPlayerLogic1", {2}));
    press(hills->Node_hill[1]->Panel_Hero);
    EXPECT_FALSE(sent(CG_INVASION_BEGIN_BATTLE{1}));
    press(hills->Node_hill[0]->Image_53);
    EXPECT_TRUE(sent(CG_INVASION_BEGIN_BATTLE{0}));
    press(hills->Node_hill[1]->Panel_Hero);
    EXPECT_TRUE(sent(CG_INVASION_BEGIN_BATTLE{1})) << "taking a free hill ends the rest";
}

TEST_F(InvasionTest, WhoHoldsAHillStaysThere) {
    tell({holder(1, 9), holder(2, own())});
    press(hills->Node_hill[1]->Panel_Hero);
    EXPECT_EQ(floatingText(), l_lang->getText("OrcInvasionPlayerLogic0"));
    tell({holder(1, 9)}, R"({"status":"close"})");
    press(hills->Node_hill[1]->Panel_Hero);
    EXPECT_EQ(floatingText(), l_lang->getText("CommonUtil53"));
    EXPECT_FALSE(sent(CG_INVASION_BEGIN_BATTLE{1}));
}

TEST_F(InvasionTest, APauseTellsWhenTheNextTurnBeginsAndAsksForNothing) {
    receive(GCInvasionDetailMessage{.canBuyNum = 7});
    const auto canAttack = [] { return l_profile->invasion->canAttack(); };
    tell({holder(1, 9)});
    EXPECT_TRUE(canAttack());
    tell({holder(1, own())});
    EXPECT_FALSE(canAttack()) << "he holds a hill";
    tell({holder(1, 9)}, R"({"status":"close"})");
    EXPECT_FALSE(canAttack());
    EXPECT_EQ(hills->Text_85->getString(), l_lang->getText("OrcInvasionMainViewLogic9"));
    EXPECT_EQ(hills->Text_85_Copy->getString(), "00:01:40");
    Hills over;
    over.extraInfo = R"({"status":"close"})";
    receive(over);
    EXPECT_EQ(hills->Text_85->getString(), l_lang->getText("CommonUtil53")) << "nobody knows when";
    EXPECT_FALSE(hills->Text_85_Copy->isVisible());
}

TEST_F(InvasionTest, AttacksThatAreLeftCallThePlayerWhateverHeHasSeen) {
    setSwitches({kSysFuncTypeSwitch::Invasion});
    setOpenFuncs({kGameFuncType::kInvasion});
    receive(GCInvasionDetailMessage{.canBuyNum = 7});
    tell({holder(1, own())});
    EXPECT_TRUE(l_profile->invasion->warFunc()) << "somebody else may hold the hill by now";
    tell({holder(1, 9)}, R"({"status":"close"})");
    EXPECT_TRUE(l_profile->invasion->warFunc()) << "the next turn may have begun";
    receive(GCInvasionDetailMessage{});
    EXPECT_FALSE(l_profile->invasion->warFunc());
}

TEST_F(InvasionTest, MatesStrengthenWhoHoldsAHill) {
    // Two of the same guild from other servers, one from the same server.
    tell({holder(0, own(), 5, 1), holder(1, 7, 5, 2), holder(2, 8, 5, 3), holder(3, 9, 6, 1)});
    auto* advantages = open(OrcInvasionAddView{});
    EXPECT_EQ(advantages->Text_ADDnum2->getString(), "5%") << "three of a guild";
    EXPECT_EQ(advantages->Text_ADDnum1->getString(), "1%") << "two of a server";
    l_command->destoryModule("OrcInvasionAddView");
    tell({holder(1, 7, 5, 2)});
    EXPECT_EQ(open(OrcInvasionAddView{})->Text_ADDnumTotal->getString(), "0%") << "he holds none";
}

TEST_F(InvasionTest, AttacksAreRewardedOnce) {
    auto* rewards = open(OrcInvasionReward{});
    receive(GCInvasionDetailMessage{.canBuyNum = 7, .gainBonusCounts = 3, .dailyIds = {1}});
    EXPECT_EQ(hills->Text_46->getString(), "7");
    const auto rows = cells<QuestRow>(rewards);
    EXPECT_TRUE(rows.at(0)->Img_taken->isVisible());
    EXPECT_FALSE(rows.at(2)->Button_get->isVisible()) << "that takes five attacks";
    press(rows.at(1)->Button_get);
    EXPECT_TRUE(sent(CG_INVASION_DAILY_ACHIEVEMENT{2}));
}

TEST_F(InvasionTest, TheRankingStaysBehindTheChosenTab) {
    auto* ranks = open(OrcInvasionRankView{});
    press(cells<GlobalTab>(ranks).at(1)->Button_1);
    receive(GCInvasionRankInfoMessage{
        .rank = 3, .atkSum = 12, .generalRankPlayerInfos = {{.charId = 9, .rank = 1, .name = "Nell", .icon = 61001}}});
    EXPECT_TRUE(cells<RankRow>(ranks).empty());
    EXPECT_EQ(ranks->Text_LM_num->getString(), "12");
    press(cells<GlobalTab>(ranks).at(0)->Button_1);
    EXPECT_EQ(cells<RankRow>(ranks).size(), 1);
}

struct InvasionWays : PracticeTest {};

TEST_F(InvasionWays, AFreeHillIsTakenAndAttacksAreBoughtOnce) {
    enter();
    auto* hills = GameTest::open(OrcInvasionMainView{});
    auto* free = hills->Node_hill[4];
    ASSERT_TRUE(comes([&] { return free->Image_53->isShown(); })) << practice.log();
    press(free->Image_53);
    ASSERT_TRUE(comes([] { return l_profile->invasion->getRoleState(); })) << practice.log();
    EXPECT_EQ(free->Panel_Hero->Text_name->getString(), l_profile->role->getName());

    const int left = l_profile->invasion->getAtkTimes();
    const int64_t gold = l_profile->role->getGold();
    practice.obey("cut GC_INVASION_BUY_BOUNS_NUM");
    press(hills->Button_16);
    press(opened<Globalbuycishu>()->Button_yes);
    if (auto* question = opened<Globalyesornomark>()) press(question->Button_yes);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes(isInGame)) << practice.log();
    EXPECT_TRUE(comes([&] { return hills->Text_46->getString() == std::to_string(left + 1); })) << practice.log();
    EXPECT_LT(l_profile->role->getGold(), gold);
}

}  // namespace
