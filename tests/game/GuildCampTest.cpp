#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kConstantsStringType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/kingcraft.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCity.h"

class GuildCampTest : public GameTest, protected SignalListener {
protected:
    static constexpr int64_t self = 77;

    GuildCampTest() {
        setOpenFuncs({kGameFuncType::kGuild});
        setSwitches({kSysFuncTypeSwitch::ALLIANCE_CITY});
        setRole(RoleProperty::GUILD_CITY_CAMP_POSITION, 6);
        receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = self}});
    }
    void hearQuest(int id, int8_t status) { receive(GCGuildQuestUpdateMessage{{.questID = id, .status = status}}); }
    using Trees = std::vector<GCOpenedSkillTreeMessage::SkillTrees>;
    void hearTrees(const Trees& trees) { receive(GCOpenedSkillTreeMessage{trees}); }
    Profile_AllianceCity& camps = *l_profile->allianceCity;
};

TEST_F(GuildCampTest, EachMemberHasOnePlace) {
    std::string heard;
    on(g_signal_FRESH_GUILD_CAMP, [&] { heard += "list "; });
    on(g_signal_OPEN_CAMP_PANEL, [&] { heard += "camp "; });
    EXPECT_EQ(camps.getOwnPage(), -1);
    receive(GCRequestGuildCampListMessage{
        {{.position = 5, .charId = 8, .campTemplateId = 10}, {.position = 6, .charId = self, .campTemplateId = 32}}});
    receive(GCOpenGuildCampPanelMessage{.position = 6, .words = "Hello", .currMerit = 40});
    EXPECT_EQ(heard, "list camp ");
    EXPECT_EQ(camps.getOwnPosition(), 6);
    EXPECT_EQ(camps.getOwnPage(), 1);
    EXPECT_EQ(camps.getAllianceCampLevel().level, 3);
    EXPECT_EQ(camps.getAllianceCampLevel().star, 2);
    EXPECT_EQ(camps.getGuildCampInfo().words, "Hello");
    receive(GCRequestGuildCampListMessage{});
    EXPECT_EQ(camps.getOwnPosition(), 6);
    l_profile->clear();
    EXPECT_EQ(camps.getOwnTemplateId(), -1);
    EXPECT_EQ(camps.getGuildCampInfo().words, "");
}

TEST_F(GuildCampTest, QuestsOfMeritDontReplaceEachOther) {
    constexpr int ofTheDay = 6001, ofActivities = 6101, ofTheGuild = 6201, running = 1, done = 2, taken = 3;
    std::vector<std::string> constants(kConstantsStringType::GUILD_CITY_QUEST_TYPE + 1);
    constants.back() = "10,11,12";
    receive(GCSysConstMessage{.strConstants = constants});
    int told = 0;
    on(g_signal_FRESH_GUILD_MERIT, [&] { ++told; });
    hearQuest(ofTheDay, done);
    hearQuest(ofTheGuild, running);
    hearQuest(1001, done);
    EXPECT_GE(told, 1);
    EXPECT_EQ(camps.getDailyQuest().questID, ofTheDay);
    EXPECT_EQ(camps.getGuildQuest().questID, ofTheGuild);
    EXPECT_EQ(camps.getMeritQuset(3).size(), 1);
    EXPECT_TRUE(camps.isMeritWarn());
    setRole(RoleProperty::GUILD_CITY_CAMP_POSITION, -1);
    EXPECT_FALSE(camps.isMeritWarn()) << "who has no camp earns no merit";
    EXPECT_TRUE(camps.isNoInCamp());
    setRole(RoleProperty::GUILD_CITY_CAMP_POSITION, 6);
    hearQuest(ofTheDay, taken);
    EXPECT_FALSE(camps.isMeritWarn());

    const auto isLit = [&](std::vector<int8_t> states) {
        GCRefreDailyBaseQuestListMessage list{{{.questID = 1001, .status = done}}};
        for (const auto status : states) list.quests.push_back({ofActivities + static_cast<int>(list.quests.size()) - 1, status});
        std::ranges::reverse(list.quests);
        receive(list);
        return camps.isActivityQuestWarn();
    };
    EXPECT_FALSE(isLit({taken, running, done})) << "one after the other";
    EXPECT_TRUE(isLit({taken, done, running}));
    EXPECT_FALSE(isLit({taken}));

    receive(GCOpenGuildCityBonusBackPanelMessage{.templateId = 1});
    EXPECT_TRUE(camps.isMeritWarn());
    EXPECT_FALSE(camps.isLit(kHomeFuncWarnType::kAlliance)) << "in no guild";
    receive(GCPropertyChangedStringMessage{.roleType = 1, .properties = {{RoleProperty::GUILD_ID, "1"}}});
    EXPECT_TRUE(camps.isLit(kHomeFuncWarnType::kAlliance));
    camps.setIsShowBack();
    EXPECT_FALSE(camps.isMeritWarn());
    l_profile->clear();
    EXPECT_TRUE(camps.getMeritQuset(1).empty());
    EXPECT_TRUE(camps.getActivityQuest().empty());
}

