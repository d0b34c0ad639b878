#include <unistd.h>

#include <filesystem>
#include <functional>

#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "Bf_playerInfo.ui.h"
#include "CwarCity.ui.h"
#include "FormationMain.ui.h"
#include "GL_LevelInfo.ui.h"
#include "GameTest.h"
#include "PeerlessAttributeScene.ui.h"
#include "Player.h"
#include "RebelMain.ui.h"
#include "TalkMain.ui.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/util/PackedText.h"
#include "brimvale/battle/model/Fight.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kCopy.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/scene/BattleScene.h"
#include "engine/platform/Files.h"
#include "engine/scene/Director.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/framework/Emit.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/MessageService.h"
#include "network/battle.h"
#include "network/battlefield.h"
#include "network/campaign.h"
#include "network/guildCave.h"
#include "network/invasion.h"
#include "network/kingdom.h"
#include "network/login.h"
#include "network/player.h"
#include "network/rebel.h"
#include "network/team.h"
#include "network/world.h"
#include "network/zhuLu.h"
#include "profile/BattleCapture.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Talk.h"
#include "profile/Profile_World.h"

struct BattleTest : GameTest {
    // The fight that the server has just started
    static const BattleStart* fight() {
        const auto* scene = dynamic_cast<BattleScene*>(ui::director().runningScene());
        return scene ? &scene->start : nullptr;
    }
    std::string logOf(const GCBattleVsInfoMessage& info) {
        testing::internal::CaptureStdout();
        receive(info);
        return testing::internal::GetCapturedStdout();
    }
    void leave() {
        battle.destoryModule();
        advance(0.1f);
    }
    void giveKey(const std::string& key) { receive(GCLoginNoticFinishedMessage{.extraInfo = R"({"battleKey":")" + key + "\"}"}); }

    Profile_Battle& battle = *l_profile->battle;
    const GCBattleVsInfoMessage signedInfo{
        .battleType = kBattleSmallType::kCorssFight,
        .backGround = 5,
        .randomSeed = "42",
        .side = 1,
        .sign = "4ac04bc6f517c909058307151ec47245066056cfb39a4e6c851e6b0177fb4b17",  // with the key "Jefe"
        .extraInfo = R"({"atk":true})",
    };
};

TEST_F(BattleTest, AFightLiesOverTheGameUntilItIsLeft) {
    giveKey("Jefe");
    receive(signedInfo);
    ASSERT_TRUE(fight());
    EXPECT_TRUE(battle.isAtk);
    EXPECT_FALSE(battle.getIsBattleResult());
    receive(GCBattleVsInfoMessage{.randomSeed = "43"});
    EXPECT_EQ(fight()->info.randomSeed, "42") << "another one can't begin";

    l_profile->talk->setEndFlag(true);
    receive(GCBattleResultMessage{.battleType = kCopy::kPveMain, .extraInformation = {110}});
    EXPECT_TRUE(battle.getIsBattleResult());
    EXPECT_FALSE(isOpen("BattleResult")) << "the story comes first";
    while (isOpen("TalkMain")) tap(opened<TalkMain>()->Panel_next);
    EXPECT_TRUE(isOpen("BattleResult"));
    EXPECT_FALSE(l_profile->talk->getEndFlag()) << "it is told once";
    leave();
    EXPECT_FALSE(fight());
    receive(GCBattleVsInfoMessage{});
    EXPECT_FALSE(battle.getIsBattleResult());
}

TEST_F(BattleTest, TheLoserIsShownTheWayToHisFormation) {
    receive(GCBattleVsInfoMessage{});
    receive(GCBattleResultMessage{});
    advance(0.5f);
    auto* advice = opened<BattleResult>()->tisheng;
    EXPECT_FALSE(advice->RecruitMainView->isVisible()) << "there is no such screen yet";
    tap(advice->FormationMain);
    advance(0.1f);
    EXPECT_FALSE(fight());
    EXPECT_FALSE(isOpen("BattleResult"));
    ASSERT_TRUE(isOpen("FormationMain"));
    EXPECT_TRUE(opened<FormationMain>()->isShown()) << "in the game behind the fight";
}

