#include "profile/Profile_Role.h"

#include <algorithm>
#include <bitset>
#include <limits>
#include <utility>

#include "GlobalBonus.ui.h"
#include "Globalyesorno.ui.h"
#include "Vip.tables.h"
#include "base/HostConfig.h"
#include "base/Json.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/TimeUtil.h"
#include "brimvale/common/model/LangUtil.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "network/LongText.h"
#include "network/item.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Recharge.h"
#include "sdk/SdkManager.h"

static RoleRecord makeRole(const GCCharacterDetailInfoMessage& detail) {
    const Value extra = json2tableOrNull(detail.extraInfo);
    RoleRecord role{detail.characterInfo};
    role.characterId = idOf(extra["characterId"]);
    role.userId = idOf(extra["userId"]);
    role.createTime = extra["createTime"].toInt();
    role.rank = extra["rank"].toInt();
    if (const Value comment = extra["comment"]; !comment.isNull()) role.comment = comment.toInt();
    return role;
}

Profile_Role::Profile_Role() {
    lights(kHomeFuncWarnType::kRecharge, [this] { return getMeirifuliWarn() || getYuekaWarn(); });
    on(GC_CHARACTER_DETAIL_INFO, [this](auto& detail) {
        role = makeRole(detail);
        send(CG_ENTER_GAME{});
        heartbeat.ping();
    });

    on(GC_PROPERTY_CHANGED_NUMBER, [this](auto& changed) {
        if (changed.roleType != 1) return;
        for (const auto& property : changed.properties) hearNumber(property.key, property.value);
        emit(g_signal_Property_change_number);
    });

    on(GC_PROPERTY_CHANGED_STRING, [this](auto& changed) {
        for (const auto& property : changed.properties) hearText(property.key, property.value);
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });

    on(GC_UPDATE_CURRENCY_MAX, [this](auto& update) {
        moneyMax[update.currencyIndex] = update.maxValue;
        emit(g_signal_RESET_MONEY_MAX);
    });

    on(GC_RECOVER_LIST, [this](auto& list) { tRecoveList = list.infos; });
    on(GC_RECOVER_INFO, [this](auto& change) {
        if (auto* info = findBy(tRecoveList, &RecoverInfo::currency, change.infos.currency)) *info = change.infos;
        emit(g_signal_Recover_info);
    });
    on(GC_CD_INFO_LIST, [this](auto& list) {
        for (const auto& info : list.cdInfos) cdInfoList[info.key] = info.value;
    });

    on(GC_GAIN_ITEM_POPUP, [this](auto& gain) { onGainItems(gain); });
    on(GC_LEVEL_UP, [this] { handleMsgGCLevelUp(); });
    on(GC_FAILED_MSG,
       [](auto& failure) { alert(LangUtil::orUnknown(LangUtil::resolveSingleLangBuilder(failure.msg, failure.extraInfo))); });
}

// Properties

int Profile_Role::number(int property) const {
    if (const auto held = characterNumber.find(property); held != characterNumber.end()) return static_cast<int>(held->second);
    return property == GUILD_CITY_CAMP_POSITION ? -1 : property == ZHENG_ZHAN_MEDAL ? 7 : 0;
}

void Profile_Role::hearNumber(int property, int value) {
    const PropertyChange change{static_cast<int>(replace(property, value)), value};
    if (property == FOOD) emit(g_signal_TiliUpdate, change);
    if (property == CRUSADE_TOKEN) emit(g_signal_CRUSADETOKENUpdate, change);
    if (property == SILVER_PLUS && value == std::numeric_limits<int>::max()) alert("Profile_Role1");
    if (property == BREACH_BONUS_COUNT) emit(g_signal_FuncWarnRefresh);
    for (const auto& use : propertyUses())
        if (use.property == property && !use.signal.empty()) emit(use.signal);
}

