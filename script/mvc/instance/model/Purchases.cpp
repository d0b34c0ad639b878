#include "mvc/instance/model/Purchases.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/scene/Director.h"
#include "network/EventFields.h"
#include "network/EventRecord.h"
#include "network/system.h"
#include "profile/ItemCount.h"

void Purchases::add(const RequestRecord& request, const Purchase& purchase, bool isNext) {
    constexpr double patience = 60;
    look();
    const double until = ui::director().clock() + patience;
    Underway& added = all.emplace_back(
        Underway{request.messageType, request.messageName, request.fields, until, purchase.answer, purchase.item, isNext, {}});
    for (const Purchase::Cost& cost : purchase.costs) added.costs.push_back({cost, ShopFunc::getItemCount(cost.id, cost.type)});
}

bool Purchases::has(const RequestRecord& request) {
    look();
    return std::ranges::any_of(
        all, [&](const Underway& one) { return one.type == request.messageType && one.fields == request.fields && !one.isPaid(); });
}

// GC_PURCHASE_NUMBER may refuse CG_PURCHASE_NUMBER. That it has accepted tells the price, and other events with a request's name may be
// about what somebody else has bought.
static bool refuses(const EventRecord& event, std::string_view request) {
    return std::string_view(event.messageName).substr(2) == request.substr(2) && fieldsOf(event)["result"] == Value(false);
}

void Purchases::hear(const EventRecord& event) {
    look();
    if (event.messageType == GC_FAILED_MSG || event.messageType == GC_LOGIC_OPERATE_FAIL) return refuse();
    const auto ended = std::ranges::find_if(all, [&](const Underway& one) { return one.isAnsweredBy(event) || refuses(event, one.name); });
    if (ended != all.end()) all.erase(ended);
}

// A refusal doesn't say what it refuses. If it may be for something that was asked before the purchase, the same can't be bought for a few
// seconds more: its price may still go.
void Purchases::refuse() {
    const auto oldest = std::ranges::find_if_not(all, &Underway::isPaid);
    if (oldest != all.end() && std::exchange(oldest->isNext, true)) all.erase(oldest);
    constexpr double soon = 3;
    for (Underway& one : all)
        if (!one.isPaid()) one.until = std::min(one.until, ui::director().clock() + soon);
}

// What has gone since the last look has paid for the oldest first.
void Purchases::look() {
    std::map<std::pair<int, int>, int64_t> gone;
    for (Underway& one : all)
        for (Cost& cost : one.costs) {
            const int64_t before = std::exchange(cost.seen, ShopFunc::getItemCount(cost.id, cost.type));
            int64_t& left = gone.try_emplace({cost.type, cost.id}, before - cost.seen).first->second;
            if (cost.isPaid || left <= 0) continue;
            cost.isPaid = true;
            left -= cost.count;
        }
    std::erase_if(all, [](const Underway& one) { return one.isOver(); });
}

bool Purchases::Underway::isPaid() const { return std::ranges::any_of(costs, &Cost::isPaid); }

// One that is paid in part stays, so that the rest of its price isn't taken for that of another.
bool Purchases::Underway::isOver() const {
    return (!costs.empty() && std::ranges::all_of(costs, &Cost::isPaid)) || until < ui::director().clock();
}

bool Purchases::Underway::isAnsweredBy(const EventRecord& event) const {
    return answer == SignalKey(event) && (item.empty() || fieldsOf(event)["item"]["uuid"] == Value(item));
}