TEST_F(GuildCampTest, QuestsLeadToWhatIsOpen) {
    enum { guildWar = 1, contestOfKings, foodWar, arena, raceOfGuilds };
    const TestTables tables(
        "create table AllianceCity_GuildCityNorQuestTemplateVO as select 1 key, 8 gameFuncId, 1 checkOpen "
        "union select 2, 78, 1 union select 3, 87, 1 union select 4, 1, 1 union select 5, 79, 0");
    const auto isOpen = [&](int quest) { return camps.jumpFuncIsOpen(quest).isOpen; };
    EXPECT_TRUE(isOpen(arena));
    EXPECT_FALSE(isOpen(guildWar));
    EXPECT_EQ(camps.jumpFuncIsOpen(raceOfGuilds).funcId, 79) << "the player is too young";

    const auto now = TimeUtil::getNowTimeStamp();
    setOpenFuncs({kGameFuncType::kKing});
    setSwitches({kSysFuncTypeSwitch::KING_CRAFT, kSysFuncTypeSwitch::GUILD_WAR});
    EXPECT_TRUE(isOpen(guildWar));
    EXPECT_FALSE(isOpen(contestOfKings));
    receive(GCKingcraftStateMessage{.state = 1, .stateFinishTimeSec = static_cast<int>(now) + 60});
    EXPECT_TRUE(isOpen(contestOfKings));
    sleep(60);
    EXPECT_FALSE(isOpen(contestOfKings)) << "it is over";

    constexpr int tuesday = 2, hour = 3600;
    while (TimeUtil::localTime(TimeUtil::getNowTimeStamp()).tm_wday != tuesday) sleep(hour);
    EXPECT_FALSE(isOpen(foodWar)) << "it begins at noon";
    sleep(12 * hour);
    EXPECT_TRUE(isOpen(foodWar));
    sleep(12 * hour);
    EXPECT_FALSE(isOpen(foodWar));
}

TEST_F(GuildCampTest, RightsComeWithLevels) {
    EXPECT_EQ(Profile_AllianceCity::getGuildCityProwByLevel(2, 5), -10);
    EXPECT_EQ(Profile_AllianceCity::getGuildCampProwByLevel(2, 4), 0);
    ASSERT_EQ(Profile_AllianceCity::getCityInfo().size(), 10);
    EXPECT_EQ(Profile_AllianceCity::getCityInfo()[4].size(), 3);
}

// Each level of a skill costs 1 point at the root of a tree, and one more with every step along a branch.
TEST_F(GuildCampTest, PointsSpentOnOneTreeOpenTheNext) {
    const auto canLearn = [&](int points, const Trees& trees) {
        setRole(RoleProperty::GUILD_CITY_CAMP_SKILL_POINT, points);
        hearTrees(trees);
        return camps.isSkillWarn();
    };
    EXPECT_FALSE(canLearn(99, {}));
    EXPECT_FALSE(canLearn(1, {{1, {}}}));
    EXPECT_TRUE(canLearn(2, {{1, {}}}));
    EXPECT_TRUE(canLearn(1, {{1, {{100, 4}}}}));
    EXPECT_FALSE(canLearn(1, {{1, {{100, 5}}}})) << "the next costs 2";
    EXPECT_TRUE(canLearn(2, {{1, {{100, 5}}}}));
    EXPECT_FALSE(canLearn(1, {{1, {{100, 5}, {111, 2}}}}));
    hearTrees({{1, {{100, 3}, {111, 5}, {121, 3}}}});
    EXPECT_FALSE(camps.getSkillTree().contains(2));
    hearTrees({{1, {{100, 4}, {111, 5}, {121, 3}}}});
    EXPECT_EQ(camps.getSkillTreePoint(1), 20);
    EXPECT_TRUE(camps.getSkillTree().contains(2)) << "20 are enough";
    EXPECT_EQ(camps.getSkillTreeInfo(111), 5);
    EXPECT_TRUE(camps.getSkillTreeInfo().contains(400)) << "roots count also when they aren't learned";
    EXPECT_EQ(camps.getAllUpDate().at(0).valuestr(), "+" + std::to_string(20 * 20));

    receive(GCLevelUpSkillMessage{111});
    EXPECT_TRUE(sent(CG_OPEN_SKILL_TREE_PANEL{}));
    camps.resetSkillTree();
    EXPECT_TRUE(camps.getIsResetSkillTree());
    l_profile->clear();
    EXPECT_FALSE(camps.getIsResetSkillTree());
    EXPECT_TRUE(camps.getSkillTree().empty());
}
