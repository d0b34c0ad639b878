#include "GameTest.h"
#include "GlobalTab.ui.h"
#include "Kh_main.ui.h"
#include "Kh_rank.ui.h"
#include "Player.h"
#include "RankRow.ui.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/login.h"
#include "network/rankHall.h"
#include "profile/Profile_KingHall.h"

namespace {

struct RankHallTest : GameTest {
    Kh_mainControl* enter(std::vector<int> functions) {
        setOpenFuncs(functions);
        setRole(Profile_Role::LEVEL, 100);
        return open(Kh_main{});
    }
    void tell(int guessed, int left, bool won = false, bool taken = false) {
        receive(GCCrossRankTop3PlayersMessage{
            {{.charId = 7, .rank = 1, .name = "Nell", .icon = 61001}, {.charId = 8, .rank = 2, .name = "Hob", .icon = 61001}}});
        receive(GCOpenRankGuessPanelMessage{2, guessed, left, won, taken});
    }
};

TEST_F(RankHallTest, TheGuessIsMadeOnceAndPaid) {
    auto* hall = enter({kGameFuncType::kKingGuess, kGameFuncType::kKingRank});
    EXPECT_TRUE(sent(CG_OPEN_RANK_GUESS_PANEL{}));
    tell(0, 90);
    auto players = cells<Kh_guessPlayer>(hall);
    EXPECT_FALSE(players.at(2)->isVisible()) << "there are only two";
    press(players.at(1)->Button_guess);
    press(opened<Kh_guessYes>()->Button_yes);
    EXPECT_TRUE(sent(CG_GUESS_RANK{2}));

    tell(2, 1);
    players = cells<Kh_guessPlayer>(hall);
    EXPECT_FALSE(players.at(0)->Button_guess->isVisible());
    EXPECT_TRUE(players.at(1)->Image_get->isVisible());
    press(cells<Kh_mainCell1>(hall).at(0)->Button_guess);
    EXPECT_FALSE(opened<Kh_guessBox>()->Btn_close->isEnabled());
    sleep(2);
    advance(1.1f);
    EXPECT_TRUE(sent(CG_OPEN_RANK_GUESS_PANEL{})) << "now it is decided";
    tell(2, 0, true);
    press(opened<Kh_guessBox>()->Btn_close);
    EXPECT_TRUE(sent(CG_RECEIVE_WIN_RANK_GUESS{}));
    EXPECT_FALSE(isOpen("Kh_guessBox"));
}

TEST_F(RankHallTest, AGuessIsDecidedWhileThePlayerReadsTheRankings) {
    auto* hall = enter({kGameFuncType::kKingGuess, kGameFuncType::kKingRank});
    tell(1, 5);
    press(hall->Button_rank);
    sleep(10);
    advance(1);
    EXPECT_TRUE(sent(CG_OPEN_RANK_GUESS_PANEL{})) << "when the hall was opened";
    press(hall->Button_guess);
    EXPECT_TRUE(sent(CG_OPEN_RANK_GUESS_PANEL{}));
    tell(1, 0, true);
    press(cells<Kh_mainCell1>(hall).at(0)->Button_guess);
    EXPECT_TRUE(opened<Kh_guessBox>()->Btn_close->isEnabled());
    EXPECT_FALSE(sent(CG_OPEN_RANK_GUESS_PANEL{})) << "once is enough";
}

TEST_F(RankHallTest, WithoutTheGuessTheRankingsComeFirst) {
    auto* hall = enter({kGameFuncType::kKingRank});
    EXPECT_FALSE(sent(CG_OPEN_RANK_GUESS_PANEL{}));
    EXPECT_TRUE(sent(CG_REQUEST_GUESS_STAR_RANK{1}));
    press(hall->Button_guess);
    EXPECT_EQ(floatingText(), l_lang->getText("Kh_mainLogic3"));
}

TEST_F(RankHallTest, ARankingHasPagesAndNamesWhatItGoesBy) {
    setSwitches({kSysFuncTypeSwitch::ALLIANCE_CAVE});
    auto* ranks = cells<Kh_mainCell3>(enter({kGameFuncType::kKingRank})).at(0);
    const auto kinds = [&] { return cells<Kh_rankIcon>(ranks->ListView_3); };
    ASSERT_EQ(kinds().size(), 25);
    EXPECT_TRUE(kinds()[0]->Image_bg->isVisible());
    const auto choose = [&](int kind) { kinds()[25 - kind]->logic->onPanel_touchClick(); };
    constexpr int cave = 10;
    choose(cave);
    EXPECT_TRUE(sent(CG_CROSS_GROUP_RANK_LIST{2}));
    receive(GCCrossGroupRankListMessage{2, {{.charId = 7, .rank = 4, .rankValue = 50, .name = "Nell", .icon = 61001, .serverId = 1}}});
    const auto first = [&] { return cells<RankRow>(ranks).at(0); };
    EXPECT_EQ(first()->Text_value1->getString(), "50");
    EXPECT_EQ(first()->Text_note->getString(), l_lang->getText("CwarKingRankCellLogic1"));
    EXPECT_EQ(ranks->Text_myrank->getString(), l_lang->getText("ChatBlackCellLogic0"));

    constexpr int map = 7;
    choose(map);
    EXPECT_TRUE(cells<RankRow>(ranks).empty()) << "it isn't open, and the rows were those of the cave";
    EXPECT_EQ(cells<GlobalTab>(ranks).size(), 3);
    choose(cave);

    press(cells<GlobalTab>(ranks).at(1)->Button_1);
    EXPECT_TRUE(sent(CG_CROSS_GROUP_GUILD_RANK_LIST{1}));
    receive(GCCrossGuildRankListMessage{
        1, {{.guildId = 3, .guildName = "Otters", .value = 70, .guildIcon = 2, .guildLevel = 5, .rank = 1, .leaderName = "Ann"}}});
    EXPECT_EQ(first()->Text_caption1->getString(), l_lang->getText("Profile_KingHall20"));
    EXPECT_EQ(first()->Text_note->getString(), "Level 5, led by Ann");
    EXPECT_FALSE(cells<GlobalTab>(ranks).at(1)->Button_1->isEnabled()) << "it stays on its page";

    l_profile->connectionEnded();
    receive(GCLoginNoticFinishedMessage{});
    advance(0.6f);
    EXPECT_TRUE(sent(CG_CROSS_GROUP_GUILD_RANK_LIST{1})) << "also after a lost connection";
    EXPECT_TRUE(kinds()[25 - cave]->Image_bg->isVisible());
}

}  // namespace
