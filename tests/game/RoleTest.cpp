#include "GameTest.h"
#include "Gamefunc.tables.h"
#include "Player.h"
#include "PlayerLevelUp.ui.h"
#include "Sight.h"
#include "base/Services.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/Tips.h"
#include "mvc/instance/view/LayeredScene.h"
#include "network/item.h"
#include "network/login.h"
#include "network/payment.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"
#include "profile/TipsTimer.h"

struct RoleTest : GameTest, SignalListener {
    Profile_Role& role = *l_profile->role;

    void know(std::vector<std::pair<int, int>> properties, int roleType = 1) {
        GCPropertyChangedNumberMessage event{.roleType = roleType};
        for (const auto& [key, value] : properties) event.properties.push_back({key, value});
        receive(event);
    }
};

TEST_F(RoleTest, TheRoleEntersWithItsRecord) {
    receive(GCCharacterDetailInfoMessage{{.roleUUID = 77, .name = "Wren"}, R"({"characterId":"0020000000000001","comment":0})"});
    EXPECT_TRUE(sent(CG_ENTER_GAME{}));
    EXPECT_EQ(role.getRoleUUID(), 77);
    EXPECT_EQ(role.getRoleCharacterId(), (int64_t{1} << 53) + 1);
    EXPECT_EQ(role.getComment(), 0);

    receive(GCPropertyChangedStringMessage{.properties = {{Profile_Role::NAME, "Linnet"}, {Profile_Role::GUILD_ID, "A1"}}});
    EXPECT_EQ(role.getName(), "Linnet");
    EXPECT_EQ(role.getPlayerGuildInfo().id, "A1");

    l_profile->clear();
    EXPECT_EQ(role.getName() + role.getGuildId(), "") << "the next player must not find the guild of the last one";
    receive(GCCharacterDetailInfoMessage{.extraInfo = "no JSON"});
    EXPECT_EQ(role.getComment(), 1);
}

