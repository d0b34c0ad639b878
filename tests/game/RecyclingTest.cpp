#include <algorithm>

#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "PracticeTest.h"
#include "RecoveryMainView.ui.h"
#include "Rewards.ui.h"
#include "WeaponShopMain.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kQuality.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"

namespace {

class RecyclingTest : public PracticeTest {
protected:
    static constexpr int marshalsDiary = 234;
    static int64_t diaries() { return l_profile->bag->getItemCount(marshalsDiary); }
    bool hasBack() {
        return comes([&] { return !cells<Item>(screen->Row_back).empty(); });
    }
    void confirm() {
        press(screen->Button_recover);
        tap(opened<Globalyesorno>()->Button_yes);
    }
    void comeBack() {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        advance(0.5f);
    }
    void chooseWeapon() {
        press(cells<GlobalTab>(screen).at(2)->Button_1);
        press(screen->Button_choose);
        const auto weapons = cells<WeaponShopCell>(opened<WeaponShopMain>());
        ASSERT_FALSE(weapons.empty());
        press(weapons.at(0)->Button_1);
    }
    static int64_t freeHeroes(int worst, int best) {
        return std::ranges::count_if(l_profile->hero->heroList, [=](const HeroRecord& hero) {
            return HeroQueries::isFree(hero) && hero.quality >= worst && hero.quality <= best;
        });
    }
    static int64_t simpleHeroes() { return freeHeroes(kQuality::kWhite, kQuality::kBlue); }
    static size_t weaponCount() { return l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems().size(); }
    void openScreen() {
        enter();
        screen = GameTest::open(RecoveryMainView{});
    }
    RecoveryMainView::Control* screen = nullptr;
};

TEST_F(RecyclingTest, SimpleHeroesLeaveAndWhatTheyHadLearnedComesBack) {
    openScreen();
    const auto before = l_profile->hero->heroList.size();
    const auto simple = simpleHeroes();
    const auto had = diaries();
    ASSERT_GT(simple, 1);
    ASSERT_GT(freeHeroes(kQuality::kPurple, kQuality::kPurple), 0) << "they stay";
    EXPECT_FALSE(screen->Button_recover->isEnabled());
    press(screen->Button_simple);
    EXPECT_TRUE(hasBack());
    EXPECT_EQ(l_profile->hero->heroList.size(), before) << "it was only asked";
    confirm();
    EXPECT_TRUE(comes([&] { return l_profile->hero->heroList.size() == before - simple && diaries() > had; }));
    EXPECT_EQ(simpleHeroes(), 0);
    EXPECT_TRUE(comes([&] { return !screen->Button_recover->isEnabled() && !screen->Button_simple->isVisible(); }));
}

TEST_F(RecyclingTest, WhoBeginsToFightWhileThePlayerIsAskedStays) {
    openScreen();
    press(screen->Button_simple);
    press(screen->Button_recover);
    const auto before = l_profile->hero->heroList.size();
    for (auto& hero : l_profile->hero->heroList) hero.battleState = 1;
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_FALSE(comes([&] { return l_profile->hero->heroList.size() < before; }));
}

TEST_F(RecyclingTest, HeroesWhoLeftWhileTheConnectionWasLostAreGone) {
    openScreen();
    const auto before = l_profile->hero->heroList.size();
    const auto simple = simpleHeroes();
    press(screen->Button_simple);
    practice.obey("cut GC_HERO_DELETE");
    confirm();
    comeBack();
    EXPECT_EQ(l_profile->hero->heroList.size(), before - simple);
    EXPECT_FALSE(screen->Button_recover->isEnabled());
}

TEST_F(RecyclingTest, AHeroBeginsAnew) {
    openScreen();
    press(cells<GlobalTab>(screen).at(1)->Button_1);
    const auto rows = cells<RecoveryHeroCell>(screen).size();
    press(cells<RecoveryHeroCell>(screen).at(0)->Image_1);
    EXPECT_TRUE(hasBack());
    const auto heroes = l_profile->hero->heroList.size();
    confirm();
    EXPECT_TRUE(comes([&] { return cells<RecoveryHeroCell>(screen).size() == rows - 1; })) << "there is nothing more to return";
    EXPECT_EQ(l_profile->hero->heroList.size(), heroes);
}

TEST_F(RecyclingTest, AWeaponOfTheStorageIsTakenApart) {
    openScreen();
    chooseWeapon();
    EXPECT_FALSE(isOpen("WeaponShopMain"));
    EXPECT_TRUE(hasBack());
    const auto before = weaponCount();
    confirm();
    EXPECT_TRUE(comes([&] { return weaponCount() == before - 1 && !screen->Button_recover->isEnabled(); }));
}

TEST_F(RecyclingTest, OneWeaponIsTakenApartWhenTheConnectionWasLost) {
    openScreen();
    chooseWeapon();
    const auto before = weaponCount();
    practice.obey("cut GC_REMOVE_ITEM");
    confirm();
    comeBack();
    EXPECT_EQ(weaponCount(), before - 1);
    EXPECT_FALSE(screen->Button_recover->isEnabled()) << "it isn't there any more";
}

}  // namespace
