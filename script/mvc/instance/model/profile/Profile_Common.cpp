#include "profile/Profile_Common.h"

#include <optional>
#include <ranges>

#include "Hero.tables.h"
#include "Item.tables.h"
#include "Robtreasure.tables.h"
#include "Shop.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/widget/ScreenLog.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/command/Command.h"
#include "network/fiveElements.h"
#include "network/guild.h"
#include "network/quest.h"
#include "network/system.h"
#include "profile/HeroDots.h"
#include "profile/Profile.h"
#include "profile/Profile_Confer.h"
#include "profile/Profile_GuildGranary.h"
#include "profile/Profile_Holyanimal.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_King.h"
#include "profile/Profile_Martial.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Totem.h"
#include "profile/Profile_Weapon.h"

using enum kHomeFuncWarnType;
using Func = kGameFuncType;
using Switch = kSysFuncTypeSwitch;
using Notice = kGameRedNotic;

// Big enough for the home screen to tell the player when they open.
static constexpr int bigFuncs[] = {Func::kShop,      Func::kRecycle, Func::kCensorate, Func::kRecruitBtn, Func::kGuild, Func::kWorldWar,
                                   Func::kBattleBtn, Func::kBeast,   Func::kCamp,      Func::kWorld,      Func::kTotem};

Profile_Common::Profile_Common() {
    on(GC_SYS_CONST, [this](auto& constants) {
        intConstants = constants.intConstants;
        strConstants = constants.strConstants;
    });

    on(GC_GAME_FUNC_LIST, [this](auto& list) { gameFuncs = list.funcs; });
    on(GC_OPEN_FUNC_LIST, [this](auto& list) {
        openFuncs = {list.functions.begin(), list.functions.end()};
        emit(g_signal_OPEN_FUNC_ARRIVE);
        for (const int funcId : list.functions) startFunc(funcId);
    });
    on(GC_OPEN_NEW_FUNC_LIST, [this](auto& list) {
        for (const int funcId : list.functions) {
            openFuncs.insert(funcId);
            startFunc(funcId);
            if (std::ranges::count(bigFuncs, funcId)) newOpenFuncId = funcId;
        }
        if (newOpenFuncId == Func::kBeast && !checkSysFuncIsOpen(Switch::HOLY_ANIMAL)) newOpenFuncId = 0;
    });
    on(GC_GAME_FUNC_CHANGE, [this](auto& change) { openFuncs.erase(change.id); });

    on(GC_SYSTEM_FUNC_LIST, [this](auto& list) {
        openSwitches.clear();
        for (size_t i = 0; i < list.funcs.size(); ++i)
            if (list.funcs[i] == 1) openSwitches.insert(i);
        l_profile->holyanimal->askAnimalMaster();
        l_profile->holyanimal->askAnimalRecruitInfo();
        l_profile->holyanimal->askHolyAnimalShopData();
        l_profile->holyanimal->openBeastHandBook();
        if (checkSysFuncIsOpen(Switch::Confer)) l_profile->confer->sendConferCityBagData();
        if (checkSysFuncIsOpen(Switch::Martial)) l_profile->martial->sendMartialMsg();
    });
    on(GC_SYSTEM_FUNC_CHANGE, [this](auto& change) {
        if (change.funcOpen == 1)
            openSwitches.insert(change.funcIndex);
        else
            openSwitches.erase(change.funcIndex);
        if (change.funcIndex == Switch::LUXURY_DINNER) refreshWarn(kActivity);
        if (change.funcIndex == Switch::Confer) l_profile->confer->sendConferCityBagData();
        if (change.funcIndex == Switch::Martial) l_profile->martial->sendMartialMsg();
        emit(g_signale_GCSysFuncChange, SysFuncChange{change.funcIndex, change.funcOpen == 1});
    });

    on(GC_GUILD_RED_POINT_INFO, [this](auto& info) {
        guildRedPoints = {info.points.begin(), info.points.end()};
        refreshWarn(kAlliance);
    });
    on(GC_UPDATE_GUILD_RED_POINT, [this](auto& update) {
        if (update.hasPoint)
            guildRedPoints.insert(update.pointIndex);
        else
            guildRedPoints.erase(update.pointIndex);
        refreshWarn(kAlliance);
    });

    on(GC_QUEST_UPDATE, [this] {
        IS_SHOW_FIGHT_WARN = true;
        refreshWarn(kTask);
    });
    on(GC_GAME_NOTIFICATION, [this](auto& notification) { hear(notification); });
}

const std::deque<std::string>& Profile_Common::getDebugContent() { return screenLogLines(); }

void Profile_Common::clear() {
    Store::clear();
    screenLogLines().clear();
}

void Profile_Common::startFunc(int funcId) {
    switch (funcId) {
        case Func::kCensorate: return refreshWarn(kGuanZhi);
        case Func::kGuild: return refreshWarn(kAlliance);
        case Func::kDailyRaid: return refreshWarn(kDailyRaid);
        case Func::kFamousHeroRaid: return refreshWarn(kStarHero);
        case Func::kSignIn: return refreshWarn(kSignIn);
        case Func::kTotem: return l_profile->totem->asgOpenTotemPanel();
        case Func::kInvasion: return l_profile->invasion->requestMsgForAtkTimes();
        case Func::kBaGuaZhen: send(CG_WXBG_STATUS{}); send(CG_WXBG_OPEN{});
    }
}

