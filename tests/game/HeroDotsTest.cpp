#include "GameTest.h"
#include "Player.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/platform/Log.h"
#include "mvc/framework/SignalListener.h"
#include "network/flag.h"
#include "network/formation.h"
#include "network/godWeapon.h"
#include "network/hero.h"
#include "network/item.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

class HeroDotsTest : public GameTest, protected SignalListener {
protected:
    using P = HeroProperty;
    static constexpr int64_t bram = 2;

    HeroDotsTest() {
        LOCAL_CHECKDOT_SWITCH = true;
        on(g_signal_Hero_check_all_newinfo, [this](const HeroDotResults& results) { dots = results; });
        receive(GCHeroListMessage{1, {{.heroUUID = bram, .heroTempID = 61001, .quality = 5, .intProperties = {{P::level, 60}}}}});
        wear({});
    }
    ~HeroDotsTest() override { LOCAL_CHECKDOT_SWITCH = false; }

    void wear(std::vector<std::string> uuids, std::vector<int64_t> helpers = {}) {
        receive(GCBattleColumnListMessage{
            {{.index = 1, .heroUuid = bram, .equipUuids = std::move(uuids), .assistantHeors = std::move(helpers)}}});
    }
    void own(int bagId, std::vector<BagItem> items) {
        for (auto& item : items) item.index = static_cast<int16_t>(&item - items.data() + 1);
        receive(GCBagUpdateMessage{static_cast<int16_t>(bagId), 50, items});
    }
    static auto grow(int property, int value) {
        return GCPropertyChangedNumberMessage{.roleType = 2, .roleUUID = bram, .properties = {{property, value}}};
    }
    static auto growRole(int property, int value) {
        return GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{property, value}}};
    }
    std::string check(HeroDotList HeroDotResults::*list) {
        l_profile->hero->dots.checkDot();
        std::string text;
        for (const auto& dot : dots.*list) text += formatText("%d:%d ", {dot.herouuid, dot.index});
        return text;
    }
    HeroDotResults dots;
};

TEST_F(HeroDotsTest, BetterEquipmentIsWorthADot) {
    setOpenFuncs({kGameFuncType::kShiPin});
    const BagItem orange{.templateId = 20411, .quality = 4}, red{.templateId = 20511, .quality = 5},
        gold{.templateId = 20611, .quality = 6}, redTurnedGold{.templateId = 20511, .quality = 5, .goldTemplateId = 2051150};
    const BagItem redRing{.templateId = 30551, .quality = 5}, goldRing{.templateId = 30651, .quality = 6},
        ringTurnedGold{.templateId = 30551, .quality = 5, .treasureGoldTemplateId = 19};
    const struct {
        const char* what;
        BagItem worn, spare;
        bool isLit;
    } cases[] = {
        {"better", orange, red, true},
        {"as good", red, red, false},
        {"worse", red, orange, false},
        {"has become gold", red, redTurnedGold, true},
        {"is gold already", redTurnedGold, redTurnedGold, false},
        {"is gold already", redTurnedGold, gold, false},
        {"a better ring", redRing, goldRing, true},
        {"a ring that has become gold", redRing, ringTurnedGold, true},
        {"none better", ringTurnedGold, ringTurnedGold, false},
    };
    for (auto [what, worn, spare, isLit] : cases) {
        const bool isRing = worn.templateId > 30000;
        worn.uuid = "worn", worn.weared = true, spare.uuid = "spare";
        own(isRing ? Profile_Bag::TREASURE : Profile_Bag::EQUIP, {worn, spare});
        wear(isRing ? std::vector<std::string>{"", "", "", "", "worn", ""} : std::vector<std::string>{"worn", ""});
        EXPECT_EQ(check(&HeroDotResults::equipment), !isLit ? "" : isRing ? "2:5 " : "2:1 ") << what;
        own(Profile_Bag::EQUIP, {});
        own(Profile_Bag::TREASURE, {});
    }
    own(Profile_Bag::EQUIP, {orange});
    wear({"", ""});
    EXPECT_EQ(check(&HeroDotResults::equipment), "2:1 ") << "there is no helmet for the other slot";
    wear({});
    EXPECT_EQ(check(&HeroDotResults::equipment), "");
}

