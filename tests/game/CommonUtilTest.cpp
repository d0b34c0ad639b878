/*
 * Checks the helpers shared by the whole client: sorting and merging of lists, the writing of
 * durations, numbers and attributes, descriptions of rewards, lookups in tables, shield lists,
 * turned names and floating tips. Most cases compare a returned value with a literal. Where a
 * helper reads tables, the role or global settings, the test puts those in place first. The tests
 * for names and tips build scene nodes, and the one for tips also runs frames to let time pass.
 */
#include <gtest/gtest.h>

#include <optional>
#include <ranges>

#include "Player.h"
#include "TestTables.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/Attribute.h"
#include "base/util/CommonUtil.h"
#include "base/util/Edition.h"
#include "base/util/LocalDataUtil.h"
#include "engine/text/Text.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/Tips.h"
#include "mvc/instance/model/cfg2profile/FuncCfg.h"
#include "mvc/instance/view/LayeredScene.h"
#include "network/LoginProxy.h"
#include "network/Session.h"
#include "profile/Bonus.h"
#include "profile/Profile.h"
#include "profile/ServerNames.h"
#include "tests/ErrorLog.h"

using namespace CommonUtil;

// The optional karma gives the sorts a key that can be missing, and the name shows where an entry
// went.
struct Entry {
    char name;
    std::optional<int> karma;
    int level;
};

static std::string namesOf(const std::vector<Entry>& entries) {
    std::string names;
    for (const Entry& entry : entries) names += entry.name;
    return names;
}

TEST(CommonUtil, ListsAreSortedByKeysAndAMissingKeyIsTheSmallest) {
    std::vector<Entry> list{{'a', {}, 1}, {'b', 2, 1}, {'c', 0, 5}, {'d', {}, 3}, {'e', 2, 7}, {'f', 2, 1}};
    // Karma decides first and level breaks ties: e, b and f have 2, c has 0, and d and a have
    // none. As b and f are equal in both keys, they keep the order they had.
    tableSortDesc(list, &Entry::karma, &Entry::level);
    EXPECT_EQ(namesOf(list), "ebfcda");
    // A key can be a function too. The negated level puts the higher level first within equal
    // karma, so d with 3 comes before a with 1.
    tableSortAsc(list, &Entry::karma, [](const Entry& entry) { return -entry.level; });
    EXPECT_EQ(namesOf(list), "dacebf");
    // A comparison gives a positive number when a goes first, a negative one when b does, and 0 to
    // let the next one decide. Here d goes behind everyone, whatever its level and karma say.
    const auto dLast = [](const Entry& a, const Entry& b) { return (b.name == 'd') - (a.name == 'd'); };
    tableSort(list, dLast, lowFirst(&Entry::level), highFirst(&Entry::karma));
    EXPECT_EQ(namesOf(list), "bfaced");
}

TEST(CommonUtil, TheLastOfEqualElementsTakesInTheOthers) {
    const std::vector<Entry> list{{'a', 1, 1}, {'b', 2, 10}, {'c', 1, 100}, {'d', 3, 5}, {'e', 1, 1000}, {'f', 2, 20}};
    // The kept element stays at its own, last place. For karma 1 that is e, with 1000 + 1 + 100,
    // and for karma 2 it is f, with 20 + 10. Nothing equals d, so it stays as it is.
    const auto merged = tableMerge(
        list, [](const Entry& a, const Entry& b) { return a.karma == b.karma; },
        [](Entry& kept, const Entry& other) { kept.level += other.level; });
    EXPECT_EQ(namesOf(merged), "def");
    EXPECT_EQ(merged[1].level, 1101);
    EXPECT_EQ(merged[2].level, 30);
}

TEST(CommonUtil, DurationsLeaveOutWhatIsZero) {
    const struct {
        double seconds;
        const char* expected;
    } cases[] = {
        {90061, "1 d 1 h"}, {86400, "1 d"}, {3600, "1 h"}, {3661, "1 h 1 min 1 s"},     {3601, "1 h 1 s"}, {60, "1 min"},
        {309, "5 min 9 s"}, {9, "9 s"},     {0, "now"},    {0.5, "less than a second"},
    };
    for (const auto& [seconds, expected] : cases) EXPECT_EQ(gTimeToStr(seconds), expected);
}

