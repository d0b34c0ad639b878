#include "GameTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/Tips.h"
#include "network/Session.h"
#include "network/hero.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Hero.h"

class HeroTest : public GameTest, protected SignalListener {
protected:
    using P = HeroProperty;
    static constexpr int64_t leader = 1, friendly = 1LL << 60;

    HeroTest() {
        receive(GCHeroListMessage{2,
                                  {{.heroUUID = leader, .leader = true, .heroTempID = 7, .quality = 4, .intProperties = {{P::level, 30}}},
                                   {.heroUUID = friendly, .heroTempID = 8, .intProperties = {{P::level, 5}, {306, 100}}}}});
        session.state = Session::inGame;
    }

    void change(int64_t hero, int property, int value) {
        receive(GCPropertyChangedNumberMessage{.roleType = 2, .roleUUID = hero, .properties = {{property, value}}});
    }
    // The text that has been added, without its colours.
    static std::string newTip() {
        if (CommonUtil::showTipList.empty()) return "";
        std::string text = CommonUtil::showTipList.front().text;
        CommonUtil::showTipList.clear();
        for (size_t from; (from = text.find('[')) != text.npos;) text.erase(from, text.find(']') - from + 1);
        return text;
    }

    const TestTables tables{R"(
        create table Hero_HeroTemplateVO as select 7 key, 'Nobody' name, 0 country union all select 8, 'Ann', 2 union all select 9, 'Ben', 2;
        create table Hero_HeroKarmaTemplateVO as select 50 key, 8 effectHero, 'Ben' karmaName;
        create table Hero_HeroTrainPropTemplateVO as select 11 key, 3 quality, 2 level, 1 heroType union all select 12, 3, 2, 2)"};
    Profile_Hero& heroes = *l_profile->hero;
};

TEST_F(HeroTest, HeroesComeChangeAndGo) {
    receive(GCHeroAddMessage{{.heroUUID = 3, .battleState = 1, .heroTempID = 9}});
    receive(GCHeroListMessage{1, {{.heroUUID = friendly, .heroTempID = 9, .quality = 3, .intProperties = {{P::awake_star, 2}}}}});
    EXPECT_EQ(heroes.heroList.size(), 3);
    EXPECT_EQ(heroes.getHeroLevelByUUID(friendly), 0) << "its properties are those of the new list";
    EXPECT_EQ(heroes.getPropertyTblByUUID(friendly)[P::awake_star], 2);
    EXPECT_EQ(heroes.getCurHaveHeroCount(9), 2);
    EXPECT_EQ(heroes.getHeroDataByTemplateId(9)->heroUUID, 3);
    heroes.listTag = heroes.S_TAG_SHU;
    EXPECT_EQ(heroes.getCurrentList().size(), 2);
    heroes.listTag = heroes.S_TAG_ALL;
    EXPECT_EQ(heroes.getCurrentList().size(), 3);

    receive(GCHeroUpdateMessage{{.heroUUID = friendly, .heroTempID = 9, .quality = 5}});
    receive(GCHeroUpdateMessage{{.heroUUID = 99}});
    EXPECT_EQ(heroes.getQualityByUUID(friendly), 5);
    EXPECT_EQ(heroes.getHeroNameByUUID(friendly), "Ben");
    for (const int64_t gone : {int64_t{3}, int64_t{3}, int64_t{99}}) receive(GCHeroDeleteMessage{gone});
    EXPECT_EQ(heroes.heroList.size(), 2);
    EXPECT_EQ(heroes.getHeroDataByUUID(3), nullptr);

    EXPECT_EQ(heroes.getLeaderHero().heroUUID, leader);
    l_profile->clear();
    EXPECT_TRUE(heroes.heroList.empty());
    EXPECT_EQ(heroes.getLeaderHero().heroUUID, 0);
    EXPECT_EQ(heroes.getLeaderProp()[P::level], 30) << "until the next player's heroes come";
}

TEST_F(HeroTest, ACrowdOfHeroesIsToBeRecycled) {
    for (int i = 0; i < 198; ++i) receive(GCHeroAddMessage{{.heroUUID = 100 + i}});
    EXPECT_FALSE(isOpen("Backpackfull"));
    receive(GCHeroAddMessage{{.heroUUID = 99}});
    EXPECT_TRUE(isOpen("Backpackfull"));
}

