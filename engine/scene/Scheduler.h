#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace ui {

// Timers of the whole process: they outlive screens and scenes. What belongs to a node runs on the node instead
// (Node::after). The first call comes one interval after the start; a timer runs at most once a frame and does not
// catch up. An interval of 0 means every frame.
class Scheduler {
public:
    using Timer = int;  // 0 is no timer
    Timer every(double interval, std::function<void(float seconds)> callback);
    Timer every(double interval, std::function<void()> callback);
    Timer once(double delay, std::function<void()> callback);
    void cancel(Timer timer);  // also inside the timer's own call, and for one that is gone
    void advance(float seconds);

private:
    struct Entry {
        Timer id;
        double interval, elapsed;
        std::function<void(float)> callback;
        bool canceled = false;
    };
    std::vector<std::shared_ptr<Entry>> entries;
    Timer last = 0;
};

}  // namespace ui
