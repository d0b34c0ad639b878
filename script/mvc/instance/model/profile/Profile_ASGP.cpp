/*
 * Holds the state of a team battle on top of the shared cross-team store and turns server messages
 * into signals for the screens. Messages about teams and rankings are filtered by teamType,
 * because other kinds of team use the same ones. The rest answers questions from that state or
 * from the configuration tables: which heroes the team has, which may still be placed, what honour
 * level a rank earns, and whether the red dot is lit.
 */
#include "profile/Profile_ASGP.h"

#include "Hero.tables.h"
#include "Teamfight.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "base/util/StringUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Settings.h"
#include "mvc/framework/NodeSearch.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"
#include "profile/ScreenHelpers.h"
#include "profile/ShopKind.h"

static const auto& honors = teamfight_CrossTeamHonorTemplateVO;

Profile_ASGP::Profile_ASGP() {
    lights(kHomeFuncWarnType::kBattle, [this] { return asgpWarn(); });
    on(GC_TEAM_INFO, [this](auto& info) {
        // A team of another type must not overwrite this one.
        if (info.teamType != teamType) return;
        setTeam(info.team);
        honor = info.team.honor;
        // A team with free places sets the flag; a full one leaves it as it was, so
        // setNewTeam(false) is what ends it. clearBattleTeam() depends on this flag.
        if (!isTeamFull()) newTeam = true;
        emit(g_signal_GET_CROSS_TEAM_INFO);
    });
    on(GC_UPDATE_POSITION_READY, [this](auto& change) {
        // The inherited hear() decides whether a signal is due; its result must not be ignored, or
        // screens would redraw for changes that don't concern them.
        if (hear(change)) emit(g_signal_GET_CROSS_TEAM_INFO);
    });
    on(GC_CROSS_TEAM_UPDATE_BONUS_ADD, [this](auto& change) {
        if (hear(change)) emit(g_signal_RESET_TEAM_BONUSE_ADD);
    });
    on(GC_TEAM_BATTLE_FORMATION_INFO, [this](auto& info) {
        // Stored before the signal, so that listeners find the new teams and time through the
        // getters. The schedule is taken out of the JSON in extraInfo and travels as the signal's
        // argument.
        formation = info;
        emit(g_signal_SHOW_TEAM_BATTLE, json2tableOrNull(info.extraInfo)["schedule"]);
    });
    on(GC_CROSS_TEAM_INVITATION, [this](auto& list) { hear(list); });
    on(GC_ADD_INVITATION, [this](auto& added) {
        if (hear(added)) emit(g_signal_FLASH_INVIT_MAIL_LIST);
    });
    on(GC_REMOVE_INVITATION, [this](auto& removed) {
        if (hear(removed)) emit(g_signal_FLASH_INVIT_MAIL_LIST);
    });
    on(GC_CROSS_TEAM_RANK_LIST, [this](auto& list) {
        if (list.teamType != teamType) return;
        rank = list;
        emit(g_signal_SET_CROSS_TEAM_UI);
    });
    on(GC_CROSS_TEAM_BATTLE_LOG, [this](auto& log) {
        logs = log.logs;
        emit(g_signal_SET_CROSS_TEAM_LOG);
    });
    on(GC_REMOVE_TEAMER, [this](auto& removed) {
        if (removed.teamType == teamType) close("ASGroupon_Group");
    });
}

bool Profile_ASGP::isAsgpOpen() {
    const auto& common = *l_profile->common;
    // Both the system switch and the player's own function must be open.
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::GET_CROSS_TEAM) && common.isGameFuncOpen(kGameFuncType::kCrossTeam);
}

// The team

void Profile_ASGP::leftCrossTeam() {
    leave();
    emit(g_signal_LEAVEL_CROSS_TEAM);
}

int Profile_ASGP::getPlayerHonorTemplateId(int member) const {
    // The lookup can yield null; callers then get 0 here and an empty list in getHeroListFromId().
    const auto* teamer = getPlayerInforFromId(member);
    return teamer ? teamer->titleHonorTemplateId : 0;
}

std::vector<CrossHeroInfo> Profile_ASGP::getHeroListFromId(int member) const {
    const auto* teamer = getPlayerInforFromId(member);
    return teamer ? teamer->heroInfos : std::vector<CrossHeroInfo>();
}

