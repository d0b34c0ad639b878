#include "GameTest.h"
#include "GlobalTab.ui.h"
#include "Globalsuoyin.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "SixDoorItemShow.ui.h"
#include "SixDoorItemShowUpInside.ui.h"
#include "SixDoorItemShowUpInsideSelect.ui.h"
#include "SixDoorMainView.ui.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Bag.h"

namespace {

constexpr int bell = 101, tides = 102, crown = 201;  // two behind the first door, red and dark golden; a red one behind the second

struct TreasureHallTest : GameTest {
    using GameTest::open;

    static void own(std::map<int, int> pieces, int candles = 0) {
        std::vector<BagItem> items{{.templateId = 111, .count = candles}};
        for (const auto& [treasure, count] : pieces) items.push_back({.templateId = 600'000 + treasure, .count = count});
        setBag(Profile_Bag::SIXDOOR_FRAGMENT, std::move(items));
    }
};

TEST_F(TreasureHallTest, ATreasureIsTakenWhenItsPiecesAreThere) {
    own({{bell, 30}, {tides, 49}});
    auto* hall = open(SixDoorMainView{});
    EXPECT_TRUE(sent(CG_SIX_DOOR_INFO{}));
    EXPECT_FALSE(sent(CG_SIX_DOOR_INFO{})) << "once is enough";
    const auto card = [&](int place) { return cells<SixDoorItemCell>(hall).at(place); };
    EXPECT_EQ(card(0)->Text_65->getString(), "The Drowned Bell") << "first what can be taken";
    press(card(1)->Image_40);
    EXPECT_TRUE(isOpen("Globalsuoyin"));
    l_command->destoryModule("Globalsuoyin");
    press(card(0)->Image_40);
    EXPECT_TRUE(sent(CG_ACTIVATION_SIX_DOOR_TREASURE{bell}));
    receive(GCUpdateSixDoorTreasureInfoMessage{{bell, 0}});
    EXPECT_EQ(hall->Text_477->getString(), "Yours: 1 of 2");
    press(card(0)->Image_40);
    EXPECT_TRUE(isOpen("SixDoorItemShow"));
}

TEST_F(TreasureHallTest, AStarTakesWhatThePlayerChooses) {
    receive(GCSixDoorInfoMessage{{{bell, 1}}});
    own({{bell, 22}, {crown, 9}, {tides, 50}}, 10);  // it takes 20 of its own, 5 red ones and 10 candles
    press(open(SixDoorItemShow{bell})->Button_up);
    auto* star = opened<SixDoorItemShowUpInside>();
    press(star->Button_yes);
    EXPECT_EQ(floatingText(), "Choose more pieces of red treasures.");

    press(cells<SixDoorItemSelect>(star).at(0)->Btn_Get);
    auto* choice = opened<SixDoorItemShowUpInsideSelect>();
    const auto tapFree = [&](size_t kind) { press(cells<Item>(choice->ListView_2).at(kind)->itemimg); };
    for (int tap = 0; tap < 2; ++tap) tapFree(0);
    EXPECT_EQ(cells<Item>(choice->ListView_2).size(), 1) << "its other pieces are taken anyway";
    for (int tap = 0; tap < 5; ++tap) tapFree(0);
    EXPECT_EQ(choice->Text_Piece_SelectedNumber->getString(), "5/5");
    press(cells<Item>(choice->ListView_1).at(0)->itemimg);
    tapFree(1);
    press(choice->Button_yes);
    EXPECT_EQ(cells<Item>(star->ListView_1).size(), 2);

    press(star->Button_yes);
    EXPECT_TRUE(sent(CG_UP_STAR_SIX_DOOR_TREASURE{bell, {600'000 + bell, 600'000 + crown}, {1, 4}}));
    receive(GCUpdateSixDoorTreasureInfoMessage{{bell, 2}});
    EXPECT_EQ(cells<SixDoorItemSelect>(star).size(), 1) << "the next star asks anew";
    receive(GCUpdateSixDoorTreasureInfoMessage{{bell, 10}});
    EXPECT_TRUE(star->Text_MaxLevel->isVisible());
    press(star->Button_yes);
    EXPECT_FALSE(isOpen("SixDoorItemShowUpInside"));
}

}  // namespace
