#include "GameTest.h"
#include "Player.h"
#include "SpiritualMainView.ui.h"
#include "base/HostConfig.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/homemain/model/House.h"
#include "network/beast.h"
#include "network/fiefCity.h"
#include "network/guild.h"
#include "network/martial.h"
#include "network/player.h"
#include "network/system.h"
#include "network/totem.h"
#include "profile/FuncHints.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_King.h"
#include "profile/Profile_Weapon.h"

using Func = kGameFuncType;
using Condition = GCGameFuncListMessage::Funcs::Conditions;

class GameFuncTest : public GameTest {
protected:
    void tellFunctions(std::vector<std::pair<int, std::vector<Condition>>> functions) {
        GCGameFuncListMessage list;
        for (auto& [id, conditions] : functions) list.funcs.push_back({.id = id, .conditions = std::move(conditions)});
        receive(list);
    }
    const Profile_Common& common = *l_profile->common;
};

TEST_F(GameFuncTest, TheServerOpensFunctions) {
    constexpr int open = kGameFuncOpenCondition::kDefaultOpen, closed = kGameFuncOpenCondition::kDefaultColse;
    EXPECT_FALSE(common.isGameFuncOpen(Func::kGuild)) << "nothing is known yet";
    tellFunctions(
        {{Func::kShop, {{1, 5}}}, {Func::kArena, {{1, open}, {1, closed}}}, {Func::kGuild, {{1, closed}, {1, open}}}, {Func::kCamp, {}}});
    receive(GCOpenFuncListMessage{{Func::kShop, Func::kGuild, Func::kCamp}});
    EXPECT_TRUE(common.isGameFuncOpen(Func::kShop));
    EXPECT_TRUE(common.isGameFuncOpen(Func::kArena)) << "open for everybody";
    EXPECT_FALSE(common.isGameFuncOpen(Func::kGuild)) << "closed for everybody";
    EXPECT_FALSE(common.isGameFuncOpen(Func::kCamp)) << "it has no conditions";

    receive(GCOpenNewFuncListMessage{{Func::kShop}});  // once more
    receive(GCGameFuncChangeMessage{Func::kShop});
    EXPECT_FALSE(common.isGameFuncOpen(Func::kShop));
}

TEST_F(GameFuncTest, AnotherServerOpensWhatItDoesntKnow) {
    const House& books = *houseOf(SpiritualMainView::module);
    EXPECT_FALSE(books.isOpen()) << "it hasn't said anything yet";
    tellFunctions({{Func::kShop, {{1, 5}}}});
    EXPECT_TRUE(books.isOpen());
    EXPECT_FALSE(common.isGameFuncOpen(Func::kGuild));
    tellFunctions({{Func::kRareBook, {{1, 30}}}});
    EXPECT_FALSE(books.isOpen()) << "this one knows it";
}

TEST_F(GameFuncTest, ALockedFunctionNamesItsConditions) {
    const struct {
        std::vector<Condition> conditions;
        const char* expected;
    } cases[] = {
        {{}, "Function 70 has no conditions to open"},
        {{{1, 20}}, "Role level 20 needed"},
        {{{1, 20}, {0, 0}, {0, 0}}, "Role level 20 needed"},
        {{{1, 20}, {1, 20}, {2, 5}}, "Role level 20 needed"},
        {{{1, 20}, {2, 3}}, "Role level 20 or VIP level 3 needed"},
        {{{1, 20}, {2, kGameFuncOpenCondition::kDefaultColse}}, "Not open yet"},
    };
    for (const auto& [conditions, expected] : cases) {
        tellFunctions({{70, conditions}});
        EXPECT_EQ(CommonUtil::getDisabledFuncTips(70), expected);
    }
    hostConfig.isInReview = true;
    tellFunctions({{70, {{2, 3}}}});
    EXPECT_EQ(CommonUtil::getDisabledFuncTips(70), "Role level 3 needed");
}

