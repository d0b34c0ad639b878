#include "Bench.h"
#include "base/Services.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/init.h"

struct Change {
    int amount;
};
static constexpr Signal<Change> changed{1};

static const Figure signal("a signal reaches 10 listeners", 0.5, "us", [] {
    startServices();
    SignalListener listeners[10];
    int sum = 0;
    for (auto& listener : listeners) listener.on(changed, [&sum](auto& change) { sum += change.amount; });
    return milliseconds([] {  // a thousand times, so a signal takes as many microseconds
        for (int i = 0; i < 1000; ++i) emit(changed, {i});
    });
});
