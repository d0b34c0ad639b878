#pragma once

#include <functional>
#include <utility>

#include "engine/platform/Log.h"
#include "engine/scene/Node.h"

// What somebody wants to do once the server has answered him. A screen gives it with its view, for it is dropped when that has gone:
//
//     l_profile->escort->getEscortDetail(cityId, charId, {view, [this](auto& caravan) { show(caravan); }});
//
// A store keeps it with what belongs to the connection, since after a new login that answer never comes. A newer one takes its place.
//
//     OnAnswer<GCRequestConvoyDetailMessage> onDetail;                  // <>: it is called without a record
//     on(GC_REQUEST_CONVOY_DETAIL, [this](auto& caravan) { onDetail(caravan); });
template <class... Record>
class OnAnswer {
public:
    using Callback = std::function<void(const Record&...)>;
    OnAnswer() = default;
    OnAnswer(ui::Node* view, Callback c) : asker(view), isScreen(view), callback(std::move(c)) {}  // null: it is no screen that asks

    bool operator()(const Record&... record) {  // false: nobody waits any more
        const auto once = std::exchange(callback, nullptr);
        if (!once || (isScreen && !asker)) return false;
        guarded([&] { once(record...); });
        return true;
    }

private:
    ui::Weak<ui::Node> asker;
    bool isScreen = false;
    Callback callback;
};
