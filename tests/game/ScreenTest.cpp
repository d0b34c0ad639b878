#include "GameTest.h"
#include "Trial.ui.h"

namespace {

class Screen : public GameTest {};

TEST_F(Screen, AnswersATap) {
    auto* trial = open(Trial{});
    EXPECT_EQ(trial->Txt_Rank->getString(), "rank");
    tap(trial->Panel_Tap);
    EXPECT_EQ(trial->Txt_Rank->getString(), "1");
    EXPECT_EQ(trial->Cell_1->Txt_Number->getString(), "1");
}

}  // namespace
