/*
 * Tells the server's time, runs countdowns as actions of a node and writes times as text. There
 * are two kinds of countdown: Countdown adds up the seconds of the frames and calls back after
 * each interval, while ClockCountdown compares the end with the clock and writes the rest on a
 * label. Lengths of time are split by getIntervalTime, and dates are put together by dateText; the
 * words for most units come from l_lang, which has to be there by then.
 */
#include "base/util/TimeUtil.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Device.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"

namespace TimeUtil {

long long getNowTimeStamp() { return device().time() + serverAhead; }

std::tm localTime(long long timestamp) {
    const std::time_t time = timestamp;
    std::tm parts{};
    localtime_r(&time, &parts);
    return parts;
}

// One action for the whole countdown, so that whoever stops the node's actions, in a callback too, ends it.
class Countdown : public ui::Action {
public:
    Countdown(TickParams p, double n) : params(std::move(p)), nothing(n), left(params.timeToEnd) {}

    float play(Run& run, float seconds) override {
        passed += seconds;
        // One frame gives one tick at most. With an interval of 1, a frame of 2.5 s ticks once and
        // leaves 1.5, so the next frame ticks again.
        if (passed < params.tickInterval) return running;
        passed -= params.tickInterval;  // the rest counts, or a long countdown would fall behind the clock
        left -= params.tickInterval;
        if (params.tickCallback) guarded([&] { params.tickCallback(left); });
        // When the tick's callback has stopped the node's actions, finishCallback must not follow.
        if (run.stopped || left > nothing) return running;
        if (params.finishCallback) guarded(params.finishCallback);
        return 0;
    }

private:
    TickParams params;
    const double nothing;  // so little time left is none
    double left, passed = 0;
};

static void count(TickParams params, double nothing) {
    if (params.timeToEnd <= 0) return;
    if (params.startCallback) params.startCallback(params.timeToEnd);
    ui::Node* node = params.node;
    node->run(std::make_unique<Countdown>(std::move(params), nothing));
}

// With 1 s in steps of 0.1, about 1e-16 is left after ten ticks. tick then goes on to an eleventh,
// with about -0.1 left; tickV2 finishes at the tenth.
void tick(TickParams params) { count(std::move(params), 0); }
void tickV2(TickParams params) { count(std::move(params), 0.0001); }

// Asks the clock in each frame, since it goes on while the phone sleeps and shows none.
class ClockCountdown : public ui::Action {
public:
    ClockCountdown(long long e, std::function<void()> a, std::function<std::string(long long)> f)
        : end(e), atEnd(std::move(a)), format(std::move(f)) {}

    // The label has its text at once, not only with the first frame.
    void start(Run& run) override { show(run.node); }
    float play(Run& run, float) override {
        show(run.node);
        if (shown > 0) return running;
        if (atEnd) guarded(atEnd);
        return 0;
    }

private:
    // Sets the text only when the second has changed. `shown` begins at -1, which `left` can't be,
    // so the first call does set it. The cast needs a ui::Text, and countdown runs this action on
    // nothing else.
    void show(ui::Node& label) {
        const long long left = std::max(0LL, end - getNowTimeStamp());
        if (left != std::exchange(shown, left)) static_cast<ui::Text&>(label).setString(format(left));
    }

    const long long end;
    long long shown = -1;
    const std::function<void()> atEnd;
    const std::function<std::string(long long)> format;
};

void countdown(ui::Text* label, long long end, std::function<void()> atEnd, std::function<std::string(long long)> format) {
    constexpr int countdownTag = 900006;
    // A label has one countdown at a time: a new one takes the place of the old and leaves the
    // label's other actions alone.
    label->stopActionsByTag(countdownTag);
    if (end > getNowTimeStamp())
        label->run(std::make_unique<ClockCountdown>(end, std::move(atEnd), std::move(format)), countdownTag);
    else
        label->setString(format(0));
}

void tickView(ui::Text* label, long long end, std::function<void()> atEnd) {
    // Stops all actions of the label, not just a countdown, even if the moment has passed. The old
    // text then stays, where countdown would write format(0).
    label->stopAllActions();
    if (end > getNowTimeStamp()) countdown(label, end, std::move(atEnd));
}

// 97509 s are 1 day, 3 hours, 5 minutes and 9 seconds. The hours start again at 24, so whoever
// leaves out the day shows the same for 11109 s. Below zero no part is positive, since division
// cuts towards zero.
IntervalTime getIntervalTime(long long seconds) {
    return {seconds / 86400, static_cast<int>(seconds / 3600 % 24), static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60)};
}

std::string formatTimeInterval1(long long seconds) {
    const auto [day, hour, minus, second] = getIntervalTime(seconds);
    return formatText("%02d:%02d:%02d", {hour, minus, second});
}

std::string formatTimeInterval2(long long seconds) {
    const auto [day, hour, minus, second] = getIntervalTime(seconds);
    return l_lang->getText("TimeUtil6", {day, hour, minus, second});
}

std::string formatTimeInterval3(long long seconds) {
    const auto [day, hour, minus, second] = getIntervalTime(seconds);
    return l_lang->getText("TimeUtil7", {hour, minus, second});
}

std::string formatTimeInterval4(long long seconds) {
    // formatTimeInterval3 would lose the day, so 86399 is the last value that may go there.
    return seconds >= 86400 ? formatTimeInterval2(seconds) : formatTimeInterval3(seconds);
}

struct DatePart {
    const char* number;  // in the marks of strftime
    const char* unit;    // the key of the text that follows it
};
// `hour` and `hourOfClock` give the same number and differ only in the text behind it.
static constexpr DatePart year{"%Y", "TimeUtil0"}, month{"%m", "TimeUtil1"}, day{"%d", "TimeUtil2"}, hour{"%H", "CommonUtil29"},
    hourOfClock{"%H", "TimeUtil3"}, minute{"%M", "CommonUtil31"}, second{"%S", "CommonUtil32"};

static std::string dateText(long long timestamp, std::initializer_list<DatePart> parts) {
    const std::tm time = localTime(timestamp);
    std::string text;
    for (const auto& [number, unit] : parts) {
        char digits[16];
        // strftime returns how many characters it wrote, so append needs no end mark.
        text.append(digits, std::strftime(digits, sizeof digits, number, &time)) += l_lang->getText(unit);
    }
    // The last unit may end with a space meant for a next part. If nothing but spaces is left,
    // npos + 1 is 0 and the result is empty.
    return text.substr(0, text.find_last_not_of(' ') + 1);
}

std::string formatTime1(long long timestamp) { return dateText(timestamp, {year, month, day, hour}); }
// With the same unit behind the day as the others
std::string formatTime2(long long timestamp) { return dateText(timestamp, {year, month, day, hour, minute, second}); }
std::string formatTime3(long long timestamp) { return dateText(timestamp, {year, month, day, hour, minute}); }
std::string formatTime4(long long timestamp) { return dateText(timestamp, {day, hour, minute}); }
std::string formatTime5(long long timestamp) { return dateText(timestamp, {hourOfClock, minute, second}); }
std::string formatTime6(long long timestamp) { return dateText(timestamp, {month, day}); }

}  // namespace TimeUtil
