/*
 * Tests who may do what to whom in the guild's member list, and how applicants are let in.
 * openMembers builds a guild of five around the player, and change lets the server alter an office
 * while a window is open. Offices can change between a tap and the yes that follows, so a decision
 * has to be checked again when it is confirmed. The last test appoints a vice chairman against the
 * practice server.
 */
#include <algorithm>

#include "AllianceApplyList.ui.h"
#include "AllianceInfoMain.ui.h"
#include "AlliancePlayerListView.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "network/guild.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"

namespace {

using Office = kGuildPrivilege;

class GuildMembersTest : public GameTest {
protected:
    // Lies outside the ids 1 to 5 of the other members, so nobody is taken for the player by
    // accident.
    static constexpr int64_t own = 42;

    GuildMembersTest() { receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = own}}); }
    // The attack falls as the id rises, so members of the same office stay in the order of their
    // ids when the list is sorted by attack.
    static GuildMemberEntry member(int64_t id, int office) {
        return {.characters = {{.charId = id, .name = "Nell", .firstAtk = 1000 - id}}, .privilege = office};
    }
    void tellGuild(int office, int members = 3) {
        receive(
            GCGuildDetailPanelMessage{{.id = 9, .level = 6, .memberCount = static_cast<int16_t>(members)}, static_cast<int8_t>(office)});
    }
    // A chairman, two vice chairmen and two plain members, of whom the player is the first with this office.
    auto* openMembers(int office) {
        // Kept in the field because change() and later messages send this list again.
        members = {member(1, Office::kChairman), member(2, Office::kViceChairman), member(3, Office::kViceChairman),
                   member(4, Office::kMember), member(5, Office::kMember)};
        // Only the id is replaced. The attack still comes from the old id, so the player keeps his
        // place in the list. The office must be one of the three above, or there is nobody to
        // find.
        std::ranges::find(members, office, &GuildMemberEntry::privilege)->characters[0].charId = own;
        tellGuild(office);
        auto* hall = open(AllianceInfoMain{});
        // The tab is chosen before the list arrives, as the page has to fill itself from the
        // message.
        tap(cells<GlobalTab>(hall).at(1)->Button_1);
        receive(GCGuildMemberPanelMessage{members});
        return hall->Page_members;
    }
    // Sends the change of one office and then the whole list, with the stored copy brought up to
    // date in between, so that both messages agree.
    void change(int64_t id, int office) {
        receive(GCGuildPrivilgeChangeMessage{id, static_cast<int8_t>(office)});
        for (auto& one : members)
            if (one.characters[0].charId == id) one.privilege = office;
        receive(GCGuildMemberPanelMessage{members});
    }
    std::vector<GuildMemberEntry> members;
    std::vector<bool> buttons(int office) {
        std::vector<bool> shown;
        for (auto* cell : cells<AlliancePlayerListCell>(openMembers(office))) shown.push_back(cell->Button_Guanli->isVisible());
        return shown;
    }
    static void say(bool yes) { tap(yes ? opened<Globalyesorno>()->Button_yes : opened<Globalyesorno>()->Button_no); }
};

TEST_F(GuildMembersTest, AnOfficeDecidesAboutLowerOnes) {
    // The button appears for lower offices only. A chairman has it for all but himself; a vice
    // chairman has it neither for himself nor for the other vice chairman.
    EXPECT_EQ(buttons(Office::kChairman), (std::vector{false, true, true, true, true}));
    EXPECT_EQ(buttons(Office::kViceChairman), (std::vector{false, false, false, true, true}));
    EXPECT_EQ(buttons(Office::kMember), (std::vector{false, false, false, false, false}));
}

TEST_F(GuildMembersTest, AMemberTellsSinceWhenHeIsAway) {
    auto here = member(1, Office::kMember), away = member(2, 7);
    // Two days back, 172800 seconds, which is why the text below has to contain a 2.
    away.characters[0].offlineTimestampSeconds = static_cast<int>(TimeUtil::getNowTimeStamp()) - 2 * 86400;
    auto* page = openMembers(Office::kMember);
    receive(GCGuildMemberPanelMessage{{here, away}});
    const auto list = cells<AlliancePlayerListCell>(page);
    ASSERT_EQ(list.size(), 2) << "also one with an office that this client doesn't know";
    // The first cell is the one who is away, although he was sent last and has the lower attack:
    // his office 7 puts him in front. As that office has no name here, its text is hidden.
    EXPECT_FALSE(list[0]->Text_Zhiwei->isVisible());
    EXPECT_FALSE(list[0]->Text_zhuangtai1->isVisible());
    EXPECT_NE(list[0]->Text_zhuangtai2->getString().find('2'), std::string::npos);
    EXPECT_EQ(list[1]->Text_Zhiwei->getString(), "Member");
    EXPECT_TRUE(list[1]->Text_zhuangtai1->isVisible());
    EXPECT_FALSE(list[1]->Text_gongji->isVisible()) << "there are no camps";
}

TEST_F(GuildMembersTest, AViceChairmanExpelsWhoIsStillAPlainMember) {
    auto* page = openMembers(Office::kViceChairman);
    auto* button = cells<AlliancePlayerListCell>(page).at(3)->Button_Guanli;
    EXPECT_EQ(button->getTitle().getString(), "Expel");
    tap(button);
    // While the question is open, member 4 becomes chairman. The yes must be measured against this
    // new list, so nobody is expelled and a text explains why.
    receive(GCGuildMemberPanelMessage{{member(own, Office::kViceChairman), member(4, Office::kChairman)}});
    say(true);
    EXPECT_FALSE(sent(CG_KICK_GUILD_MEMBER{4}));
    EXPECT_EQ(floatingText(), "You can't decide that any more.");
    receive(GCGuildMemberPanelMessage{members});
    // The full list is back and the cells have changed since the first tap, so the button is
    // looked up again.
    tap(cells<AlliancePlayerListCell>(page).at(3)->Button_Guanli);
    say(true);
    EXPECT_TRUE(sent(CG_KICK_GUILD_MEMBER{4}));
}

