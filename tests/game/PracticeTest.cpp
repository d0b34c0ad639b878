#include "PracticeTest.h"

#include <chrono>
#include <thread>
#include <utility>

#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "engine/platform/Settings.h"
#include "mvc/framework/Session.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shop.h"

PracticeTest::PracticeTest() : unused(std::exchange(l_messageService, &connection)) {}

PracticeTest::~PracticeTest() {
    connection.disconnect();
    l_messageService = unused;
}

bool PracticeTest::comes(const std::function<bool()>& happened, float seconds) {
    for (; seconds > 0 && !happened(); seconds -= 1 / 60.f) {
        advance(1 / 60.f);
        std::this_thread::sleep_for(std::chrono::milliseconds(16));
    }
    return happened();
}

void PracticeTest::login(const std::string& account) {
    settings().setText("isreadprivacy", "true");
    l_global->server.serverIp = practice.host;
    l_global->server.port = practice.port;
    session.isServerDataSyncDone = false;
    l_profile->login->pUserName = account;
    l_profile->login->pPassword = "secret";
    l_profile->login->login();
}

bool PracticeTest::isInGame() { return session.isServerDataSyncDone; }

void PracticeTest::enter() {
    login();
    ASSERT_TRUE(comes(isInGame)) << practice.log();
}

class CreatesRoles : SignalListener {
public:
    CreatesRoles() {
        on(GC_ROLE_LIST, [](const GCRoleListMessage& list) {
            if (list.roleList.empty()) send(CG_CREATE_ROLE{1, 2, "Anna"});
        });
    }
};

// The client's messages and the practice server's were written apart, so each finds the other's faults.

TEST_F(PracticeTest, TheClientKnowsThePlayer) {
    const CreatesRoles player;
    for (const char* how : {"behave", "crumbs"}) {
        practice.obey(how);
        enter();
        EXPECT_EQ(l_profile->role->getName(), "Anna");
        EXPECT_EQ(l_profile->role->getLevel(), 50);
        EXPECT_EQ(l_profile->bag->getItemCount(201), 10);
        EXPECT_FALSE(comes([this] { return practice.log().find("nobody has written") != std::string::npos; }, 1)) << practice.log();
        l_messageService->disconnect();
        l_profile->clear();
    }
}

TEST_F(PracticeTest, PurchasesCostWhatTheClientSays) {
    const CreatesRoles player;
    enter();
    constexpr int bread = 10010;  // five of them have two prices
    const auto& shop = *l_profile->shop;
    const auto gold = l_profile->role->getGold() - shop.getItemAllPrice(bread, 5);
    const auto count = l_profile->bag->getItemCount(201) + 5;
    l_msgSender->sendMessage(CG_MALL_SHOP_BUY_ITEM{bread, 5});
    EXPECT_TRUE(comes([&] { return l_profile->bag->getItemCount(201) == count && shop.getHasBuyCntByGoodsId(bread) == 5; }));
    EXPECT_EQ(l_profile->role->getGold(), gold);

    l_profile->commonshop->getShopDataByType(kShopType::kHolyAnimalShop);
    EXPECT_TRUE(comes([] { return l_profile->commonshop->getShopDataByShopType(kShopType::kHolyAnimalShop); }));
}
