#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kGuildNoticeType.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/guildWar.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_AllianceBonus.h"

class GuildTest : public GameTest, protected SignalListener {
protected:
    static GuildMemberEntry member(int64_t charId, int privilege, int64_t power = 0, int level = 1) {
        return {.characters = {{.charId = charId, .level = level, .firstAtk = power}}, .privilege = privilege};
    }
    std::vector<int64_t> members() const {
        std::vector<int64_t> ids;
        for (const auto& member : guild.getGuildMemberList()) ids.push_back(member.characters[0].charId);
        return ids;
    }
    Profile_Alliance& guild = *l_profile->alliance;
};

TEST_F(GuildTest, TheDirectoryComesWholeEvenWhenItIsOpenedTwice) {
    std::vector<int64_t> shown;
    int64_t nextTime = 0;
    int times = 0;
    on(g_signal_queryguildList, [&](const GuildDirectory& directory) {
        for (const auto& entry : directory.guilds) shown.push_back(entry.id);
        nextTime = directory.nextTime;
        ++times;
    });
    receive(GCRequestGuildListMessage{3, 0, {{.id = 1}, {.id = 2}}});
    EXPECT_TRUE(sent(CG_REQUEST_GUILD_LIST{1}));
    receive(GCRequestGuildListMessage{3, 0, {{.id = 1}, {.id = 2}}});  // opened again
    for (int i = 0; i < 2; ++i) receive(GCRequestGuildListMessage{3, 1, {{.id = 3}}});
    for (int i = 0; i < 2; ++i) receive(GCRequestGuildListMessage{3, 2, {{.id = 4}}, R"({"next": "1700000000"})"});
    EXPECT_EQ(shown, (std::vector<int64_t>{1, 2, 3, 4}));
    EXPECT_EQ(nextTime, 1700000000);
    EXPECT_EQ(times, 1);

    receive(GCRequestGuildListMessage{.extraInfo = "no JSON"});
    EXPECT_EQ(times, 2) << "there are no guilds";
    EXPECT_EQ(nextTime, 0);
}

TEST_F(GuildTest, ApplicationsAreKnownUntilTheyAreWithdrawn) {
    std::vector<int64_t> changed;
    on(g_signal_applyStateChange, [&](int64_t id) { changed.push_back(id); });
    receive(GCApplyGuildListMessage{{5, 6}});
    for (int i = 0; i < 2; ++i) receive(GCApplyGuildSuccMessage{7});
    EXPECT_TRUE(guild.isApplied(5) && guild.isApplied(7));
    receive(GCCancelApplyGuildSuccMessage{7});
    EXPECT_FALSE(guild.isApplied(7));
    EXPECT_EQ(changed, (std::vector<int64_t>{7, 7, 7}));
}

TEST_F(GuildTest, MembersStandByOfficeAndStrength) {
    receive(GCGuildDetailPanelMessage{{.id = 9, .level = 4, .memberCount = 30}, kGuildPrivilege::kMember});
    receive(GCGuildMemberPanelMessage{
        {member(1, 0, 500), member(2, 1, 10), {}, member(3, 0, 900), member(4, 2, 1), member(5, 1, 20), member(6, 0, 500, 2)}});
    EXPECT_EQ(members(), (std::vector<int64_t>{4, 5, 2, 3, 6, 1}));
    EXPECT_EQ(guild.getGuildInfo().memberCount, 6);
    EXPECT_EQ(guild.getViceChairmanNum(), 2);
    EXPECT_EQ(guild.getkPrivilegeByCharacterId(4), kGuildPrivilege::kChairman);
    EXPECT_EQ(guild.getkPrivilegeByCharacterId(99), std::nullopt);

    for (int i = 0; i < 2; ++i) receive(GCKickGuildMemberSuccMessage{3});
    EXPECT_EQ(members(), (std::vector<int64_t>{4, 5, 2, 6, 1}));
    EXPECT_EQ(guild.getGuildInfo().memberCount, 5);
}

TEST_F(GuildTest, OfficesAndNoticesChange) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 42}});
    receive(GCGuildDetailPanelMessage{{.id = 9, .level = 4}, kGuildPrivilege::kChairman});
    receive(GCGuildPrivilgeChangeMessage{43, kGuildPrivilege::kViceChairman});
    EXPECT_TRUE(guild.isGuildLeader());
    EXPECT_TRUE(sent(CG_GUILD_MEMBER_PANEL{}));
    receive(GCGuildPrivilgeChangeMessage{42, kGuildPrivilege::kMember});
    EXPECT_FALSE(guild.isGuildLeader());

    receive(GCAnnounceChangeMessage{kGuildNoticeType::kInnerNotice, "To arms!"});
    receive(GCAnnounceChangeMessage{kGuildNoticeType::kOuterNotice, "Join us!"});
    EXPECT_EQ(guild.getGuildInfo().innerNotice, "To arms!");
    EXPECT_EQ(guild.getGuildInfo().outNotice, "Join us!");
}

