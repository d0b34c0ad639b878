#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/Tips.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_GodBook.h"
#include "profile/Profile_GodBookExt.h"

// Chapter 1 of the book opens at level 60, chapter 2 at 65 and with three cards. Card 101 needs the visas 61007 and 61009.
class GodBookTest : public GameTest, protected SignalListener {
protected:
    GodBookTest() { setRole(RoleProperty::LEVEL, 109); }
    void receiveVisas(int8_t bagType, const std::vector<TemplateCount>& visas) { receive(GCIdToCountBagInfoMessage{bagType, visas}); }
    template <class Rows>
    static std::map<std::string, double> byName(const Rows& rows) {
        std::map<std::string, double> values;
        for (const auto& row : rows) values[row.name] += row.value;
        return values;
    }
    using Sums = std::map<std::string, double>;
    const Profile_GodBook& book = *l_profile->godBook;
    const Profile_GodBookExt& legend = *l_profile->godBookExt;
};

TEST_F(GodBookTest, CardsAreLitAndGiveMoreWithTheirStars) {
    receive(GCGodHeroBookChapterUpdateMessage{5, {{2, {{201, 0}}}}});
    EXPECT_TRUE(book.isGodBookLighted(201)) << "also before the panel has come";
    receive(GCGodHeroBookPanelMessage{100, 3, {{1, {{101, 2}, {102, 0}}}, {2, {{201, 1}}}}});
    receive(GCGodHeroBookChapterUpdateMessage{120, {{2, {{201, 3}, {202, 0}}}, {4, {{401, 5}}}}});
    EXPECT_EQ(book._nGodHeroBookValue, 120);
    EXPECT_EQ(book._nEffectBookNum, 5);
    EXPECT_EQ(book.getStarTotalNum(), 10);
    EXPECT_EQ(book.getLightedChapterNum(3), 0);
    EXPECT_FALSE(book.isGodBookLighted(203));

    EXPECT_EQ(byName(book.getLishtedBookTotalAttr()), (Sums{{"Attack", 40 + 2 * 60 + 4 * 120}, {"Health", 160 + 2 * 160}}));
    EXPECT_EQ(byName(book.getLightedAchievementAttr()), (Sums{{"Attack", 30}, {"Health", 300}, {"Defence", 25}}));
    EXPECT_EQ(byName(Profile_GodBook::getCardEffectiveAttr(105, 1)), (Sums{{"Attack", 24}, {"Health", 180}}));
    for (const int star : {-1, 6, 127}) EXPECT_TRUE(Profile_GodBook::getCardEffectiveAttr(101, star).empty());
    EXPECT_TRUE(Profile_GodBook::getCardEffectiveAttr(9999).empty());

    l_profile->clear();
    EXPECT_FALSE(book.isGodBookLighted(201));
    EXPECT_TRUE(book.getLightedAchievementAttr().empty());
}

TEST_F(GodBookTest, VisasAreCountedAndToldOfTogether) {
    int told = 0;
    on(g_signal_GC_ID_TO_COUNT_BAG_INFO, [&] { ++told; });
    receiveVisas(1, {{61007, 3}, {61009, 0}});
    receiveVisas(1, {{61009, 2}, {61007, 0}, {61008, 1}});
    receiveVisas(2, {{61007, 7}});
    EXPECT_EQ(told, 0);
    advance(0.4f);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(book.getCardNumByTemplateId(61007), 0);
    EXPECT_EQ(book.getCardNumByTemplateId(61009), 2);
    EXPECT_EQ(book.getCardNumByTemplateId(61007, Profile_GodBook::LEGEND), 7);
    EXPECT_EQ(book.getCardNumByTemplateId(61007, 99), 0);
}

TEST_F(GodBookTest, AVisaIsGoodForACardThatLacksOnlyIt) {
    // 62007 is needed by card 102 with 62009.
    EXPECT_EQ(book.getShopTagByBookId(62007), Profile_GodBook::NO_USE);
    receiveVisas(1, {{62009, 1}});
    EXPECT_EQ(book.getShopTagByBookId(62007), Profile_GodBook::LIGHTS_A_CARD);
    EXPECT_FALSE(book.isShowGodBookChapterWarn(1));
    receiveVisas(1, {{62007, 1}});
    EXPECT_TRUE(book.isShowGodBookChapterWarn(1));

    receive(GCGodHeroBookPanelMessage{0, 0, {{1, {{102, 4}}}}});
    EXPECT_EQ(book.getlightedNumByBookId(62007), 1);
    EXPECT_EQ(book.getShopTagByBookId(62007), Profile_GodBook::RAISES_A_STAR);
    EXPECT_FALSE(book.isShowGodBookChapterWarn(1)) << "stars come at level 110";
    setRole(RoleProperty::LEVEL, 110);
    EXPECT_TRUE(book.isShowGodBookChapterWarn(1));
    receive(GCGodHeroBookPanelMessage{0, 0, {{1, {{102, 5}}}}});
    EXPECT_FALSE(book.isShowGodBookChapterWarn(1));

    setRole(RoleProperty::LEVEL, 59);
    EXPECT_EQ(book.getShopTagByBookId(62007), Profile_GodBook::NO_USE);
    EXPECT_FALSE(book.isChapterisLighted(1));
}

