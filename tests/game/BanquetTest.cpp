#include "A_buildBanqueJoin.ui.h"
#include "A_buildBanquet.ui.h"
#include "A_buildBanquetGet.ui.h"
#include "A_buildFriend.ui.h"
#include "A_buildInfo.ui.h"
#include "A_buildMailList.ui.h"
#include "CounsellorListNone.ui.h"
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Invitations.ui.h"
#include "Player.h"
#include "Price.ui.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/command/Command.h"
#include "network/battle.h"
#include "network/campBuilding.h"
#include "network/friend.h"
#include "network/guild.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Battle.h"

// Banquets, from the host's side and from that of a guest.
class BanquetTest : public GameTest {
protected:
    static constexpr int hall = 8;
    static constexpr int64_t self = 77, host = 5;

    BanquetTest() {
        setOpenFuncs({kGameFuncType::kGuild});
        setSwitches({kSysFuncTypeSwitch::ALLIANCE_CITY_EXT});
        receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = self}});
        receive(GCPropertyChangedStringMessage{.roleType = 1, .properties = {{RoleProperty::GUILD_ID, "1"}}});
        setRole(RoleProperty::LEVEL, 60);
        setRole(RoleProperty::GUILD_CITY_CAMP_POSITION, 3);
        receive(GCOpenCampBuildingPanelMessage{{{hall, 5}}});  // three seats
        receive(GCBuildingUpdateNumberDataMessage{});
    }
    void sitDown(std::vector<int64_t> guests, int seats, int seconds = 30) {
        DinnerDetail table{.deskId = 4, .dinnerType = 1, .guestPostion = seats, .open = true, .leftTime = seconds, .maxCount = 3};
        for (const int64_t guest : guests) table.guests.push_back({.charId = guest, .name = "Somebody", .icon = 61001});
        receive(GCBuildingDinnerDetailInfoMessage{table});
    }
    void agree() {
        auto* question = opened<Globalyesorno>();
        ASSERT_TRUE(question);
        press(question->Button_yes);
    }
};

TEST_F(BanquetTest, AHostWaitsForHisGuestsAndThenTheyFeast) {
    auto* screen = open(A_buildBanquet{});
    press(screen->Node_offer1->Button_invite);
    agree();
    EXPECT_TRUE(sent(CG_BUILDING_OPEN_DINNER{1, 3}));
    sitDown({self}, 0b1);
    EXPECT_TRUE(screen->Node_going->isVisible());
    press(screen->Button_start);
    EXPECT_FALSE(sent(CG_BUILDING_OPEN_SELF_DINNER{}));
    press(screen->Button_upgrade);
    EXPECT_FALSE(isOpen("A_buildUp")) << "not with guests in the house";

    press(screen->Node_table->node_player2->Button_add);
    receive(GCGuildMemberPanelMessage{.guildMembers = {{.characters = {{.charId = 9, .name = "Nell", .level = 60}}},
                                                       {.characters = {{.charId = 10, .name = "Tam", .level = 49}}}}});
    auto people = cells<A_buildFriendCell>(opened<A_buildFriend>());
    ASSERT_EQ(people.size(), 1) << "Tam is too young";
    press(people[0]->btn_draw);
    EXPECT_TRUE(sent(CG_BUILDING_INVITE_FRIEND_TO_DINNER{9, false}));
    l_command->destoryModule("A_buildFriend");

    sitDown({self, 9, 11}, 0b111);
    press(screen->Button_start);
    EXPECT_TRUE(sent(CG_BUILDING_OPEN_SELF_DINNER{}));
    receive(GCBuildingDinnerBonusMessage{.dinnerBonusType = 1, .bonusAddPre = 15, .bonusInfos = {{2, 31, 5}}});
    press(opened<A_buildBanquetGet>()->btn_confirm);
    EXPECT_FALSE(screen->Node_going->isVisible()) << "it is over";
    press(screen->Node_offer1->Button_invite);
    agree();
    EXPECT_TRUE(sent(CG_BUILDING_OPEN_DINNER{1, 3})) << "the next one";
}

