#include "profile/Notifications.h"

#include <algorithm>
#include <cstdlib>

#include "Currency.tables.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"
#include "sdk/SdkManager.h"

struct Kind {
    std::string name;
    const char* text;
    int currency = 0;        // tells when this one is full
    const char* clock = "";  // tells each day at this time
    int dayDelay = 0;
};

static const Kind kinds[] = {
    {"tili", "Profile_Login4", 4},
    {"jingli", "Profile_Login5", 5},
    {"zhengfa", "Profile_Login6", 9},
    {"husong", "Profile_Login7"},
    {"yanhui1", "Profile_Login8", 0, "12:00:00"},
    {"yanhui2", "Profile_Login9", 0, "18:00:00"},
    {"huangjing1", "Profile_Login10", 0, "12:00:00"},
    {"huangjing2", "Profile_Login11", 0, "18:00:00"},
    {"haojiubujian", "Profile_Login12", 0, "10:00:00", 2},
};

void setupNotification(const std::string& kind, long long seconds) {
    if (LOCAL_PUSH_SWITCH == Switch::off) return;
    const std::string name = kind.find("husong") != std::string::npos ? "husong" : kind;
    const auto* found = std::ranges::find(kinds, name, &Kind::name);
    const long long now = device().time(), last = settings().integer(name);
    if (found == std::end(kinds) || (last >= now - 300 && last <= now + 300)) return;
    settings().setInteger(name, now);
    const bool daily = *found->clock;
    l_sdk->setupNotification({.kind = kind,
                              .type = daily ? "time_repeat" : "time_delay",
                              .text = l_lang->getText(found->text),
                              .time = daily ? found->clock : std::to_string(seconds),
                              .dayDelay = found->dayDelay});
}

// -1: it is.
static long long secondsUntilFull(int currency) {
    const auto missing = currency_CurrencyTemplateVO.getMax(currency) - l_profile->role->getConsumeNumById(currency);
    if (missing <= 0) return -1;
    const long long now = TimeUtil::getNowTimeStamp(), step = currency_CurrencyTemplateVO.getGainCd(currency) * 60;
    const long long last = l_profile->role->getLastGainTime(currency);
    return (missing - 1) * step + (last > 0 ? last : now) + step - now;
}

void setupNotifications() {
    if (!hostConfig.USEDSDK) return;
    for (const Kind& kind : kinds)
        if (kind.name != "husong") setupNotification(kind.name, kind.currency > 0 ? secondsUntilFull(kind.currency) : 0);
}
