#pragma once

#include <ctime>
#include <functional>
#include <string>

namespace ui {
class Node;
class Text;
}  // namespace ui

// Clocks, countdowns and dates. Times are in seconds since 1970, UTC, and dates are shown in the device's time zone.
namespace TimeUtil {

inline long long serverAhead = 0;  // seconds from the device's clock to the server's, which the heartbeat finds out

long long getNowTimeStamp();  // by the server's clock
std::tm localTime(long long timestamp);

struct TickParams {
    ui::Node* node = nullptr;  // the countdown is one of its actions and ends when they are stopped
    double timeToEnd = 0;      // 0 or less: nothing happens at all
    double tickInterval = 1;
    std::function<void(double secondsLeft)> startCallback;  // at once
    std::function<void(double secondsLeft)> tickCallback;   // after every interval, the last one too
    std::function<void()> finishCallback;
};
void tickV2(TickParams params);
void tick(TickParams params);  // even the trace of time that ten tenths taken from one leave gets a tick of its own

struct IntervalTime {
    long long day;
    int hour, minus, second;
};
IntervalTime getIntervalTime(long long seconds);
std::string formatTimeInterval1(long long seconds);  // 03:05:09, without the days
std::string formatTimeInterval2(long long seconds);  // 1 d 3 h
std::string formatTimeInterval3(long long seconds);  // 03:05:09
std::string formatTimeInterval4(long long seconds);  // 03:05:09, from a day on 1 d 3 h: how screens say how long something takes

// Shows on a label how long it is until a moment of the server's clock, and does then what is to be done; nothing when the moment has
// passed before. It is right as soon as the phone has slept. A format is one of the above, or what makes a sentence of the seconds.
void countdown(ui::Text* label, long long end, std::function<void()> atEnd = {},
               std::function<std::string(long long seconds)> format = formatTimeInterval4);
void tickView(ui::Text* label, long long end, std::function<void()> atEnd = {});  // likewise, but leaves the label alone when it has passed

std::string formatTime1(long long timestamp);  // 2024-05-31 17 h
std::string formatTime2(long long timestamp);  // 2024-05-31 17 h 04 min 09 s
std::string formatTime3(long long timestamp);  // 2024-05-31 17 h 04 min
std::string formatTime4(long long timestamp);  // 31 17 h 04 min
std::string formatTime5(long long timestamp);  // 17 h 04 min 09 s
std::string formatTime6(long long timestamp);  // 05-31

}  // namespace TimeUtil
