#include "profile/Profile_Role.h"

#include "base/Json.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "mvc/framework/Session.h"
#include "mvc/instance/model/signal/Signal.h"
#include "network/LongText.h"
#include "network/login.h"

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
    on(GC_CHARACTER_DETAIL_INFO, [this](const GCCharacterDetailInfoMessage& detail) {
        role = makeRole(detail);
        send(CG_ENTER_GAME{});
        heartbeat.ping();
    });

    on(GC_PROPERTY_CHANGED_NUMBER, [this](const GCPropertyChangedNumberMessage& changed) {
        if (changed.roleType != 1) return;
        for (const auto& property : changed.properties) characterNumber[property.key] = property.value;
        emit(g_signal_Property_change_number);
    });

    on(GC_PROPERTY_CHANGED_STRING, [this](const GCPropertyChangedStringMessage& changed) {
        for (const auto& property : changed.properties) characterString[property.key] = property.value;
    });
}

int Profile_Role::number(int property, int otherwise) const {
    const auto found = characterNumber.find(property);
    return found == characterNumber.end() ? otherwise : found->second;
}

const std::string& Profile_Role::text(int property) const { return valueOf(characterString, property); }

long long Profile_Role::getClientTimeStamp() const { return TimeUtil::getNowTimeStamp(); }

int64_t Profile_Role::getConsumeNumById(int currency) const {
    switch (currency) {
        case 1:
        case 2:
        case 41:
            return getGold();
        case 3:
            return getSilver();
        case 4:
            return getTili();
        case 5:
            return getJingli();
        case 6:
            return getWeiWang();
        case 7:
            return getGongHui();
        case 8:
            return getPanJun();
        case 9:
            return getZhengFa();
        case 12:
            return getJingJI();
        case 13:
            return getJiangHun();
        case 14:
            return getSoliderSoual();
        case 15:
            return getArmyContribute();
        case 16:
            return getGodSoul();
        case 17:
            return getLuckValue();
        case 18:
            return getGrouponTicket();
        case 19:
            return getASGMedal();
        case 20:
            return getBrainPower();
        case 21:
            return getCrossTeamScore();
        case 22:
            return getSpirtJade();
        case 23:
            return getGodHeroBookAdventurePoint();
        case 24:
            return getBreachGodCount();
        case 25:
            return getAllianceMedal();
        case 26:
            return getKingCrafeSkillPoint();
        case 27:
            return getAnimalSoul();
        case 28:
            return getJunXieXiang();
        case 29:
            return getFluorite();
        case 30:
            return getRecruitIcon();
        case 31:
            return getJiuZhouXunZhang();
        case 32:
            return getSoulCrystal();
        case 33:
            return getZhuLuHonor();
        case 34:
            return getHAPPY_BI();
        case 35:
            return getWarriorSoul();
        case 36:
            return getZHUBIValue();
        case 37:
            return getCURGENERAL_BI();
        case 38:
            return getWuXingDian();
        case 39:
            return getCAILUN_BI();
        case 40:
            return getBigPROSBATTLE();
        case 42:
            return getLiujinLing();
        case 43:
            return getXuanjinLing();
        case 44:
            return getChiyanLing();
    }
    return 0;
}

int64_t Profile_Role::getSilver() const { return characterNumber.contains(SILVER) ? int64_t{number(SILVER)} + number(SILVER_PLUS) : 0; }

bool Profile_Role::chkGolEnough(int64_t cost) const { return cost <= getGold(); }

int64_t Profile_Role::getMaxHeart() const { return textToLong(text(REBEL_MAX_DAMAGE)).value_or(0); }
int64_t Profile_Role::getMaxGongXun() const { return textToLong(text(REBEL_ACCUMULATIVE_DAMAGE)).value_or(0); }