TEST_F(BattleTest, WhoHurtsAnEnemyThatKeepsItsWoundsHasNotFailed) {
    const auto headline = [&](int kind) {
        receive(GCBattleVsInfoMessage{});
        receive(GCBattleResultMessage{.battleSmallType = kind});
        auto* result = opened<BattleResult>();
        const std::string text = result->pingxing->Text_result->getString();
        EXPECT_EQ(result->tisheng->isVisible(), text == "Defeat");
        leave();
        return text;
    };
    EXPECT_EQ(headline(kBattleSmallType::kRaid), "Defeat");
    for (const int kind : {kBattleSmallType::kGuildRaid, kBattleSmallType::kRebel, kBattleSmallType::kTiger})
        EXPECT_EQ(headline(kind), "The enemy is hurt");
}

TEST_F(BattleTest, AFightNamesThePlayerWhomItIsAgainst) {
    const BattleSide army{.battleUnits = {{.postion = 1, .hpMax = 5, .hpCur = 5}}};
    const auto enemyOfNextFight = [&] {
        receive(GCBattleVsInfoMessage{.attackerAndDefender = {army, army}});
        const std::string name = opened<BattleView>()->Txt_enemy->getString();
        leave();
        return name;
    };
    EXPECT_TRUE(battle.expect("Nell"));
    EXPECT_EQ(enemyOfNextFight(), "Nell");
    EXPECT_NE(enemyOfNextFight(), "Nell") << "that was the last one";
    EXPECT_TRUE(battle.expect("Nell"));
    receive(GCFailedMsgMessage{});
    EXPECT_NE(enemyOfNextFight(), "Nell") << "the server refused";
    EXPECT_TRUE(battle.expect("Nell"));
    receive(GCInvasionNoBattleMessage{.msgResult = "1"});
    EXPECT_NE(enemyOfNextFight(), "Nell") << "somebody else was faster";
}

TEST_F(BattleTest, OneFightIsAskedForAtATime) {
    const std::function<void()> ends[] = {
        [&] { receive(GCBattleVsInfoMessage{}), leave(); },
        [&] { receive(GCFailedMsgMessage{}); },
        [&] { receive(GCNotifyExceptionMessage{}); },
        [&] { receive(GCInvasionNoBattleMessage{.msgResult = "1"}); },
        [&] { receive(GCBattleResultMessage{}), leave(); },  // decided without a fight
        [&] { advance(10.1f); },                             // it won't begin
    };
    for (const auto& end : ends) {
        EXPECT_TRUE(battle.expect("Nell"));
        receive(GCDailyDataInfoMessage{});
        EXPECT_FALSE(battle.expect("Tam"));
        EXPECT_EQ(floatingText(), "We still wait for an answer");
        end();
    }
}

