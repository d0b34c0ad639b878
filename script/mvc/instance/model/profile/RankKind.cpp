#include "profile/RankKind.h"

#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/arena.h"
#include "network/blacksmith.h"
#include "network/countryContest.h"
#include "network/foodWar.h"
#include "network/guild.h"
#include "network/guildWar.h"
#include "network/kingcraft.h"
#include "network/rankHall.h"
#include "network/rebel.h"

using Page = RankKind::Page;
using Switch = kSysFuncTypeSwitch;

static Page local(const char* title, int type) { return {title, {CG_LOCAL_GENERAL_RANK_LIST{type}}, GC_LOCAL_GENERAL_RANK_LIST, type}; }
static Page cross(const char* title, int type) { return {title, {CG_CROSS_GENERAL_RANK_LIST{type}}, GC_CROSS_GENERAL_RANK_LIST, type}; }
static Page groups(const char* title, int type) { return {title, {CG_CROSS_GROUP_RANK_LIST{type}}, GC_CROSS_GROUP_RANK_LIST, type}; }
static Page stars(const char* title, int type) { return {title, {CG_REQUEST_GUESS_STAR_RANK{type}}, GC_GUESS_STAR_RANK, type}; }
static Page teams(const char* title, int type) {
    return {title, {CG_REQUEST_GUESS_CROSS_TEAM_RANK{type}}, GC_GUESS_CROSS_TEAM_RANK_LIST, type};
}
static Page players(const char* title, int type) { return {title, {CG_PLAYER_RANK{type}}, GC_PLAYER_RANK, type}; }
static Page smiths(const char* title, int type) { return {title, {CG_BLACKSMITH_RANK{type}}, GC_BLACKSMITH_RANK, type}; }
static Page kings(const char* title, int season) { return {title, {CG_KINGCRAFT_RANK_LIST{season}}, GC_KINGCRAFT_RANK_LIST}; }

// The answer names another type than the request.
static Page guilds(const char* title, int type) { return {title, {CG_CROSS_GROUP_GUILD_RANK_LIST{type}}, GC_CROSS_GUILD_RANK_LIST}; }

const RankKind* RankKind::find(int number) {
    static const std::vector<RankKind> kinds = {
        // 1: smithies
        {{smiths("Profile_KingHall0", 1), smiths("Profile_KingHall1", 2)}, {"MoneyLogic42"}, Switch::TARN_GM_OPEN},
        // 2: the expedition
        {{groups("Profile_KingHall2", 3)}, {"GrouponItemCellLogic1"}},
        // 3: the breach
        {{teams("Profile_KingHall2", 1)}, {"Profile_KingHall16"}},
        // 4
        {{local("Profile_KingHall0", 6), cross("Profile_KingHall1", 6)}, {"Profile_KingHall17"}},
        // 5: king craft
        {{kings("Profile_KingHall0", 1), kings("Profile_KingHall1", 2)}, {"Profile_KingHall18"}, Switch::KING_CRAFT},
        // 6: the tower
        {{local("Profile_KingHall0", 4), cross("Profile_KingHall1", 5)}, {"BabelItemPanelLogic1"}, Switch::BABEL},
        // 7: the contested map
        {{local("Profile_KingHall3", 5), groups("Profile_KingHall4", 4), guilds("Profile_KingHall5", 2)},
         {"WorldRankViewcell02Logic0", "AllianceCaveRankLogic1"},
         Switch::ZHULU},
        // 8: god weapons
        {{local("Profile_KingHall0", 2), cross("Profile_KingHall1", 4)}, {"Profile_KingHall19"}},
        // 9: the championship
        {{{"Profile_KingHall2", {CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST{}}, GC_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST}},
         {"GrouponItemCellLogic1"},
         Switch::ASG},
        // 10: the guild cave
        {{groups("Profile_KingHall6", 2), guilds("Profile_KingHall5", 1)},
         {"AllianceCaveRankLogic4", "Profile_KingHall20"},
         Switch::ALLIANCE_CAVE},
        // 11: the food war
        {{local("AllianceCaveRankLogic3", 3),
          groups("Profile_KingHall7", 1),
          {"AllianceCaveRankLogic0", {CG_FOOD_WAR_GUILD_RANK_LIST{}}, GC_FOOD_WAR_GUILD_RANK_LIST}},
         {"Profile_KingHall21", "Profile_KingHall22"},
         Switch::ALLIANCE_GRANARY},
        // 12: the team battle
        {{teams("Profile_KingHall2", 0)}, {"Profile_KingHall23"}},
        // 13
        {{local("Profile_KingHall0", 1), cross("Profile_KingHall1", 1)}, {"Profile_KingHall24"}},
        // 14
        {{stars("Profile_KingHall2", 2)}, {"Profile_KingHall17"}},
        // 15: guild cities
        {{groups("Profile_KingHall8", 5)}, {"Profile_KingHall25"}},
        // 16: camps
        {{cross("Profile_KingHall9", 3)}, {"Profile_KingHall26"}},
        // 17: guilds by level
        {{{"Profile_KingHall10", {CG_REQ_GUILD_LEVEL_RANK{}}, GC_RESP_GUILD_LEVEL_RANK}}, {"Profile_KingHall27"}},
        // 18: guilds by raid
        {{{"Profile_KingHall11", {CG_REQ_GUILD_RAID_RANK{}}, GC_RESP_GUILD_RAID_RANK}}, {"Profile_KingHall28"}},
        // 19: the guild war
        {{{"Profile_KingHall6", {CG_GUILD_WAR_MEMBER_RANK{}}, GC_GUILD_WAR_MEMBER_RANK},
          {"Profile_KingHall5", {CG_GUILD_WAR_GUILD_RANK{}}, GC_GUILD_WAR_GUILD_RANK}},
         {"Profile_KingHall29", "Profile_KingHall30"}},
        // 20: rebel hunters
        {{{"Profile_KingHall12", {CG_REBEL_ACCUMULATIVE_DAMAGE_RANKING{}}, GC_REBEL_ACCUMULATIVE_DAMAGE_RANKING},
          {"Profile_KingHall13", {CG_REBEL_MAX_DAMAGE_RANKING{}}, GC_REBEL_MAX_DAMAGE_RANKING}},
         {"CommonUtil24"}},
        // 21
        {{stars("Profile_KingHall2", 3)}, {"Profile_KingHall17"}},
        // 22: the arena
        {{{"Profile_KingHall2", {CG_ARENA_INFO{}, CG_TOP_RANK_LIST{}}, GC_TOP_RANK_LIST}}, {"Profile_KingHall31"}},
        // 23: players by level
        {{players("Profile_KingHall14", 1)}, {"Profile_CommonShop3"}},
        // 24: players by power
        {{players("Profile_KingHall15", 2)}, {"ASG_JiFenEnemyLogic0"}},
        // 25
        {{stars("Profile_KingHall2", 1)}, {"Profile_KingHall17"}},
    };
    return number >= 1 && number <= std::ssize(kinds) ? &kinds[number - 1] : nullptr;
}

const Page* RankKind::getPage(int number) const { return number >= 1 && number <= std::ssize(pages) ? &pages[number - 1] : nullptr; }
