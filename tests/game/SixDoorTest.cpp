/*
 * Checks when the treasures behind the doors are asked for, what listeners hear when they change,
 * and when a red dot is due. The tests feed in server messages and bag contents, then query the
 * treasure store, whose dots depend on both. The store sends its request on the first query, so
 * the order of queries and sent() checks matters.
 */
#include "GameTest.h"
#include "Player.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_CangBaoGe.h"

// Behind door 1 are the treasures 101, of quality 5, and 102, of quality 7; and so on.
class SixDoorTest : public GameTest, protected SignalListener {
protected:
    static void own(std::vector<BagItem> items) { setBag(Profile_Bag::SIXDOOR_FRAGMENT, std::move(items)); }
    Profile_CangBaoGe& treasures = *l_profile->cangbaoge;
};

TEST_F(SixDoorTest, WhoeverAsksFirstMakesTheServerTell) {
    EXPECT_FALSE(sent(CG_SIX_DOOR_INFO{}));
    EXPECT_EQ(treasures.getSixdoorInfo(1).size(), 2);
    EXPECT_EQ(treasures.getSixdoorInfoByQuality(7).size(), 6);
    // Two queries led to one request. The check uses up what it finds, so a second request would
    // show in the next line.
    EXPECT_TRUE(sent(CG_SIX_DOOR_INFO{}));
    EXPECT_FALSE(sent(CG_SIX_DOOR_INFO{}));

    std::string told;
    on(g_signal_GC_UPDATE_SIX_DOOR_TREASURE_INFO, [&](const SixDoorChange& change) {
        told += change.refreshall ? "all " : "one ";
        if (change.data) told += std::to_string(change.data->treasureTemplateId) + " ";
    });
    receive(GCSixDoorInfoMessage{{{101, 3}, {9999, 1}}});
    // 102 becomes active here, so listeners are told to refresh all; the next message just raises
    // its star and is told as one.
    receive(GCUpdateSixDoorTreasureInfoMessage{{102, 0}});
    receive(GCUpdateSixDoorTreasureInfoMessage{{102, 1}});
    EXPECT_EQ(told, "all all 102 one 102 ");
    // Template and stars are joined: 101 * 100 + 3 = 10103.
    EXPECT_EQ(treasures.getSixdoorInfoByTemplateId(101)->curid(), 10103);
    EXPECT_TRUE(treasures.getSixdoorInfoByTemplateId(102)->activate);
    EXPECT_FALSE(treasures.getSixdoorInfoByTemplateId(201)->activate);
    EXPECT_EQ(treasures.getSixdoorInfoByTemplateId(9999), nullptr);

    l_profile->clear();
    EXPECT_FALSE(treasures.getSixdoorInfoByTemplateId(101)->activate);
    EXPECT_TRUE(sent(CG_SIX_DOOR_INFO{}));
}

TEST_F(SixDoorTest, AStarNeedsFragmentsOfItsOwnAndOfOthers) {
    receive(GCSixDoorInfoMessage{{{101, 2}, {102, 10}, {201, INT_MAX}}});
    const BagItem material{.templateId = 111, .count = 15}, own40{.templateId = 600101, .count = 40};
    // 39 fragments leave 39 - 30 = 9 for the 10 red ones, one too few; 40 leave exactly 10.
    own({material, {.templateId = 600101, .count = 39}});
    EXPECT_FALSE(treasures.isShowRedDot(101)) << "30 of its own, and 10 red ones";
    own({material, own40});
    EXPECT_TRUE(treasures.isShowRedDot(101)) << "those of its own that are left are red ones, too";
    EXPECT_TRUE(treasures.tabRedDot(1));
    EXPECT_FALSE(treasures.tabRedDot(2));
    own({own40});
    EXPECT_FALSE(treasures.isShowRedDot(101));
    // Items are plentiful here, so the star count alone keeps the first two dots off, even at
    // INT_MAX.
    own({{.templateId = 111, .count = INT_MAX}, {.templateId = 600102, .count = INT_MAX}, {.templateId = 600201, .count = INT_MAX}});
    EXPECT_FALSE(treasures.isShowRedDot(102)) << "it has all stars";
    EXPECT_FALSE(treasures.isShowRedDot(201));
    EXPECT_FALSE(treasures.isShowRedDot(9999));
}

TEST_F(SixDoorTest, TheHomeScreenWaitsForThePlayersTreasures) {
    own({{.templateId = 600301, .count = 30}});
    EXPECT_FALSE(treasures.allRedDot());
    EXPECT_FALSE(sent(CG_SIX_DOOR_INFO{})) << "the doors are closed";
    setOpenFuncs({kGameFuncType::kCangBaoGe});
    setSwitches({kSysFuncTypeSwitch::kCangBaoGe});
    EXPECT_FALSE(treasures.allRedDot());
    EXPECT_TRUE(sent(CG_SIX_DOOR_INFO{}));
    // The query that sent the request still said no; the same 30 fragments count from now on.
    EXPECT_TRUE(treasures.allRedDot());
    own({{.templateId = 600301, .count = 29}});
    EXPECT_FALSE(treasures.allRedDot());
}