TEST_F(BattleTest, WhoeverAsksForAFightWaitsForTheLastOne) {
    constexpr int open = 1;
    setRole(RoleProperty::FOOD, 100);
    receive(GCRaidDataMessage{1, {{.id = 1, .raids = {{.id = 101, .status = open}, {.id = 105, .status = open}}}}});
    receive(GCCharacterWorldInfoMessage{.cityId = 5, .country = 2});
    receive(GCWorldInfoListMessage{false, {}, {{.cityId = 5, .country = 1}}});
    const struct {
        RequestRecord request;
        std::function<void()> ask;
    } cases[] = {
        {CG_ATTACK_RAID{1, 101},
         [&] {
             press(GameTest::open(GL_LevelInfo{1, 101})->Btn_fight);
         }},
        {CG_ATTACK_RAID{1, 105},
         [&] {
             press(GameTest::open(GL_LevelInfo{1, 105})->Btn_fight);
             while (isOpen("TalkMain")) tap(opened<TalkMain>()->Panel_next);
         }},
        {CG_GUILD_CAVE_ATTACK{4, 5, 0}, [] { l_profile->allianceCave->attack(406); }},
        {CG_ATTACK_ZHU_LU_POSITION{10, 2, false}, [] { l_profile->world->askAttack(10, 2); }},
        {CG_DETECT_CITY{5}, [&] { press(GameTest::open(CwarCity{5})->Button_scout); }},
        {CG_ATTACK_CITY{5}, [&] { press(GameTest::open(CwarCity{5})->Button_attack); }},
        {CG_ATTACK_REBEL{5, 1}, [&] { press(cells<RebelAttackCell>(GameTest::open(RebelAttack{5})).at(0)->Btn_fight); }},
        {CG_ATTACK_KINGDOM{5, 2}, [&] { press(GameTest::open(PeerlessAttributeScene{5})->ProjectNode_putong->Button_tiaozhan); }},
        {CG_ATTACK_TARGET_POSITION{2, 0, 8, 0}, [&] { press(GameTest::open(Bf_guildInfo{{.guildId = 8}})->Button_yes); }},
    };
    for (const auto& [request, ask] : cases) {
        SCOPED_TRACE(request.messageName);
        EXPECT_TRUE(battle.expect("Nell"));
        ask();
        EXPECT_FALSE(sent(request));
        receive(GCFailedMsgMessage{});
        ask();
        EXPECT_TRUE(sent(request));
        EXPECT_FALSE(battle.expect("Nell"));
        receive(GCFailedMsgMessage{});
    }
}

TEST_F(BattleTest, AFightThatIsNotAskedForHoldsUpNoOther) {
    setRole(RoleProperty::FOOD, 100);
    auto* choice = open(RebelAttack{5});
    advance(0.5f);
    const auto fight = [&] { press(cells<RebelAttackCell>(choice).at(0)->Btn_fight); };
    l_msgSender->sendMessage(CG_REQ_REBEL_PANEL_MSG{});
    fight();
    EXPECT_TRUE(sent(CG_ATTACK_REBEL{5, 1}));
    receive(GCFailedMsgMessage{});  // of either
    fight();
    EXPECT_FALSE(sent(CG_ATTACK_REBEL{5, 1})) << "it may still have to be paid";
    EXPECT_TRUE(battle.expect("Nell"));
}

TEST_F(BattleTest, ADefeatThatHasCostNothingLeavesTheNextTry) {
    setRole(RoleProperty::FOOD, 100);
    for (int fights = 0; fights < 2; ++fights) {
        auto* choice = open(RebelAttack{5});
        advance(0.5f);
        press(cells<RebelAttackCell>(choice).at(0)->Btn_fight);
        EXPECT_TRUE(sent(CG_ATTACK_REBEL{5, 1}));
        receive(GCBattleVsInfoMessage{});
        leave();
    }
}

TEST_F(BattleTest, AFightIsReportedOnceAndWaitsWhileItIsPaused) {
    setOpenFuncs({kGameFuncType::kBattleTwoSpeed});
    const BattleSide strong{.battleUnits = {{.postion = 1, .phyAtk = 100, .hpMax = 300, .hpCur = 300}}};
    const BattleSide weak{.battleUnits = {{.postion = 1, .phyAtk = 1, .hpMax = 300, .hpCur = 300}, {.postion = 4, .hpMax = 5}}};
    receive(GCBattleVsInfoMessage{.randomSeed = "42", .attackerAndDefender = {strong, weak}});
    const Fight course({strong, weak}, "42");
    const auto isReported = [&] {
        return static_cast<bool>(sent(CG_CLIENT_BATTLE_RESULT{0, 0, "42", course.rounds, course.healths[0], course.healths[1], ""}));
    };
    advance(0.5f);
    tap(opened<BattleView>()->Btn_speed);
    EXPECT_EQ(opened<BattleView>()->Btn_speed->getTitle().getString(), "×2");
    tap(opened<BattleView>()->Btn_pause);
    advance(20);
    EXPECT_FALSE(isReported());
    tap(opened<BattlePause>()->Btn_go);
    advance(10);
    EXPECT_TRUE(isReported());
    l_loadingView->removeLoading();
    tap(opened<BattleView>()->Btn_skip);
    advance(10);
    EXPECT_FALSE(isReported());

    tap(opened<BattleView>()->Btn_pause);  // the server says nothing
    advance(0.5f);
    tap(opened<BattlePause>()->Btn_leave);
    EXPECT_TRUE(sent(CG_BATTLE_CANCEL{}));
    advance(0.1f);
    EXPECT_FALSE(fight());
}

