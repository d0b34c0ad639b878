#include "brimvale/homemain/model/HomeFeatures.h"

#include <algorithm>

#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"

using Func = kGameFuncType;
using Switch = kSysFuncTypeSwitch;
using Warn = kHomeFuncWarnType;

static const HomeFeature features[] = {
    {.module = "ActMain", .warn = Warn::kActivity},
    {.module = "LTB_Main", .warn = Warn::kLimitedShop},
    {.module = "NS_main", .func = Func::kSignIn, .warn = Warn::kNewSign},
    {.module = "HolidayMain", .sysFunc = Switch::FESTIVAL_ACTIVITY, .warn = Warn::KFestiveActivity},
    {.module = "Fyj_main", .func = Func::kChronicle, .sysFunc = Switch::FENGYUNJI, .warn = Warn::kFengyunji},
    {.module = "ZhuanpanMain", .func = Func::kFair, .warn = Warn::kZhuanpan},
    {.module = "BaguaMain", .func = Func::kFair, .warn = Warn::kBagua},

    {.module = "GL_MainView", .func = Func::kBattleBtn, .warn = Warn::kBattle},
    {.module = "CwarMainView", .func = Func::kWorldWar, .sysFunc = Switch::WORLD_WAR, .warn = Warn::kCwar},
    {.module = "ArenaMain", .func = Func::kArena, .warn = Warn::kArena},
    {.module = "PeerlessMainScene", .func = Func::kKingDom, .warn = Warn::kPeerless},
    {.module = "EL_MainView", .func = Func::EliteRaid, .warn = Warn::kJingying},
    {.module = "Famous_MainView", .func = Func::kFamousHeroRaid, .warn = Warn::kStarHero},
    {.module = "ASGame_Main", .func = Func::kCountryContest, .sysFunc = Switch::ASG, .warn = Warn::kASG},
    {.module = "Kh_main", .func = Func::kKingRank, .warn = Warn::kKingHall},
    {.module = "Totem_main", .func = Func::kTotem, .warn = Warn::KTotem},
    {.module = "OrcInvasionMainView", .func = Func::kInvasion, .sysFunc = Switch::Invasion, .warn = Warn::kInvasion},
    {.module = "BiographyMain", .func = Func::kDovRanDel, .sysFunc = Switch::DOVRAN, .warn = Warn::kDovran},
    {.module = "SixDoorMainView", .func = Func::kCangBaoGe, .sysFunc = Switch::kCangBaoGe, .warn = Warn::kpetWarn_cangbaoge},
    {.module = "Mat_main", .func = Func::kLeiTai, .sysFunc = Switch::LEITAI, .warn = Warn::kMatch},
    {.module = "FivePropertiesMainView", .func = Func::kBaGuaZhen, .sysFunc = Switch::BaGuaZhen, .warn = Warn::kBaguazhen},
    {.module = "BreachMain", .func = Func::kBreach, .sysFunc = Switch::BREACH, .warn = Warn::kBreach},
    {.module = "GSWSMain", .func = Func::kGSWS, .sysFunc = Switch::GSWS},
    {.module = "TQT_main", .warn = Warn::kTQT},
    {.module = "PlainsmantainView", .func = Func::kLuanShiYingJie, .sysFunc = Switch::LUAN_SHI, .warn = Warn::kLuanshi},
    {.module = "MausoleumMainView", .func = Func::kGuMu, .sysFunc = Switch::GuMuTanMi, .warn = Warn::kGuMuInvite},

    {.module = "FormationMain", .warn = Warn::kFormation},
    {.module = "QuestMainView", .warn = Warn::kTask},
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
