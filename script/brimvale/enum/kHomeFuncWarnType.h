#pragma once

#include "base/Signal.h"

// Which entry a red dot hangs on. The numbers are the client's own; those below 10 are buildings of the guild's city.
enum class kHomeFuncWarnType {
    kAlliance = 10,
    kActivity,
    kDailyRaid,
    kGuanZhi,
    KShenJiang,
    kLimitedShop,
    kCwar,
    kTask,
    kStarHero,
    kSignIn,
    kGroupon,
    KKingCraft,
    kPet,
    kRecharge,
    kRecover,
    kConfer,
    kShuiPian,
    kMartialSkills,
    kNewSign,
    kBattle,  // of the modes to which no house leads yet
    kFriend,
    KFriend,  // a second dot of the same screen
    kFormation,
    KLegatus,
    KEmail,
    KGbBook,
    KAnimal,
    KTotem,
    kSoul,
    kpetWarn_cangbaoge,
    kASG,
    kWuqiku,
    kKingHall,
    kGuMuInvite,
    kSevenDay,
    KSecondWeek,
    KLottery,
    KFestiveActivity,
    kFirstCharge,
    KGetPass,
    kHeroBack,
    kFuguoqiangbing,
    KMana,   // on the friends' screen
    KApply,  // on the friends' screen

    // Those of single screens. The stores' signals say kBattle for most of them.
    kCampaign,
    kJingying,
    kFengyunji,
    kZhuanpan,
    kDiceBoard,
    kMarketPatrol,
    kBagua,
    kTQT,
    kInvasion,
    kDovran,
    kMatch,
    kBaguazhen,
    kBreach,
    kLuanshi,
    kTigerPass,
    kRebel,
    kTreasureHunt,
    kRecruit,
    kPresents,
    kGodWeapon,
    kFlameWheel,
    kNightWheel,
    kPaintedWheel,
    kPeerlessElite,
    kRareBooks,
};
inline constexpr Signal<kHomeFuncWarnType> g_signal_FuncWarnRefresh{90007};

using KFriendFuncWarnType = kHomeFuncWarnType;  // KMana and KApply

struct FuncWarning {
    kHomeFuncWarnType funcWarnType;
    bool isShow;
};
inline constexpr Signal<FuncWarning> g_signal_FuncWarning{90006};
inline constexpr Signal<> g_signale_InitTopBtns{90012};
inline constexpr Signal<> g_signal_refresh_homemainview_module{"refresh_homemainview_module"};