TEST(CommonUtil, Numbers) {
    // A positive place counts from the units: 1 rounds to whole numbers, 2 to tens. A negative one
    // counts decimals, and 0 leaves the number alone.
    EXPECT_EQ(roundOff(1234, 2), 1230);
    EXPECT_EQ(roundOff(1235, 2), 1240);
    EXPECT_EQ(roundOff(7.5, 1), 8);
    EXPECT_EQ(roundOff(12.34, -1), 12.3);
    EXPECT_EQ(roundOff(12.34, 0), 12.34);
    EXPECT_EQ(bigNumber2String(99'999), "99999");
    // Digits are cut off, not rounded, or 123,456 would become 123.5K. The sign is kept for
    // negative numbers.
    EXPECT_EQ(bigNumber2String(123'456), "123.4K");
    EXPECT_EQ(bigNumber2String(-12'300'000), "-12.3M");
    // Every channel takes two digits, so 15 needs its leading zero.
    EXPECT_EQ(converRGB2Hex({15, 16, 171}), "0f10ab");
}

TEST(CommonUtil, RewardsAreDescribedByTheirTables) {
    // Item 8 has the type 53, whose picture comes from the hero with the same key, here head 108,
    // and which has no quality. Item 7 takes its own icon.
    const TestTables tables(
        "create table Item_ItemTemplateVO as select 7 key, 'Sword' name, 12 iconId, 4 quality, 1 typeId union select 8, 'Card', 12, 4, 53;"
        "create table Hero_HeroTemplateVO as select 8 key, 108 headId;"
        "create table Robtreasure_TreasurePieceTemplateVO as select 1 key, 'Piece' name, 5 icon, 2 quality");
    const auto describe = [](int type, int id) {
        const auto intro = getBounsIntr(type, id);
        return intro ? intro->name + " " + intro->icon + " " + (intro->quality ? std::to_string(*intro->quality) : "-") : "";
    };
    EXPECT_EQ(describe(TagEnum::CURRENCY, 3), "Silver image/costitem/capital_3.png 0");
    EXPECT_EQ(describe(TagEnum::CURRENCY, 44), "Flame orders image/costitem/capital_44.png 0");
    // A currency without a name is still described, with an empty name and a picture made from its
    // number.
    EXPECT_EQ(describe(TagEnum::CURRENCY, 45), " image/costitem/capital_45.png 0");
    EXPECT_EQ(describe(TagEnum::ITEM, 7), "Sword image/costitem/capital_12.png 4");
    EXPECT_EQ(describe(TagEnum::ITEM, 8), "Card image/hero/head/108.png -");
    EXPECT_EQ(describe(TagEnum::TREASURE_PIECE, 1), "Piece image/item/5.png 2");

    // The log is made just before the one lookup that must fail. An unknown hero gives no
    // description and leaves an error behind.
    const ErrorLog log;
    EXPECT_EQ(describe(TagEnum::HERO, 1), "");
    EXPECT_NE(log.errors, "");
}

TEST(CommonUtil, RaidsBringWhatTheShownLevelGives) {
    const TestTables tables("create table Hero_HeroLevelUpTemplateVO as select 30 key, 30 raidExp, 0 raidCoin union select 29, 0, 290");
    setRole(RoleProperty::LEVEL, 30);
    // Two raids at level 30 give 2 * 30. While IS_PLAYER_LEVELUP is set, the row of the level
    // before counts, so the coins are 2 * 290 from row 29 and not the 0 of row 30.
    EXPECT_EQ(getBattleRewardExpValue(2), 60);
    l_profile->role->IS_PLAYER_LEVELUP = true;
    EXPECT_EQ(getBattleRewardCoinValue(2), 580);
}

TEST(CommonUtil, AttributesAreWrittenInOneWay) {
    const auto describe = [](const std::vector<AttributeLine>& lines) {
        std::string text;
        for (const auto& line : lines) text += line.name + line.valuestr() + ", ";
        return text;
    };
    // A key is a number with an ending: * is a share, + a plain amount. Some attributes are shares
    // even with +, as 318 shows with 0.07. The lines are ordered by number, and an unknown number
    // such as 1000 has no name, only its value.
    EXPECT_EQ(describe(readKeys({{"1000", 3}, {"318+", 0.07}, {"316+", 5}, {"301+", 120}, {"306*", 0.5}, {"303*", -0.1}})),
              "Attack+120, Health-10%, Critical hits+50%, Block+5, Protection from players+7%, 3, ");
    // The second argument says what makes a whole: 150 of 10,000 are 1.5%. Plain amounts such as
    // 1500 aren't divided.
    EXPECT_EQ(describe(readKeys({{"301+", 1500}, {"301*", 150}, {"306+", 1234}}, 10'000)),
              "Attack+1.5%, Attack+1500, Critical hits+12.34%, ");
    // The order here is the other way round, from the highest number to the lowest.
    EXPECT_EQ(describe(formatAttr({{"301+", 5}, {"303+", 1}, {"306+", 0.03}})), "Critical hits+3%, Health+1, Attack+5, ");
    EXPECT_EQ(getPropertyName(417), "Morale");
}

TEST(CommonUtil, TablesAreSearchedInOrder) {
    const TestTables tables(
        "create table Talk_TalkTempalteVO as select 1 key, 1 funcId, 5 param, 'first' contentId union select 2, 1, 5, 'second'");
    // Both rows match function 1 and parameter 5, and the first one is taken.
    EXPECT_EQ(FuncCfg::getLangStrFromTalk(1, 5), "first");
    EXPECT_EQ(FuncCfg::getLangStrFromTalk(2, 5), "");
    // Ids of servers are kept as text but asked for as numbers. An unknown one gives an empty
    // name.
    LoginProxy::AREA_DATA = {{.servers = {{"2", "Dusk"}, {"3", "Dawn"}}}};
    EXPECT_EQ(getServerName(3), "Dawn");
    EXPECT_EQ(getServerName(4), "");
    const std::vector<Entry> prices{{'a', 1, 10}, {'b', 2, 20}, {'c', 3, 40}};
    // From the start, two purchases cost 10 + 20. With one already made, its 10 is left out and 20
    // + 40 remain.
    EXPECT_EQ(LocalDataUtil::getBuyTimeCostFrom0(prices, &Entry::karma, &Entry::level, 2), 30);
    EXPECT_EQ(LocalDataUtil::getBuyTimeCostFromNow(prices, &Entry::karma, &Entry::level, 3, 1), 60);
    // A filter view can't be walked through when it is const, so it is kept in a variable that
    // isn't. Without c only the 20 is left, as a missing price adds nothing.
    auto counted = prices | std::views::filter([](const Entry& entry) { return entry.name != 'c'; });
    EXPECT_EQ(LocalDataUtil::getBuyTimeCostFromNow(counted, &Entry::karma, &Entry::level, 3, 1), 20);
}

TEST(CommonUtil, EditionsAndShieldLists) {
    EXPECT_TRUE(isAppStoreBundleId("com.tn.varlo.ulmar"));
    EXPECT_FALSE(isAppStoreBundleId("com.tn.dov")) << "only on iOS";
    WEBCHARGE = "10";
    // Once WEBCHARGE is set to this, the id no longer matters.
    EXPECT_TRUE(isAppStoreBundleId("any"));
    EXPECT_FALSE(needShieldPlatform());
    NEEDSHIELDPLAPORMLIST = "3,1";
    EXPECT_TRUE(needShieldPlatform());
    SHIELDDEVICELIST = "abc,de";
    EXPECT_TRUE(isShieldDeviceMsg("de"));
    // Entries are compared whole: "d" is only a part of "de".
    EXPECT_FALSE(isShieldDeviceMsg("d"));
}

TEST(CommonUtil, UprightNamesLieOnTheirSideInEnglish) {
    const ui::Ref<ui::Node> parent = new ui::Node;
    parent->setContentSize({40, 100});
    auto* label = parent->addChild(new ui::Text("曹操", 18));
    EXPECT_EQ(fitHeroNameByLanguage(label, "Cao Cao"), nullptr);
    EXPECT_TRUE(label->isVisible());
    hostConfig.LOCALETYPE = "en_US";
    fitHeroNameByLanguage(label, "Cao Cao");
    // The second call must not leave the first turned name behind: the parent has the hidden label
    // and one turned text, not two.
    const ui::Text* turned = fitHeroNameByLanguage(label, "Cao Pi");
    EXPECT_FALSE(label->isVisible());
    EXPECT_EQ(parent->getChildren().size(), 2u);
    const ui::Rect box = turned->getBoundingBox();
    // The box is measured after turning. It ends at the parent's top, 100, and its middle lies at
    // half the width of 40.
    EXPECT_NEAR(box.maxY(), 100, 0.01);
    EXPECT_NEAR(box.x + box.width / 2, 20, 0.01);
}

TEST(CommonUtil, TipsShowOnlyInTheGameAndTheNewestStaysItsTime) {
    // Runs single frames of a sixtieth of a second, as actions and timers move on only with
    // frames.
    const auto wait = [](double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) ui::director().frame(1 / 60.f);
    };
    auto* scene = new LayeredScene("GameScene");
    ui::director().replaceScene(scene);
    wait(0.1);
    const ui::Node* layer = scene->getChildByTag(TagEnum::tipsTag);
    // Outside the game a tip isn't shown, and those still waiting are thrown away with it.
    showTipList = {{"waits", 1}};
    showTips("too early");
    EXPECT_TRUE(showTipList.empty());
    EXPECT_TRUE(layer->getChildren().empty());

    session.state = Session::inGame;
    showTips("one");
    wait(1);
    showTips("two#lines");
    wait(1);
    // The second tip takes the place of the first. Two seconds after "one" but only one after
    // "two" it must still be visible, so the time of the first may not hide it. A second later it
    // goes.
    ASSERT_EQ(layer->getChildren().size(), 1u);
    // The pointer is used again after the tip has ended, which relies on the tip being hidden and
    // not removed.
    const ui::Node* tip = layer->getChildren()[0].get();
    EXPECT_TRUE(tip->isVisible());
    EXPECT_FALSE(l_framework->finishShowTipsTag);
    wait(1);
    EXPECT_FALSE(tip->isVisible());
    EXPECT_TRUE(l_framework->finishShowTipsTag);

    showTips("three");
    ui::director().replaceScene(new ui::Scene);
    wait(0.1);
    // The tip's node goes before its time is up, so nothing in it can report the end any more. The
    // flag has to be set all the same.
    EXPECT_TRUE(l_framework->finishShowTipsTag) << "the scene took the tip with it";
}