void Profile_Role::hearText(int property, const std::string& value) {
    characterString[property] = value;
    if (property == NAME) {
        role.name = value;
        emit(g_signal_reName);
    }
    if (property == FIRST_ATK) {
        emit(g_signal_ZhanliUpdate, BattlePowerChange{replace(FIRST_ATK, textToLong(value).value_or(0))});
        emit(g_signal_Property_change_number);
    }
}

ReactiveTable::Binding Profile_Role::bindCharacterNumberChange(int property, std::function<void(int64_t)> callback) {
    const auto held = characterNumber.find(property);
    auto& table =
        observed.try_emplace(property, Value::Map{{"value", held == characterNumber.end() ? Value() : held->second}}).first->second;
    return table.bindValueChange("value",
                                 [callback = std::move(callback)](const ValueChangeEvent& change) { callback(change.newValue.toInt()); });
}

int64_t Profile_Role::replace(int property, int64_t value) {
    const int64_t before = std::exchange(characterNumber[property], value);
    if (const auto table = observed.find(property); table != observed.end()) table->second.set("value", value);
    return before;
}

void Profile_Role::correct(int property, int value) {
    if (const auto held = characterNumber.find(property); held != characterNumber.end()) held->second = value;
}

std::optional<int> Profile_Role::getCdInfoByType(CDType type) const {
    const auto info = cdInfoList.find(type);
    return info == cdInfoList.end() ? std::nullopt : std::optional(info->second);
}

long long Profile_Role::getClientTimeStamp() { return TimeUtil::getNowTimeStamp(); }

Profile_Role::ExpInfo Profile_Role::getRoleExpInfo() const {
    const auto& leader = l_profile->hero->getLeaderProp();
    return {leader[HeroProperty::current_exp], leader[HeroProperty::exp_max]};
}

int64_t Profile_Role::getMaxHeart() const { return textToLong(text(REBEL_MAX_DAMAGE)).value_or(0); }
int64_t Profile_Role::getMaxGongXun() const { return textToLong(text(REBEL_ACCUMULATIVE_DAMAGE)).value_or(0); }

// Currencies

int64_t Profile_Role::getConsumeNumById(int currency) const {
    if (currency == 1 || currency == 2 || currency == 41) return getGold();
    if (currency == 3) return getSilver();
    const auto* use = currency > 0 ? findBy(propertyUses(), &PropertyUse::currency, currency) : nullptr;
    return use ? number(use->property) : 0;
}

int64_t Profile_Role::getSilver() const { return characterNumber.contains(SILVER) ? int64_t{number(SILVER)} + number(SILVER_PLUS) : 0; }

bool Profile_Role::chkGolEnough(int64_t cost) const {
    if (cost <= getGold()) return true;
    open(Globalyesorno{.dis = l_lang->getText("Profile_Role0"), .callback = [] { open("VipMainView"); }});
    return false;
}

int Profile_Role::getLastGainTime(int currency) const {
    const auto* info = findBy(tRecoveList, &RecoverInfo::currency, currency);
    return info ? info->lastGainTime : 0;
}

// Gains and levels

static void tellLevel() {
    inTurn([] { l_profile->role->tellNewLevel(); });
}

