#include "brimvale/homemain/model/HomeFeatures.h"

#include <algorithm>

#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_LimitedShop.h"
#include "profile/Profile_NewSign.h"
#include "profile/Profile_TreasurePiece.h"

using Func = kGameFuncType;
using Switch = kSysFuncTypeSwitch;
using Warn = kHomeFuncWarnType;

static bool hasOffers() { return Profile_LimitedShop::checkGoodsRefreshWarn() || Profile_LimitedShop::checkAllFuliWarn(); }
static bool canSignIn() { return l_profile->newsign->newSignWarn() || l_profile->newsign->newSignBoxWarn(); }
static bool canMakeTreasure() { return l_profile->treasurePiece->isShowRedWarn(); }
static bool hasContestNews() { return l_profile->asg->canShowScoreWarn() || l_profile->asg->canShowChampionWarn(); }
static bool hasWarReward() { return l_profile->dailyTask->isCWarShowWar(); }

// A place is free, and a hero too.
static bool canFieldHero() {
    const auto& formation = *l_profile->formation;
    const auto isFree = [](const BattleColumn& column) { return !column.heroUuid && !Profile_Formation::getOpenLevel(column.index); };
    return !formation.getHeroListOff().empty() && std::ranges::any_of(formation.getColumnList(), isFree);
}

static bool hasQuestReward() {
    const auto& tasks = *l_profile->dailyTask;
    for (const auto* quests : {&tasks.getDailyList(), &tasks.getAchievementsList(), &tasks.getBonuses()})
        if (findBy(*quests, &QuestState::status, Profile_DailyTask::reached)) return true;
    return false;
}

static const HomeFeature features[] = {
    {.module = "ActMain", .warn = Warn::kActivity},
    {.module = "LTB_Main", .warn = Warn::kLimitedShop, .hasNews = hasOffers},
    {.module = "NS_main", .func = Func::kSignIn, .warn = Warn::kNewSign, .hasNews = canSignIn},
    {.module = "HolidayMain", .sysFunc = Switch::FESTIVAL_ACTIVITY, .warn = Warn::KFestiveActivity},
    {.module = "Fyj_main", .func = Func::kChronicle, .sysFunc = Switch::FENGYUNJI},
    {.module = "ZhuanpanMain", .func = Func::kFair, .warn = Warn::kFuguoqiangbing},
    {.module = "BaguaMain", .func = Func::kFair},

    {.module = "GL_MainView", .func = Func::kBattleBtn, .warn = Warn::kBattle, .hasNews = canMakeTreasure},
    {.module = "CwarMainView", .func = Func::kWorldWar, .sysFunc = Switch::WORLD_WAR, .warn = Warn::kCwar, .hasNews = hasWarReward},
    {.module = "ArenaMain", .func = Func::kArena},
    {.module = "PeerlessMainScene", .func = Func::kKingDom},
    {.module = "EL_MainView", .func = Func::EliteRaid},
    {.module = "Famous_MainView", .func = Func::kFamousHeroRaid, .warn = Warn::kStarHero},
    {.module = "ASGame_Main", .func = Func::kCountryContest, .sysFunc = Switch::ASG, .warn = Warn::kASG, .hasNews = hasContestNews},
    {.module = "Kh_main", .func = Func::kKingRank, .warn = Warn::kKingHall},
    {.module = "Totem_main", .func = Func::kTotem, .warn = Warn::KTotem},
    {.module = "OrcInvasionMainView", .func = Func::kInvasion, .sysFunc = Switch::Invasion},
    {.module = "BiographyMain", .func = Func::kDovRanDel, .sysFunc = Switch::DOVRAN},
    {.module = "SixDoorMainView", .func = Func::kCangBaoGe, .sysFunc = Switch::kCangBaoGe, .warn = Warn::kpetWarn_cangbaoge},
    {.module = "Mat_main", .func = Func::kLeiTai, .sysFunc = Switch::LEITAI},
    {.module = "FivePropertiesMainView", .func = Func::kBaGuaZhen, .sysFunc = Switch::BaGuaZhen},
    {.module = "BreachMain", .func = Func::kBreach, .sysFunc = Switch::BREACH},
    {.module = "GSWSMain", .func = Func::kGSWS, .sysFunc = Switch::GSWS},
    {.module = "PlainsmantainView", .func = Func::kLuanShiYingJie, .sysFunc = Switch::LUAN_SHI},
    {.module = "MausoleumMainView", .func = Func::kGuMu, .sysFunc = Switch::GuMuTanMi, .warn = Warn::kGuMuInvite},

    {.module = "FormationMain", .warn = Warn::kFormation, .hasNews = canFieldHero},
    {.module = "QuestMainView", .warn = Warn::kTask, .hasNews = hasQuestReward},
    {.module = "RecruitMainView", .func = Func::kRecruitBtn},
    {.module = "GeneralShopMain", .func = Func::kShop},
    {.module = "AllianceMainView", .func = Func::kGuild, .warn = Warn::kAlliance},
    {.module = "MailsMain", .warn = Warn::KEmail},
};

const HomeFeature& homeFeature(std::string_view module) {
    static const HomeFeature plain;
    const auto* found = std::ranges::find(features, module, &HomeFeature::module);
    return found == std::end(features) ? plain : *found;
}
