#include "AllianceCreateView.ui.h"
#include "AllianceListView.ui.h"
#include "AllianceMainView.ui.h"
#include "AllianceMainViewout.ui.h"
#include "AllianceSearchView.ui.h"
#include "Globalyesorno.ui.h"
#include "HomeMainView.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "TownStreet.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/alliance/model/GuildEntrance.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/command/Command.h"
#include "network/guildWar.h"
#include "network/melee.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_Battle.h"

namespace {

using War = Profile_AllianceBattle;

class GuildScreensTest : public GameTest {
protected:
    void tellGuild(int level, int privilege = kGuildPrivilege::kMember, const char* name = "Night Market") {
        receive(GCGuildDetailPanelMessage{{.id = 9, .name = name, .level = level}, static_cast<int8_t>(privilege)});
    }
    void setGold(int gold) { setRole(RoleProperty::GOLDOFGIFT, gold); }
};

TEST_F(GuildScreensTest, TheDirectoryTellsHowLongThePlayerMustWait) {
    auto* list = open(AllianceListView{});
    EXPECT_TRUE(sent(CG_REQUEST_GUILD_LIST{0}));
    EXPECT_FALSE(list->Text_2->isVisible());
    const auto end = std::to_string(TimeUtil::getNowTimeStamp() + 60);
    receive(GCRequestGuildListMessage{1, 0, {{.id = 1, .name = " Owls\n"}, {.id = 2}, {.id = 3}}, "{\"next\": " + end + "}"});
    EXPECT_EQ(cells<AllianceListCell>(list).size(), 3);
    EXPECT_EQ(cells<AllianceListCell>(list).at(0)->Text_lianmengming->getString(), "Owls");
    EXPECT_TRUE(list->Text_1->isVisible() && list->Text_2->isVisible());
    sleep(61);
    advance(1.1f);
    EXPECT_FALSE(list->Text_1->isVisible() || list->Text_2->isVisible());
}

TEST_F(GuildScreensTest, AnApplicationIsMadeAndWithdrawnWithOneButton) {
    auto* list = open(AllianceListView{});
    receive(GCRequestGuildListMessage{1, 0, {{.id = 7}}});
    auto* button = cells<AllianceListCell>(list).at(0)->Button_shenqing;
    tap(button);
    EXPECT_TRUE(sent(CG_APPLY_GUILD{7}));
    receive(GCApplyGuildSuccMessage{7});
    EXPECT_EQ(button->getTitle().getString(), "Cancel");
    receive(GCApplyGuildListMessage{});
    EXPECT_EQ(button->getTitle().getString(), "Join") << "a new login tells anew what has become of it";
    receive(GCApplyGuildListMessage{{7}});
    tap(button);
    EXPECT_TRUE(sent(CG_CANCEL_APPLY_GUILD{7}));
}

TEST_F(GuildScreensTest, AFoundGuildIsShownOnlyInTheDirectory) {
    receive(GCSearchGuildResultMessage{{.id = 7}});
    EXPECT_FALSE(isOpen("AllianceSearchView"));
    open(AllianceListView{});
    receive(GCSearchGuildResultMessage{{.id = 7}});
    EXPECT_TRUE(isOpen("AllianceSearchView"));
    tellGuild(6);
    EXPECT_TRUE(isOpen("AllianceMainView")) << "somebody has accepted the player";
    EXPECT_FALSE(isOpen("AllianceListView") || isOpen("AllianceSearchView"));
}

TEST_F(GuildScreensTest, AGuildIsFoundedWithANameAndAnEmblem) {
    std::vector<int> constants(kConstantsNumberType::GUILD_CREATE_COST + 1);
    constants[kConstantsNumberType::GUILD_CREATE_COST] = 500;
    receive(GCSysConstMessage{constants});
    auto* screen = open(AllianceCreateView{});
    const auto create = [&](const char* name) {
        screen->TextField->setString(name);
        tap(screen->Button_chuangjian);
    };
    create("  ");
    EXPECT_EQ(floatingText(), "Type a name first.");
    setGold(500);
    create("a bc d");
    EXPECT_EQ(floatingText(), "This name is too short.");
    tap(screen->Image_xuanzhong2_Copy);
    create("ab cdef");
    EXPECT_TRUE(sent(CG_CREATE_GUILD{"abcdef", 3}));
    receive(GCCreateGuildSuccMessage{});
    EXPECT_TRUE(isOpen("AllianceMainView"));
    EXPECT_FALSE(isOpen("AllianceCreateView"));
}

TEST_F(GuildScreensTest, AChairmanMustReplaceANameWithAFullStop) {
    open(AllianceMainView{});
    tellGuild(6, kGuildPrivilege::kMember, "Iron.Wolves");
    EXPECT_FALSE(isOpen("AllianceChangeName"));
    tellGuild(6, kGuildPrivilege::kChairman, "Iron.Wolves");
    auto* dialog = opened<AllianceChangeName>();
    ASSERT_TRUE(dialog);
    dialog->TextField_1->setString("Iron Wolves");
    tellGuild(6, kGuildPrivilege::kChairman, "Iron.Wolves");
    EXPECT_EQ(opened<AllianceChangeName>()->TextField_1->getString(), "Iron Wolves") << "what was typed stays";
    tap(dialog->Button_Yes);
    EXPECT_TRUE(sent(CG_GUILD_NAME_CHANGE{9, "IronWolves"}));
    tellGuild(6, kGuildPrivilege::kChairman, "IronWolves");
    EXPECT_FALSE(isOpen("AllianceChangeName"));
}

TEST_F(GuildScreensTest, TheWarSaysWhyOneCantEnter) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 42}});
    const struct {
        int phase, status, level, roleLevel, privilege;
        const char* text;
    } cases[] = {
        {War::kClosed, War::kRemove, 6, 80, 0, "Not open yet"},
        {War::kApply, War::kRemove, 3, 80, 0, "Your guild is out of this war."},
        {War::kApply, War::kUnApply, 4, 80, 0, "Guild level 5 needed for the war"},
        {War::kApply, War::kUnApply, 5, 49, 0, "Role level 50 needed"},
        {War::kReady, War::kUnApply, 5, 50, 0, "Your guild hasn't signed up for this war."},
        {War::kBattle, War::kApplyed, 5, 50, 0, "Who joined the guild today can't fight yet."},
    };
    for (const auto& [phase, status, level, roleLevel, privilege, text] : cases) {
        tellGuild(level, privilege);
        setRole(RoleProperty::LEVEL, roleLevel);
        receive(GCGuildWarActStatusMessage{.actStatus = static_cast<int8_t>(phase), .guildStatus = static_cast<int8_t>(status)});
        GuildEntrance::enterWar();
        EXPECT_EQ(floatingText(), text);
    }
    tellGuild(5, kGuildPrivilege::kViceChairman);
    setRole(RoleProperty::LEVEL, 30);
    receive(GCGuildWarActStatusMessage{.actStatus = War::kApply});
    GuildEntrance::enterWar();
    EXPECT_TRUE(isOpen("AllianceBattleSign")) << "officers sign up at any level";
}

