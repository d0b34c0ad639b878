#include "FriendDetailView.ui.h"
#include "FriendMainView.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "profile/Profile_Friend.h"

namespace {

struct FriendWays : PracticeTest {
    const Profile_Friend& people = *l_profile->friend_;
};

TEST_F(FriendWays, VigorGoesBothWaysAndWhoAsksBecomesAFriend) {
    enter();
    auto* friends = GameTest::open(FriendMainView{});
    ASSERT_TRUE(comes([&] { return people.haveMana() && people.haveApply(); })) << practice.log();
    const auto rows = [&] { return cells<FriendRow>(friends->List_players); };
    EXPECT_TRUE(rows().at(0)->Button_yes->isVisible()) << "who asks is what the dot led to";
    press(cells<GlobalTab>(friends->Tabs).at(0)->Button_1);
    advance(0.1f);
    const size_t presents = people.getFriendManaList().size(), count = people.getFriendList().size();
    press(rows().at(0)->Button_take);
    EXPECT_TRUE(comes([&] { return people.getFriendManaList().size() == presents - 1; })) << practice.log();

    const auto givers = [&] { return std::ranges::count(people.getFriendList(), true, &FriendEntry::sendEnergyDan); };
    const auto waiting = givers();
    ASSERT_GT(waiting, 0);
    for (auto* row : rows())
        if (row->Button_give->isVisible()) {
            press(row->Button_give);
            break;
        }
    EXPECT_TRUE(comes([&] { return givers() == waiting - 1; })) << practice.log();

    press(cells<GlobalTab>(friends->Tabs).at(1)->Button_1);
    advance(0.1f);
    press(rows().at(0)->Button_yes);
    EXPECT_TRUE(comes([&] { return people.getFriendList().size() == count + 1; })) << practice.log();

    close("GlobalBonus");  // the presents
    GameTest::open(FriendDetailView{PlayerHead::briefOf(people.getFriendList().at(0))});
    press(opened<FriendDetailView>()->Button_part);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return people.getFriendList().size() == count; })) << practice.log();
}

}  // namespace
