/*
 * Covers the guild life hub: its rewards, quests, member ranking and shop, and the lottery that
 * goes with it. GuildLifeTest plays the server itself with receive() and setRole(), then reads the
 * cells of the page on show. GuildLifeWays runs one whole way against the practice server, where
 * each step has to wait for an answer. Since lists are sorted again on new data, many checks look
 * cells up anew instead of keeping them.
 */
#include <algorithm>

#include "AllianceLiveMainView.ui.h"
#include "AllianceLivechoujiang.ui.h"
#include "AllianceLivelianmeng.ui.h"
#include "CShopMainView.ui.h"
#include "GL_StarBox.ui.h"
#include "GlobalTab.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kShopType.h"
#include "mvc/instance/command/Command.h"
#include "network/guild.h"
#include "network/guildActivity.h"
#include "network/quest.h"
#include "network/shop.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"

namespace {

struct GuildLifeTest : GameTest {
    template <class Page>
    static typename Page::Control* page(ui::Node* hub) {
        const auto pages = cells<Page>(hub);
        return pages.empty() ? nullptr : pages[0];
    }
};

TEST_F(GuildLifeTest, WhatItBringsFollowsFromLifeAndOffice) {
    struct Case {
        int life, office;
        const char *gold, *medals;
    };
    auto* rewards = open(AllianceLiveMainView{});
    // Without an office, gold grows with each 50 of life that is begun: 50 gives 1, 500 gives 10
    // and 501 gives 11. The case of 51 also has office 1 and gives 3. Medals grow in steps of
    // their own: 51 still brings 5, while 501 jumps from 50 to 75.
    for (const Case& test : {Case{50, 0, "1", "5"}, {51, 1, "3", "5"}, {500, 0, "10", "50"}, {501, 0, "11", "75"}}) {
        receive(GCGuildDetailPanelMessage{.privilege = test.office});
        receive(GCUpdateGuildActMessage{10, test.life});
        // Turns the hub to its rewards page. Office and life are already known by then, so the
        // page has to be right from the start.
        emit(Signal<int>{19012}, 3);
        auto* shown = page<AllianceLivejiangli>(rewards);
        ASSERT_TRUE(shown);
        EXPECT_EQ(shown->Item_gold->Text_num->getString(), test.gold) << test.life;
        EXPECT_EQ(shown->Item_medals->Text_num->getString(), test.medals) << test.life;
    }
}

TEST_F(GuildLifeTest, QuestsAreTakenAndOpenChests) {
    setRole(Profile_Role::LEVEL, 100);
    setOpenFuncs({kGameFuncType::kGuild});
    auto* own = page<AllianceLivegeren>(open(AllianceLiveMainView{}));
    receive(GCUpdateGuildActMessage{35, 100});
    // An entry is the quest, its state and its count. State 2 is done and can be collected, 1 is
    // under way. 5101 isn't a row but a chest on the bar, yet it is collected with the same
    // message as a quest.
    receive(GCRefreDailyBaseQuestListMessage{{{5001, 2, 1}, {5003, 1, 1}, {5101, 2, 35}}});
    const auto rows = cells<QuestRow>(own);
    press(rows.at(0)->Button_get);
    EXPECT_TRUE(sent(CG_GET_QUEST_BONUS{5001}));
    press(cells<RewardBox>(own->Bar_boxes).at(0)->Img_box);
    press(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(sent(CG_GET_QUEST_BONUS{5101}));
}

TEST_F(GuildLifeTest, MembersAreSortedAsChosen) {
    auto* hub = open(AllianceLiveMainView{});
    press(cells<GlobalTab>(hub).at(1)->Button_1);
    EXPECT_TRUE(sent(CG_GUILD_MEMBER_PANEL{}));
    const auto member = [](const char* name, int today, int week) {
        return GuildMemberEntry{.characters = {{.charId = 7, .name = name, .icon = 61001}}, .todayAct = today, .weeklyAct = week};
    };
    // The two orders disagree on purpose: Nell leads today with 50 to 10, Hob leads the week with
    // 300 to 60.
    receive(GCGuildMemberPanelMessage{{member("Nell", 50, 60), member("Hob", 10, 300)}});
    // Reads the first row at each call, as choosing another order changes who stands there.
    const auto best = [&] { return cells<RankRow>(hub).at(0)->Text_name->getString(); };
    EXPECT_EQ(best(), "Nell");
    press(page<AllianceLivelianmeng>(hub)->Button_19);
    press(opened<AllianceLivepailietype>()->Button_2);
    EXPECT_EQ(best(), "Hob");
    EXPECT_FALSE(isOpen("AllianceLivepailietype"));
}

TEST_F(GuildLifeTest, QuestsSayWhatTheServerSaysOfThem) {
    auto* own = page<AllianceLivegeren>(open(AllianceLiveMainView{}));
    // The quest is done, but the player has neither the level nor the open guild function yet, so
    // the button is locked and says so.
    receive(GCRefreDailyBaseQuestListMessage{{{5001, 2, 0}}});
    auto* button = cells<QuestRow>(own).at(0)->Button_get;
    EXPECT_FALSE(button->isEnabled());
    EXPECT_EQ(button->getString(), l_lang->getText("CwarQuestCellLogic0"));
    setRole(Profile_Role::LEVEL, 100);
    setOpenFuncs({kGameFuncType::kGuild});
    // The counts are still 0. The state 2 alone decides that quest and chest can be collected.
    receive(GCRefreDailyBaseQuestListMessage{{{5001, 2, 0}, {5101, 2, 0}}});
    press(cells<QuestRow>(own).at(0)->Button_get);
    EXPECT_TRUE(sent(CG_GET_QUEST_BONUS{5001})) << "it is done, whatever the count";
    press(cells<RewardBox>(own->Bar_boxes).at(0)->Img_box);
    press(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(sent(CG_GET_QUEST_BONUS{5101})) << "the points may come later";
}

TEST_F(GuildLifeTest, WhatCanBeBoughtStandsFirst) {
    constexpr int shop = kShopType::kGuildActShop;
    setRole(Profile_Role::LEVEL, 100);
    setRole(Profile_Role::GUILD_MEDAL, 1000);
    auto* hub = open(AllianceLiveMainView{});
    press(cells<GlobalTab>(hub).at(3)->Button_1);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{shop}));
    // Finds where a good stands by its shown name and gives its index in the list.
    const auto place = [&](int goodsId) {
        const auto goods = cells<CShopCell>(hub);
        const auto name = Profile_CommonShop::getItemNameByshopItemId(shop, goodsId);
        return std::ranges::find_if(goods, [&](auto* cell) { return cell->Text_name->getString() == name; }) - goods.begin();
    };
    // The ids are in order if their places in the list don't fall from one to the next.
    const auto areInOrder = [&](std::vector<int> ids) { return std::ranges::is_sorted(ids, {}, place); };
    // An entry is the good, how many were bought and whether the server sells it. Goods that can
    // be bought come first, then those not for sale, then those bought out; within a group the
    // lower id leads. So 90101 and 90103 stand before 90102, and 90104 with its two purchases is
    // last.
    receive(GCBattleShopInfoMessage{shop, {{90104, 2, 1}, {90103, 0, 1}, {90102, 0, 0}, {90101, 0, 1}}});
    EXPECT_TRUE(areInOrder({90101, 90103, 90102, 90104}));
    EXPECT_FALSE(cells<CShopCell>(hub).at(2)->Btn_buy->isEnabled()) << "the server doesn't sell it";
    // Ten purchases use up 90101, so it falls from the first place to the third, behind the unsold
    // 90102 but before 90104 because of its id.
    receive(GCBattleShopUpdateMessage{shop, {90101, 10, 1}});
    EXPECT_TRUE(areInOrder({90103, 90102, 90101, 90104}));
}

TEST_F(GuildLifeTest, TheLatestDrawsAreReadInTurn) {
    auto* lottery = open(AllianceLivechoujiang{});
    EXPECT_FALSE(lottery->Button_3->isVisible());
    // The button to draw appears when the status becomes FINISH and the picture once it is GAIN.
    // The view is open the whole time, so it has to follow the role.
    setRole(Profile_Role::GUILD_ACT_BONUS_STATUS, kActGainStateType::FINISH);
    press(lottery->Button_3);
    EXPECT_TRUE(sent(CG_RANDOM_GUILD_ACT_BONUS{}));
    setRole(Profile_Role::GUILD_ACT_BONUS_STATUS, kActGainStateType::GAIN);
    EXPECT_TRUE(lottery->Image_479->isVisible());
}

struct GuildLifeWays : PracticeTest {};

TEST_F(GuildLifeWays, AQuestOpensTheLottery) {
    enter();
    auto* own = cells<AllianceLivegeren>(GameTest::open(AllianceLiveMainView{})).at(0);
    press(cells<QuestRow>(own).at(0)->Button_get);
    // The lottery depends on this status, so the answer to the quest must have arrived before it
    // is opened.
    ASSERT_TRUE(comes([] { return l_profile->role->getGuildActBonusStatus() == kActGainStateType::FINISH; })) << practice.log();
    ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << "what the quest has brought";
    // The window with the quest's reward is removed before the lottery opens.
    l_command->destoryModule("GlobalBonus");
    auto* lottery = GameTest::open(AllianceLivechoujiang{});
    ASSERT_TRUE(comes([&] { return lottery->Text_214->getString() == "425"; })) << practice.log();
    advance(0.5f);
    press(lottery->Button_3);
    ASSERT_TRUE(comes([&] { return lottery->timenum_Copy->getString() == "4/20"; })) << practice.log();
    EXPECT_NE(lottery->Text_417->getString().find("has drawn 25 medals"), std::string::npos);
}

}  // namespace
