#include "engine/scene/OwnedTimer.h"

#include <utility>

#include "engine/scene/Director.h"

namespace ui {

void OwnedTimer::once(double seconds, std::function<void()> callback) {
    every(seconds, [this, callback = std::move(callback)] {
        stop();  // first: the callback may start it anew
        callback();
    });
}

void OwnedTimer::every(double interval, std::function<void()> callback) {
    stop();
    timer = director().scheduler.every(interval, std::move(callback));
}

void OwnedTimer::stop() {
    if (timer != 0) director().scheduler.cancel(std::exchange(timer, 0));
}

}  // namespace ui
