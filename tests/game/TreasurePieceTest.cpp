#include "GameTest.h"
#include "base/Services.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_TreasurePiece.h"

struct TreasurePieceTest : GameTest, SignalListener {
    Profile_TreasurePiece& treasures = *l_profile->treasurePiece;
};

TEST_F(TreasurePieceTest, TheBestTreasuresGoFirstAndOfTheseWhatIsComplete) {
    constexpr int ring = 303511, bell = 303611;  // equally good, better than a charm and worse than the duellist's ring
    receive(GCTreasurePiecesListMessage{{{.formulaId = 2, .pieces = {{1, 1}}},
                                         {.formulaId = 3, .pieces = {{ring, 2}, {ring + 1, 4}}},
                                         {.formulaId = 5, .pieces = {{bell, 2}, {bell + 1, 0}, {bell + 2, 1}}},
                                         {.formulaId = 6, .pieces = {{9, 0}}},
                                         {.formulaId = 7, .pieces = {{8, 0}}}}});
    const auto order = [this] {
        std::string ids;
        for (const auto& formula : treasures.getPieceList()) ids += std::to_string(formula.formulaId) + " ";
        return ids;
    };
    EXPECT_EQ(order(), "7 3 6 5 2 ");
    EXPECT_EQ(treasures.getPieceCnt(ring + 1), 4);
    EXPECT_EQ(treasures.getPieceCnt(7), 0);

    receive(GCTreasureFormulaMessage{{.formulaId = 5, .pieces = {{bell, 2}, {bell + 1, 1}, {bell + 2, 1}}}});
    EXPECT_EQ(order(), "7 5 3 6 2 ");
    receive(GCTreasureFormulaMessage{{.formulaId = 8, .pieces = {{5, 0}}}});
    EXPECT_EQ(order(), "8 7 5 3 6 2 ");
}

TEST_F(TreasurePieceTest, TheRedDotWaitsForTheLastPiece) {
    int updates = 0;
    on(g_signal_UPDATE_GRAB_TREASURE_MAIN_PANEL, [&] { ++updates; });
    EXPECT_FALSE(treasures.isShowRedWarn());
    receive(GCTreasureFormulaMessage{{.formulaId = 1, .pieces = {{1, 2}, {2, 0}}}});
    EXPECT_FALSE(treasures.isShowRedWarn());
    receive(GCTreasureFormulaMessage{{.formulaId = 1, .pieces = {{1, 2}, {2, 1}}}});
    EXPECT_TRUE(treasures.isShowRedWarn());
    receive(GCRemoveTreasureFormulaMessage{1});
    EXPECT_FALSE(treasures.isShowRedWarn());
    receive(GCNewTreasurePieceMessage{});
    receive(GCCreateTreasureSuccMessage{});
    EXPECT_EQ(updates, 3);

    receive(GCCantRobTimeMessage{7200});
    EXPECT_EQ(treasures.getRobTime(), 7200);
    l_profile->clear();
    EXPECT_EQ(treasures.getRobTime(), 0);
}
