#include "GameTest.h"
#include "GlobalHelp.ui.h"
#include "Trial.ui.h"
#include "base/Services.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "network/arena.h"
#include "network/system.h"

std::string& trialLife();
extern bool trialHasNews;

namespace {

class Screen : public GameTest {
protected:
    Screen() { takeLife(); }
    static std::string takeLife() { return std::exchange(trialLife(), {}); }
    static void signal() { emit(Signal<>{"trial"}); }
};

TEST_F(Screen, HearsAndWorksOnlyWhileItIsInTheScene) {
    open("TrialLife");
    signal();
    EXPECT_EQ(takeLife(), "view requests enters filled hears ");
    ui::director().pushScene(new ui::Scene);
    advance(0.5f);
    signal();
    EXPECT_EQ(takeLife(), "leaves ");
    ui::director().popScene();
    advance(0);
    signal();
    EXPECT_EQ(takeLife(), "enters filled hears ") << "what is filled again listens once";
    l_command->destoryModule("TrialLife");
    signal();
    advance(0.5f);
    EXPECT_EQ(takeLife(), "closes leaves leaves ") << "delayed calls go with the screen";
}

TEST_F(Screen, APanelIsFilledWhenItHasGrownAndShrinksBeforeItGoes) {
    const ui::Weak<BaseControl> panel = open("TrialPanel");
    EXPECT_EQ(takeLife(), "");
    advance(0.3f);
    EXPECT_EQ(takeLife(), "filled ");
    l_command->destoryModule("TrialPanel");
    advance(0.2f);
    EXPECT_TRUE(panel);
    advance(0.1f);
    EXPECT_FALSE(panel);
}

TEST_F(Screen, WhatAClosingPanelHoldsIsAtRestWhileItShrinks) {
    open("TrialHost");
    signal();
    EXPECT_EQ(takeLife(), "view requests enters filled hears ");
    l_command->destoryModule("TrialHost");
    signal();
    advance(0.2f);
    EXPECT_EQ(takeLife(), "closes leaves ");
}

TEST_F(Screen, AnswersATap) {
    auto* trial = open(Trial{});
    EXPECT_EQ(trial->Txt_Rank->getString(), "rank");
    EXPECT_EQ(trial->Cell_1->Txt_Number->getString(), "") << "a cell without an argument is not filled";
    tap(trial->Panel_Tap);
    EXPECT_EQ(trial->Txt_Rank->getString(), "1");
    EXPECT_EQ(trial->Cell_1->Txt_Number->getString(), "1");
    EXPECT_FALSE(trial->Cell_1->Txt_More);
    EXPECT_EQ(trial->Cell_2->Txt_More->getString(), "-1");
    EXPECT_EQ(trial->Cell_2->calls<TrialTab>()->getNumber(), 1);
}

TEST_F(Screen, ShowsARedDotWhileItsRuleHolds) {
    const auto* button = open(Trial{})->Btn_Send;
    for (const bool isNew : {true, false}) {
        trialHasNews = isNew;
        advance(0.6f);
        EXPECT_EQ(button->getChildren().back()->isVisible(), isNew);
    }
}

TEST_F(Screen, AButtonRestsUntilItsAnswerOrUntilNoneCanCome) {
    auto* trial = open(Trial{});
    const auto canBeTapped = [&] {
        trial->Txt_Rank->setString("");
        const ui::Vec2 place = trial->Btn_Send->getPosition();
        ui::director().press(place);
        ui::director().touches.release(place);
        return trial->Txt_Rank->getString() == "sent";
    };
    EXPECT_TRUE(canBeTapped());
    receive(GCArenaInfoMessage{});
    EXPECT_FALSE(canBeTapped()) << "this answered somebody else";
    receive(GCRankChangeMessage{});
    EXPECT_TRUE(canBeTapped());
    receive(GCFailedMsgMessage{});
    EXPECT_TRUE(canBeTapped());
    receive(GCLogicOperateFailMessage{});
    EXPECT_TRUE(canBeTapped());
    advance(19);
    EXPECT_FALSE(canBeTapped());
    advance(1.1f);
    EXPECT_TRUE(canBeTapped());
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

TEST_F(Screen, HelpShowsItsTextsOneAfterTheOther) {
    tap(open(Trial{})->Btn_Help);
    auto* help = dynamic_cast<GlobalHelp::Control*>(l_command->getModuleByName("GlobalHelp"));
    ASSERT_TRUE(help);
    EXPECT_EQ(help->Text_help->getString(), "A first message\n\nA second message");
}

TEST_F(Screen, MessagesFloatTogetherAndGoByThemselves) {
    const auto& layer = *ui::director().runningScene()->getChildByTag(211);
    const auto lines = [&] { return layer.getChildren().size() - 1; };
    auto* trial = open(Trial{});
    tap(trial->Panel_Tap);
    const ui::Vec2 place = layer.getChildren().back()->getPosition();
    advance(1);
    tap(trial->Panel_Tap);
    EXPECT_EQ(lines(), 2u);
    EXPECT_EQ(layer.getChildren().back()->getPosition(), place) << "where the one before it was";
    advance(1.2f);
    EXPECT_EQ(lines(), 1u);
    EXPECT_TRUE(isOpen("AlertTxt"));
    advance(1);
    EXPECT_FALSE(isOpen("AlertTxt"));
}

TEST_F(Screen, AScaledCellKeepsItsRoomInAListAndItsAnchorShiftsItThere) {
    auto* list = ui::director().runningScene()->addChild(new ui::ListView({100, 300}));
    for (const ui::Vec2 anchor : {ui::Vec2{0, 0}, ui::Vec2{0.5f, 0.5f}, ui::Vec2{0.5f, 0.25f}}) {
        auto* cell = new IControl("Cell");
        cell->setContentSize({100, 100});
        cell->setAnchorPoint(anchor);
        cell->setScale(0.5f);
        list->pushBackCustomItem(cell);
    }
    EXPECT_EQ(list->getItems()[0]->getBoundingBox(), (ui::Rect{25, 225, 50, 50}));
    EXPECT_EQ(list->getItems()[1]->getBoundingBox(), (ui::Rect{25, 125, 50, 50}));
    EXPECT_EQ(list->getItems()[2]->getBoundingBox(), (ui::Rect{25, 37.5f, 50, 50}));
}

}  // namespace
