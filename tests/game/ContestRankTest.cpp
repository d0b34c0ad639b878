/*
 * Checks the ranking and reward screens of the contest by feeding them server messages and reading
 * back the cells that they build. A test opens a screen, passes a rank list to receive(), taps or
 * lets time pass, and compares the names in the list with a string. The fixture makes the players
 * and turns a list of cells into that string. Time matters for ASGRank, which adds its rows one by
 * one, while the other lists are read right after the message.
 */
#include "ASGChenghao.ui.h"
#include "ASGLibao.ui.h"
#include "ASGRank.ui.h"
#include "ASGRankView.ui.h"
#include "ASGzbRankView.ui.h"
#include "ASGzbjiangli.ui.h"
#include "GameTest.h"
#include "GlobalHeadUP.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "Titlecell.ui.h"

struct ContestRankTest : GameTest {
    static ContendRankPlayer player(int rank, const std::string& name, int country = 1) {
        return {.rank = rank, .charId = 500 + rank, .icon = 61001, .firstAtk = 12000, .name = name, .level = 30, .country = country};
    }
    void rankChampions(std::vector<ContendRankPlayer> best) { receive(GCContendChampionshipTopRankListMessage{std::move(best)}); }

    template <class Cell>
    static std::string names(const ui::Node* list) {
        // A cell whose Text_nobody is visible counts as "-", and a space follows each entry, so
        // places without a player show up in the comparison too.
        std::string all;
        for (const auto* cell : cells<Cell>(list)) all += (cell->Text_nobody->isVisible() ? "-" : cell->Text_name->getString()) + " ";
        return all;
    }
};

TEST_F(ContestRankTest, TheBestOfTheChampionshipComeOneAfterTheOther) {
    auto* ranks = open(ASGRank{});
    EXPECT_TRUE(sent(CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST{}));
    const auto shown = [&] { return names<ASGRankCell1>(ranks->ListView_rank); };
    // Sent out of order on purpose: the rows must follow the rank, not the order in the message.
    rankChampions({player(2, "Nell"), player(1, "Tom"), player(3, "Ada")});
    EXPECT_EQ(shown(), "");
    // Rows come 0.1 seconds apart, so after 0.25 seconds two of the three are there.
    advance(0.25f);
    EXPECT_EQ(shown(), "Nell Tom ");
    const auto* nell = cells<ASGRankCell1>(ranks->ListView_rank).at(0);
    EXPECT_EQ(nell->Text_zl_juti->getString(), "12000");
    EXPECT_EQ(nell->Image_reward1->Text_num->getString(), "2500");

    // Arrives while the third row of the first list is still due; the new list must replace both
    // the rows shown and those waiting.
    rankChampions({player(1, "Hob"), player(2, "Wren")});
    advance(1);
    EXPECT_EQ(shown(), "Hob Wren ") << "and not Ada, who was still to come";
    rankChampions({});
    advance(1);
    EXPECT_EQ(shown(), "");
    rankChampions(std::vector(20, player(1, "Tom")));
    // At 0.1 seconds a row, 1.95 seconds make 19 rows and 2.05 seconds make 20. The players are
    // identical, so equal ranks must not be merged.
    advance(1.95f);
    EXPECT_EQ(cells<ASGRankCell1>(ranks->ListView_rank).size(), 19u);
    advance(0.1f);
    EXPECT_EQ(cells<ASGRankCell1>(ranks->ListView_rank).size(), 20u);
    // The check at the start has used up the request, so this one shows that the lists received
    // since have caused no other.
    EXPECT_FALSE(sent(CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST{}));
}

TEST_F(ContestRankTest, EachCountryHasItsBestInTheScoreMatch) {
    setRole(RoleProperty::CONTEND_COUNTRY, 2);
    auto* ranks = open(ASGRankView{});
    EXPECT_TRUE(sent(CG_CONTEND_SCORE_MATCH_TOP_RANK_LIST{}));
    receive(GCContendScoreMatchTopRankListMessage{{{2, {player(1, "Nell", 2)}}, {4, {player(1, "Tom", 4), player(2, "Ada", 4)}}}});
    EXPECT_EQ(names<ASGRankViewCell>(ranks->ListView_1), "Nell ") << "the player's own country";
    tap(ranks->Button_11);
    EXPECT_EQ(names<ASGRankViewCell>(ranks->ListView_1), "Tom Ada ");
    // Button_10 stands for country 3, which the message leaves out: the list is empty and
    // Text_countt appears instead.
    tap(ranks->Button_10);
    EXPECT_EQ(names<ASGRankViewCell>(ranks->ListView_1), "");
    EXPECT_TRUE(ranks->Text_countt->isVisible());

    tap(ranks->Button_42);
    EXPECT_FALSE(opened<ASGzbRankView>()->Button_8->isEnabled()) << "the rewards of the score match";
}