TEST_F(GameFuncTest, TheLastBigFunctionThatOpenedIsShown) {
    receive(GCOpenNewFuncListMessage{{Func::kWorld, Func::kShop, Func::kTotem, Func::kArena}});
    EXPECT_EQ(common.getNewOpenFuncId(), Func::kTotem);
    EXPECT_TRUE(common.isShowNewFuncAni());
    EXPECT_TRUE(sent(CG_OPEN_TOTEM_PANLE{}));
    receive(GCOpenNewFuncListMessage{{Func::kBeast}});
    EXPECT_EQ(common.getNewOpenFuncId(), 0) << "the server has switched them off";
    receive(GCOpenNewFuncListMessage{{Func::kWorld}});
    EXPECT_EQ(common.getNewOpenFuncId(), Func::kWorld);
    EXPECT_FALSE(common.isShowNewFuncAni());
}

TEST_F(GameFuncTest, SwitchesAreOnOrOffForAll) {
    constexpr int beasts = kSysFuncTypeSwitch::HOLY_ANIMAL;
    EXPECT_FALSE(common.checkSysFuncIsOpen(0));
    tellFunctions({{Func::kBeast, {{1, 40}}}});
    receive(GCOpenFuncListMessage{{Func::kBeast}});
    std::vector<int> switches(beasts + 1, 1);
    switches[1] = 2;
    receive(GCSystemFuncListMessage{switches});
    EXPECT_TRUE(common.checkSysFuncIsOpen(0));
    EXPECT_FALSE(common.checkSysFuncIsOpen(1)) << "only 1 is on";
    EXPECT_TRUE(sent(CG_BEAST_MASTER_PANEL{}));
    EXPECT_FALSE(sent(CG_CITY_KNAPSACK_INFO{}));
    setSwitches({kSysFuncTypeSwitch::Confer, kSysFuncTypeSwitch::Martial});
    EXPECT_TRUE(sent(CG_CITY_KNAPSACK_INFO{}) && sent(CG_MARTIAL_PAVILION_INFO{1}) && sent(CG_MARTIAL_PAVILION_INFO{2}));
    receive(GCSystemFuncListMessage{switches});

    receive(GCSystemFuncChangeMessage{beasts, 0});
    receive(GCSystemFuncChangeMessage{-5, 1});
    EXPECT_FALSE(common.checkSysFuncIsOpen(beasts));

    l_profile->clear();
    EXPECT_TRUE(common.checkSysFuncIsOpen(0)) << "until the next login";
}

TEST_F(GameFuncTest, TheServerLightsRedDots) {
    receive(GCGuildRedPointInfoMessage{{1, 9}});
    receive(GCUpdateGuildRedPointMessage{9, false});
    receive(GCUpdateGuildRedPointMessage{2, true});
    EXPECT_EQ(common.getGuildReadPoint(), (std::set{1, 2}));

    using Notice = kGameRedNotic;
    const std::string reward = "{\"" + std::to_string(Notice::CHARACTER_DAILY_ACHIEVEMENT_RED) + "\": [0, \"1\"]}";
    receive(GCGameNotificationMessage{{Notice::CHARACTER_DAILY_ACHIEVEMENT_RED, Notice::KING_CRAFT_RECORD}, true, reward});
    EXPECT_TRUE(common.isShowWarn(Notice::KING_CRAFT_RECORD));
    EXPECT_FALSE(common.isShowWarn(Notice::GROUP_BUY));
    EXPECT_TRUE(l_profile->weapon->weapon_jiangli_dot);
    EXPECT_FALSE(l_profile->king->getRecordWarn()) << "the crafts of kings are closed";
    receive(GCGameNotificationMessage{{Notice::KING_CRAFT_RECORD}, false, "no JSON"});
    EXPECT_FALSE(common.isShowWarn(Notice::KING_CRAFT_RECORD));
    EXPECT_TRUE(common.getGameNotificationExtraInfo(Notice::KING_CRAFT_RECORD).isNull());
}
