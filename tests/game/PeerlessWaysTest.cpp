#include "BattleView.ui.h"
#include "CShopBuyConfirmView.ui.h"
#include "CShopMainView.ui.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "PeerlessAttributeScene.ui.h"
#include "PeerlessBuyItem.ui.h"
#include "PeerlessGetBox.ui.h"
#include "PeerlessMainScene.ui.h"
#include "PeerlessPlusScene.ui.h"
#include "PeerlessThreeStar.ui.h"
#include "PracticeTest.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"
#include "network/battle.h"
#include "profile/Profile_Kingdom.h"
#include "profile/Profile_Role.h"

namespace {

// From the first stage to the next run, as a player goes it, also with the connection lost where it hurts most.
struct PeerlessWays : PracticeTest {
    PeerlessMainSceneControl* main = nullptr;

    void SetUp() override {
        enter();
        main = GameTest::open(PeerlessMainScene{});
        advance(0.5f);
    }
    static int status() { return l_profile->kingdom->getInfo().status; }
    bool turnsTo(int next) {
        return comes([next] { return status() == next; });
    }
    bool opens(const char* module) {
        return comes([module] { return isOpen(module); });
    }

    void comeBack() {
        ASSERT_TRUE(opens("Globalyesorno")) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        advance(0.5f);
    }

    void fight(int place) {
        const std::array stages{main->ProjectNode_1guan, main->ProjectNode_2guan, main->ProjectNode_3guan};
        ASSERT_TRUE(comes([] { return !l_loadingView->isLoading(); }));
        tap(stages.at(place - 1)->Panel_hero);
        ASSERT_TRUE(opened<PeerlessAttributeScene>());
        tap(opened<PeerlessAttributeScene>()->ProjectNode_kunnan->Button_tiaozhan);
        ASSERT_TRUE(opens("BattleView"));
    }
    void win(int place) {
        fight(place);
        fightOut();
    }
};

TEST_F(PeerlessWays, AChapterIsWonAndTheRunBeginsAnew) {
    for (int place = 1; place <= 3; ++place) win(place);
    ASSERT_TRUE(opens("PeerlessGetBox")) << practice.log();
    practice.obey("cut GC_UPDATE_STATUS");
    tap(opened<PeerlessGetBox>()->Btn_Get);
    comeBack();
    ASSERT_TRUE(opens("PeerlessPlusScene")) << "the box was opened, but nobody had said so";
    EXPECT_FALSE(isOpen("PeerlessGetBox"));
    ASSERT_TRUE(comes([] { return !l_loadingView->isLoading() && !isOpen("GlobalBonus"); })) << "what was in the box is seen first";
    advance(0.5f);

    practice.obey("cut GC_ALL_KINGDOM_PROPS");
    tap(cells<PeerlessPlusCell>(opened<PeerlessPlusScene>()).at(2)->Image_diban);
    comeBack();
    ASSERT_TRUE(turnsTo(Profile_Kingdom::FIGHT));
    EXPECT_EQ(l_profile->kingdom->getInfo().extraProps.size(), 1) << "it was paid once";
    advance(0.5f);
    EXPECT_FALSE(isOpen("PeerlessPlusScene"));

    fight(1);
    send(CG_BATTLE_CANCEL{});
    ASSERT_TRUE(turnsTo(Profile_Kingdom::FINISH_BONUS));
}

TEST_F(PeerlessWays, AfterADefeatThePresentIsBoughtAndTheNextRunBegins) {
    fight(1);
    send(CG_BATTLE_CANCEL{});
    l_command->destoryModule("BattleView");
    ASSERT_TRUE(opens("PeerlessBuyItem")) << practice.log();
    const int64_t gold = l_profile->role->getGold();
    press(opened<PeerlessBuyItem>()->Btn_buy);
    if (auto* question = opened<Globalyesornomark>()) tap(question->Button_yes);
    ASSERT_TRUE(turnsTo(Profile_Kingdom::FINISHED)) << practice.log();
    EXPECT_LT(l_profile->role->getGold(), gold);
    ASSERT_TRUE(opens("GlobalBonus"));
    l_command->destoryModule("GlobalBonus");
    ASSERT_TRUE(comes([this] { return main->Button_chongzhi->isShown(); }));
    advance(0.5f);
    press(main->Button_chongzhi);
    if (auto* question = opened<Globalyesornomark>()) tap(question->Button_yes);
    ASSERT_TRUE(turnsTo(Profile_Kingdom::FIGHT)) << practice.log();
    EXPECT_EQ(l_profile->kingdom->getInfo().maxRaidId, 0);

    press(main->Button_shop);
    auto* shop = opened<CShopMainView>();
    ASSERT_TRUE(comes([&] { return !cells<CShopCell>(shop).empty(); })) << practice.log();
    press(cells<CShopCell>(shop).at(0)->Btn_buy);
    ASSERT_TRUE(comes([] { return isOpen("CShopBuyConfirmView"); }));
    press(opened<CShopBuyConfirmView>()->Button_yes);
    EXPECT_TRUE(opens("GlobalBonus")) << practice.log();
}

TEST_F(PeerlessWays, ASweepEndsWithTheChoice) {
    ASSERT_TRUE(comes([&] { return main->Button_yijiansanxing->isShown(); }));
    tap(main->Button_yijiansanxing);
    ASSERT_TRUE(opens("PeerlessThreeStar")) << practice.log();
    ASSERT_TRUE(turnsTo(Profile_Kingdom::CHOICE));
    advance(1);
    EXPECT_FALSE(isOpen("PeerlessPlusScene"));
    tap(opened<PeerlessThreeStar>()->Button_end);
    EXPECT_TRUE(opens("PeerlessPlusScene"));
}

}  // namespace