TEST_F(GuildScreensTest, WhoIsExpelledIsSentHome) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 42}});
    tellGuild(6, kGuildPrivilege::kViceChairman);
    open(AllianceMainView{});
    receive(GCKickGuildMemberSuccMessage{42});
    EXPECT_FALSE(isOpen("AllianceMainView"));
    EXPECT_EQ(l_profile->alliance->getGuildInfo().id, 0);
    setOpenFuncs({kGameFuncType::kGuild});
    houseOf("AllianceMainView")->enter();
    EXPECT_TRUE(isOpen("AllianceListView")) << "he looks for another one";
}

TEST_F(GuildScreensTest, WhoIsExpelledWhileHeFightsGoesHomeAfterTheFight) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 42}});
    tellGuild(6);
    open(AllianceMainView{});
    receive(GCBattleVsInfoMessage{});
    advance(0.1f);
    ASSERT_TRUE(isOpen("BattleView"));
    receive(GCKickGuildMemberSuccMessage{42});
    advance(1);
    EXPECT_TRUE(isOpen("BattleView"));
    Profile_Battle::destoryModule();
    advance(0.2f);
    EXPECT_FALSE(isOpen("AllianceMainView"));
}

TEST_F(GuildScreensTest, TheMeleeTakesLargeGuildsAndAnswersOnlyWhoAsked) {
    setSwitches({kSysFuncTypeSwitch::CrossBigBattle});
    tellGuild(6);
    auto* outside = open(AllianceMainViewout{});
    const auto answer = [this](int status, int enterStatus) {
        receive(GCCrossBigRangeBattlePanelMessage{.status = status, .enterStatus = enterStatus});
        return floatingText();
    };
    EXPECT_EQ(answer(1, 0), "");
    const struct {
        int status, enterStatus;
        const char* text;
    } cases[] = {{0, 0, "Not open yet"},
                 {1, 0, "A guild needs level 6 and 30 members for the melee."},
                 {2, 0, "Your guild hasn't signed up for this melee."},
                 {2, 2, "No other guild is left for yours in this melee."},
                 {2, 5, "There is no melee at the moment."}};
    for (const auto& [status, enterStatus, text] : cases) {
        tap(seekNodeByName(outside, "Button_kfzz"));
        EXPECT_EQ(answer(status, enterStatus), text);
    }
}

