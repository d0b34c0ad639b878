#include "GameTest.h"
#include "Trial.ui.h"
#include "engine/scene/Director.h"

namespace {

class Screen : public GameTest {};

TEST_F(Screen, AnswersATap) {
    auto* trial = open(Trial{});
    EXPECT_EQ(trial->Txt_Rank->getString(), "rank");
    EXPECT_EQ(trial->Cell_1->Txt_Number->getString(), "") << "a cell without an argument is not filled";
    tap(trial->Panel_Tap);
    EXPECT_EQ(trial->Txt_Rank->getString(), "1");
    EXPECT_EQ(trial->Cell_1->Txt_Number->getString(), "1");
    EXPECT_FALSE(trial->Cell_1->Txt_More);
    EXPECT_EQ(trial->Cell_2->Txt_More->getString(), "-1");
}

TEST_F(Screen, IsFilledAgainAfterABattle) {
    auto* trial = open(Trial{});
    tap(trial->Panel_Tap);
    ui::director().pushScene(new ui::Scene);
    advance(0.1f);
    ui::director().popScene();
    advance(0.1f);
    EXPECT_EQ(trial->Txt_Rank->getString(), "rank");
    EXPECT_EQ(trial->Cell_1->Txt_Number->getString(), "1") << "the newest argument counts";
}

TEST_F(Screen, MessagesFloatTogetherAndGoByThemselves) {
    const auto lines = [] { return ui::director().runningScene()->getChildByTag(211)->getChildren().size() - 1; };
    auto* trial = open(Trial{});
    tap(trial->Panel_Tap);
    advance(1);
    tap(trial->Panel_Tap);
    EXPECT_EQ(lines(), 2u);
    advance(1.2f);
    EXPECT_EQ(lines(), 1u);
    EXPECT_TRUE(isOpen("AlertTxt"));
    advance(1);
    EXPECT_FALSE(isOpen("AlertTxt"));
}

TEST_F(Screen, AScaledCellKeepsItsRoomInAList) {
    auto* list = ui::director().runningScene()->addChild(new ui::ListView({100, 300}));
    for (const ui::Vec2 anchor : {ui::Vec2{0, 0}, ui::Vec2{0.5f, 0.5f}}) {
        auto* cell = new IControl("Cell");
        cell->setContentSize({100, 100});
        cell->setAnchorPoint(anchor);
        cell->setScale(0.5f);
        list->pushBackCustomItem(cell);
    }
    EXPECT_EQ(list->getItems()[0]->getBoundingBox(), (ui::Rect{25, 225, 50, 50}));
    EXPECT_EQ(list->getItems()[1]->getBoundingBox(), (ui::Rect{25, 125, 50, 50}));
}

}  // namespace