TEST_F(BattleTest, FightsKeepTheSpeedThatThePlayerHasChosen) {
    const BattleSide army{.battleUnits = {{.postion = 1, .hpMax = 5, .hpCur = 5}}};
    const auto speedOfNextFight = [&](bool isChanged) {
        receive(GCBattleVsInfoMessage{.attackerAndDefender = {army, army}});
        auto* button = opened<BattleView>()->Btn_speed;
        if (isChanged) tap(button);
        const std::string speed = button->getTitle().getString();
        leave();
        return speed;
    };
    setOpenFuncs({kGameFuncType::kBattleTwoSpeed});
    EXPECT_EQ(speedOfNextFight(false), "×1");
    EXPECT_EQ(speedOfNextFight(true), "×2");
    EXPECT_EQ(speedOfNextFight(false), "×2");
    setOpenFuncs({});
    EXPECT_EQ(speedOfNextFight(false), "×1") << "not for this player";
    setOpenFuncs({kGameFuncType::kBattleTwoSpeed});
    EXPECT_EQ(speedOfNextFight(false), "×2");
}

TEST_F(BattleTest, AFightNeedsTheServersSignature) {
    const auto changed = [this](auto member, auto value) {
        auto info = signedInfo;
        info.*member = value;
        return info;
    };
    using Info = GCBattleVsInfoMessage;
    const struct {
        std::string key;
        GCBattleVsInfoMessage info;
        bool valid;
    } cases[] = {
        {"Jefe", signedInfo, true},
        {"", signedInfo, false},
        {"Jeff", signedInfo, false},
        {"Jefe", changed(&Info::randomSeed, "43"), false},
        {"Jefe", changed(&Info::attackerAndDefender, std::vector<BattleSide>(1)), false},
        {"Jefe", changed(&Info::sign, ""), false},
        {"Jefe", changed(&Info::sign, signedInfo.sign + "0"), false},
        {"", changed(&Info::battleType, 0), true},
    };
    for (const auto& entry : cases) {
        SCOPED_TRACE(&entry - cases);
        const auto& [key, info, valid] = entry;
        giveKey(key);
        EXPECT_EQ(logOf(info).find("no valid signature") == std::string::npos, valid);
        EXPECT_EQ(fight() != nullptr, valid);
        EXPECT_FALSE(l_loadingView->isLoading()) << "the player can go on";
        leave();
    }
}

TEST_F(BattleTest, WithoutAViewThePlayerStaysWhereHeIs) {
    auto view = moduleConfig().extract("BattleView");
    EXPECT_NE(logOf({}).find("there is no battle view"), std::string::npos);
    EXPECT_FALSE(fight());
    moduleConfig().insert(std::move(view));
}

