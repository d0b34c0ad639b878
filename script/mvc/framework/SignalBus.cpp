/*
 * Keeps the listeners of each key in a table and calls their slots, at once or after a wait.
 * Server events are handed out directly and may start a burst, in which signals without a record
 * gather in waiting until endBurst. Requests for hints set flags, which tick turns into handouts
 * later. A listener may raise signals itself, so handouts can nest: removed slots are emptied
 * first and erased once no handout of their key is under way.
 */
#include "mvc/framework/SignalBus.h"

#include <algorithm>
#include <initializer_list>

#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Log.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "network/Session.h"
#include "network/login.h"
#include "profile/HeroDots.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

static constexpr double tickInterval = 1 / 30.;

SignalBus::SignalBus() {
    if (l_framework) printError("l_framework only one");
    timer.every(tickInterval, [this] { tick(); });
}

// Listening

bool SignalBus::addSlot2Signal(SignalListener& target, SignalKey key, ui::Ref<Slot> slot) {
    if (key.empty()) {
        printError("addSlot2Signal Error");
        return false;
    }
    auto& slots = signalSlotTable[key].slots;
    const auto same =
        std::ranges::find_if(slots, [&](const Registration& r) { return r.target == &target && r.slot && r.slot->lambda == slot->lambda; });
    // The new slot takes the old one's place in the order, and false tells the caller that its key
    // is already noted.
    if (same != slots.end()) {
        same->slot = std::move(slot);
        return false;
    }
    slots.push_back({&target, std::move(slot)});
    return true;
}

void SignalBus::removeSlotsFromSignal(SignalListener& target, SignalKey key) {
    Listeners& listeners = signalSlotTable[key];
    for (Registration& r : listeners.slots)
        if (r.target == &target) r.slot = nullptr;
    listeners.dropRemoved();
}

void SignalBus::removeSlotFromSignal(SignalListener& target, SignalKey key, const Slot& slot) {
    Listeners& listeners = signalSlotTable[key];
    for (Registration& r : listeners.slots)
        if (r.target == &target && r.slot.get() == &slot) r.slot = nullptr;
    listeners.dropRemoved();
}

std::vector<std::string> SignalBus::getSignalsByKey(SignalKey key) const {
    std::vector<std::string> names;
    const auto found = signalSlotTable.find(key);
    if (found == signalSlotTable.end()) return names;
    for (const Registration& r : found->second.slots)
        if (r.slot) names.insert(names.begin(), r.target->getListenerName());
    return names;
}

// Raising

// Listeners may come and go while a signal is handed out. Those that are there at its start and still there at their
// turn hear it, once.
struct SignalBus::Handout {
    explicit Handout(Listeners& l) : listeners(l) { ++listeners.handouts; }
    // Runs on an exception too; otherwise the count would stay up and removed slots would never be
    // erased.
    ~Handout() {
        --listeners.handouts;
        listeners.dropRemoved();
    }
    Listeners& listeners;
};

void SignalBus::Listeners::dropRemoved() {
    if (handouts == 0) std::erase_if(slots, [](const Registration& r) { return !r.slot; });
}

void SignalBus::messageHandout(SignalKey key, const void* record) {
    quiet = 0;
    const auto found = signalSlotTable.find(key);
    if (found == signalSlotTable.end()) return;
    const Handout handout(found->second);
    const auto& slots = found->second.slots;
    // Goes by index up to the count at the start, for a listener added meanwhile may move the
    // vector's storage. The reference keeps the slot alive if its own lambda removes it.
    for (size_t i = 0, count = slots.size(); i < count; ++i)
        if (const ui::Ref<Slot> slot = slots[i].slot) slot->call(const_cast<void*>(record));  // those of signals take it as const
}

bool SignalBus::emit(const EventRecord& event) {
    const SignalKey key = event;
    if (key == GC_LOGIN_NOTIC_FINISHED) l_loadingView->addLoading();
    // Say A is marked as bursting and its listeners raise X. A comes twice, then B: X goes out
    // once, before B.
    if (key != burst) {
        endBurst();
        if (event.marks.bursts) burst = key;
    }
    messageHandout(key, event.record.get());
    return true;
}

bool SignalBus::emit(SignalKey key, const void* record, bool isNothing) {
    if (isNothing && key == g_signal_FuncWarnRefresh) {
        refreshAllDot = true;
        return false;
    }
    if (isNothing && key == g_signal_Hero_check_newinfo &&
        !l_command->isOpen({"FormationMain", "ASGroupon_Main", "EscortMainView", "GeneralIBagua"})) {
        refreshWujiangDot = true;
        return false;
    }
    // A signal with a record goes at once even now: just the pointer is kept here, and the
    // sender's record may be gone when the burst ends.
    if (isNothing && !burst.empty()) {
        if (std::ranges::find(waiting, key, &Waiting::key) == waiting.end()) waiting.push_back({key, record});
        return true;
    }
    messageHandout(key, record);
    return true;
}

void SignalBus::endBurst() {
    // Burst and list are emptied before the handouts, so a signal that a listener raises now goes
    // out at once and does not change the list being walked.
    burst = {};
    for (const auto& [key, record] : std::exchange(waiting, {})) guarded([&, key = key, record = record] { messageHandout(key, record); });
}

bool signals::raise(const SignalKey& key, const void* record, bool isNothing) { return l_framework->emit(key, record, isNothing); }

bool emit(Signal<> signal) { return signals::raise(signal, nullptr, true); }

// Every 1/30 s

void SignalBus::tick() {
    if (session.receiving) {
        quiet = 0;
        return;
    }
    endBurst();
    if (!session.isServerDataSyncDone()) return;
    // Cleared before the handout, so a request made by a listener during it is kept for the next
    // tick.
    if (std::exchange(refreshTopBtn, false)) messageHandout(g_signale_InitTopBtns);
    if (std::exchange(refreshModule, false)) messageHandout(g_signal_refresh_homemainview_module);
    if (l_command->isOpen({"WingsMain", "GeneralList2", "GeneralMainView"})) refreshHeroHints();
    if (l_profile->role->getLevel() <= 7) refreshHints();
    if (l_command->isOpen({"RushResult", "GlobalBonus"})) {
        quiet = 0;
        return;
    }
    if (quiet < 1) {
        quiet += tickInterval;
        return;
    }
    // Reached after about a second without handouts. quiet starts again even if a tip or one of
    // these modules holds the hints back, so the next try comes no sooner than another second
    // later.
    if (finishShowTipsTag && !l_command->isOpen({"AlertTxt", "MausoleumlLevel", "GBRLevel"})) refreshHints();
    quiet = 0;
}

void SignalBus::refreshHints() {
    refreshHeroHints();
    // Slots of this signal may take a record, so an empty one goes along in place of null.
    if (std::exchange(refreshAllDot, false)) messageHandout(g_signal_FuncWarnRefresh, &signals::nothing<kHomeFuncWarnType>);
}

void SignalBus::refreshHeroHints() {
    if (std::exchange(refreshWujiangDot, false)) messageHandout(g_signal_Hero_check_newinfo);
}
