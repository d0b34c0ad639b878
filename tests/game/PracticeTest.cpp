#include "PracticeTest.h"

#include <unistd.h>

#include <map>
#include <utility>

#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "Item.tables.h"
#include "Robtreasure.tables.h"
#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Settings.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "network/Session.h"
#include "network/battle.h"
#include "network/item.h"
#include "network/login.h"
#include "network/quest.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_LimitedShop.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_NewSign.h"
#include "profile/Profile_Recharge.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shop.h"
#include "profile/Profile_SysBonus.h"
#include "profile/Profile_Title.h"
#include "profile/Profile_TreasurePiece.h"

PracticeTest::PracticeTest(ui::Size screen) : GameTest(screen) {
    server = nullptr;
    delete std::exchange(l_messageService, new MessageService);
    session = {};
    on(GC_ROLE_LIST, [](auto& list) {
        if (list.roleList.empty()) send(CG_CREATE_ROLE{1, 2, l_profile->login->pUserName});
    });
}

PracticeTest::~PracticeTest() { l_messageService->disconnect(); }

bool PracticeTest::comes(const std::function<bool()>& happened, float seconds) {
    const auto pass = [this] {
        advance(1 / 60.f);
        practice.pass(1 / 60.f);
        usleep(500);  // for what the client leaves to other threads
    };
    for (; seconds > 0 && !happened(); seconds -= 1 / 60.f) pass();
    const bool hasCome = happened();
    constexpr int late = 9, longest = 120;
    if (hasCome && std::getenv("STRICT"))  // the rest of an answer may be late
        for (int frames = 0; frames < late || (l_loadingView->isLoading() && frames < longest); ++frames) pass();
    return hasCome;
}

void PracticeTest::login(const std::string& account) {
    settings().setText("isreadprivacy", "true");
    l_global->server.serverIp = practice.host;
    l_global->server.port = practice.port;
    l_profile->login->pUserName = account;
    l_profile->login->pPassword = "secret";
    l_profile->login->login();
}

bool PracticeTest::isInGame() { return session.isServerDataSyncDone(); }

void PracticeTest::enter() {
    login();
    ASSERT_TRUE(comes(isInGame)) << practice.log();
}

void PracticeTest::fightOut() {
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    press(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); })) << practice.log();
    advance(0.5f);
    press(opened<BattleResult>()->Btn_ok);
    ASSERT_TRUE(comes([] { return !isOpen("BattleView"); }));
    advance(1);  // the screens come back into sight
}

// The client's messages and the practice server's were written apart, so each finds the other's faults.

TEST_F(PracticeTest, TheClientKnowsThePlayer) {
    for (const char* how : {"behave", "crumbs"}) {
        practice.obey(how);
        enter();
        EXPECT_EQ(l_profile->role->getName(), "anna");
        EXPECT_EQ(l_profile->role->getLevel(), 130);
        EXPECT_EQ(l_profile->bag->getItemCount(201), 10);
        EXPECT_FALSE(comes([this] { return practice.log().find("nobody has written") != std::string::npos; }, 1)) << practice.log();
        l_messageService->disconnect();
        l_profile->clear();
    }
}

TEST_F(PracticeTest, PurchasesCostWhatTheClientSays) {
    enter();
    constexpr int bread = 10010;  // five of them have two prices
    const auto& shop = *l_profile->shop;
    const auto gold = l_profile->role->getGold() - shop.getItemAllPrice(bread, 5);
    const auto count = l_profile->bag->getItemCount(201) + 5;
    send(CG_MALL_SHOP_BUY_ITEM{bread, 5});
    EXPECT_TRUE(comes([&] { return l_profile->bag->getItemCount(201) == count && shop.getHasBuyCntByGoodsId(bread) == 5; }));
    EXPECT_EQ(l_profile->role->getGold(), gold);

    l_profile->commonshop->getShopDataByType(kShopType::kHolyAnimalShop);
    EXPECT_TRUE(comes([] { return l_profile->commonshop->getShopDataByShopType(kShopType::kHolyAnimalShop); }));
}

static std::map<std::string, int64_t> allThatThePlayerHas() {
    std::map<std::string, int64_t> all = {
        {"title", l_profile->title->getCurrentTitle()},
        {"boxes", l_profile->sysBonus->getSysBonusList().size()},
        {"purchases", l_profile->limitedShop->getLimitedShopInfo().boughtCount},
        {"today's card", l_profile->recharge->get25MonthCardState()->todayStatus},
    };
    for (int currency = 1; currency < 45; ++currency)
        all["currency " + std::to_string(currency)] = l_profile->role->getConsumeNumById(currency);
    for (const auto item : item_ItemTemplateVO.getKeyList())
        all["item " + std::to_string(item)] = l_profile->bag->getItemCount(static_cast<int>(item));
    for (const auto piece : robtreasure_TreasurePieceTemplateVO.getKeyList())
        all["piece " + std::to_string(piece)] = l_profile->treasurePiece->getPieceCnt(static_cast<int>(piece));
    const auto& tasks = *l_profile->dailyTask;
    for (const auto* quests : {&tasks.getDailyList(), &tasks.getAchievementsList(), &tasks.getBonuses()})
        for (const auto& quest : *quests) all["quest " + std::to_string(quest.questID)] = quest.status * 1000 + quest.currentCount;
    for (int day = 1; day < 13; ++day) all["day " + std::to_string(day)] = l_profile->newsign->getChkinState(day);
    return all;
}