TEST_F(GuildTest, ApplicantsAreLeftOutOnceTheyAreAnswered) {
    size_t left = 99;
    on(g_signal_updateApplyChars, [&](const std::vector<RoleBrief>& applicants) { left = applicants.size(); });
    receive(GCGuildApplyPanelMessage{{{.charId = 1}, {.charId = 2}, {.charId = 3}}});
    receive(GCProcessGuildApplySuccMessage{2});
    EXPECT_TRUE(sent(CG_GUILD_DETAIL_PANEL{}));
    EXPECT_EQ(left, 2);
    guild.removeApplicantsById(2);
    EXPECT_EQ(left, 2);
    guild.clearApplyChars();
    EXPECT_EQ(left, 0);
}

TEST_F(GuildTest, WhoLeavesHisGuildHasNoneAnyMore) {
    for (const bool isDismissed : {true, false}) {
        receive(GCGuildDetailPanelMessage{{.id = 9, .level = 4}, kGuildPrivilege::kChairman});
        receive(GCGuildMemberPanelMessage{{member(1, 2)}});
        GameTest::open("TrialDialog");
        if (isDismissed)
            receive(GCDismissGuildSuccMessage{});
        else
            receive(GCQuitGuildSuccMessage{});
        EXPECT_FALSE(isOpen("TrialDialog")) << "the player is back at home";
        EXPECT_EQ(guild.getGuildInfo().level, 0);
        EXPECT_FALSE(guild.isGuildLeader());
        EXPECT_TRUE(members().empty());
    }
}

TEST_F(GuildTest, TheGuildWarHasARedDotOnlyWhileItIsOn) {
    setRole(RoleProperty::LEVEL, Profile_AllianceBattle::NEED_ROLE_LEVEL);
    receive(GCGuildRedPointInfoMessage{{1, 9}});
    receive(GCGuildWarSelfInfoMessage{{.character = {.charId = 42}, .attackTimes = 1}});
    EXPECT_TRUE(guild.isHaveApplyers());
    EXPECT_FALSE(guild.isCanGuildWarBattleRedWarn() || guild.isShowGuildWarQuestRedWarn());

    std::vector<int> switches(kSysFuncTypeSwitch::GUILD_WAR + 1, 1);
    receive(GCSystemFuncListMessage{switches});
    EXPECT_TRUE(guild.isCanGuildWarBattleRedWarn());
    EXPECT_TRUE(guild.isShowGuildWarQuestRedWarn());
    const auto isLit = [this](int phase) {
        receive(GCGuildWarActStatusMessage{.actStatus = phase, .guildStatus = Profile_AllianceBattle::kApplyed});
        return l_profile->allianceBattle->hasNews();
    };
    receive(GCGuildRedPointInfoMessage{});
    EXPECT_TRUE(isLit(Profile_AllianceBattle::kBattle)) << "an attack is left";
    EXPECT_FALSE(isLit(Profile_AllianceBattle::kReady)) << "it can't be used now";
    receive(GCGuildRedPointInfoMessage{{9}});
    EXPECT_TRUE(isLit(Profile_AllianceBattle::kReady)) << "a quest's reward waits";
    setRole(RoleProperty::LEVEL, Profile_AllianceBattle::NEED_ROLE_LEVEL - 1);
    EXPECT_FALSE(isLit(Profile_AllianceBattle::kReady)) << "he isn't let in to take it";
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kApply});
    EXPECT_TRUE(l_profile->allianceBattle->hasNews()) << "the guild can sign up";
    receive(GCGuildWarSelfInfoMessage{{.character = {.charId = 42}}});
    EXPECT_FALSE(guild.isCanGuildWarBattleRedWarn());
}

TEST_F(GuildTest, RedPacketsThatLastLongestGoFirst) {
    receive(GCRedPacketListMessage{{{.expireTimestamp = 100}, {.expireTimestamp = 300}, {.expireTimestamp = 200}}});
    const auto& packets = l_profile->allianceBonus->getRedPacketList();
    ASSERT_EQ(packets.size(), 3);
    EXPECT_EQ(packets[0].expireTimestamp, 300);
    EXPECT_EQ(packets[2].expireTimestamp, 100);
}