TEST_F(BattleTest, HowFastAFightMayGo) {
    const struct {
        std::vector<int> open;
        std::string extraInfo;
        int speed;
        bool must, can;
    } cases[] = {
        {{}, R"({"auto": true})", 1, false, false},  // that is how the server writes a suggestion
        {{kGameFuncType::kBattleTwoSpeed}, R"({"auto":true})", 2, true, false},
        {{kGameFuncType::kBattleTwoSpeed, kGameFuncType::kBattleThreeSpeed, kGameFuncType::kAutoBattleType}, "", 3, false, true},
    };
    for (const auto& [open, extraInfo, speed, must, can] : cases) {
        setOpenFuncs(open);
        receive(GCBattleVsInfoMessage{.extraInfo = extraInfo});
        ASSERT_TRUE(fight());
        EXPECT_EQ(fight()->maxSpeed, speed);
        EXPECT_EQ(fight()->mustAutoBattle, must);
        EXPECT_EQ(fight()->canAutoBattle, can);
        leave();
    }
}

TEST_F(BattleTest, ThePlayerIsToldWhyAFightStops) {
    receive(GCBattleVsInfoMessage{});
    receive(GCBattleCancelMessage{});
    EXPECT_FALSE(fight());
    EXPECT_EQ(floatingText(), "");
    advance(1);
    EXPECT_EQ(floatingText(), "The fight was called off");

    receive(GCBattleVsInfoMessage{});
    emit(g_signal_Battle_Cheat, "too fast");
    advance(1.1f);
    EXPECT_FALSE(fight());
    EXPECT_TRUE(isOpen("Globalyesorno"));
}

TEST_F(BattleTest, ChangedFilesAreOnlyTold) {
    CDN_BATTLE_CONFIG_MD5S = {{"missing.txt", "0123_7"}};
    EXPECT_EQ(logOf({}).find("is modify!"), std::string::npos) << "these files came with the client";
    leave();
    hostConfig.IS_DOWNLOAD_PACKAGE = true;
    EXPECT_NE(logOf({}).find("missing.txt is modify!"), std::string::npos);
    EXPECT_TRUE(fight());
}

TEST_F(BattleTest, TheServerCanHaveFightsReported) {
    giveKey("Jefe");
    const auto fightAgain = [this] {
        receive(signedInfo);
        leave();
        sleep(12);
    };
    battle.writeWTFInof("nobody wants to know");
    receive(GCWtfPlayerMessage{1});
    fightAgain();
    l_messageService->reconnect();
    fightAgain();
    fightAgain();
    battle.writeWTFInof("skill 3");
    battle.sendWTFInof();
    const auto sentTrace = [this](const std::string& trace) { return static_cast<bool>(sent(CG_WTF_PLAYER_INFO{packText(trace)})); };
    EXPECT_TRUE(sentTrace("a fight of kind 7, 12 s after the last\nskill 3\n") ||
                sentTrace("a fight of kind 7, 13 s after the last\nskill 3\n"));
    EXPECT_EQ(packText("skill 3 hits 120\n"), "eJwrzs7MyVEwVsjILClWMDQy4AIANBIFCA==");

    std::string noise(40000, ' ');
    for (char& c : noise) c = static_cast<char>(std::rand());
    battle.writeWTFInof(noise);
    battle.sendWTFInof();
    EXPECT_TRUE(sentTrace(noise.substr(40001 - 24000) + "\n")) << "the newest are kept";
    battle.writeWTFInof("too late");
    receive(GCWtfPlayerMessage{0});
    battle.sendWTFInof();
    EXPECT_FALSE(sentTrace("too late\n"));
}

TEST_F(BattleTest, ADeveloperCanKeepARecord) {
    const Value record = Value::Map{{"a", 1}, {2, Value::Map{{"b", "\"\\\n\t"}}}, {"c", true}};
    const std::string text = BattleCapture::serialize(record);
    EXPECT_EQ(text, "{\n[\"a\"]=1,\n[2]={\n\t[\"b\"]=\"\\\"\\\\\\\n\\009\",\n\t},\n[\"c\"]=true,\n}");

    const std::string path = testing::TempDir() + "record" + std::to_string(getpid());
    EXPECT_TRUE(BattleCapture::writeFile(path, text));
    EXPECT_EQ(files().read(path), text);
    std::filesystem::remove(path);
    EXPECT_FALSE(BattleCapture::writeFile(path + "/in/nothing", text));
}