std::vector<Profile_ASGP::TeamHero> Profile_ASGP::getAllCrossHeroList() const {
    std::vector<TeamHero> heroes;
    for (const auto& teamer : teamers)
        for (const auto& hero : teamer.heroInfos) heroes.push_back({hero, teamer.name});
    // Sorts by quality, then by level, both descending: (5, 10), (4, 90), (5, 30) becomes (5, 30),
    // (5, 10), (4, 90). Equal heroes stay in the order of the team's members.
    std::ranges::stable_sort(heroes, std::greater(), [](auto& hero) { return std::pair(hero.quality, hero.level); });
    return heroes;
}

std::vector<Profile_ASGP::TeamHero> Profile_ASGP::getCrossHeroInFormat() const {
    auto heroes = getAllCrossHeroList();
    // Works on a copy, so the team's heroes are untouched, and the order from best to worst
    // survives. The uuid is compared, not the template, so a second hero of the same kind remains
    // available.
    std::erase_if(heroes, [this](auto& hero) { return contains(heroPosUUID, hero.uuid); });
    return heroes;
}

std::vector<int> Profile_ASGP::getOnlyOneHeroList() {
    std::vector<int> heroes;
    const auto& table = teamfight_CrossTeamFormationTemplateVO;
    // The order of the table's keys fixes the places that isOnlyOneHero() returns.
    for (const auto key : table.getKeyList()) heroes.push_back(table.getHeroTemplateId(key));
    return heroes;
}

int Profile_ASGP::isOnlyOneHero(int heroId) {
    const auto heroes = getOnlyOneHeroList();
    const auto found = std::ranges::find(heroes, heroId);
    // Counted from 1 so that 0 can mean absence: in a list 101, 205, 309 the hero 205 gives 2.
    return found == heroes.end() ? 0 : static_cast<int>(found - heroes.begin()) + 1;
}

bool Profile_ASGP::isHeroFitFormatPos(const std::string& types, int heroId) {
    // Whole entries are compared after the split. A plain text search would wrongly find type 1 in
    // "11,3".
    return contains(StringUtil::split(types, ','), std::to_string(hero_HeroTemplateVO.getHeroType(heroId)));
}

void Profile_ASGP::clearBattleTeam() {
    // The formation of a team that isn't new is kept; reClearBattleTeam() drops it regardless.
    if (newTeam) reClearBattleTeam();
}

// Ranking and rules

int Profile_ASGP::getIndexByRank(int rank, int honor) {
    // A rank of -1 means unranked. It needs its own exit, since it would pass the comparison with
    // getMinRank below.
    if (rank == -1) return 0;
    const int levels = static_cast<int>(honors.getKeyList().size());
    // The first level that fits wins, so the table must run from the strictest level down, with
    // keys 1 to the number of levels. If level 1 asks for rank 10 and honour 2000, and level 2 for
    // rank 50 and 1500, then rank 8 with honour 1600 fails level 1 and gets 2; with honour 1000 it
    // fails both and gets 3.
    for (int level = 1; level <= levels; ++level)
        if (rank <= honors.getMinRank(level) && honors.getMinHonor(level) <= honor) return level;
    return levels + 1;
}

std::vector<int64_t> Profile_ASGP::getRankBonuseList() { return teamfight_CrossTeamRankBonusTemplateVO.getKeyList(); }
std::vector<int64_t> Profile_ASGP::getRankHonorList() { return honors.getKeyList(); }
std::vector<std::string> Profile_ASGP::getHelpText() { return l_lang->getTexts("Profile_ASGP", 0, 7); }
int Profile_ASGP::getItemCanBuyNum(int shopType, int goodsId) { return ShopKind::get(shopType).goods.getBuyCount(goodsId); }

void Profile_ASGP::saveAutoReally(int choice) { settings().setInteger("vu_auto_really", choice); }
int Profile_ASGP::loadAutoReally() { return static_cast<int>(settings().integer("vu_auto_really")); }

// Red dots

bool Profile_ASGP::bonuseWarn() { return l_profile->role->getCrossBonuseCount() > 0; }
// The open check comes first, so nothing lights while the battle is closed, even with bonuses or
// invitations waiting.
bool Profile_ASGP::asgpWarn() const { return isAsgpOpen() && (bonuseWarn() || mailWarn() || l_profile->commonshop->crossShopWarn()); }

// For screens

void Profile_ASGP::addPrower(ui::Node* node, int64_t power) { ScreenHelpers::addPrower(node, power); }

std::vector<ui::Node*> Profile_ASGP::getHeroHead(ui::Node* node) {
    std::vector<ui::Node*> heads;
    // The result has four entries in the order of these names, so callers can rely on the index.
    for (const char* name : {"ProjectNode_1", "ProjectNode_1_Copy", "ProjectNode_1_Copy_0", "ProjectNode_1_Copy_1"})
        heads.push_back(seekNodeByName(node, name));
    return heads;
}
