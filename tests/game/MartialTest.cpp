#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Martial.h"

class MartialTest : public GameTest, protected SignalListener {
protected:
    void hearArts(const std::string& json) { receive(GCMartialPavilionInfoMessage{.operationType = 1, .martialJsonStr = json}); }
    void hearThoughts(const std::string& json, const std::string& points) {
        receive(GCMartialPavilionInfoMessage{.operationType = 2, .martialJsonStr = json, .extraInfo = points});
    }
    void own(int scrolls) { setBag(Profile_Bag::PRIM, {{.templateId = 96, .count = scrolls}}); }
    const Profile_Martial& martial = *l_profile->martial;
};

TEST_F(MartialTest, ArtsAndThoughtsAreKnown) {
    std::string heard;
    on(g_signal_wuJiData_back, [&] { heard += "arts "; });
    on(g_signal_wuXingData_back, [&] { heard += "thoughts "; });
    on(g_signal_updata_wuxingdian, [&] { heard += "points "; });
    on(g_signal_wujige_warn, [&] { heard += "dot "; });
    l_profile->martial->sendMartialMsg();
    EXPECT_TRUE(sent(CG_MARTIAL_PAVILION_INFO{1}));
    EXPECT_TRUE(sent(CG_MARTIAL_PAVILION_INFO{2}));

    hearArts(R"({"1":1090,"2":2015})");
    EXPECT_EQ(std::exchange(heard, ""), "arts dot ");
    hearThoughts(R"({"1":{"101":4}})", R"({"intelligentNum":7})");
    EXPECT_EQ(std::exchange(heard, ""), "thoughts points dot ");
    hearArts("no JSON");
    hearThoughts("", "");
    EXPECT_EQ(martial.getArtLevel(2), 15);
    EXPECT_EQ(martial.getWuxingDian(), 7);

    receive(GCUpdateMartialMessage{1, 2, 2016});
    receive(GCUpdateMartialMessage{2, 305, 1});
    receive(GCUpdateIntelligentNumMessage{.intelligentNum = 6});
    EXPECT_EQ(martial.getArtLevel(2), 16);
    EXPECT_EQ(martial.getWujiAndWuXingData().wuxingData.at(3).at(305), 1);
    EXPECT_EQ(martial.getWujiAndWuXingData().wuxingData.at(1).at(101), 4);
    EXPECT_EQ(martial.getWuxingDian(), 6);

    l_profile->clear();
    EXPECT_EQ(martial.getArtLevel(2), 0);
    EXPECT_FALSE(martial.wuXingWarn());
}

TEST_F(MartialTest, ADotTellsWhatCanBeRaised) {
    EXPECT_FALSE(l_profile->isLit(kHomeFuncWarnType::kMartialSkills));
    own(1);
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kMartialSkills)) << "the first art can be learned";

    own(2);  // enough for the second art's first level, not for the first art's ninetieth
    hearArts(R"({"1":1089})");
    EXPECT_FALSE(martial.wuJiGeWarn());
    hearArts(R"({"1":1090})");
    EXPECT_TRUE(martial.wuJiGeWarn()) << "the second is open";

    own(999);
    hearArts(R"({"1":1150,"2":2200,"3":3239})");
    EXPECT_FALSE(martial.wuJiWarnById(1));
    EXPECT_TRUE(martial.wuJiGeWarn());
    hearThoughts("{}", R"({"intelligentNum":1})");
    EXPECT_TRUE(martial.wuJiWarnById(1));
    hearArts(R"({"1":1150,"2":2200,"3":3240})");
    EXPECT_FALSE(martial.wuJiGeWarn()) << "who has mastered all needs no reminder";
    for (const int art : {-1, 0, 4, 1 << 30}) EXPECT_FALSE(martial.wuJiWarnById(art));
}
