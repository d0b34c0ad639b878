#include "engine/scene/Scheduler.h"

#include <cmath>

#include "engine/platform/Log.h"

namespace ui {

Scheduler::Timer Scheduler::every(double interval, std::function<void(float)> callback) {
    entries.push_back(std::make_shared<Entry>(Entry{++last, interval, 0, std::move(callback)}));
    return last;
}

Scheduler::Timer Scheduler::every(double interval, std::function<void()> callback) {
    return every(interval, [callback = std::move(callback)](float) { callback(); });
}

Scheduler::Timer Scheduler::once(double delay, std::function<void()> callback) {
    return every(delay, [this, timer = last + 1, callback = std::move(callback)] {
        cancel(timer);
        callback();
    });
}

void Scheduler::cancel(Timer timer) {
    std::erase_if(entries, [&](const auto& entry) {
        if (entry->id != timer) return false;
        entry->canceled = true;
        return true;
    });
}

void Scheduler::advance(float seconds) {
    constexpr double rounding = 1e-6;  // two frames of 1/60 s make an interval of 1/30 s
    const auto present = entries;
    for (auto& entry : present) {
        if (entry->canceled) continue;
        entry->elapsed += seconds;
        if (entry->elapsed + rounding < entry->interval) continue;
        const auto elapsed = static_cast<float>(entry->elapsed);
        entry->elapsed = entry->interval > 0 ? std::fmod(entry->elapsed + rounding, entry->interval) : 0;
        guarded([&] { entry->callback(elapsed); });
    }
}

}  // namespace ui
