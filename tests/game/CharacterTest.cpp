/*
 * Feeds daily and weekly counter messages to the player's character and checks what comes out in
 * three ways: through the getters, through signals and through bindings. Each message goes in by
 * receive(), and l_profile->clear() stands for the end of one player's data. The last test needs
 * no messages, as it reads purchase costs from a table of its own.
 */
#include "GameTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"

using Counter = DailyCounter;

class CharacterTest : public GameTest, protected SignalListener {
protected:
    Profile_Character& character = *l_profile->character;
};

TEST_F(CharacterTest, CountersAreKnownUntilTheyAreCleared) {
    EXPECT_EQ(character.getDailyDataInfoByType(Counter::FLAG_GAME_TARN).maxCount, 0);
    // One type comes twice in the same message, and the later entry wins: the current count is 1,
    // not 2, so 4 of the 5 are left.
    receive(GCDailyDataInfoMessage{{{Counter::FLAG_GAME_TARN, 2, 5}, {Counter::KINGDOM_RESET, 1, 1}, {Counter::FLAG_GAME_TARN, 1, 5}}});
    receive(GCWeeklyDataInfoMessage{{{Profile_Character::BATTLE_BOSS_ATK_TIMES, 3, 7}}});
    EXPECT_EQ(character.getTARNquickResetTime(), 1);
    EXPECT_EQ(character.getTARNHasBuyCnt(), 4);
    EXPECT_EQ(character.getLMZCBossAtkTimes().curCount, 3);
    EXPECT_EQ(character.getWsMaxResetCount(), 1);

    l_profile->clear();
    EXPECT_EQ(character.getTARNquickResetTime(), 0);
    EXPECT_EQ(character.getLMZCBossAtkTimes().maxCount, 0);
}

TEST_F(CharacterTest, OnlyAChangeOfAKnownCounterIsAnnounced) {
    int updates = 0, infos = 0, shopRefreshes = 0;
    on(g_signal_FIVE_BAGUAZHEN_BUY_TIMES_UPDATE, [&] { ++updates; });
    on(g_signal_GeneralShopRefrsh, [&] { ++shopRefreshes; });
    on(g_signal_Daily_Data_Info, [&] { ++infos; });
    std::vector<kHomeFuncWarnType> hidden;
    on(g_signal_FuncWarning, [&](const FuncWarning& warning) {
        if (!warning.isShow) hidden.push_back(warning.funcWarnType);
    });

    // The same values are received twice. The first time they only become known, so just the
    // general signal fires. The second time each counter has a predecessor and its own signal
    // fires too, although no number differs.
    const GCDailyDataInfoMessage counters{
        {{Counter::FIVE_BAGUAZHEN_BUY_TIMES, 1, 2}, {Counter::SHOP_REFRESH}, {Counter::DAILY_RAID_TIMES}}};
    receive(counters);
    EXPECT_EQ(infos, 1);
    EXPECT_EQ(updates + shopRefreshes + hidden.size(), 0);
    receive(counters);
    EXPECT_EQ(infos, 2);
    EXPECT_EQ(updates, 1);
    EXPECT_EQ(shopRefreshes, 1);
    EXPECT_EQ(hidden, std::vector{kHomeFuncWarnType::kDailyRaid});
}

TEST_F(CharacterTest, ABindingHearsOfWhatIsNew) {
    std::vector<int> heard;
    auto binding = character.bindDailyDataChange(45, [&](const DailyDataEntry& counter) { heard.push_back(counter.curCount); });
    EXPECT_TRUE(heard.empty());
    // Nothing was known of 45 at binding time, so the callback starts with the first message. The
    // repeated 3 is passed over, and 46 belongs to nobody yet.
    for (const int count : {3, 3, 2}) receive(GCDailyDataInfoMessage{{{45, count, 5}, {46, 9, 9}}});
    EXPECT_EQ(heard, (std::vector{3, 2}));

    // Assigning a new binding ends the one for 45. As 46 is already known, the callback runs at
    // once with 9.
    binding = character.bindDailyDataChange(46, [&](const DailyDataEntry& counter) { heard.push_back(counter.curCount); });
    EXPECT_EQ(heard.back(), 9);
    receive(GCDailyDataInfoMessage{{{45, 0, 5}}});
    EXPECT_EQ(heard.back(), 9);

    // Clearing is heard as a count of 0. It also forgets the old 9, so an equal 9 afterwards
    // counts as new.
    l_profile->clear();
    EXPECT_EQ(heard.back(), 0);
    receive(GCDailyDataInfoMessage{{{46, 9, 9}}});
    EXPECT_EQ(heard.back(), 9) << "the next player has as many";
}

TEST_F(CharacterTest, PurchasesCostMoreFromStepToStep) {
    const TestTables tables(R"(
        create table Consume_DailyConsumeTemplateVO as
        select 39 key, 10 consumes_cost0, 5 consumes_times1, 20 consumes_cost1, 10 consumes_times2, 50 consumes_cost2, 0 consumes_times3
        union all select 46, 7, 1, 8, 0, 9, 0)");
    // A cost holds until the next limit is reached: 10 for 0 to 4 purchases, 20 for 5 to 9, 50
    // from 10 on. A limit of 0 ends the steps, so the last cost goes on without end.
    for (const auto& [purchases, cost] : {std::pair{0, 10}, {4, 10}, {5, 20}, {9, 20}, {10, 50}, {1000, 50}})
        EXPECT_EQ(Profile_Character::getBuyNextCost(39, purchases), cost) << purchases;
    // After 3 purchases the next three are made at counts 3, 4 and 5, and only the last has
    // reached the limit of 5.
    EXPECT_EQ(Profile_Character::getBuyNextCountCost(39, 3, 3), 10 + 10 + 20);
    EXPECT_EQ(Profile_Character::getBuyNextCountCost(39, 3, 0), 0);
    // Key 99 has no row, so row 46 is used: one purchase reaches its limit of 1, which gives 8.
    EXPECT_EQ(Profile_Character::getBuyNextCost(99, 1), 8) << "as the last list";
}