TEST_F(BanquetTest, AGuestChoosesATableAndASeat) {
    auto* list = open(A_buildInfo{});
    receive(GCBuildingDinnerListsMessage{{{4, {.charId = host, .name = "Nell"}, 1, 1, 1, 3},
                                          {6, {.charId = host + 1, .name = "Tam"}, 1, 2, 3, 3},
                                          {7, {.charId = self, .name = "Me"}, 1, 2, 1, 3}}});
    auto tables = cells<A_buildInfoCell>(list);
    ASSERT_EQ(tables.size(), 2) << "his own isn't among them";
    press(tables[1]->Button_go);
    EXPECT_EQ(floatingText(), "This table is full.");
    press(tables[0]->Button_go);
    EXPECT_TRUE(sent(CG_BUILDING_CHECK_DINNER{4}));
    sitDown({host}, 0b1);
    auto* table = opened<A_buildBanqueJoin>();
    ASSERT_TRUE(table);
    press(table->Node_table->node_player3->Button_add);
    agree();
    EXPECT_TRUE(sent(CG_BUILDING_JOIN_DINNER{4, host, 2, {}}));
    sitDown({host, self}, 0b101);
    EXPECT_FALSE(table->Button_start->isVisible());
    l_command->destoryModule("A_buildBanqueJoin");
    sitDown({host, self}, 0b101);
    EXPECT_FALSE(isOpen("A_buildBanqueJoin")) << "he does something else now";
    press(cells<A_buildInfoCell>(open(A_buildInfo{})).at(0)->Button_go);
    EXPECT_TRUE(sent(CG_BUILDING_CHECK_DINNER{4})) << "he goes back to his seat";
    sitDown({host, self}, 0b101);
    table = opened<A_buildBanqueJoin>();
    ASSERT_TRUE(table);
    EXPECT_FALSE(table->Node_table->node_player2->Button_add->isVisible()) << "the host invites";
    receive(GCBuildingDinnerBonusMessage{.dinnerBonusType = 2, .bonusInfos = {{2, 31, 5}}});
    press(opened<A_buildBanquetGet>()->btn_confirm);
    EXPECT_FALSE(isOpen("A_buildBanqueJoin"));
}

TEST_F(BanquetTest, WhoHasOnlyLookedAtATableCanGiveHisOwnBanquet) {
    auto* screen = open(A_buildBanquet{});
    l_profile->alliancecityext->setIsHouseMaster(false);
    sitDown({host, 9}, 0b11);
    l_command->destoryModule("A_buildBanqueJoin");
    EXPECT_TRUE(screen->Node_setup->isVisible());
    EXPECT_FALSE(screen->Node_table->node_player2->isVisible()) << "those guests are elsewhere";

    receive(GCBuildingUpdateNumberDataMessage{.openedDinnerCount = 99});
    EXPECT_FALSE(screen->Node_offer1->Text_free->isVisible() || screen->Node_offer2->Node_price->isVisible());
    press(screen->Node_offer1->Button_invite);
    EXPECT_EQ(floatingText(), "You have given enough banquets for today");
}

TEST_F(BanquetTest, ABanquetCanEndDuringAFight) {
    l_profile->alliancecityext->setIsHouseMaster(false);
    receive(GCBattleVsInfoMessage{});
    sitDown({host, self}, 0b11);
    receive(GCBuildingDinnerBonusMessage{.dinnerBonusType = 2, .bonusInfos = {{2, 31, 5}}});
    advance(2);
    EXPECT_FALSE(isOpen("A_buildBanqueJoin") || isOpen("A_buildBanquetGet")) << "the fight comes first";
    l_profile->battle->destoryModule();
    advance(1.1f);
    ASSERT_TRUE(isOpen("A_buildBanquetGet"));
    press(opened<A_buildBanquetGet>()->btn_confirm);
    EXPECT_FALSE(l_profile->alliancecityext->getIsJoinDinner());
}

TEST_F(BanquetTest, InvitationsStayUntilTheServerTakesThemBack) {
    auto* mails = open(A_buildMailList{});
    EXPECT_TRUE(mails->Node_invitations->Node_none->isVisible());
    receive(GCAddBuildingInvitationMessage{.deskId = 4, .dinnerType = 1, .inviterName = "Nell"});
    receive(GCAddBuildingInvitationMessage{.deskId = 5, .dinnerType = 2, .inviterName = "Tam"});
    auto invitations = cells<Invitation>(mails);
    ASSERT_EQ(invitations.size(), 2);
    press(invitations[0]->Button_no);
    EXPECT_TRUE(sent(CG_RESPONSE_DINNER_INVITE{4, false}));
    receive(GCRemoveDinnerInvitationMessage{4});
    press(cells<Invitation>(mails).at(0)->Button_yes);
    EXPECT_TRUE(sent(CG_RESPONSE_DINNER_INVITE{5, true}));
}