TEST_F(GodBookTest, CardsAreChosenByTheirAttributes) {
    const std::vector<int64_t> cards{101, 102, 103, 105};
    EXPECT_EQ(book.chooseData(cards), cards);
    l_profile->godBook->setGodBoodChoose({301, 303});
    EXPECT_EQ(book.chooseData(cards), (std::vector<int64_t>{101, 102, 105}));
}

// Frame 101 of the legend has slots for the visas 1 and 3.
TEST_F(GodBookTest, TheLegendKeepsFramesAndWhatIsSetIntoThem) {
    int changed = -1;
    on(g_signal_God_Hero_Legend_Fram_Update, [&](const int& chapter) { changed = chapter; });
    receive(GCGodHeroLegendFrameUpdateMessage{3, 120, {{301, true, {{9, true, 2}}}}});
    EXPECT_EQ(changed, 3);
    receive(GCGodHeroLegendChapterMessage{
        120, 1, {{1, {{101, true, {{1, true, 5}, {3, true, 1}}}, {102, false, {{2, true, 3}, {4, false, 4}}}}}}});
    EXPECT_EQ(legend.getJiHuoImageValue(), 2);
    EXPECT_EQ(legend.getStarTotalNumAll(), 5 + 1 + 3 + 2);
    EXPECT_EQ(byName(legend.getLegendLishtedBookTotalAttr()), (Sums{{"Attack", 150 + 54 + 99 + 153}, {"Health", 400 + 1200}}));
    EXPECT_EQ(byName(legend.getLegendLightedAchievementAttr()), (Sums{{"Attack", 100}}));

    receive(GCGodHeroLegendFrameUpdateMessage{1, 150, {{101, false, {{1, false, 0}, {3, true, 1}}}}});
    ASSERT_EQ(CommonUtil::showTipList.size(), 1) << "the first value was no gain";
    EXPECT_NE(CommonUtil::showTipList[0].text.find("Value of the legend: +30"), std::string::npos);
    EXPECT_FALSE(legend.isLegendGodBookLighted(101));
    EXPECT_FALSE(legend.getLegendCardStartInfoById(101, 1)->inlay);
    EXPECT_EQ(legend.getLegendStarNumByChapterId(1), 4);
    EXPECT_EQ(legend.getLengendLightedInfoByStickTemplateKey(1).cards.size(), 3);

    receive(GCGodHeroLegendRecruitInfoMessage{4});
    l_profile->clear();
    EXPECT_EQ(legend.getGodHeroBookValueLegend() + legend.getCycleCount() + legend.getStarTotalNumAll(), 0);
    EXPECT_EQ(legend.getLegendCardStartInfoById(101, 3), nullptr);
}

TEST_F(GodBookTest, TheLegendTellsWhenAVisaCanBeSetOrRaised) {
    setOpenFuncs({kGameFuncType::kLegendHeroBook});
    EXPECT_FALSE(legend.isShowRedWarn());
    receiveVisas(1, {{3, 1}});
    EXPECT_FALSE(legend.isShowRedWarn()) << "a visa of the book, not of the legend";
    receiveVisas(2, {{3, 1}});
    EXPECT_TRUE(legend.isShowRedWarn());

    receive(GCGodHeroLegendFrameUpdateMessage{1, 0, {{101, false, {{3, true, 4}}}, {103, false, {{3, true, 5}}}}});
    EXPECT_FALSE(legend.isShowRedWarn());
    EXPECT_FALSE(legend.isShowGodBookChapterWarnLegend(1, false)) << "raising isn't open yet";
    setOpenFuncs({kGameFuncType::kLegendHeroBook, kGameFuncType::kLegendHeroBookUpStart});
    EXPECT_TRUE(legend.isShowGodBookChapterWarnLegend(1, false));
    EXPECT_FALSE(legend.isShowRedWarn());
    receive(GCGodHeroLegendFrameUpdateMessage{1, 0, {{101, false, {{3, true, 5}}}}});
    EXPECT_FALSE(legend.isShowGodBookChapterWarnLegend(1, false));
}