TEST_F(ContestRankTest, ChampionsAreShownTogetherOrByCountry) {
    auto* ranks = open(ASGRankViewzb{});
    rankChampions({player(1, "Nell", 1), player(2, "Tom", 3)});
    EXPECT_EQ(names<ASGRankViewCell>(ranks->ListView_1), "Nell Tom ");
    tap(ranks->Button_10);
    EXPECT_EQ(names<ASGRankViewCell>(ranks->ListView_1), "Tom ");
}

TEST_F(ContestRankTest, ARankEarnsATitleAndAGiftPack) {
    auto* rewards = open(ASGzbRankView{2});
    // The own rank in Text_46 has to come from this entry, with charId 0; player() would have
    // given it 500 + rank.
    rankChampions({{.rank = 3, .charId = 0}});
    EXPECT_EQ(rewards->Text_46->getString(), "3");
    const auto bands = cells<ASGRankViewCell2>(rewards->ListView_1);
    ASSERT_EQ(bands.size(), 6u);
    EXPECT_EQ(bands[0]->ProjectNode_1->Txt_title->getString(), "Pride of Brimvale");
    EXPECT_EQ(bands[0]->Text_LM_num->getString(), "Lasts 30 days");
    EXPECT_EQ(bands[0]->Node_band->Panel_4->Text_num->getString(), "3000");
    EXPECT_EQ(bands[0]->Node_band->Panel_3->Text_num->getString(), "2000");
    // Only the first of these two bands has a title, so a tap on the frame of the second must open
    // nothing, while its gift pack still opens.
    EXPECT_FALSE(bands[1]->ProjectNode_1->isVisible());

    tap(bands[1]->Image_frameBG);
    EXPECT_FALSE(isOpen("ASGChenghao"));
    tap(bands[1]->Button_1);
    EXPECT_EQ(cells<ASGLibaocell>(opened<ASGLibao>()->ListView_1).size(), 6u);
    tap(opened<ASGLibao>()->Node_BtnBack->Btn_back);
    tap(bands[0]->Image_frameBG);
    EXPECT_FALSE(opened<ASGChenghao>()->Button_1->isVisible());
}

TEST_F(ContestRankTest, TheBestOfAllServersHaveAGiftPackEach) {
    auto* rewards = open(ASGzbjiangli{});
    rankChampions({player(2, "Tom")});
    // Cells stand for fixed ranks: the only player has rank 2 and fills the second cell, and its
    // neighbours stay empty.
    EXPECT_TRUE(names<ASGzbjianglicell>(rewards->ListView_1).starts_with("- Tom - "));
    tap(cells<ASGzbjianglicell>(rewards->ListView_1).at(1)->Button_1);
    EXPECT_EQ(cells<ASGLibaocell>(opened<ASGLibao>()->ListView_1).at(0)->Panel_heroHead->Text_num->getString(), "4000");
}

TEST_F(ContestRankTest, OddRanksAndPlayersAreShownAllTheSame) {
    // Values outside the usual ranges, and no name, to show that a row is built without relying on
    // a valid rank, icon, quality or country.
    const auto odd = [](int rank) {
        return ContendRankPlayer{.rank = rank, .charId = 1, .icon = -4, .firstAtk = INT64_MAX, .quality = 99, .level = -1, .country = 77};
    };
    auto* ranks = open(ASGRank{});
    rankChampions({odd(0), odd(-5), odd(INT32_MAX)});
    advance(1);
    EXPECT_EQ(cells<ASGRankCell1>(ranks->ListView_rank).size(), 3u);
    // Nothing is expected of the result; opening with an index below zero just has to work without
    // a crash.
    open(ASGzbRankView{-1});
}