TEST_F(HeroTest, ThePlayerHearsHowHeroesGrow) {
    const struct {
        int property, before, now;
        const char* tip;
    } cases[] = {
        {301, 10, 17, "Ann: Attack: +7"},
        {301, 17, 10, "Ann: Attack: -7"},
        {301, 10, 10, ""},
        {306, 100, 1649, "Ann: Critical hits: +15.49%"},
        {306, 1649, 100, "Ann: Critical hits: -15.5%"},
        {318, 1649, 100, "Ann: Protection from players: -15.49%"},
        {417, 1, 8, "Ann: Morale: +7"},
        {617, 1, 8, "Strength 8"},
        {617, 8, 1, ""},
        {P::level, 5, 6, "Ann has reached level 6"},
        {P::level, 6, 5, ""},
        {9999, 1, 2, ""},
    };
    for (const auto& [property, before, now, tip] : cases) {
        change(friendly, property, before);
        newTip();
        change(friendly, property, now);
        EXPECT_EQ(newTip(), tip) << property;
        EXPECT_EQ(heroes.getPropertyTblByUUID(friendly)[property], now);
    }
    for (const int health : {100, 180, 260}) change(friendly, P::hp_max, health);
    EXPECT_EQ(CommonUtil::showTipList.size(), 1) << "one hero has grown, if twice";
    EXPECT_EQ(newTip(), "Ann: Health: +260");
    EXPECT_EQ(heroes.getHeroDataByUUID(friendly)->rebornFlag, 1);
    change(leader, P::level, 31);
    EXPECT_EQ(newTip(), "");

    int64_t changed = 0;
    on(g_signal_MODULE_RESULT, [&](const HeroRecord& hero) { changed = hero.heroUUID; });
    change(friendly, P::quality, 4);
    EXPECT_EQ(changed, 0);
    change(leader, P::quality, 5);
    EXPECT_EQ(changed, leader);
    session.state = Session::entering;
    change(leader, P::quality, 6);
    EXPECT_EQ(heroes.getQualityByUUID(leader), 5) << "during the login the heroes come with it";
    EXPECT_EQ(heroes.getLeaderProp()[P::quality], 6);
    receive(GCPropertyChangedNumberMessage{.roleType = 3, .roleUUID = leader, .properties = {{P::level, 1}}});
    EXPECT_EQ(heroes.getLeaderProp()[P::level], 31) << "a pet of the same number";
}

TEST_F(HeroTest, BondsBecomeActive) {
    const auto bond = [&](int id, int state, int type = 2) {
        receive(GCHeroCombineUpdateMessage{friendly, type, {{.combineId = id, .combineState = static_cast<int8_t>(state), .targetId = 9}}});
    };
    const auto& bonds = heroes.getHeroDataByUUID(friendly)->karmaList;
    bond(50, 1, 1);
    EXPECT_TRUE(bonds.empty());
    bond(50, 2);
    bond(50, 1);
    ASSERT_EQ(bonds.size(), 1);
    EXPECT_EQ(bonds[0].combineState, 1);
    EXPECT_EQ(newTip(), "");
    bond(50, 0);
    EXPECT_EQ(bonds[0].combineState, 0);
    EXPECT_EQ(newTip(), "Ann: bond with Ben is active");
    bond(50, 0);
    EXPECT_EQ(newTip(), "");
}

TEST_F(HeroTest, TrainingAndFateAreKept) {
    receive(GCHeroLevelUpTrainMessage{friendly, {{P::hp_max, 50}}, {{P::hp_max, 3}}});
    EXPECT_EQ(heroes.getHeroDataByUUID(friendly)->trainProperties[0].value, 50);
    EXPECT_EQ(heroes.heroTrainPropMap[friendly][P::hp_max], 3);
    heroes.onCleanTrain(friendly);
    EXPECT_EQ(heroes.heroTrainPropMap[friendly][P::hp_max], 0);
    receive(GCHeroLevelUpFateMessage{friendly, 0, {.fateLevel = 2}});
    EXPECT_EQ(heroes.getHeroDataByUUID(friendly)->fateInfo[0].fateLevel, 2);
    heroes.currentData = friendly;
    receive(GCHeroLevelUpGiftMessage{6});
    EXPECT_EQ(heroes.getHeroDataByUUID(friendly)->giftLevel, 6);
    EXPECT_EQ(Profile_Hero::getTrainMeta(3, 2, 2), 12);
    EXPECT_EQ(Profile_Hero::getTrainMeta(3, 1, 2), 0);
}

TEST_F(HeroTest, TipsOfHalfASecondAreShownTogether) {
    showScene();
    receive(GCHeroSnapFinishMessage{});
    advance(1);
    change(friendly, P::level, 6);
    change(friendly, P::level, 7);
    EXPECT_EQ(CommonUtil::showTipList.size(), 2);
    advance(0.6f);
    EXPECT_TRUE(CommonUtil::showTipList.empty());
    change(friendly, P::level, 8);
    advance(0.6f);
    EXPECT_EQ(CommonUtil::showTipList.size(), 1) << "nobody has asked for it";
    emit(g_signal_Show_Tips_Event, ShowTips::isForcibly);
    EXPECT_TRUE(CommonUtil::showTipList.empty());

    for (int level = 9; level < 60; ++level) change(friendly, P::level, level);
    emit(g_signal_Show_Tips_Event, ShowTips::isForcibly);
    const auto& tips = ui::director().runningScene()->getChildByTag(TagEnum::tipsTag)->getChildren();
    EXPECT_LT(tips.back()->getContentSize().height, 400) << "they don't cover the screen";

    const auto heightFor = [&](std::initializer_list<std::pair<int64_t, int>> changes) {
        for (const auto& [hero, property] : changes) change(hero, property, heroes.getPropertyTblByUUID(hero)[property] + 30);
        emit(g_signal_Show_Tips_Event, ShowTips::isForcibly);
        return tips.back()->getContentSize().height;
    };
    const float line = heightFor({{friendly, P::phy_atk}});
    EXPECT_EQ(heightFor({{friendly, P::phy_atk}, {leader, P::phy_atk}}), line) << "several heroes share it";
    EXPECT_GT(heightFor({{friendly, P::phy_atk}, {leader, P::hp_max}}), line);
}
