#include "profile/Profile_KingHall.h"

#include "ASGroupon_Rank.ui.h"
#include "KingHall.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "engine/scene/Node.h"
#include "network/arena.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_GuildGranary.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_World.h"
#include "profile/RankKind.h"

Profile_KingHall::Profile_KingHall() {
    lights(kHomeFuncWarnType::kKingHall, [this] { return setHomeWarn(); });
    hearPlayerRankings();
    hearGuildRankings();
    on(GC_ARENA_INFO, [this](auto& info) { arenaRank = info.selfRankInfo.rank; });
    on(GC_RANK_GUESS_STATUS, [this](auto& change) { guessStatus = change.status; });
    on(GC_CROSS_RANK_TOP_3_PLAYERS, [this](auto& top) {
        topPlayers = top.generalRankPlayerInfo;
        emit(g_signal_GET_TOP_PLAYER);
    });
    on(GC_GUESS_RANK, [this] { askOpenPanel(); });  // which tells the place
    on(GC_OPEN_RANK_GUESS_PANEL, [this](auto& panel) {
        guess = panel;
        guessEnd = Profile_Role::getClientTimeStamp() + panel.leftTime;
        refreshWarn(kHomeFuncWarnType::kKingHall);
        emit(g_signal_GET_KINFHSLL_PANEL_INFO);
    });
}

// Which ranking

bool Profile_KingHall::checkCanVisible(int kind) { return kingHall_GuessRankTemplateVO.getOpenLevel(kind) <= l_profile->role->getLevel(); }

void Profile_KingHall::setFuncId(int newKind) {
    kind = newKind;
    askedPage = 1;  // its screen asks for the first one by itself
}

int Profile_KingHall::getPageNum() const {
    const auto* ranking = RankKind::find(kind);
    return ranking ? static_cast<int>(ranking->pages.size()) : 0;
}

std::vector<std::string> Profile_KingHall::getRankTile() const {
    std::vector<std::string> titles;
    if (const auto* ranking = RankKind::find(kind))
        for (const auto& page : ranking->pages) titles.push_back(l_lang->getText(page.title));
    return titles;
}

std::vector<std::string> Profile_KingHall::getrankPlayeTile() const {
    std::vector<std::string> titles;
    if (const auto* ranking = RankKind::find(kind))
        for (const auto& value : ranking->values) titles.push_back(l_lang->getText(value));
    return titles;
}

void Profile_KingHall::ask(int page) {
    const auto* ranking = RankKind::find(kind);
    const auto* asked = ranking ? ranking->getPage(page) : nullptr;
    if (!asked) return;
    askedPage = page;
    guildRank = asked->answer == GC_CROSS_GUILD_RANK_LIST;
    for (const auto& request : asked->requests) send(request);
}

// Why the player can't see the first page now: a text key, empty if he isn't told. Null: he can.
static constexpr auto notOpen = "GeneralMainViewLogic3";

static const char* getRefusalOfGuildWar() {
    using War = Profile_AllianceBattle;
    const auto& war = *l_profile->allianceBattle;
    if (war.getAlliaceBattleState() == War::kClosed) return "CommonUtil53";
    if (!Profile_Alliance::isPalyerJoinAlliance()) return notOpen;
    if (war.getAlliaceBattleState() != War::kBattle || war.guildWarStatusInfo.guildStatus != War::kApplyed) return "";
    for (const auto& member : l_profile->alliance->getGuildMemberList()) {
        const bool isSelf = !member.characters.empty() && member.characters[0].charId == l_profile->role->getRoleUUID();
        if (isSelf && CommonUtil::getDaysDistance(member.joinTimeSecond) > 0) return nullptr;
    }
    return "Profile_KingHall32";
}

