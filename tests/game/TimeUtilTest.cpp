#include <gtest/gtest.h>

#include <cstdlib>

#include "base/util/CommonUtil.h"
#include "base/util/StringUtil.h"
#include "base/util/TimeUtil.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "engine/text/Text.h"

using namespace TimeUtil;

// The player is in New York, where the clocks change; the server's days are those of Shanghai.
struct TimeUtilTest : testing::Test {
    ui::Scene* scene = new ui::Scene;
    ui::Text* label = scene->addChild(new ui::Text("before"));

    TimeUtilTest() {
        setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", 1);
        tzset();
        ui::director().replaceScene(scene);
        ui::director().frame(0);
    }
    ~TimeUtilTest() override {
        unsetenv("TZ");
        tzset();
    }
    static void setServerTime(long long timestamp) { serverAhead = timestamp - std::time(nullptr); }
    static void wait(double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) ui::director().frame(1 / 60.f);
    }
};

TEST_F(TimeUtilTest, DatesAreThePlayersOwn) {
    const long long time = 1717189449;  // 2024-05-31 21:04:09 UTC
    EXPECT_EQ(formatTime1(time), "2024-05-31 17 h");
    EXPECT_EQ(formatTime2(time), "2024-05-31 17 h 04 min 09 s");
    EXPECT_EQ(formatTime3(time), "2024-05-31 17 h 04 min");
    EXPECT_EQ(formatTime4(time), "31 17 h 04 min");
    EXPECT_EQ(formatTime5(time), "17 h 04 min 09 s");
    EXPECT_EQ(formatTime6(time), "05-31");
    EXPECT_EQ(StringUtil::formatTime(time * 1000), "05/31/24 17:04:09");
    EXPECT_EQ(CommonUtil::timeStampConvertToDate(time), "2024-05-31 17:04");
    EXPECT_EQ(CommonUtil::timeStampConvertToDate1(time), "05-31 17:04");
}

TEST_F(TimeUtilTest, DaysAreTheServersAndEndWithTheirMidnight) {
    const long long midnight = 1717171200;  // 2024-06-01 00:00:00 in Shanghai
    setServerTime(midnight + 3600);
    EXPECT_EQ(CommonUtil::getDaysDistance(midnight + 1), 0);
    EXPECT_EQ(CommonUtil::getDaysDistance(midnight), 1);
    EXPECT_EQ(CommonUtil::getDaysDistance(midnight - 86400), 2);
    EXPECT_EQ(CommonUtil::getDaysDistance(midnight + 86401), -1);
    EXPECT_EQ(CommonUtil::getServerHour(midnight), 0);
    EXPECT_EQ(CommonUtil::getServerHour(midnight - 1), 23);
}

TEST_F(TimeUtilTest, TodayEndsAtTheNextMidnight) {
    const long long left = CommonUtil::todayEndTimeSpan();
    const std::tm end = localTime(std::time(nullptr) + left);
    EXPECT_GT(left, 0);
    EXPECT_LE(left, 90000);
    EXPECT_EQ(end.tm_hour * 3600 + end.tm_min * 60 + end.tm_sec, 0);
}

TEST_F(TimeUtilTest, IntervalsShowDaysWhenThereAreAny) {
    EXPECT_EQ(formatTimeInterval1(2 * 86400 + 11109), "03:05:09");
    EXPECT_EQ(formatTimeInterval4(86399), "23:59:59");
    EXPECT_EQ(formatTimeInterval4(86400), "1 d 0 h");
}

TEST_F(TimeUtilTest, ACountdownTicksToItsEndAndNoFurther) {
    const struct {
        double timeToEnd, interval;
        const char* expected;
    } cases[] = {
        {3, 1, "3.0 2.0 1.0 0.0 end"},
        {2.5, 1, "2.5 1.5 0.5 -0.5 end"},
        {0.3, 0.1, "0.3 0.2 0.1 -0.0 end"},
        {0, 1, ""},
    };
    for (const auto& [timeToEnd, interval, expected] : cases) {
        std::string log;
        const auto write = [&](double left) { log += formatText("%.1f ", {left}); };
        tickV2({.node = label,
                .timeToEnd = timeToEnd,
                .tickInterval = interval,
                .startCallback = write,
                .tickCallback = write,
                .finishCallback = [&] { log += "end"; }});
        wait(5);
        EXPECT_EQ(log, expected);
    }
}

TEST_F(TimeUtilTest, OnlyTheSecondCountdownOverlooksATraceOfTime) {
    int ticks = 0;
    for (const auto& [countdown, expected] : {std::pair(&tick, 11), std::pair(&tickV2, 10)}) {
        ticks = 0;
        countdown({.node = label, .timeToEnd = 1, .tickInterval = 0.1, .tickCallback = [&](double) { ++ticks; }});
        wait(3);
        EXPECT_EQ(ticks, expected);
    }
}

TEST_F(TimeUtilTest, ALongCountdownKeepsPaceWithTheClock) {
    double left = 0;
    tickV2({.node = label, .timeToEnd = 600, .tickCallback = [&](double seconds) { left = seconds; }});
    for (int frame = 0; frame < 500 * 7; ++frame) ui::director().frame(1 / 7.f);
    EXPECT_NEAR(left, 100, 1);
}

TEST_F(TimeUtilTest, StoppingTheNodeInATickEndsTheCountdown) {
    bool ended = false;
    tickV2(
        {.node = label, .timeToEnd = 1, .tickCallback = [&](double) { label->stopAllActions(); }, .finishCallback = [&] { ended = true; }});
    wait(3);
    EXPECT_FALSE(ended);
}

TEST_F(TimeUtilTest, ALabelCountsDownToAMomentOfTheServersClock) {
    int done = 0;
    const auto timeIs = [](long long now) {
        setServerTime(now);
        wait(0.05);
    };
    setServerTime(1'000'000);
    tickView(label, 1'000'000, [&] { ++done; });
    EXPECT_EQ(label->getString(), "before");
    countdown(label, 1'000'600, [&] { ++done; });
    EXPECT_EQ(label->getString(), "00:10:00");

    timeIs(1'000'599);  // the phone has slept
    EXPECT_EQ(label->getString(), "00:00:01");
    countdown(
        label, 1'000'630, [&] { done += 10; }, [](long long left) { return std::to_string(left) + " s"; });
    EXPECT_EQ(label->getString(), "31 s");
    timeIs(1'009'999);
    EXPECT_EQ(label->getString(), "0 s");
    EXPECT_EQ(done, 10) << "the second countdown ended the first";

    countdown(label, 1'000'000, [&] { ++done; });
    timeIs(1'010'000);
    EXPECT_EQ(label->getString(), "00:00:00");
    EXPECT_EQ(done, 10) << "whoever asks the server for a new time at the end would ask in each frame";
}