void Profile_Role::onGainItems(const GCGainItemPopupMessage& gain) {
    const auto& items = gain.gainItems;
    trackCharge(items);
    if (isUseItemOneKey) return void(emit(g_signal_ITEM_ONE_KEY_USE, gain));
    if (items.empty()) return;

    // These screens show it themselves.
    if (l_command->isOpen({"JSEventCaiQuan"})) return void(emit(g_signal_FGQB_CAIQUAN_GET_ITEM, items));
    if (l_command->isOpen({"BreachReady"})) return l_profile->breach->setBonus(items.front());
    if (l_command->isOpen({"ASGroupon_Main", "ASGroupon_Group"}) && !l_command->isOpen({"CShopMainView"})) return;
    if (l_command->isOpen({"ItemQuickUseEnd"})) return void(emit(g_signal_ITEM_YIJIAN_GET_ITEM, items));

    if (l_command->isOpen({"ActMain"})) refreshWarn(kHomeFuncWarnType::kActivity);
    if (l_command->isOpen({"AllianceMeritMain"})) {
        l_profile->allianceCity->asgGuildCampInfor(getGuildCampPosition());
        emit(g_signal_OPEN_CAMP_PANEL_WAIT);
    }
    won.insert(won.end(), items.begin(), items.end());
    const auto show = [this, winner = std::weak_ptr(player)] {
        if (winner.expired() || won.empty()) return;
        open(GlobalBonus{std::exchange(won, {})});  // all that has come meanwhile
        emit(g_signal_REFLASH_CSHOP_WARN);
    };
    ui::director().scheduler.once(0.5, [show] {
        tellLevel();  // whichever came first
        inTurn(show);
    });
}

void Profile_Role::trackCharge(const std::vector<BonusEntry>& items) {
    const auto isGold = [](const BonusEntry& item) {
        return item.bonusType == TagEnum::CURRENCY && (item.bonusId == 1 || item.bonusId == 2);
    };
    if (!hostConfig.SDKCONFIG.reyun_switch || std::ranges::none_of(items, isGold)) return;
    l_sdk->sendTrackEvent("chargeInfo", std::exchange(chargeInfo, {}));
}

void Profile_Role::handleMsgGCLevelUp() {
    const bool isInFight = !ui::director().runningScene()->isNamed("GameScene");
    const bool isSweeping = l_command->isOpen({"GL_quick", "ArenaMain", "Dbquick", "DbOneKey"});
    (isInFight ? IS_PLAYER_LEVELUP : IS_PLAYER_LEVELUP_SAODANG) = true;
    if (isInFight || !isSweeping) return tellLevel();
    ui::director().scheduler.once(0.5, tellLevel);  // what the sweep has brought may be behind it, and comes first
}

void Profile_Role::tellNewLevel() {
    if (!IS_PLAYER_LEVELUP && !IS_PLAYER_LEVELUP_SAODANG) return;
    IS_PLAYER_LEVELUP = IS_PLAYER_LEVELUP_SAODANG = false;
    emit(g_signal_UPDATE_ROLE_LEVEL);
    open("PlayerLevelUp");
}

// What waits for the player

// The server marks what was taken by VIP level: level 3 is bit 3.
static bool isTaken(int marks, int vipLevel) { return std::bitset<32>(marks)[std::clamp(vipLevel, 0, 31)]; }

template <class Table>
static bool hasMore(const Table& table, int vip, int marks) {
    return std::ranges::any_of(table.getKeyList(), [&](int64_t row) {
        const int level = table.getVipLevel(row);
        return level <= vip && !isTaken(marks, level);
    });
}

bool Profile_Role::getMeirifuliWarn() const { return !isTaken(l_profile->character->getMeiriFuliState(), getVip()); }
bool Profile_Role::getVipShopWarn() const { return hasMore(vip_VipMallTemplateVO, getVip(), getVipMallStatus()); }
bool Profile_Role::getVipLibaoWarn() const { return hasMore(vip_VipGiftTemplateVO, getVip(), getVipGiftStatus()); }

bool Profile_Role::getYuekaWarn() const {
    const auto waits = [](const MonthCardStatus* card) { return card && card->todayStatus == 0; };
    return waits(l_profile->recharge->get25MonthCardState()) || waits(l_profile->recharge->get50MonthCardState());
}

void Profile_Role::goMarket() const {
    if (GO_MARKET_SWITCH != Switch::on || !hostConfig.USEDSDK || getComment() == 1 || getLevel() < 7) return;
    const std::string account = settings().text("uname");
    const bool askedLater = settings().integer(account + "ignoreComment") == 1;
    if (!askedLater || settings().integer(account + "enterTime") >= 20) inTurn([] { open("Globalstar"); });
}