TEST_F(GuildMembersTest, AChairmanGivesOffices) {
    auto* page = openMembers(Office::kChairman);
    const auto manage = [&](int place) {
        tap(cells<AlliancePlayerListCell>(page).at(place)->Button_Guanli);
        return opened<Alliancezhuanrang>();
    };
    // Place 3 is plain member 4. Both posts of vice chairman are taken, so he can't be appointed
    // and no question is asked.
    tap(manage(3)->Button_renming);
    EXPECT_EQ(floatingText(), "The guild has two vice chairmen already.");
    EXPECT_FALSE(isOpen("Alliancezhuanrang") || isOpen("Globalyesorno"));

    // For a vice chairman the same button takes the office away. The window stays open until the
    // server confirms the change.
    tap(manage(1)->Button_renming);
    say(true);
    EXPECT_TRUE(sent(CG_GRANT_GUILD_PRIVILGE{2, Office::kMember}));
    EXPECT_TRUE(isOpen("Alliancezhuanrang"));
    change(2, Office::kMember);
    EXPECT_FALSE(isOpen("Alliancezhuanrang"));

    // Member 2 is a plain member now and has moved behind vice chairman 3, to place 2. Expelling
    // closes the window at once, without waiting for the server.
    tap(manage(2)->Button_7);
    say(true);
    EXPECT_TRUE(sent(CG_KICK_GUILD_MEMBER{2}));
    EXPECT_FALSE(isOpen("Alliancezhuanrang"));
    receive(GCKickGuildMemberSuccMessage{2});

    // With 2 gone from the list, place 3 is member 5. The player loses his own office before he
    // says yes, so the chairmanship isn't handed over.
    tap(manage(3)->Button_zhuanrang);
    change(own, Office::kMember);
    say(true);
    EXPECT_FALSE(sent(CG_GRANT_GUILD_PRIVILGE{5, Office::kChairman})) << "he lost his office while he thought about it";
}

TEST_F(GuildMembersTest, ApplicantsAreTakenOrSentAway) {
    // tellGuild reports level 6, so the limit has to be that of the same level. Two places are
    // free at first.
    const int most = Profile_Alliance::getMaxGuildMemberByLevel(6);
    tellGuild(Office::kChairman, most - 2);
    open(AllianceInfoMain{});
    // This message opens the list by itself when there are applicants.
    receive(GCGuildApplyPanelMessage{{{.charId = 1}, {.charId = 2, .vipLevel = 1}, {.charId = 3}}});
    auto* list = opened<AllianceApplyList>();
    const auto first = [&] { return cells<AllianceApplyListCell>(list).at(0); };
    EXPECT_FALSE(first()->Image_vip->isVisible());

    tap(first()->Button_yes);
    EXPECT_TRUE(sent(CG_PROCESS_GUILD_APPLY{1, 1}));
    EXPECT_EQ(cells<AllianceApplyListCell>(list).size(), 3) << "the server has to agree";
    // An accepted applicant leaves the list when the server agrees, and the count follows from the
    // next message about the guild. A refused one leaves at once, as the tap on Button_no shows
    // below.
    receive(GCProcessGuildApplySuccMessage{1});
    tellGuild(Office::kChairman, most - 1);
    EXPECT_EQ(list->Text_shuliang->getString(), formatText("%d/%d", {most - 1, most}));
    EXPECT_TRUE(first()->Image_vip->isVisible());

    tap(first()->Button_no);
    EXPECT_TRUE(sent(CG_PROCESS_GUILD_APPLY{2, 0}));
    EXPECT_EQ(cells<AllianceApplyListCell>(list).size(), 1);
    tellGuild(Office::kChairman, most);
    // The request is still sent though no place is left, and the list closes after it.
    tap(first()->Button_yes);
    EXPECT_TRUE(sent(CG_PROCESS_GUILD_APPLY{3, 1}));
    EXPECT_FALSE(isOpen("AllianceApplyList")) << "the guild is full";
}

TEST_F(PracticeTest, AChairmanAppointsAViceChairman) {
    enter();
    ASSERT_TRUE(comes([] { return l_profile->alliance->isGuildLeader(); })) << practice.log();
    auto* hall = static_cast<AllianceInfoMainControl*>(GameTest::open("AllianceInfoMain"));
    tap(cells<GlobalTab>(hall).at(1)->Button_1);
    ASSERT_TRUE(comes([&] { return cells<AlliancePlayerListCell>(hall).size() > 3; })) << practice.log();
    EXPECT_EQ(cells<AlliancePlayerListCell>(hall).at(0)->Text_gongjiNum->getString(), "6000");
    const int vices = l_profile->alliance->getViceChairmanNum();
    // The chairman stands at 0 and the vice chairmen follow, so vices + 1 is the first plain
    // member: with one vice chairman it is place 2.
    tap(cells<AlliancePlayerListCell>(hall).at(vices + 1)->Button_Guanli);
    tap(opened<Alliancezhuanrang>()->Button_renming);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return l_profile->alliance->getViceChairmanNum() == vices + 1; })) << practice.log();
    EXPECT_FALSE(isOpen("Alliancezhuanrang"));
}

}  // namespace
