#include "AllianceCampLvUp.ui.h"
#include "AllianceCampMain.ui.h"
#include "AllianceCampRank.ui.h"
#include "AllianceCampSetTalk.ui.h"
#include "AllianceCampSkillMain.ui.h"
#include "AllianceMeritMain.ui.h"
#include "FriendDetailView.ui.h"
#include "GameTest.h"
#include "GlobalTalk.ui.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "Player.h"
#include "QuestRow.ui.h"
#include "base/ServerSwitches.h"
#include "brimvale/enum/kConstantsStringType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/command/Command.h"
#include "network/guild.h"
#include "network/guildCamp.h"
#include "network/rankHall.h"
#include "profile/Profile_AllianceCity.h"

class GuildCampScreensTest : public GameTest {
protected:
    static constexpr int64_t self = 77, neighbour = 8;
    using Camps = std::vector<GCRequestGuildCampListMessage::GuildCampInfos>;

    GuildCampScreensTest() {
        setOpenFuncs({kGameFuncType::kGuild});
        setSwitches({kSysFuncTypeSwitch::ALLIANCE_CITY});
        setPlace(-1);
        receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = self}});
        receive(GCGuildDetailPanelMessage{{.id = 9, .level = 1}});
    }
    void setPlace(int position) { setRole(RoleProperty::GUILD_CITY_CAMP_POSITION, position); }
    void tellCamps(const Camps& camps) { receive(GCRequestGuildCampListMessage{camps}); }
    void tellOwnCamp(int merit, int bonusRow, int status) {
        receive(GCOpenGuildCampPanelMessage{.position = 7,
                                            .words = "Soup!",
                                            .currMerit = merit,
                                            .self = true,
                                            .owner = {.charId = self},
                                            .currBonusLevelTemplateId = bonusRow,
                                            .bonsuStatus = static_cast<int8_t>(status)});
    }
    AllianceCampMainControl* openMap() {
        auto* map = open(AllianceCampMain{});
        advance(1);
        return map;
    }
};

TEST_F(GuildCampScreensTest, WhoHasNoCampTakesAFreePlace) {
    auto* map = openMap();
    auto places = cells<AllianceCampMainPageCell>(map);
    ASSERT_GE(places.size(), 6);
    press(places[1]->Panel_button);
    EXPECT_FALSE(opened<Globalyesorno>()) << "it may be taken, for all the client knows";
    tellCamps({{.position = 0, .charId = neighbour, .charName = "Nell", .campTemplateId = 32}});
    EXPECT_EQ(places[0]->Text_playerName->getString(), "Nell");
    EXPECT_FALSE(map->Button_MyCamp->isVisible());
    setPlace(-1);
    advance(1);
    EXPECT_TRUE(isOpen("AllianceCampMain")) << "he has lost nothing, and a login tells it again";

    press(places[1]->Panel_button);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_OWNER_GUILD_CAMP{1}));
    setPlace(1);
    tellCamps({{.position = 1, .charId = self, .charName = "Ann", .campTemplateId = 10}});
    EXPECT_EQ(places[1]->Text_playerName->getString(), "Ann");
    EXPECT_TRUE(places[0]->Image_wait->isVisible()) << "Nell has left";
    advance(1);
    press(places[2]->Panel_button);
    EXPECT_FALSE(opened<Globalyesorno>()) << "one is enough";

    setPlace(-1);
    advance(1);
    EXPECT_FALSE(isOpen("AllianceCampMain"));
}

TEST_F(GuildCampScreensTest, ItBeginsWithTheFirstFreePlace) {
    Camps camps;
    for (const int position : {0, 1, 2, 3, 4, 5, 6, 8}) camps.push_back({.position = position, .charId = neighbour + position});
    auto* map = openMap();
    EXPECT_EQ(map->PageView_1->getCurPageIndex(), 0);
    tellCamps(camps);
    EXPECT_EQ(map->PageView_1->getCurPageIndex(), 1);
    advance(1);
    press(map->Button_Left);
    advance(1);
    tellCamps(camps);
    EXPECT_EQ(map->PageView_1->getCurPageIndex(), 0) << "the player has turned it";
}

TEST_F(GuildCampScreensTest, ItBeginsWithThePlayersCampAlsoWhenTheGuildIsToldLater) {
    setPlace(7);
    receive(GCGuildDetailPanelMessage{});
    auto* map = openMap();
    receive(GCGuildDetailPanelMessage{{.id = 9, .level = 1}});
    advance(1);
    EXPECT_EQ(map->PageView_1->getCurPageIndex(), 1);
}

