#pragma once

#include "engine/scene/Scheduler.h"

namespace ui {

// A timer of the whole process that ends with its owner, or when it is started anew.
class OwnedTimer {
public:
    OwnedTimer() = default;
    OwnedTimer(const OwnedTimer&) = delete;
    ~OwnedTimer() { stop(); }
    void once(double seconds, std::function<void()> callback);
    void every(double interval, std::function<void()> callback);
    void stop();
    bool isRunning() const { return timer != 0; }

private:
    Scheduler::Timer timer = 0;
};

}  // namespace ui