TEST_F(PracticeTest, APlayerFindsHisGuildAndSearchesForAnother) {
    enter();
    houseOf("AllianceMainView")->enter();
    ASSERT_TRUE(isOpen("AllianceMainView"));
    EXPECT_TRUE(comes([] { return l_profile->alliance->getGuildMemberList().size() > 30; })) << practice.log();
    GameTest::open("AllianceListView");
    send(CG_SEARCH_GUILD{"otters of the weir"});
    EXPECT_TRUE(comes([] { return isOpen("AllianceSearchView"); })) << practice.log();
}

// The answer to a request is lost with the connection. Who gets back into the game finds himself in his guild.
struct GuildReconnectionTest : PracticeTest {
    void leaveGuild() {
        enter();
        const auto& members = l_profile->alliance->getGuildMemberList();
        send(CG_GUILD_MEMBER_PANEL{});
        ASSERT_TRUE(comes([&] { return members.size() > 1; }));
        if (l_profile->alliance->isGuildLeader())
            send(CG_GRANT_GUILD_PRIVILGE{members.back().characters[0].charId, kGuildPrivilege::kChairman});
        ASSERT_TRUE(comes([] { return !l_profile->alliance->isGuildLeader(); })) << practice.log();
        send(CG_QUIT_GUILD{});
        ASSERT_TRUE(comes([] { return !Profile_Alliance::isPalyerJoinAlliance(); })) << practice.log();
        GameTest::open("AllianceListView");
        ASSERT_TRUE(comes([] { return !cells<AllianceListCell>(opened<AllianceListView>()).empty(); })) << practice.log();
    }
    void connectAgain() {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); }));
        tap(opened<Globalyesorno>()->Button_yes);
        EXPECT_TRUE(comes([] { return isOpen("AllianceMainView"); })) << practice.log();
        EXPECT_FALSE(isOpen("AllianceListView") || isOpen("AllianceCreateView"));
    }
};

TEST_F(GuildReconnectionTest, AfterFounding) {
    leaveGuild();
    GameTest::open("AllianceCreateView");
    practice.obey("cut GC_PROPERTY_CHANGED_STRING");
    opened<AllianceCreateView>()->TextField->setString("Night Market");
    tap(opened<AllianceCreateView>()->Button_chuangjian);
    connectAgain();
}

}  // namespace