TEST_F(GuildCampScreensTest, ATapOnACampTellsWhoseItIs) {
    setPlace(7);
    auto* map = openMap();
    EXPECT_EQ(map->PageView_1->getCurPageIndex(), 1) << "it begins with the player's own camp";
    press(map->Button_rank);
    EXPECT_FALSE(isOpen("AllianceCampRank")) << "the camps aren't known yet";
    tellCamps({{.position = 7, .charId = self, .campTemplateId = 21}, {.position = 8, .charId = neighbour}});
    auto places = cells<AllianceCampMainPageCell>(map);
    const GCOpenGuildCampPanelMessage neighbours{.position = 8, .owner = {.charId = neighbour}};
    receive(neighbours);
    EXPECT_FALSE(opened<FriendDetailView>()) << "another screen has asked";
    press(places[8]->Panel_button);
    EXPECT_TRUE(sent(CG_OPEN_GUILD_CAMP_PANEL{8}));
    receive(neighbours);
    ASSERT_TRUE(opened<FriendDetailView>());
    l_command->destoryModule("FriendDetailView");
    advance(1);
    press(places[7]->Panel_button);
    tellOwnCamp(300, 21, 1);
    EXPECT_TRUE(isOpen("AllianceCampLvUp"));

    ASSERT_EQ(l_profile->allianceCity->getNodeGuildCamp().size(), places.size());
    EXPECT_EQ(l_profile->allianceCity->getNodeGuildCamp()[7], places[7]);
    l_command->destoryModule("AllianceCampMain");
    EXPECT_TRUE(l_profile->allianceCity->getNodeGuildCamp().empty());
}

// He waits between 5 and 10 seconds, speaks for as long, and is silent for twice as long.
TEST_F(GuildCampScreensTest, CampsSayTheirWordsFromTimeToTime) {
    auto* map = openMap();
    const auto isHeard = [&] { return !cells<GlobalTalk>(map).empty(); };
    const auto secondsWhile = [&](bool heard) {
        int seconds = 0;
        for (; isHeard() == heard && seconds < 25; ++seconds) advance(1);
        return seconds;
    };
    for (const char* words : {"Hello!", "Good night!"}) {
        tellCamps({{.position = 8, .charId = neighbour, .words = words}});
        EXPECT_FALSE(isHeard()) << "what he said before is no longer true";
        const int pause = secondsWhile(false);
        EXPECT_GE(pause, 5);
        EXPECT_LE(pause, 11);
        ASSERT_EQ(cells<GlobalTalk>(map).size(), 1);
        EXPECT_EQ(cells<GlobalTalk>(map)[0]->Txt_talk->getString(), words);
        EXPECT_NEAR(secondsWhile(true), pause, 1);
        EXPECT_NEAR(secondsWhile(false), 2 * pause, 2);
    }
    tellCamps({{.position = 8, .charId = neighbour}});
    EXPECT_EQ(secondsWhile(false), 25) << "he has nothing to say any more";
}

TEST_F(GuildCampScreensTest, MeritRaisesTheCampAndBringsPoints) {
    setPlace(7);
    auto* camp = open(AllianceCampLvUp{});
    EXPECT_TRUE(sent(CG_OPEN_GUILD_CAMP_PANEL{7}));
    tellCamps({{.position = 7, .charId = self, .campTemplateId = 21}});
    tellOwnCamp(150, 21, 1);
    EXPECT_TRUE(sent(CG_OPEN_SKILL_TREE_PANEL{})) << "points that are left show a dot before he has looked";
    advance(1);
    EXPECT_EQ(camp->Text_campProgress->getString(), "150 / 300");
    EXPECT_EQ(camp->LoadingBar_1->getPercent(), 50);
    EXPECT_EQ(camp->Text_campreward->getString(), "Tent, 1 of 3 stars");
    EXPECT_EQ(camp->TextField_1->getString(), "Soup!");
    press(camp->Button_Get);
    EXPECT_TRUE(sent(CG_RECEIVE_GUILD_CAMP_LEVEL_BONUS{}));
    tellOwnCamp(150, 22, 0);
    EXPECT_EQ(camp->Text_campreward->getString(), "Tent, 1 of 3 stars") << "the next one isn't reached";
    EXPECT_FALSE(camp->Button_Get->isVisible());
    tellOwnCamp(150, 10, 0);
    EXPECT_FALSE(camp->Node_bonus->isVisible()) << "there is none before the first";
    receive(GCOpenGuildCampPanelMessage{.position = 7, .self = true});
    EXPECT_EQ(camp->TextField_1->getString(), "") << "who wants to say nothing says nothing";

    receive(GCOpenedSkillTreeMessage{{{1, {{100, 5}}}}});
    EXPECT_FALSE(isOpen("AllianceCampSkillMain")) << "nobody has asked to see the skills";
    press(camp->Button_skill);
    receive(GCOpenedSkillTreeMessage{{{1, {{100, 5}}}}});
    EXPECT_TRUE(isOpen("AllianceCampSkillMain"));
    l_command->destoryModule("AllianceCampSkillMain");

    setRole(RoleProperty::GOLDOFGIFT, 19);
    auto* talk = open(AllianceCampSetTalk{});
    talk->TextField_setTalk->setString("Tea!");
    press(talk->Button_Yes);
    EXPECT_TRUE(isOpen("AllianceCampSetTalk")) << "words cost 20 gold";
    EXPECT_FALSE(sent(CG_UPDATE_GUILD_CAMP_WORDS{"Tea!"}));
}

