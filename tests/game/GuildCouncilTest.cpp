/*
 * Drives the guild hall, its notice editor and the ranking through taps and server messages, then
 * checks what is shown and what is sent. Most tests first call tellGuild to set the player's
 * office and the guild's size, open a view, and send further messages while it is open. The point
 * is often such a late message: it must refresh what is shown without losing typed text, a chosen
 * tab or the meaning of a question already asked.
 */
#include "AllianceDongtaiView.ui.h"
#include "AllianceInfoCity.ui.h"
#include "AllianceInfoMain.ui.h"
#include "AllianceInfoView.ui.h"
#include "AllianceInput.ui.h"
#include "AllianceRank.ui.h"
#include "GameTest.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "LevelRights.ui.h"
#include "Player.h"
#include "brimvale/common/model/LangUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGuildNoticeType.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/guild.h"
#include "network/login.h"

namespace {

class GuildCouncilTest : public GameTest {
protected:
    // The default of 12 members lies above the limit for dissolving a guild, so tests about
    // leaving pass their own number. The level 6 and city level 3 are what later expectations
    // build on.
    void tellGuild(int privilege, int members = 12) {
        receive(GCGuildDetailPanelMessage{{.id = 9,
                                           .name = "Night Market",
                                           .level = 6,
                                           .memberCount = static_cast<int16_t>(members),
                                           .innerNotice = "inner",
                                           .outNotice = "outer",
                                           .cityLevel = 3},
                                          static_cast<int8_t>(privilege)});
    }
    void changeNotice(int type, const char* text) { receive(GCAnnounceChangeMessage{static_cast<int8_t>(type), text}); }
    // Needs an open Globalyesorno. Calling it twice in a row works only if the first answer has
    // led to a second question.
    void answer(bool yes) { tap(yes ? opened<Globalyesorno>()->Button_yes : opened<Globalyesorno>()->Button_no); }
};

TEST_F(GuildCouncilTest, ANoticeIsWrittenFromItsNewestText) {
    tellGuild(kGuildPrivilege::kViceChairman);
    auto* page = open(AllianceInfoMain{})->Page_info;
    changeNotice(kGuildNoticeType::kOuterNotice, "newer");
    EXPECT_EQ(page->ProjectNode_xuanyan->TextField_name->getString(), "newer");
    EXPECT_EQ(page->ProjectNode_gonggao->TextField_name->getString(), "inner");
    tap(page->ProjectNode_xuanyan->Image_beijing);
    auto* editor = opened<AllianceInput>();
    EXPECT_EQ(editor->TextField_Input->getString(), "newer");
    editor->TextField_Input->setString("mine");
    // The same kind of notice changes while the player writes. The editor must neither close nor
    // take over the foreign text, because the tap on Btn_Yes below has to send "mine".
    changeNotice(kGuildNoticeType::kOuterNotice, "another officer's");
    ASSERT_TRUE(isOpen("AllianceInput")) << "what was typed would be lost";
    tap(editor->Btn_Yes);
    EXPECT_TRUE(sent(CG_CHANGE_ANNOUNCE{kGuildNoticeType::kOuterNotice, "mine"}));
    changeNotice(kGuildNoticeType::kInnerNotice, "the other notice");
    EXPECT_TRUE(isOpen("AllianceInput"));
    // The editor waits for its own words to come back: the same type and the same text. The inner
    // notice before this had another type, and the other officer's text differed, so neither
    // closed it.
    changeNotice(kGuildNoticeType::kOuterNotice, "mine");
    EXPECT_FALSE(isOpen("AllianceInput"));
}

TEST_F(GuildCouncilTest, MembersLookOnAndOfficersAct) {
    tellGuild(kGuildPrivilege::kMember);
    auto* page = open(AllianceInfoMain{})->Page_info;
    auto* card = page->ProjectNode_xinxilan;
    EXPECT_FALSE(page->ProjectNode_gonggao->Image_beijing->isTouchEnabled());
    EXPECT_FALSE(card->Button_shenhe->isVisible() || card->Button_baihui->isVisible());
    // The page stays open, so the new office has to reach buttons that already exist.
    tellGuild(kGuildPrivilege::kChairman);
    EXPECT_TRUE(page->ProjectNode_gonggao->Image_beijing->isTouchEnabled());
    EXPECT_EQ(card->Button_jiesan->getTitle().getString(), "Dissolve");
    tap(card->Button_shenhe);
    EXPECT_TRUE(sent(CG_GUILD_APPLY_PANEL{}));
    // An empty list of applicants gives a floating text instead of an empty window.
    receive(GCGuildApplyPanelMessage{});
    EXPECT_EQ(floatingText(), "Nobody asks to join at the moment.");
}

TEST_F(GuildCouncilTest, TheBarsOfRichGuildsAreFull) {
    // The experience is far above what level 6 needs, so the bar has to be capped at 100. Level 99
    // has no next level to reach: its bar is full as well, but the text with the needed experience
    // is hidden.
    constexpr int rich = 30'000'000, beyondTheLast = 99;
    auto* page = open(AllianceInfoMain{})->Page_info;
    for (const int level : {6, beyondTheLast}) {
        receive(GCGuildDetailPanelMessage{{.id = 9, .level = static_cast<int16_t>(level), .curExp = rich}, kGuildPrivilege::kMember});
        EXPECT_EQ(page->ProjectNode_xinxilan->LoadingBar_3->getPercent(), 100) << level;
        EXPECT_EQ(page->ProjectNode_xinxilan->Text_xuyaojingyan->isVisible(), level != beyondTheLast);
    }
}

TEST_F(GuildCouncilTest, WhoLeavesIsAskedAgainWhenHeHasBecomeChairman) {
    tellGuild(kGuildPrivilege::kMember, 9);
    auto* card = open(AllianceInfoMain{})->Page_info->ProjectNode_xinxilan;
    tap(card->Button_jiesan);
    // The office changes while the question about leaving is open. The first yes belonged to that
    // question, so it sends neither message and brings up a new one about dissolving. Only the
    // second yes is acted on.
    tellGuild(kGuildPrivilege::kChairman, 9);
    answer(true);
    EXPECT_FALSE(sent(CG_QUIT_GUILD{}) || sent(CG_DISMISS_GUILD{}));
    answer(true);
    EXPECT_TRUE(sent(CG_DISMISS_GUILD{}));
    // Ten is the first number that is refused; with nine the guild could be dissolved above.
    tellGuild(kGuildPrivilege::kChairman, 10);
    tap(card->Button_jiesan);
    EXPECT_EQ(floatingText(), "A guild with ten members or more can't be dissolved.");
}

TEST_F(GuildCouncilTest, AVisitIsPaidOnceAndTheButtonRests) {
    tellGuild(kGuildPrivilege::kChairman);
    auto* card = open(AllianceInfoMain{})->Page_info->ProjectNode_xinxilan;
    // One short of the price: the question still appears, but a yes sends nothing. With exactly
    // 500 the visit is paid.
    setRole(RoleProperty::GOLDOFGIFT, 499);
    tap(card->Button_baihui);
    answer(true);
    EXPECT_FALSE(sent(CG_VISIT{}));
    showScene();
    // The scene was built anew, so the old card pointer must not be used any longer.
    card = open(AllianceInfoMain{})->Page_info->ProjectNode_xinxilan;
    setRole(RoleProperty::GOLDOFGIFT, 500);
    tap(card->Button_baihui);
    answer(true);
    EXPECT_TRUE(sent(CG_VISIT{}));
    EXPECT_FALSE(card->Button_baihui->isTouchEnabled());
    // The button comes back by itself after a pause of about two seconds; 2.1 lies just past its
    // end.
    advance(2.1f);
    EXPECT_TRUE(card->Button_baihui->isTouchEnabled());
}

TEST_F(GuildCouncilTest, TheCityHasAPageForEachLevel) {
    // Without the switch the hall has three tabs. With it and the open guild function, the city
    // becomes the fourth, at index 3.
    setSwitches({});
    tellGuild(kGuildPrivilege::kMember);
    EXPECT_EQ(cells<GlobalTab>(open(AllianceInfoMain{})).size(), 3);
    setSwitches({kSysFuncTypeSwitch::ALLIANCE_CITY});
    setOpenFuncs({kGameFuncType::kGuild});
    showScene();
    auto* hall = open(AllianceInfoMain{});
    tap(cells<GlobalTab>(hall).at(3)->Button_1);
    auto* city = hall->Page_city;
    EXPECT_EQ(city->Node_rights->Text_title->getString(), "Village (level 3)");
    tap(city->Node_rights->Button_right);
    advance(0.5f);
    EXPECT_EQ(city->Node_rights->Text_title->getString(), "Market village (level 4)");
    // The page starts at the guild's own city level 3 and has been turned to 4, so three turns to
    // the left end at level 1. The half second lets a turn finish before the next tap.
    for (int turn = 0; turn < 3; ++turn) {
        tap(city->Node_rights->Button_left);
        advance(0.5f);
    }
    EXPECT_EQ(city->Node_rights->Text_title->getString(), "Tents on a hill (level 1)");
}

// The words go into the JSON as they are, so they must not contain quotes or backslashes. The
// resolved text consists of these words alone.
NoticeEntry news(const std::string& words) { return {.lang = {{.langs = {2000000001, 1}}}, .extraInfo = R"({"1": ")" + words + R"("})"}; }

TEST_F(GuildCouncilTest, TheNewestNewsStandOnTopAndLongOnesHaveRoom) {
    tellGuild(kGuildPrivilege::kMember);
    auto* hall = open(AllianceInfoMain{});
    tap(cells<GlobalTab>(hall).at(2)->Button_1);
    EXPECT_TRUE(sent(CG_GUILD_NOTICE_PANEL{}));
    std::string longNews;
    for (int i = 0; i < 40; ++i) longNews += "Thistle ";
    // The server sends the oldest first and the list turns this round: the long entry, sent last,
    // becomes lines[0]. Its 320 characters need several lines, so a cell of fixed height would
    // fail here.
    receive(GCGuildNoticePanelMessage{{news("A"), news(longNews)}});
    const auto lines = cells<AllianceDongtaiCell>(hall);
    ASSERT_EQ(lines.size(), 2);
    EXPECT_GT(lines[0]->getContentSize().height, 1.5f * lines[1]->getContentSize().height);
    // An empty message empties the list; old news must not stay behind.
    receive(GCGuildNoticePanelMessage{});
    EXPECT_EQ(cells<AllianceDongtaiCell>(hall).size(), 0);
}

TEST_F(GuildCouncilTest, NamesBringNoTagsIntoRichTexts) {
    // Player names end up inside rich texts, where a tag in a name would change the font for
    // others. Removing tags once isn't enough: "[[a=b]c=d]Bob" without its inner tag is
    // "[c=d]Bob", which is a tag again. Single characters such as # and [ have to go, too.
    const std::pair<const char*, const char*> names[] = {{"Bob", "Bob"},
                                                         {"[fontSize=300]Bob", "Bob"},
                                                         {"B#o[b", "Bob"},
                                                         {"[fontColor=ff0000]B[/fontColor]ob", "Bob"},
                                                         {"[[a=b]c=d]Bob", "Bob"}};
    for (const auto& [name, shown] : names) {
        const NoticeEntry entry = news(name);
        EXPECT_EQ(LangUtil::resolveRichText(entry.lang, entry.extraInfo), shown);
        EXPECT_EQ(LangUtil::resolveLangBuilder(entry.lang, entry.extraInfo), name) << "mails keep what was written";
    }
}

TEST_F(GuildCouncilTest, GuildsOfOneRaidChapterKeepTheServersOrder) {
    auto* ranking = open(AllianceRank{});
    // Both lists are requested at once, so either may arrive while the other is on the screen.
    EXPECT_TRUE(sent(CG_REQ_GUILD_LEVEL_RANK{}) && sent(CG_REQ_GUILD_RAID_RANK{}));
    // Spaces and line breaks around a name are cut off for display.
    receive(GCRespGuildLevelRankMessage{0, {{.name = " Owls\n"}}});
    EXPECT_EQ(cells<AllianceRankCell>(ranking).at(0)->Text_xm->getString(), "Owls");
    EXPECT_FALSE(ranking->Text_mubiao_juti->isVisible());
    receive(GCRespGuildRaidRankMessage{
        2, {{.name = "A", .guildRaidId = 1}, {.name = "B", .guildRaidId = 2}, {.name = "C", .guildRaidId = 2}, {.name = "D"}}});
    tap(cells<GlobalTab>(ranking).at(1)->Button_1);
    std::string order;
    for (auto* cell : cells<AllianceRankCell>(ranking)) order += cell->Text_xm->getString();
    // Higher chapters come first. B and C are both at 2 and keep the order in which they were
    // sent, which takes a stable sort. D has no chapter, stands last and is shown with chapter 1.
    EXPECT_EQ(order, "BCAD");
    EXPECT_EQ(cells<AllianceRankCell>(ranking).at(3)->Text_fuben_value->getString(), "Chapter 1 The honey road");
    receive(GCRespGuildLevelRankMessage{0, {{.name = "Owls"}}});
    EXPECT_EQ(cells<AllianceRankCell>(ranking).size(), 4) << "the chosen list stays when the other comes again";
    receive(GCLoginNoticFinishedMessage{});
    advance(0.5f);
    EXPECT_EQ(cells<AllianceRankCell>(ranking).size(), 4) << "and after a lost connection";
}

}  // namespace