// What the client makes of single events is what the server tells at the next login, even if it is killed in between.
TEST_F(PracticeTest, ThePlayerFindsEverythingAgain) {
    enter();
    const auto first = allThatThePlayerHas();
    send(CG_USE_ITEM_MULTI{1, l_profile->bag->getItemById(321)->index, 0, "", 3});
    send(CG_SELL_TREASURE_ITEM{2, {1, 2}});
    send(CG_GET_QUEST_BONUS{1001});
    send(CG_GET_QUEST_BONUS{2001});
    send(CG_CREATE_TREASURE{1, 1});
    l_profile->newsign->sendMsgRegist(12);
    send(CG_BUY_LIMIT_SHOP_ITEM{0});
    send(CG_GET_MONTH_CARD{1});
    send(CG_SYS_BONUS_GAIN{1, 1});
    send(CG_TITLE_STAR_USE{301});
    EXPECT_TRUE(comes([] { return l_profile->title->getCurrentTitle() == 301; }));
    const auto last = allThatThePlayerHas();
    EXPECT_NE(last, first);

    practice.kill();
    practice.start();
    l_messageService->disconnect();
    l_profile->clear();
    enter();
    for (const auto& [what, count] : allThatThePlayerHas()) EXPECT_EQ(count, last.at(what)) << what;
}

TEST_F(PracticeTest, AHeroThatLearnsIsAnnounced) {
    enter();
    const auto pupil = l_profile->formation->getHeroByIndex(2)->heroUuid;
    const int level = l_profile->hero->getHeroLevelByUUID(pupil);
    send(CG_USE_ITEM_MULTI{1, l_profile->bag->getItemById(234)->index, pupil, "", 20});
    EXPECT_TRUE(comes([&] { return l_profile->hero->getHeroLevelByUUID(pupil) > level; }));
    EXPECT_TRUE(comes([] { return !l_framework->finishShowTipsTag; }, 2));
}

TEST_F(PracticeTest, ARefusalIsShown) {
    enter();
    send(CG_GET_QUEST_BONUS{2002});
    EXPECT_TRUE(comes([] { return floatingText() == "You are not there yet."; })) << floatingText();
}

TEST_F(PracticeTest, MessagesThatMakeNoSenseChangeNothing) {
    enter();
    practice.obey("junk");
    EXPECT_FALSE(comes([] { return l_profile->bag->getItemCount(201) != 10; }, 0.5f));
    send(CG_USE_ITEM{1, l_profile->bag->getItemById(201)->index, 0, ""});
    EXPECT_TRUE(comes([] { return l_profile->bag->getItemCount(201) == 9; }));
}

TEST_F(PracticeTest, FriendsGiveVigor) {
    enter();
    const auto& friends = *l_profile->friend_;
    ASSERT_TRUE(friends.haveApplyOrMana());
    const auto giver = friends.getFriendManaList().at(0).charId;
    const size_t givers = friends.getFriendManaList().size(), count = friends.getFriendList().size();
    send(CG_DRAW_ENERGY_DAN{giver});
    EXPECT_TRUE(comes([&] { return friends.getFriendManaList().size() == givers - 1; })) << practice.log();
    EXPECT_EQ(floatingText(), "You took a friend's present");

    send(CG_ACCEPT_ADD_FRIEND_APPLY{friends.getFriendApplyList().at(0).charId});
    EXPECT_TRUE(comes([&] { return friends.getFriendList().size() == count + 1; })) << practice.log();
}

TEST_F(PracticeTest, ADuelIsFoughtAndLeft) {
    enter();
    const auto fightUntilReported = [this] {
        send(CG_START_DUEL{l_profile->friend_->getFriendList().at(0).charId});
        ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
        auto* fight = dynamic_cast<BattleViewControl*>(l_command->getModuleByName("BattleView"));
        advance(1);
        tap(fight->Btn_skip);
        ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }, 10)) << practice.log();
    };
    for (int fight = 0; fight < 2; ++fight) {
        fightUntilReported();
        advance(0.5f);
        tap(dynamic_cast<BattleResultControl*>(l_command->getModuleByName("BattleResult"))->Btn_ok);
        EXPECT_FALSE(isOpen("BattleView"));
    }
}