TEST_F(GuildCampScreensTest, SkillsGrowFromTheRootOfATree) {
    setRole(RoleProperty::GUILD_CITY_CAMP_SKILL_POINT, 2);
    receive(GCOpenedSkillTreeMessage{{{1, {{100, 5}, {111, 1}}}}});
    auto* screen = open(AllianceCampSkillMain{});
    const auto skill = [&](const std::string& name) {
        const auto icons = cells<AllianceCampSkillIcon>(screen);
        const auto found = std::ranges::find_if(icons, [&](auto* icon) { return icon->Text_name->getString() == name; });
        return found == icons.end() ? nullptr : *found;
    };
    const std::string root = "Sharp blades", arrows = "Straight arrows", mornings = "Early mornings";
    ASSERT_EQ(cells<AllianceCampSkillIcon>(screen).size(), 7);
    EXPECT_EQ(skill(root)->Text_point->getString(), "5/5");
    press(skill(root)->Image_ground);
    EXPECT_FALSE(opened<AllianceCampSkillUp>()) << "it can't grow any more";
    press(skill(mornings)->Image_ground);
    EXPECT_FALSE(opened<AllianceCampSkillUp>()->Node_btn->isVisible()) << "the skill before it is only at level 1";
    l_command->destoryModule("AllianceCampSkillUp");
    advance(1);
    press(skill(arrows)->Image_ground);
    press(opened<AllianceCampSkillUp>()->Button_yes);
    EXPECT_TRUE(sent(CG_LEVEL_UP_SKILL{111}));
    receive(GCOpenedSkillTreeMessage{{{1, {{100, 5}, {111, 2}}}}});
    EXPECT_FALSE(skill(mornings)->Image_lock->isVisible());

    press(screen->Node_tree2->Image_icon);
    EXPECT_EQ(floatingText(), "Study Attack first: 20 points spent there open this.");
    receive(GCOpenedSkillTreeMessage{{{1, {{100, 5}, {111, 5}, {121, 3}}}}});
    press(screen->Node_tree2->Image_icon);
    EXPECT_TRUE(skill("Thick walls"));
    l_profile->allianceCity->resetSkillTree();
    receive(GCOpenedSkillTreeMessage{{{1, {}}}});
    EXPECT_TRUE(skill(root)) << "it begins anew with the first tree";
}

TEST_F(GuildCampScreensTest, SkillsAreForgottenForGoldAndNotTooOften) {
    const auto canForget = [&](int gold, int secondsLeft) {
        setRole(RoleProperty::GOLDOFGIFT, gold);
        const int end = static_cast<int>(Profile_Role::getClientTimeStamp()) + secondsLeft;
        receive(GCCdInfoListMessage{.cdInfos = {{Profile_Role::RESET_GUILD_TREE_CD, end}}});
        press(open(AllianceCampReset{})->Button_yes);
        const bool can = static_cast<bool>(sent(CG_RESET_SKILL_TREE{}));
        showScene();
        return can;
    };
    EXPECT_FALSE(canForget(19, 0));
    EXPECT_FALSE(canForget(20, 59));
    EXPECT_TRUE(canForget(20, 0));
}

