#include "GameTest.h"
#include "GlobalBonus.ui.h"
#include "GlobalDetailBg.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Login.ui.h"
#include "NoticeTicker.ui.h"
#include "Trial.ui.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Emit.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"

namespace {

TEST_F(GameTest, AQuestionClosesBeforeItsAnswerAsksTheNext) {
    std::string answers;
    const auto ask = [&](auto&& ask, int times) -> Globalyesorno::Control* {
        const auto again = [&answers, ask, times](const char* answer) {
            return [&answers, ask, times, answer] {
                answers += answer;
                if (times > 0) ask(ask, times - 1);
            };
        };
        return open(Globalyesorno{.dis = "Sure?", .callback = again("yes "), .cancelback = again("no ")});
    };
    tap(ask(ask, 1)->Button_yes);
    tap(dynamic_cast<Globalyesorno::Control*>(l_command->getModuleByName("Globalyesorno"))->Button_no);
    EXPECT_EQ(answers, "yes no ");
    EXPECT_FALSE(isOpen("Globalyesorno"));

    auto* told = open(Globalyesorno{.dis = "So it is.", .yesTitle = "I see", .oneBtn = true});
    EXPECT_EQ(told->Button_yes->getString(), "I see");
    EXPECT_FALSE(told->Button_no->isVisible());
    tap(told->Button_yes);  // nobody waits for the answer
    EXPECT_FALSE(isOpen("Globalyesorno"));
}

TEST_F(GameTest, RewardsAreAddedUpAndGoByThemselves) {
    open(GlobalBonus{.bonuses = {{1, 3, 100}, {2, 31, 2}, {1, 3, 50}, {}}});
    std::string counts;
    for (const auto* cell : cells<GlobalBonusCell>(opened<GlobalBonus>())) counts += cell->ProjectNode_1->Text_num->getString() + " ";
    EXPECT_EQ(counts, "2 150  ");
    advance(6);
    EXPECT_FALSE(isOpen("GlobalBonus"));

    open(GlobalBonus{.bonuses = {{1, 3, 100}}});
    EXPECT_TRUE(l_command->popModule());
    EXPECT_FALSE(isOpen("GlobalBonus")) << "the back key closes it, not the screen beneath";
}

// The thumb may still lie on the price of what has been bought.
TEST_F(GameTest, RewardsTakeTheTapThatComesJustTooLate) {
    const auto* beneath = open(Trial{})->Btn_Help;
    const GlobalBonus bonus{.bonuses = {{1, 3, 100}}};
    open(bonus);
    advance(5.2f);
    EXPECT_FALSE(isOpen("GlobalBonus"));
    tapThere(beneath);
    EXPECT_FALSE(isOpen("GlobalHelp"));
    tapThere(open(bonus)->Panel_1);
    EXPECT_FALSE(isOpen("GlobalBonus")) << "more has come, and lies above";
    advance(0.5f);
    tapThere(beneath);
    EXPECT_TRUE(isOpen("GlobalHelp"));
}

TEST_F(GameTest, WindowsAndRewardsArriveAndComeToRest) {
    auto* window = open(Globalyesorno{.dis = "Sure?"});
    const ui::Vec2 place = window->getPosition();
    advance(0.05f);
    EXPECT_LT(window->getScale().x, 1);
    advance(0.4f);
    EXPECT_TRUE(window->getScale() == (ui::Vec2{1, 1}) && window->getPosition() == place && !window->isActing());

    auto* bonus = open(GlobalBonus{.bonuses = {{1, 3, 100}, {2, 31, 2}}});
    const auto sizes = [&] {
        std::vector<float> found;
        for (auto* cell : cells<GlobalBonusCell>(bonus)) found.push_back(cell->ProjectNode_1->itemimg->getScale().x);
        return found;
    };
    advance(0.1f);
    EXPECT_GT(sizes().front(), sizes().back()) << "one after the other";
    advance(0.9f);
    EXPECT_EQ(sizes(), std::vector<float>(2, 1));
}

TEST_F(GameTest, IconsShowWhatAThingIsAndHowMany) {
    const struct {
        Item item;
        std::string name, count;
    } cases[] = {
        {{.type = TagEnum::CURRENCY, .id = 3, .count = 250'000}, "Silver", "250K"},
        {{.type = TagEnum::ITEM, .id = 31, .count = 5, .tag = "/1"}, "Refining stone", "5/1"},
        {{.type = TagEnum::HERO, .id = 61001}, "Bram Thorne", ""},
        {{.type = TagEnum::EXP, .rangeCount = "10~20"}, "Experience", "10~20"},
        {{.icon = 1001, .quality = 4}, "The Captain", ""},
        {{.type = TagEnum::HOLY_ANIMAL, .id = 7}, "", ""},  // which nobody knows
        {{}, "", ""},
    };
    for (const auto& [item, name, count] : cases) {
        auto* icon = ui::director().runningScene()->addChild(GlobalFunc::getItemView(item));
        EXPECT_EQ(icon->Text_name->getString(), name);
        EXPECT_EQ(icon->Text_num->getString(), count);
        icon->removeFromParent();
    }
}

TEST_F(GameTest, IconsOfEquipmentTellItsGrowthAndOthersTheirNames) {
    const auto make = [](const char* module, const Item& item) {
        auto* icon = static_cast<ItemControl*>(ModuleControl::create(module));
        icon->init(item);
        return ui::director().runningScene()->addChild(icon);
    };
    auto* equip = make("Equip", {.type = TagEnum::ITEM, .id = 20411, .isShowLevel = 12, .starCnt = 3});
    EXPECT_EQ(equip->Text_level->getString(), "+12");
    EXPECT_EQ(equip->Text_star->getString(), "3");
    equip->update({.type = TagEnum::ITEM, .id = 20411});
    EXPECT_FALSE(equip->Text_level->isVisible() || equip->Row_stars->isVisible());
    for (const char* module : {"GeneralWithName", "EquipWithName", "ItemWithName"})
        EXPECT_TRUE(make(module, {.type = TagEnum::HERO, .id = 61001})->Text_name->isVisible()) << module;
}

TEST_F(GameTest, ATapOnAnIconTellsMoreOrDoesWhatItsHostWants) {
    int taps = 0;
    Item item{.type = TagEnum::ITEM, .id = 31, .count = 5};
    auto* icon = ui::director().runningScene()->addChild(GlobalFunc::getItemView(item), -1);
    tap(icon->itemimg);
    EXPECT_TRUE(isOpen("GlobalDetailBg"));
    l_command->destoryModule("GlobalDetailBg");
    item.callback = [&] {
        ++taps;
        icon->logic->addCount(-2);
    };
    icon->update(item);
    tap(icon->itemimg);
    EXPECT_FALSE(isOpen("GlobalDetailBg"));
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(icon->Text_num->getString(), "3");

    icon->update({.icon = 1001});
    tap(icon->itemimg);
    ASSERT_TRUE(isOpen("GlobalDetailBg"));
    EXPECT_EQ(cells<ItemPanel>(opened<GlobalDetailBg>()).at(0)->Text_name->getString(), "The Captain");
}

TEST_F(GameTest, MessagesToEverybodyComeOneByOne) {
    const auto say = [](const char* words) {
        return GCSystemMessageMessage{.content = {{.langs = {2000000001, 1}}}, .extraInfo = formatText("{\"1\": \"%s\"}", {words})};
    };
    receive(say("The fair begins."));
    receive(say("The fair ends."));
    advance(0.1f);
    EXPECT_EQ(floatingText(), "The fair begins.");
    advance(2.1f);
    EXPECT_EQ(floatingText(), "The fair ends.");
    advance(2.5f);
    EXPECT_FALSE(isOpen("AlertTxt"));
    EXPECT_TRUE(l_profile->login->showSystemMessageList.empty());

    receive(say("A fight begins."));
    showScene();
    advance(3);
    receive(say("It is over."));
    EXPECT_EQ(floatingText(), "It is over.");
}

// Another server says other things by number, until its texts are in server.ui.
TEST_F(GameTest, WhatTheServerSaysIsNeverEmpty) {
    constexpr int unknown = 2000000999;
    testing::internal::CaptureStdout();
    receive(GCSystemMessageMessage{.content = {{.langs = {unknown}}}});
    EXPECT_FALSE(isOpen("AlertTxt")) << "nothing that could be read";
    receive(GCSystemNoticeMessage{.content = {{.langs = {unknown}}}});
    EXPECT_TRUE(l_profile->login->getSystemNoticList().empty());
    receive(GCFailedMsgMessage{{.langs = {unknown}}});
    EXPECT_EQ(floatingText(), l_lang->getText("UnknownToClient"));
    receive(GCAlertBoxMessage{.alertType = 3, .content = {{.langs = {unknown}}}});
    EXPECT_EQ(opened<Globalyesorno>()->Text_1->getString(), l_lang->getText("UnknownToClient"));
    EXPECT_NE(testing::internal::GetCapturedStdout().find("2000000999"), std::string::npos);
}

TEST_F(GameTest, NoticesRunByUntilNoneIsLeft) {
    ui::Ref<NoticeTicker::Control> ticker(static_cast<NoticeTicker::Control*>(ModuleControl::create(NoticeTicker::module)));
    ticker->init();
    ui::director().runningScene()->addChild(ticker);
    EXPECT_FALSE(ticker->Img_plate->isVisible());
    auto& notices = l_profile->login->getSystemNoticList();
    notices = {{"Second", {}}, {"First", {}}};
    emit(g_signal_GC_SYS_NOTICE, notices.front());
    EXPECT_EQ(notices.size(), 1u);
    advance(0.5f);
    EXPECT_TRUE(ticker->Img_plate->isVisible());
    advance(20);
    EXPECT_TRUE(notices.empty());
    EXPECT_FALSE(ticker->Img_plate->isVisible());
}

TEST_F(GameTest, ThePlayerChoosesAmongHisRoles) {
    auto* roles = open(LoginRoles{{{.roleUUID = 7, .name = "Ann"}, {.roleUUID = 8, .name = "Ben"}}});
    tap(dynamic_cast<LoginRoleCell::Control*>(roles->ListView_1->getItems()[1])->Image_1);
    EXPECT_TRUE(sent(CG_ROLE_ENTER{8}));
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_FALSE(isOpen("LoginRoles"));
}

}  // namespace