TEST_F(RoleTest, ScreensHearOfEachPropertyInTurn) {
    std::string heard;
    on(g_signal_TiliUpdate, [&](const PropertyChange& food) { heard += std::to_string(food.o) + ">" + std::to_string(food.n) + " "; });
    on(g_signal_ZhanliUpdate, [&](const BattlePowerChange& power) { heard += std::to_string(power.oldValue) + " "; });
    on(g_signal_GoldUpdate, [&] { heard += "gold "; });
    on(g_signal_RECRUIT_ICON_CHANGE, [&] { heard += "icon "; });
    on(g_signal_Property_change_number, [&] { heard += "all "; });

    know({{Profile_Role::FOOD, 80}, {Profile_Role::RECRUIT_ICON, 1}, {Profile_Role::VVIP, 5}, {Profile_Role::GOLDOFGIFT, 5}});
    know({{Profile_Role::FOOD, 75}});
    know({{Profile_Role::FOOD, 1}}, 2);  // a hero's
    EXPECT_EQ(heard, "0>80 icon gold all 80>75 all ");
    EXPECT_EQ(role.getTili(), 75);

    heard.clear();
    receive(GCPropertyChangedStringMessage{.properties = {{Profile_Role::FIRST_ATK, "3E8"}}});
    receive(GCPropertyChangedStringMessage{.properties = {{Profile_Role::FIRST_ATK, "12A05F200"}}});
    EXPECT_EQ(heard, "0 all 1000 all ");
    EXPECT_EQ(role.getBattlePower(), 5'000'000'000);
}

TEST_F(RoleTest, ABindingFollowsOneProperty) {
    know({{Profile_Role::LEVEL, 7}});
    std::string levels;
    auto binding = role.bindCharacterNumberChange(Profile_Role::LEVEL, [&](int64_t level) { levels += std::to_string(level) + " "; });
    know({{Profile_Role::LEVEL, 8}, {Profile_Role::FOOD, 3}});
    know({{Profile_Role::LEVEL, 8}});
    l_profile->clear();
    know({{Profile_Role::LEVEL, 1}});
    binding.reset();
    know({{Profile_Role::LEVEL, 2}});
    EXPECT_EQ(levels, "7 8 1 ");
}

TEST_F(RoleTest, BalancesOfCurrencies) {
    EXPECT_EQ(role.getConsumeNumById(31), 7);
    const int most = std::numeric_limits<int>::max();
    know({{Profile_Role::SILVER_PLUS, most}});
    EXPECT_EQ(floatingText(), "Your purse can hold no more silver");
    EXPECT_EQ(role.getSilver(), 0);
    know({{Profile_Role::SILVER, most}, {Profile_Role::GOLDOFGIFT, 100}, {Profile_Role::GOLDOFCHARGE, 50}, {Profile_Role::CHIYANLING, 9}});

    const std::pair<int, int64_t> balances[] = {{1, 150}, {41, 150}, {3, 2ll * most}, {44, 9}, {0, 0}, {10, 0}, {-1, 0}, {45, 0}};
    for (const auto& [currency, balance] : balances) EXPECT_EQ(role.getConsumeNumById(currency), balance) << currency;
    EXPECT_TRUE(role.chkSliverEnough(2ll * most - 1));
    EXPECT_FALSE(role.chkSliverEnough(2ll * most));
    EXPECT_TRUE(role.chkGolEnough(150));
    EXPECT_FALSE(isOpen("Globalyesorno"));
    EXPECT_FALSE(role.chkGolEnough(151));
    EXPECT_TRUE(isOpen("Globalyesorno"));
}

TEST_F(RoleTest, WhatGrowsAndWhatMustWait) {
    receive(GCRecoverListMessage{{{.currency = 4, .lastGainTime = 100}}});
    receive(GCRecoverInfoMessage{{.currency = 4, .lastGainTime = 200}});
    receive(GCRecoverInfoMessage{{.currency = 9, .lastGainTime = 300}});
    EXPECT_EQ(role.getLastGainTime(4), 200);
    EXPECT_EQ(role.getLastGainTime(9), 0);

    receive(GCCdInfoListMessage{.cdInfos = {{Profile_Role::MAMMON, 500}, {Profile_Role::ADVICE_CD, 700}}});
    receive(GCCdInfoListMessage{.cdInfos = {{Profile_Role::MAMMON, 600}}});
    EXPECT_EQ(role.getCdInfoByType(Profile_Role::MAMMON), 600);
    EXPECT_EQ(role.getCdInfoByType(Profile_Role::ADVICE_CD), 700);
    EXPECT_EQ(role.getCdInfoByType(Profile_Role::JIANGXING), std::nullopt);
}

TEST_F(RoleTest, GainsPopUpUnlessAScreenWaitsForThem) {
    const GCGainItemPopupMessage gain{{{.bonusType = 1, .bonusId = 3, .bonusCount = 40}}};
    size_t taken = 0;
    on(g_signal_ITEM_ONE_KEY_USE, [&](const GCGainItemPopupMessage& gained) { taken += gained.gainItems.size(); });
    role.isUseItemOneKey = true;
    receive(gain);
    role.isUseItemOneKey = false;
    receive(GCGainItemPopupMessage{});
    advance(0.6f);
    EXPECT_EQ(taken, 1);
    EXPECT_FALSE(isOpen("GlobalBonus"));

    receive(gain);
    EXPECT_FALSE(isOpen("GlobalBonus"));
    advance(0.5f);
    EXPECT_TRUE(isOpen("GlobalBonus"));

    close("GlobalBonus");
    receive(GCGainItemPopupMessage{.gainItems = {{1, 1, 5}}});
    l_profile->clear();
    advance(1);
    EXPECT_FALSE(isOpen("GlobalBonus")) << "who has won it has left";
}

TEST_F(RoleTest, WhatWasWonWaitsUntilTheNewLevelHasHadItsMoment) {
    GameTest::open("PlayerLevelUp");
    receive(GCGainItemPopupMessage{{{.bonusType = 1, .bonusId = 3, .bonusCount = 40}}});
    CommonUtil::showTipList = {{"Wren: Attack: +16"}};
    emit(g_signal_Show_Tips_Event, ShowTips::isForcibly);
    advance(6);
    EXPECT_FALSE(isOpen("GlobalBonus"));
    EXPECT_FALSE(CommonUtil::showTipList.empty()) << "nobody could read it yet";
    close("PlayerLevelUp");
    advance(0.2f);
    EXPECT_TRUE(isOpen("GlobalBonus"));
    advance(0.5f);
    EXPECT_TRUE(CommonUtil::showTipList.empty());
}

TEST_F(RoleTest, WhoReachesSeveralLevelsAtOnceHearsWhatEachOfThemOpens) {
    const auto reach = [](int level) {
        setRole(RoleProperty::LEVEL, level);
        GameTest::open("PlayerLevelUp");
        const auto* told = opened<PlayerLevelUp>();
        const std::string news = told->List_open->isVisible() ? told->Text_open->getString() : "";
        close("PlayerLevelUp");
        return news;
    };
    EXPECT_EQ(reach(2), "");
    EXPECT_EQ(reach(4), "New for you: a place for a hero") << "at level 3";
    EXPECT_EQ(reach(5), "");
}

TEST_F(RoleTest, ANewLevelMayBeToldBeforeItCounts) {
    const auto opens = [] { return opened<PlayerLevelUp>()->List_open; };
    receive(GCCharacterDetailInfoMessage{{.roleUUID = 78}});
    setRole(RoleProperty::LEVEL, 3);
    receive(GCLevelUpMessage{3});
    EXPECT_TRUE(opens()->isVisible());
    close("PlayerLevelUp");
    receive(GCLevelUpMessage{4});
    setRole(RoleProperty::LEVEL, 4);
    EXPECT_FALSE(opens()->isVisible());
}

TEST_F(RoleTest, HoweverMuchALevelOpensItFitsTheScreen) {
    GCGameFuncListMessage functions;
    for (const int64_t id : gamefunc_GameFuncTemplateVO.getKeyList())
        functions.funcs.push_back({.id = static_cast<int16_t>(id), .conditions = {{.type = 1, .param = 50}}});
    for (size_t i = 0; i < functions.funcs.size(); i += 2) functions.funcs[i].conditions[0].param = 51;  // of the next he also hears
    receive(functions);
    setRole(RoleProperty::LEVEL, 50);
    auto* news = GameTest::open(PlayerLevelUp{});
    advance(0.5f);
    EXPECT_EQ(findFaults(news), std::vector<std::string>{});
}

TEST_F(RoleTest, TheNewLevelIsShownAgainWhenTheServerHasLostIt) {
    setRole(RoleProperty::LEVEL, 60);
    GameTest::open("PlayerLevelUp");
    setRole(RoleProperty::LEVEL, 5);
    EndOfLogin::askAgain();
    EXPECT_TRUE(isOpen("PlayerLevelUp"));
}

TEST_F(RoleTest, ALevelUpDuringABattleIsToldLater) {
    int told = 0;
    on(g_signal_UPDATE_ROLE_LEVEL, [&] { ++told; });
    receive(GCLevelUpMessage{.newLevel = 8});
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(role.IS_PLAYER_LEVELUP);
    close("PlayerLevelUp");

    ui::director().pushScene(new LayeredScene("BattleScene"));
    receive(GCLevelUpMessage{.newLevel = 9});
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(role.IS_PLAYER_LEVELUP);
    advance(1);
    EXPECT_EQ(told, 1);
    ui::director().popScene();
    advance(0.6f);
    EXPECT_EQ(told, 2);
}

TEST_F(RoleTest, ARefusalOfTheServerIsShown) {
    const int anyText = 2000000001;
    receive(GCFailedMsgMessage{{.langs = {anyText, 1}}, R"({"1":"This name is taken"})"});
    EXPECT_EQ(floatingText(), "This name is taken");
}

TEST_F(RoleTest, RedDotsTellWhatAVipHasNotTaken) {
    know({{Profile_Role::VIP_LEVEL, 3}, {Profile_Role::VIP_MALL_STATUS, 0b1111}, {Profile_Role::VIP_GIFT_STATUS, 0b0111}});
    EXPECT_FALSE(role.getVipShopWarn());
    EXPECT_TRUE(role.getVipLibaoWarn());

    const auto taken = [&](int marks) {
        receive(GCDailyDataInfoMessage{{{.dailyDataType = Profile_Character::VIP_DAILY_BONUS, .curCount = marks}}});
    };
    taken(0b0111);
    EXPECT_TRUE(role.getMeirifuliWarn());
    taken(0b1000);
    EXPECT_FALSE(role.getMeirifuliWarn());

    EXPECT_FALSE(role.getYuekaWarn());
    receive(GCMonthCardStatusMessage{{.cardId = 2, .todayStatus = 0}});
    EXPECT_TRUE(role.getYuekaWarn());
}
