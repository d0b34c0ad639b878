#include "GameTest.h"
#include "Player.h"
#include "TigerMainView.ui.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "engine/scene/Director.h"
#include "network/activity.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Tiger.h"

struct TigerPassTest : GameTest {
    const Profile_Tiger& war = *l_profile->tiger;
};

TEST_F(TigerPassTest, WhoDoesNotKnowHisChargesAsks) {
    receive(GCGameFuncListMessage{{{.id = kGameFuncType::kHuLaoBigWar, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}}}});
    EXPECT_FALSE(war.isCanBattle());
    EXPECT_FALSE(sent(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{})) << "there is no war";
    receive(GCActivityListMessage{.activityType = kActType::WORLD_BOSS, .activityList = {{.actState = kActStateType::OPEN}}});
    EXPECT_FALSE(war.isCanBattle());
    EXPECT_TRUE(sent(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{}));
    receive(GCHulaoChargeTimeRecoverInfoMessage{.curChargeTimes = 1});
    EXPECT_TRUE(war.isCanBattle());
    receive(GCHulaoChargeTimeRecoverInfoMessage{});
    EXPECT_FALSE(war.isCanBattle());
    EXPECT_FALSE(sent(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{}));

    receive(GCHulaoRedSpotMsgMessage{{0, 1}});
    EXPECT_TRUE(war.isCanGetTigerWarBonus());
    EXPECT_FALSE(war.getTigerBonusRedStatus(3));
}

TEST_F(TigerPassTest, RewardsThatCanBeHadStandFirst) {
    setRole(Profile_Role::HULAO_WUSHUANG_VALUE, 2500);
    receive(GCHulaoWushuangBonusStateMessage{1, {101}});
    receive(GCHulaoWushuangBonusStateUpdateMessage{1, 102});
    const auto idsOf = [&](int kind) {
        std::vector<int> ids;
        for (const auto& achievement : war.getHuLaoBonusLocalTemplateInfo(kind)) ids.push_back(achievement.id);
        ids.resize(4);
        return ids;
    };
    EXPECT_EQ(idsOf(1), (std::vector{103, 104, 102, 101}));
    receive(GCHulaoWushuangBonusStateMessage{2, {}, R"({"killCount": 5})"});
    receive(GCHulaoWushuangBonusStateMessage{2, {}, "no JSON"});
    EXPECT_TRUE(war.getHuLaoBonusLocalTemplateInfo(2).at(0).isCanGet);
    EXPECT_EQ(war.getGiftInfo(1, 3).at(0).count, 400);
    EXPECT_TRUE(war.getGiftInfo(1, 0).empty());
}

TEST_F(TigerPassTest, TheLogKeepsTheNewestFifty) {
    receive(GCHulaoBossInfoMessage{.bossLevel = 3, .curHp = 900});
    receive(GCHulaoBossHpUpdateMessage{.hp = 800, .name = "Hob"});
    EXPECT_EQ(war.getBossInfo().curHp, 800);
    EXPECT_EQ(war.getBossInfo().bossLevel, 3);
    EXPECT_EQ(war.getBossInfo().heroName, "Hob");

    for (int hit = 1; hit <= 60; ++hit) receive(GCBattleReportUpdateMessage{{{.harmValue = hit}}});
    EXPECT_EQ(war.getBattleLog().size(), 50);
    EXPECT_EQ(war.getBattleLog().back().harmValue, 60);
    receive(GCHulaoBigWarReportPanelMessage{{{.harmValue = 7}}});
    EXPECT_EQ(war.getBattleLog().size(), 1);
}

TEST_F(TigerPassTest, ABeatenBossComesBackWhileThePlayerWaits) {
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    auto* pass = open(TigerMainView{});
    receive(GCHulaoBossInfoMessage{.templateId = 1, .maxHp = 900, .curHp = 100, .alive = true});
    EXPECT_TRUE(sent(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{}));
    for (const bool isFighting : {false, true}) {
        if (isFighting) ui::director().pushScene(new ui::Scene);
        advance(0.1f);
        receive(GCHulaoBossHpUpdateMessage{.name = "Ann"});
        if (isFighting) ui::director().popScene();
        advance(0.1f);
        EXPECT_TRUE(sent(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{})) << "when does it come back?";
    }
    receive(GCHulaoBossInfoMessage{.templateId = 1, .maxHp = 900, .rebornTime = now + 60});
    EXPECT_NE(pass->Text_last->getString().find("comes back"), std::string::npos);
    sleep(61);
    advance(1.1f);
    EXPECT_TRUE(sent(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{}));
    receive(GCHulaoBossInfoMessage{.templateId = 1, .maxHp = 900, .curHp = 900, .alive = true});
    EXPECT_EQ(pass->Text_last->getString(), "Hit last by Ann");
}