TEST_F(GuildCampScreensTest, QuestsOfMeritComeOneAfterTheOther) {
    constexpr int underWay = 1, done = 2;
    std::vector<std::string> constants(kConstantsStringType::GUILD_CITY_QUEST_TYPE + 1);
    constants.back() = "10,11,12";
    receive(GCSysConstMessage{.strConstants = constants});
    receive(GCGuildQuestUpdateMessage{{.questID = 6003, .status = underWay, .currentCount = 2}});
    receive(GCGuildQuestUpdateMessage{{.questID = 6213, .status = done, .currentCount = 99}});
    receive(
        GCRefreDailyBaseQuestListMessage{{{.questID = 6102, .status = underWay}, {.questID = 6101, .status = done, .currentCount = 1}}});
    auto* screen = open(AllianceMeritMain{});
    receive(GCOpenGuildCityBonusBackPanelMessage{.templateId = 6204, .costMoney = 30});
    advance(1);
    const auto quests = [&] { return cells<AllianceMeritMainCell>(screen); };
    ASSERT_EQ(quests().size(), 4);
    EXPECT_EQ(quests()[0]->Text_quest1_lv->getString(), "Not hard");
    EXPECT_EQ(quests()[2]->Text_quest1_lv->getString(), "Tiger pass, 3 of 6");
    EXPECT_FALSE(l_profile->allianceCity->getIsShowBack()) << "the player has seen it";

    press(quests()[1]->Node_quest->Button_get);
    EXPECT_TRUE(sent(CG_GET_QUEST_BONUS{6101}));
    advance(1);
    EXPECT_EQ(quests()[1]->Text_quest1_lv->getString(), "2 of 5") << "the next comes at once";
    press(quests()[2]->Node_quest->Button_get);
    EXPECT_TRUE(sent(CG_RECEIVE_GUILD_QUEST_BONUS{}));

    setRole(RoleProperty::GOLDOFGIFT, 9);
    press(quests()[0]->Button_f);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_FALSE(sent(CG_REFRESH_GUILD_NORQUEST{}));
    showScene();
    setRole(RoleProperty::GOLDOFGIFT, 10);
    screen = open(AllianceMeritMain{});
    advance(1);
    press(quests()[0]->Button_f);
    receive(GCGuildQuestUpdateMessage{{.questID = 6004, .status = underWay}});
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_FALSE(sent(CG_REFRESH_GUILD_NORQUEST{})) << "a new day has begun behind the question";
    advance(1);
    press(quests()[0]->Button_f);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_REFRESH_GUILD_NORQUEST{}));
}

// The request doesn't say which, and a day may have begun.
TEST_F(GuildCampScreensTest, TheMissedQuestThatThePlayerWasAskedAboutIsPaidOrNone) {
    GOLD_COST_CONFIRM = Switch::on;
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    auto* screen = open(AllianceMeritMain{});
    for (const int later : {6205, 6204}) {
        receive(GCOpenGuildCityBonusBackPanelMessage{.templateId = 6204, .costMoney = 30});
        advance(1);
        press(cells<AllianceMeritMainCell>(screen).at(0)->Node_quest->Button_get);
        receive(GCOpenGuildCityBonusBackPanelMessage{.templateId = later, .costMoney = 30});
        press(opened<Globalyesornomark>()->Button_yes);
        EXPECT_EQ(sent(CG_BONUS_BACK_GUILD_QUEST_BONUS{}), later == 6204);
    }
}

TEST_F(GuildCampScreensTest, WhoIsNotAmongTheBestKnowsHisMeritFromHisCamp) {
    setPlace(7);
    tellCamps({{.position = 7, .charId = self, .campTemplateId = 12}});
    auto* best = open(AllianceCampRank{});
    tellOwnCamp(50, 12, 2);
    receive(GCCrossGeneralRankListMessage{.rankOfFunctionType = 3, .generalRankPlayerInfo = {{.charId = neighbour, .rank = 1}}});
    EXPECT_EQ(best->Text_info_num->getString(), "190") << "60 and 80 for the rows before, and 50";
    EXPECT_EQ(best->Text_rank_num->getString(), "Not ranked");
    receive(
        GCCrossGeneralRankListMessage{.rankOfFunctionType = 3, .generalRankPlayerInfo = {{.charId = self, .rank = 4, .rankValue = 900}}});
    EXPECT_EQ(best->Text_info_num->getString(), "900");
    EXPECT_EQ(best->Text_rank_num->getString(), "4");
}
