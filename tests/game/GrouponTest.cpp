#include "GameTest.h"
#include "base/Services.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/framework/SignalListener.h"
#include "network/activity.h"
#include "profile/Profile.h"
#include "profile/Profile_Groupon.h"

struct GrouponTest : GameTest, SignalListener {
    Profile_Groupon& groupon = *l_profile->groupon;
};

TEST_F(GrouponTest, WhoAsksLastIsToldOnceAndFirst) {
    std::string heard;
    on(g_signal_onOpenPanel, [&] { heard += "signal "; });
    groupon.requestGroupBuyInfo([&] { heard += "first "; });
    groupon.requestGroupBuyInfo([&] { heard += groupon.getGroupBuyMainData().desc + " "; });
    EXPECT_TRUE(sent(CG_OPEN_PANEL{}));
    receive(GCGroupBuyInfoMessage{.desc = "ham"});
    receive(GCGroupBuyInfoMessage{.desc = "fish"});
    EXPECT_EQ(heard, "ham signal signal ");

    groupon.requestOpenNumPanel([&] { heard = "of another player"; });
    l_profile->clear();
    receive(GCOpenNumPanelMessage{});
    EXPECT_EQ(heard, "ham signal signal ");
}

TEST_F(GrouponTest, GoodsChangeOneByOne) {
    const auto bought = [this] {
        std::string counts;
        for (const auto& item : groupon.getGroupBuyMainData().sellItemInfos) counts += std::to_string(item.totalBuyCount) + " ";
        return counts;
    };
    receive(GCUpdateGroupItemMessage{true, {.templateId = 2, .totalBuyCount = 7}});
    EXPECT_TRUE(groupon.haveReward());
    EXPECT_EQ(bought(), "") << "the goods aren't known yet";
    receive(GCGroupBuyInfoMessage{.sellItemInfos = {{.templateId = 1}, {.templateId = 2}}});
    receive(GCUpdateGroupItemMessage{true, {.templateId = 2, .totalBuyCount = 8}});
    receive(GCUpdateGroupItemMessage{false, {.templateId = 9, .totalBuyCount = 9}});
    EXPECT_EQ(bought(), "0 8 ");
    EXPECT_FALSE(groupon.haveReward());
}

TEST_F(GrouponTest, GoldComesBackWhenTheSaleIsOver) {
    int warns = 0;
    on(g_signal_FuncWarnRefresh, [&](kHomeFuncWarnType kind) { warns += kind == kHomeFuncWarnType::kGroupon; });
    const auto state = [&](int type, int actState) {
        receive(GCActivityStateMessage{type, actState});
        return std::to_string(groupon.isActionOpen()) + std::to_string(groupon.canRetrieveGold());
    };
    EXPECT_EQ(state(kActType::KONG_MING, kActStateType::OPEN), "00");
    EXPECT_EQ(state(kActType::GROUP_BUY, kActStateType::OPEN), "10");
    EXPECT_EQ(state(kActType::GROUP_BUY, kActStateType::STAY), "11");
    EXPECT_EQ(state(kActType::GROUP_BUY, kActStateType::DUMMY), "00");
    EXPECT_EQ(warns, 3);
}
