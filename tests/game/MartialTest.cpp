#include "Globalyesorno.ui.h"
#include "MartialSkills.ui.h"
#include "MartialSkillsMainView.ui.h"
#include "MartialSkillsinfo.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Martial.h"

class MartialTest : public GameTest, protected SignalListener {
protected:
    using GameTest::open;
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

    own(2);  // enough for the second art's first level, not for one more of the first art
    hearArts(R"({"1":1059})");
    EXPECT_FALSE(martial.wuJiGeWarn());
    hearArts(R"({"1":1060})");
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

TEST_F(MartialTest, AnArtOpensWithTheOneBeforeIt) {
    auto* arts = open(MartialSkillsMainView{});
    const auto cell = [&](int art) { return arts->Cell_[art - 1]; };
    EXPECT_EQ(cell(1)->Text_30->getString(), "0/150");
    EXPECT_TRUE(arts->ProjectNode_43->Text_14->isVisible()) << "they give nothing yet";
    hearArts(R"({"1":1059,"2":2000,"3":3000})");
    EXPECT_TRUE(cell(2)->Panel_1->isVisible());
    receive(GCUpdateMartialMessage{1, 1, 1060});
    EXPECT_FALSE(cell(2)->Panel_1->isVisible());
    auto* sum = arts->ProjectNode_43;
    EXPECT_EQ(sum->Text_num_[0]->getString(), "+300");
    for (int opensAndCloses = 0; opensAndCloses < 2; ++opensAndCloses) {
        tap(sum->Image_38);
        advance(0.3f);
    }
    tap(cell(2)->Image_130);
    EXPECT_TRUE(isOpen("MartialSkillsinfo"));
}

TEST_F(MartialTest, PractisingTakesScrollsAndOneRequestAtATime) {
    own(1);
    hearArts(R"({"1":1010})");
    auto* art = open(MartialSkillsinfo{1});
    tap(art->Button_5);
    EXPECT_EQ(floatingText(), "You need more scrolls.") << "it takes two";
    own(50);
    tap(art->Button_5);
    advance(0.9f);
    EXPECT_TRUE(sent(CG_UPGRADE_MARTIAL{1, 1}));
    receive(GCUpdateMartialMessage{1, 2, 2001});
    receive(GCUpdateMartialMessage{1, 1, 1011});
    receive(GCUpdateMartialMessage{1, 1, 1012});  // while the cards still move
    EXPECT_EQ(art->Text_name1->getString(), "Level 12");
    EXPECT_EQ(art->Text_5->getString(), "Level 20 brings a point for thoughts.");
    advance(1.5f);
    std::string levels;
    for (auto* card : cells<MartialSkillsItem>(art)) levels += card->Text_level->getString() + " ";
    EXPECT_EQ(levels, "11 12 13 14 15 ") << "the next level is in the middle";

    receive(GCUpdateMartialMessage{1, 1, 1150});
    advance(1.5f);
    EXPECT_FALSE(art->Node_price->isVisible());
    EXPECT_TRUE(art->Text_xiaohaoname_Copy_Copy->isVisible());
    EXPECT_EQ(cells<MartialSkillsItem>(art).back()->Text_level->getString(), "150");
}

TEST_F(MartialTest, PointsAreSpentOnThoughtsGroupByGroup) {
    hearThoughts(R"({"1":{"101":10,"102":9}})", R"({"intelligentNum":1})");
    auto* tree = open(MartialSkills{});
    const auto thought = [&](int group, int place) { return cells<MartialSkillslist>(tree).at(group - 1)->Node_point[place - 1]; };
    EXPECT_TRUE(cells<MartialSkillslist>(tree).at(1)->suo->isVisible());
    tap(thought(1, 2)->Img_Frame);
    auto* more = opened<MartialSkillsUp>();
    tap(more->Button_yes);
    EXPECT_TRUE(sent(CG_UPGRADE_MARTIAL{2, 102}));
    receive(GCUpdateMartialMessage{2, 102, 10});
    receive(GCUpdateIntelligentNumMessage{.intelligentNum = 0});
    EXPECT_EQ(more->Text_SkillLevel->getString(), "Level 10/20");
    tap(more->Button_yes);
    EXPECT_EQ(floatingText(), "You have no points left. The arts bring more.");
    tap(more->Button_No);
    EXPECT_FALSE(cells<MartialSkillslist>(tree).at(1)->suo->isVisible()) << "twenty points are spent";
    EXPECT_EQ(thought(1, 2)->Text_LV->getString(), "10/20");

    tap(tree->Button_help);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_RESET_INTELLIGENT_NUM{}));
    hearThoughts(R"({"1":{},"2":{}})", R"({"intelligentNum":20})");
    EXPECT_EQ(tree->Text_34->getString(), "20");
    EXPECT_FALSE(tree->Button_help->isEnabled()) << "there is nothing to forget";
}

using MartialWay = PracticeTest;

TEST_F(MartialWay, TenLevelsBringAThought) {
    enter();
    houseOf("MartialSkillsMainView")->enter();
    EXPECT_TRUE(comes([] { return isOpen("MartialSkillsMainView"); }));
    auto* art = GameTest::open(MartialSkillsinfo{1});
    for (int level = 1; level <= 10; ++level) {
        if (level == 5) practice.obey("cut GC_UPDATE_MARTIAL");
        tap(art->Button_5);
        if (level == 5) {
            ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << "the connection is lost";
            tap(opened<Globalyesorno>()->Button_yes);
        }
        ASSERT_TRUE(comes([&] { return l_profile->martial->getArtLevel(1) == level; })) << practice.log();
        comes([] { return false; }, 1.5f);  // the cards move on, and the way is free again
        EXPECT_EQ(art->Text_name1->getString(), "Level " + std::to_string(level));
    }
    ASSERT_TRUE(comes([] { return l_profile->martial->getWuxingDian() == 1; }));
    auto* thought = GameTest::open(MartialSkillsUp{101});
    tap(thought->Button_yes);
    EXPECT_TRUE(comes([] { return l_profile->martial->getThoughtLevel(101) == 1 && l_profile->martial->getWuxingDian() == 0; }));
    tap(thought->Button_No);
    auto* tree = GameTest::open(MartialSkills{});
    tap(tree->Button_help);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([] { return l_profile->martial->getWuxingDian() == 1; }));
}