TEST_F(HeroDotsTest, HelpersAreWorthADot) {
    bool isOnHomeScreen = false;
    on(g_signal_FuncWarning, [&](const FuncWarning& warning) {
        if (warning.funcWarnType == kHomeFuncWarnType::KLegatus) isOnHomeScreen = warning.isShow;
    });
    constexpr int64_t isolde = 6, garrick = 3;
    EXPECT_EQ(check(&HeroDotResults::assistants), "");
    receive(GCHeroAddMessage{{.heroUUID = isolde, .battleState = 3, .heroTempID = 61002, .quality = 4}});
    EXPECT_EQ(check(&HeroDotResults::assistants), "2:4 ") << "one place is for good heroes";
    EXPECT_TRUE(isOnHomeScreen);
    EXPECT_EQ(check(&HeroDotResults::assistants), "2:4 ");
    EXPECT_TRUE(isOnHomeScreen) << "nothing has changed";

    wear({}, {0, 0, 0, isolde});
    EXPECT_EQ(check(&HeroDotResults::assistants), "");
    EXPECT_FALSE(isOnHomeScreen);
    receive(GCHeroAddMessage{{.heroUUID = garrick, .battleState = 3, .heroTempID = 61005, .quality = 3}});
    EXPECT_EQ(check(&HeroDotResults::assistants), "") << "he has nothing in common with Bram";
    receive(GCHeroCombineUpdateMessage{bram, 2, {{.combineId = 102, .combineState = 2}}});
    EXPECT_EQ(check(&HeroDotResults::assistants), "2:1 2:2 2:3 2:4 2:5 ");
    wear({}, {garrick, 0, 0, isolde});
    EXPECT_EQ(check(&HeroDotResults::assistants), "");
}

TEST_F(HeroDotsTest, WhatThePlayerCanPayForIsWorthADot) {
    own(Profile_Bag::PRIM, {{.templateId = 34, .count = 500}, {.templateId = 61001, .count = 50}});
    own(Profile_Bag::AWAKE, {{.templateId = 701, .count = 1}, {.templateId = 702, .count = 1}, {.templateId = 703, .count = 1}});
    receive(growRole(Profile_Role::SILVER, 1000000));
    receive(growRole(Profile_Role::SOLDIER_SOUL, 25));
    for (const int open : {kSysFuncTypeSwitch::GOD_LIKE, kSysFuncTypeSwitch::SHILIAN, kSysFuncTypeSwitch::DARKGOLDHERO})
        receive(GCSystemFuncChangeMessage{.funcIndex = static_cast<int8_t>(open), .funcOpen = 1});

    receive(grow(P::hero_jinjie_lv, 1));
    EXPECT_EQ(check(&HeroDotResults::soldiers), "2:0 ");
    for (const int stage : {2, 25, 99, 0, -1}) {
        receive(grow(P::hero_jinjie_lv, stage));
        EXPECT_EQ(check(&HeroDotResults::soldiers), "") << stage;
    }

    receive(growRole(Profile_Role::LEVEL, 49));
    receive(grow(P::awake_equip_mask, 0b1000));
    EXPECT_EQ(check(&HeroDotResults::awakening), "");
    receive(growRole(Profile_Role::LEVEL, 50));
    EXPECT_EQ(check(&HeroDotResults::awakening), "2:0 ");
    receive(grow(P::awake_equip_mask, 0));
    EXPECT_EQ(check(&HeroDotResults::awakening), "") << "the fourth thing is missing";
    receive(grow(P::awake_equip_mask, 0b1111));
    receive(grow(P::awake_level, 9));
    EXPECT_EQ(check(&HeroDotResults::awakening), "") << "a star takes another Bram";
    receive(GCHeroAddMessage{{.heroUUID = 9, .battleState = 3, .heroTempID = 61001, .quality = 5}});
    EXPECT_EQ(check(&HeroDotResults::awakening), "2:0 ");
    receive(grow(P::awake_star, 6));
    EXPECT_EQ(check(&HeroDotResults::awakening), "");

    EXPECT_EQ(check(&HeroDotResults::godLike), "2:0 ");
    receive(grow(P::godPeriod, 1));
    receive(grow(P::godLevel, 5));
    EXPECT_EQ(check(&HeroDotResults::godLike), "") << "the next step takes 60 fragments";
    receive(grow(P::godPeriod, 3));
    EXPECT_EQ(check(&HeroDotResults::godLike), "") << "this was the last";

    EXPECT_EQ(check(&HeroDotResults::trials), "2:0 ");
    receive(grow(P::stage, 3));
    EXPECT_EQ(check(&HeroDotResults::trials), "");

    receive(grow(P::level, 129));
    EXPECT_EQ(check(&HeroDotResults::darkGold), "");
    receive(grow(P::level, 130));
    EXPECT_EQ(check(&HeroDotResults::darkGold), "2:0 ");
    receive(grow(P::darkGoldStar, 5));
    EXPECT_EQ(check(&HeroDotResults::darkGold), "");

    receive(GCGameNotificationMessage{{kGameRedNotic::ASSISTANT_PET_CAN_UP}, true});
    EXPECT_EQ(check(&HeroDotResults::pets), "2:0 ");
}

