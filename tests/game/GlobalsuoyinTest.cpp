#include "GameTest.h"
#include "Globalsuoyin.ui.h"
#include "PracticeTest.h"
#include "Quest.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "network/player.h"
#include "profile/Jump.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Shilian.h"

struct GlobalsuoyinTest : GameTest {
    static constexpr int dew = 34, sword = 20911;  // the arena sells dew, nobody this sword

    // The function opens at a level.
    void openArena(bool isOpen) {
        receive(GCGameFuncListMessage{.funcs = {{.id = kGameFuncType::kArena, .conditions = {{1, 10}}}}});
        receive(GCOpenFuncListMessage{isOpen ? std::vector<int>{kGameFuncType::kArena} : std::vector<int>{}});
    }
    GlobalsuoyinCellControl* placeCalled(const std::string& name) {
        for (auto* cell : cells<GlobalsuoyinCell>(opened<Globalsuoyin>()))
            if (cell->Text_name->getString() == name) return cell;
        return nullptr;
    }
};

TEST_F(GlobalsuoyinTest, PlacesSayWhenTheyOpenAndThenTakeThePlayerThere) {
    l_profile->common->getItemWay(2, dew);
    ASSERT_TRUE(placeCalled("Arena shop"));
    EXPECT_FALSE(placeCalled("Arena shop")->Button_go->isVisible());
    EXPECT_NE(placeCalled("Arena shop")->Text_lock->getString(), "");
    EXPECT_FALSE(placeCalled("Guild")) << "it has no dew";

    openArena(true);
    l_profile->common->getItemWay(2, dew);
    tap(placeCalled("Arena shop")->Button_go);
    EXPECT_FALSE(isOpen("Globalsuoyin"));
    EXPECT_TRUE(isOpen("ArenaMain")) << "which goes on to its shop";
}

TEST_F(GlobalsuoyinTest, ShowsWhateverItIsAskedFor) {
    int taps = 0;
    for (const int type : {2, 18, 3, 0, 999})
        for (const int id : {sword, 0, -1, 2'000'000'000}) {
            auto* panel = open(Globalsuoyin{id, type, -1, "Look", [&] { ++taps; }});
            EXPECT_TRUE(cells<GlobalsuoyinCell>(panel).empty());
            tap(panel->Button_1);
        }
    EXPECT_EQ(taps, 20);
}

TEST_F(GlobalsuoyinTest, TrialsLeadWhereTheirTextSays) {
    constexpr int elsewhere = 150000;
    const struct {
        int target;
        const char *way, *opens, *tells;
    } cases[] = {
        {elsewhere, "", "", "There is no way that leads there."},
        {elsewhere, "AllianceMainView", "", "Not open yet"},
        {elsewhere, "GeneralShopMain,2", "", "This isn't open yet"},
        {101, "", "GL_WorldMap", ""},
        {200001, "", "EL_LevelInfo", ""},
        {elsewhere, "CShopMainView,1", "ArenaMain", ""},
        {elsewhere, "CShopMainView,5", "CShopMainView", ""},
        {elsewhere, "FormationMain", "FormationMain", ""},
    };
    for (const auto& [target, way, opens, tells] : cases) {
        showScene();
        l_profile->shilian->goTo(target, way);
        if (*opens)
            EXPECT_TRUE(isOpen(opens)) << way;
        else
            EXPECT_EQ(floatingText(), tells) << way;
    }
}

// What quests and short cuts lead to is there for who has it all.
TEST_F(PracticeTest, EachWayLeadsToItsScreen) {
    enter();
    for (const int64_t way : quest_QuestJumpTemplateVO.getKeyList()) {
        showScene();
        const Jump jump(quest_QuestJumpTemplateVO.getJumpId(way));
        jump.go();
        EXPECT_TRUE(comes([&] { return isOpen(jump.module.c_str()) || isOpen("ArenaMain"); }, 2)) << jump.module << ": " << floatingText();
    }
}