// The red dots that a notice is about.
static std::optional<kHomeFuncWarnType> dotOf(int notice) {
    switch (notice) {
        case Notice::WORLD_RED_POINT: return kCwar;
        case Notice::LIMIT_BUY_SHOP_ITEM_REFRESH:
        case Notice::LIMIT_BUY_BONUS: return kLimitedShop;
        case Notice::LUXURY_DINNER: return kActivity;
        case Notice::GROUP_BUY: return kGroupon;
        case Notice::GOD_HERO_BOOK_LIGHT:
        case Notice::GOD_HERO_BOOK_ACHIEVEMENT:
        case Notice::GOD_HERO_LEGEND_INLAY_LIGHT:
        case Notice::GOD_HERO_LEGEND_ACHIEVEMENT: return KShenJiang;
        case Notice::KING_CRAFT_RECORD: return KKingCraft;
        case Notice::GUILD_GRANARY: return kAlliance;
    }
    const bool isPet = notice >= Notice::ASSISTANT_PET_CAN_UP && notice <= Notice::LAST_PET;
    return isPet ? std::optional(kPet) : std::nullopt;
}

void Profile_Common::hear(const GCGameNotificationMessage& notification) {
    std::set<kHomeFuncWarnType> dots;
    for (const int notice : notification.notifID) {
        tGCGameRedList[notice] = {notification.show, notification.extraInfo};
        if (const auto dot = dotOf(notice)) dots.insert(*dot);
        if (notice == Notice::KING_CRAFT_RECORD) l_profile->king->setRecordWarn(true);
        if (notice == Notice::GUILD_GRANARY) l_profile->guildGranary->setBeAttackRecord(true);
        if (notice == Notice::CHARACTER_DAILY_ACHIEVEMENT_RED) showWeaponReward();
    }
    for (const auto dot : dots) refreshWarn(dot);
    if (dots.contains(kPet)) emit(g_signal_Hero_check_newinfo);
}

void Profile_Common::showWeaponReward() {
    for (const auto& [key, state] : getGameNotificationExtraInfo(Notice::CHARACTER_DAILY_ACHIEVEMENT_RED).pairs()) {
        if (state.toInt() != 1) continue;
        l_profile->weapon->weapon_jiangli_dot = true;
        emit(g_signal_shenwu_jiangli_dot);
    }
}

bool Profile_Common::isGameFuncOpen(int funcId) const {
    const GameFunc* func = getGameFuncInfo(funcId);
    if (!func && funcId > Func::own) return !gameFuncs.empty();  // the server doesn't know it
    if (!func || func->conditions.empty()) return false;
    for (const auto& condition : func->conditions | std::views::take(2)) {
        if (condition.param == kGameFuncOpenCondition::kDefaultColse) return false;
        if (condition.param == kGameFuncOpenCondition::kDefaultOpen) return true;
    }
    return openFuncs.contains(funcId);
}

bool Profile_Common::isGameFuncPreviewOpen(int funcId) const {
    if (isGameFuncOpen(funcId)) return true;
    const GameFunc* func = getGameFuncInfo(funcId);
    if (!func || func->conditions.size() < 3) return false;
    const auto& [type, param, extraInfo] = func->conditions[2];
    return (type == 1 && l_profile->role->getLevel() >= param) || (type == 2 && l_profile->role->getVip() >= param);
}

Value Profile_Common::getGameNotificationExtraInfo(int notifId) const {
    return json2tableOrNull(valueOf(tGCGameRedList, notifId).extraInfo)[notifId];
}

bool Profile_Common::isShowNewFuncAni() const {
    if (newOpenFuncId == Func::kBeast) return checkSysFuncIsOpen(Switch::HOLY_ANIMAL) && isGameFuncOpen(Func::kBeast);
    return newOpenFuncId != 0 && newOpenFuncId != Func::kWorld;
}

bool Profile_Common::isFormationChangeHero() {
    return l_command->getModuleByName("FormationMain") && l_command->getModuleByName("GeneralList2");
}

void Profile_Common::listViewMoveByData(ui::ScrollView* list, int count, int index) {
    ScreenHelpers::listViewMoveByData(list, count, index > count - 3 ? count + 2 : index);
}

const GameTable& Profile_Common::getItemProfileName(int bonusType) {
    switch (bonusType) {
        case TagEnum::HERO: return hero_HeroTemplateVO;
        case TagEnum::TREASURE_PIECE: return robtreasure_TreasurePieceTemplateVO;
        case 10: return hero_TransformTemplateVO;  // another form for a hero
        default: return item_ItemTemplateVO;
    }
}

int Profile_Common::getGoodsQualityById(int goodsId) {
    return item_ItemTemplateVO.getQuality(shop_WorldWarShopItemTemplateVO.getShopItemBonusId0(goodsId));
}
