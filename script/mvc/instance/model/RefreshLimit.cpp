#include "mvc/instance/model/RefreshLimit.h"

#include <algorithm>

#include "AlertTxt.ui.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/Value.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Emit.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "network/LongText.h"
#include "network/Message.h"
#include "network/beast.h"
#include "network/breach.h"
#include "network/godBook.h"
#include "network/guildCamp.h"
#include "network/shop.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

static constexpr int maxcount = 20;

struct RefreshLimitRule {
    int type;
    const char* isclass = nullptr;    // the field with whose value the count begins anew
    const char* fiveTimes = nullptr;  // the field that is 1 when five are drawn at once
};

static constexpr RefreshLimitRule rules[] = {
    {CG_REFRESH_GUILD_NORQUEST::messageType},
    {CG_REFRESH_OPPO_FORMATION::messageType},
    {CG_GOD_HERO_BOOK_CHALLENGE_REFRESH::messageType},
    {CG_BEAST_RECRUIT::messageType, "recruitType", "countType"},
    {CG_GOD_HERO_BOOK_RECRUIT::messageType, nullptr, "recruitType"},
    {CG_GOD_HERO_LEGEND_RECRUIT::messageType, nullptr, "recruitType"},
    {CG_REFRESH_SHOP::messageType, "shopType"},
};

static bool isSameDay(long long one, long long other) {
    const std::tm a = TimeUtil::localTime(one), b = TimeUtil::localTime(other);
    return a.tm_yday == b.tm_yday && a.tm_year == b.tm_year;
}

static void refuse(int type, long long left) {
    const std::string text =
        left > 0 ? l_lang->getText("CwarShopMainLogic0") + std::to_string(left) + l_lang->getText("ASG_jifenzhengbaMianViewLogic3")
                 : l_lang->getText("MsgSendAndRevFunc1");
    l_command->createModule(AlertTxt::module, AlertTxt{text});
    ui::director().runningScene()->after(0.5f, [type] { emit(g_signal_refused, type); });
}

bool countRefresh(const RequestRecord& request) {
    const auto* rule = std::ranges::find(rules, request.messageType, &RefreshLimitRule::type);
    if (rule == std::end(rules) || CLOSE_REFRESH_SWITCH == Switch::on) return true;

    const Value fields = request.toValue();
    std::string key = longToText(l_profile->role->getRoleCharacterId()) + std::to_string(rule->type);
    if (rule->isclass) key += fields[rule->isclass].toText();
    const std::string countKey = key + "cnt", timeKey = key + "timestamp";

    const long long now = TimeUtil::getNowTimeStamp();
    const long long count = isSameDay(settings().integer(timeKey), now) ? settings().integer(countKey) : 0;
    const int cost = rule->fiveTimes && fields[rule->fiveTimes].toInt() == 1 ? 5 : 1;
    if (count + cost > maxcount) {
        refuse(rule->type, maxcount - count);
        return false;
    }
    settings().setInteger(countKey, count + cost);
    settings().setInteger(timeKey, now);
    settings().flush();
    return true;
}