static const char* getRefusal(int kind, const RankKind& ranking) {
    enum { contestedMap = 7, championship = 9, foodWar = 11, guildWar = 19 };
    if (ranking.needed && !l_profile->common->checkSysFuncIsOpen(*ranking.needed)) return notOpen;
    const auto isUnderWayOrOver = [](int status) { return status == 1 || status == 2; };
    const auto& contest = *l_profile->asg;
    switch (kind) {
        case contestedMap: return isUnderWayOrOver(l_profile->world->getWorldGetWorldStatue()) ? nullptr : "WarElementLogic12";
        case championship:
            return contest.getActInfo().haveChampionship && contest.getPhase() == Profile_ASG::CHAMPIONSHIP ? nullptr : notOpen;
        case foodWar: return isUnderWayOrOver(l_profile->guildGranary->getFoodWarStatus()) ? nullptr : notOpen;
        case guildWar: return getRefusalOfGuildWar();
    }
    return nullptr;
}

void Profile_KingHall::sendPage1Meg() {
    const auto* ranking = RankKind::find(kind);
    if (!ranking) return;
    const char* refusal = getRefusal(kind, *ranking);
    if (!refusal) return ask(1);
    if (*refusal) alert(refusal);
}

// The guess

GCOpenRankGuessPanelMessage Profile_KingHall::getKingPanelInfo() const {
    auto panel = guess.value_or(GCOpenRankGuessPanelMessage());
    panel.leftTime = static_cast<int>(std::max<int64_t>(0, guessEnd - Profile_Role::getClientTimeStamp()));
    return panel;
}

void Profile_KingHall::askGuess(int place) {
    send(CG_GUESS_RANK{place});
    emit(g_signal_GET_TIME_GUESS);
}

void Profile_KingHall::receiveReward() {
    send(CG_RECEIVE_WIN_RANK_GUESS{});
    emit(g_signal_GET_GUESS_BONUS);
}

int Profile_KingHall::judgeShowPanel() {
    const auto& common = *l_profile->common;
    return common.isGameFuncOpen(kGameFuncType::kKingGuess) && common.isGameFuncOpen(kGameFuncType::kKingRank) ? guessing : ranks;
}

bool Profile_KingHall::setHomeWarn() const { return hasReward() || canGuess(); }

// What can be guessed, by the server's numbers
enum Contest { breach = 1, camps = 3, teamBattle = 7 };
static const struct {
    const char *name, *ranking;
} contests[] = {{},
                {"WarElementLogic7", "BreachRank"},
                {"WarElementLogic13", "AssaultRank"},
                {"Profile_KingHall33", "AllianceCampRank"},
                {"WarElementLogic8", "KingRankView"},
                {"WarElementLogic11", "BabelRankView"},
                {"HolyanimalsMasterLevelUp1Logic1", "HolyanimalsRankView"},
                {"WarElementLogic6", ASGroupon_Rank::module},
                {"AdvancedImageMainLogic2", "AdvancedImageRankView"}};

int Profile_KingHall::getContest() const { return guess && guess->rankGuessType < std::ssize(contests) ? guess->rankGuessType : 0; }

std::string Profile_KingHall::getActivityName() const {
    const int contest = getContest();
    return contest == 0 ? "" : l_lang->getText(contests[contest].name);
}

void Profile_KingHall::getOpenRank(ui::Node* node) {
    const int contest = getContest();
    switch (contest) {
        case 0: return;
        case breach: l_profile->breach->openBreachRank(); return node->after(0.3f, [] { open(contests[breach].ranking); });
        case camps: l_profile->allianceCity->asgGuildCampInfor(l_profile->role->getGuildCampPosition()); break;
        case teamBattle: return open(ASGroupon_Rank{1});
    }
    open(contests[contest].ranking);
}

std::string Profile_KingHall::getShowDay() {
    constexpr int64_t serverZone = 8 * 3600, day = 86400;
    const int64_t daysSinceAMonday = (Profile_Role::getClientTimeStamp() + serverZone) / day + 3;  // 1970 began on a Thursday
    static const char* const guesses[] = {"周一--周二", "周一--周二", "周三--周四", "周三--周四", "周五--周日", "周五--周日", "周五--周日"};
    return l_lang->getText(guesses[(daysSinceAMonday % 7 + 7) % 7]);  // a server's clock may say anything
}
