/*
 * Reckons with timestamps, writes times, numbers and colours as text, and lays names on their side
 * for some languages. Server days and hours are plain arithmetic on shifted seconds; everything in
 * the player's time goes through TimeUtil::localTime.
 */
#include "base/util/CommonUtil.h"

#include <cmath>

#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/util/BigNumber.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"

namespace CommonUtil {

static constexpr long long serverZone = 8 * 3600, secondsPerDay = 86400;

// Rounds up, so that midnight itself still belongs to the day it ends: with the zone added, 86400
// gives day 1 and 86401 day 2.
static long long serverDay(long long timestamp) { return (timestamp + serverZone + secondsPerDay - 1) / secondsPerDay; }

int getDaysDistance(long long timestamp) { return static_cast<int>(serverDay(TimeUtil::getNowTimeStamp()) - serverDay(timestamp)); }

// Here midnight is hour 0, though serverDay counts that second to the old day.
int getServerHour(long long timestamp) { return static_cast<int>((timestamp + serverZone) % secondsPerDay / 3600); }

long long todayEndTimeSpan() {
    const std::time_t now = std::time(nullptr);
    std::tm midnight = TimeUtil::localTime(now);
    // May go past the month's end: mktime turns the 32nd of May into the 1st of June.
    ++midnight.tm_mday;
    midnight.tm_hour = midnight.tm_min = midnight.tm_sec = 0;
    midnight.tm_isdst = -1;  // the clocks may change until then
    return std::mktime(&midnight) - now;
}

std::string timeStampConvertToDate(long long timestamp) {
    const std::tm t = TimeUtil::localTime(timestamp);
    // tm counts years from 1900 and months from 0.
    return l_lang->getText("CommonUtil59", {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min});
}

std::string timeStampConvertToDate1(long long timestamp) {
    const std::tm t = TimeUtil::localTime(timestamp);
    return l_lang->getText("CommonUtil60", {t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min});
}

std::string gTimeToStr(double seconds, bool withMinutes) {
    const auto [day, hour, minus, second] = TimeUtil::getIntervalTime(static_cast<long long>(seconds));
    if (seconds == 0) return l_lang->getText("CommonUtil34");
    // 0.4, say, isn't 0 but has no whole second.
    if (day == 0 && hour == 0 && minus == 0 && second == 0) return l_lang->getText("CommonUtil35");  // less than a second

    std::string text;
    const auto add = [&](long long number, const char* unit) {
        // Parts that are 0 are left out, so an exact day shows no hours.
        if (number != 0) text += std::to_string(number) + l_lang->getText(unit);
    };
    if (day != 0) {
        add(day, "CommonUtil28");
        add(hour, "CommonUtil29");
        if (withMinutes) add(minus, "CommonUtil31");
    } else {
        add(hour, "CommonUtil30");
        // Minutes have one text behind hours and another when they lead.
        add(minus, hour != 0 ? "CommonUtil31" : "CommonUtil33");
        add(second, "CommonUtil32");
    }
    // Cuts off the blank that the last unit's text may end with.
    return text.substr(0, text.find_last_not_of(' ') + 1);
}

std::string bigNumber2String(long long number) { return GlobalFunc::getBigNumberDec(number); }

// Digit 2 has power 10: 47 becomes floor(5.2) * 10 = 50. Digit -1 also has 10, but multiplies
// first: 0.26 becomes floor(3.1) / 10 = 0.3. Digit 0 changes nothing.
double roundOff(double value, int digit) {
    if (digit == 0) return value;
    const double power = std::pow(10, digit > 0 ? digit - 1 : -digit);
    return digit > 0 ? std::floor(value / power + 0.5) * power : std::floor(value * power + 0.5) / power;
}

std::string converRGB2Hex(ui::Color color) { return formatText("%02x%02x%02x", {color.r, color.g, color.b}); }

ui::Text* fitHeroNameByLanguage(ui::Text* label, const std::string& text) {
    static constexpr int turnedTag = 10100;
    ui::Node* parent = label->getParent();
    // Takes away the text of an earlier call, so that repeated calls don't pile up. The label must
    // already have a parent.
    parent->removeChildByTag(turnedTag);
    if (hostConfig.LOCALETYPE != "en_US" && hostConfig.LOCALETYPE != "vi_VN") return nullptr;

    label->setVisible(false);
    auto* turned = new ui::Text(text, label->getFontSize(), label->getTextColor(), label->getFontName());
    turned->setAnchorPoint({0, 0.5f});
    turned->setRotation(90);
    turned->setPosition(parent->getContentSize().width / 2, parent->getContentSize().height);
    return parent->addChild(turned, 1, turnedTag);
}

}  // namespace CommonUtil
