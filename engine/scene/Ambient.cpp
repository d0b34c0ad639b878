/*
 * Each callback compares the director's clock, cut to whole steps, with the step it saw last,
 * which keeps separate ambient actions in step.
 */
#include "engine/scene/Ambient.h"

#include <cmath>

#include "engine/scene/Director.h"

namespace ui {

static constexpr double perSecond = 20, secondsAwake = 60;
static double lastTouch = 0;

void wakeAmbient() { lastTouch = director().clock(); }

ActionPtr ambient(std::function<void(float age)> callback) {
    return eachFrame([callback = std::move(callback), shown = 0., steps = 0](float) mutable {
        const double now = std::floor(director().clock() * perSecond);
        if (now == std::exchange(shown, now) || director().clock() - lastTouch > secondsAwake) return;
        // The age counts calls, so after a rest it goes on without a jump.
        callback(static_cast<float>(++steps / perSecond));
    });
}

}  // namespace ui