TEST_F(HeroDotsTest, BetterGodWeaponsAreWorthADot) {
    constexpr int hammer = 50101, goodHammer = 50103, bow = 50203;  // Bram fights with hammers
    own(Profile_Bag::WEAPON, {{.templateId = bow, .quality = 3}});
    EXPECT_EQ(check(&HeroDotResults::weapons), "");
    own(Profile_Bag::WEAPON,
        {{.uuid = "worn", .templateId = hammer, .quality = 1, .weared = true}, {.templateId = goodHammer, .quality = 3}});
    receive(GCBattleColumnListMessage{{{.index = 1, .heroUuid = bram, .godWeaponUuid = "worn"}}});
    EXPECT_EQ(check(&HeroDotResults::weapons), "2:0 ");
    receive(grow(P::level, 49));
    emit(g_signal_Hero_Dot_CacheInfo, HeroDot::assistants);
    EXPECT_EQ(check(&HeroDotResults::weapons), "2:0 ") << "this is about other dots";
    emit(g_signal_Hero_Dot_CacheInfo);
    advance(0.1f);
    EXPECT_EQ(check(&HeroDotResults::weapons), "") << "it takes level 50";
    own(Profile_Bag::WEAPONCHIP, {{.templateId = 52402, .count = 9999}});
    EXPECT_EQ(check(&HeroDotResults::weapons), "2:0 ") << "one can be made";

    own(Profile_Bag::WEAPONCHIP, {});
    own(Profile_Bag::WEAPON, {{.templateId = bow, .quality = 9}});
    emit(g_signal_Hero_Dot_CacheInfo, HeroDot::weapons);
    EXPECT_EQ(check(&HeroDotResults::weapons), "");
    receive(GCUpdateGodWeaponAtlasInfoMessage{{{.atlasId = 1, .slot = {-1}}}});
    EXPECT_EQ(check(&HeroDotResults::weapons), "2:0 ") << "the atlas has a place for it";
}

TEST_F(HeroDotsTest, WhatCanBeDoneForTheLeadersFlagIsWorthADot) {
    constexpr int simple = 101, kettle = 201, moons = 202, fox = 203, wheel = 301, firstFlag = 401, sky = 501;  // from quality 4 to 8
    const auto own = [this](std::vector<HeroFlag> flags) { receive(GCFlagListMessage{std::move(flags)}); };
    const auto wearFlag = [this](int id) {
        receive(GCHeroListMessage{1, {{.heroUUID = 1, .leader = true, .heroTempID = 1001, .intProperties = {{P::flagid, id}}}}});
    };
    const auto checkFlags = [this] {
        check(&HeroDotResults::equipment);
        std::string text;
        for (const auto& dot : dots.wings) text += formatText("%d:%d ", {dot.deed, dot.id});
        return text;
    };
    EXPECT_EQ(checkFlags(), "");
    own({{.id = simple}});
    EXPECT_EQ(checkFlags(), "0:101 ") << "any is better than none";

    wearFlag(kettle);
    own({{.id = kettle}, {.id = moons}, {.id = simple}});
    EXPECT_EQ(checkFlags(), "1:202 ");
    own({{.id = kettle, .helpers = {moons, fox}}, {.id = moons}, {.id = fox}, {.id = wheel}});
    EXPECT_EQ(checkFlags(), "0:301 ");

    wearFlag(firstFlag);
    own({{.id = firstFlag, .helpers = {0, 0, 0, 0}}, {.id = wheel}, {.id = sky}});
    EXPECT_EQ(checkFlags(), "1:301 0:501 ") << "a better one serves nobody";
    own({{.id = firstFlag, .helpers = {0, wheel, wheel, wheel}}, {.id = 302}});
    EXPECT_EQ(checkFlags(), "") << "the first place is for simpler ones";
}
