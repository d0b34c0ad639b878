#pragma once

#include <unordered_map>
#include <vector>

#include "engine/scene/OwnedTimer.h"
#include "mvc/framework/SignalKey.h"
#include "mvc/framework/Slot.h"

class SignalListener;

// Brings signals and the server's events from whoever raises them to whoever listens, oldest listener first.
//
// One burst of server events (a full bag, say) makes the stores raise the same signals again and again. So while such events
// come, a signal that brings nothing waits, and goes out once when the burst is over. The costly hints on the home screen
// wait longer, until the bus has been quiet for a second.
class SignalBus {
public:
    SignalBus();

    // For emit() and the events of the server. False: it was a request for hints, which come later.
    bool emit(SignalKey key, const void* record, bool isNothing);
    bool emit(const EventRecord& event);
    // Hands it to the listeners at once. An exception of a listener ends this and reaches the caller.
    void messageHandout(SignalKey key, const void* record = nullptr);

    // For SignalListener, which is what others use. True when the listener has a new slot.
    bool addSlot2Signal(SignalListener& target, SignalKey key, ui::Ref<Slot> slot);
    void removeSlotsFromSignal(SignalListener& target, SignalKey key);
    void removeSlotFromSignal(SignalListener& target, SignalKey key, const Slot& slot);  // only this one
    std::vector<std::string> getSignalsByKey(SignalKey key) const;                       // who listens, newest first

    bool refreshTopBtn = false;     // the home screen's top buttons are to be rebuilt
    bool refreshModule = false;     // the home screen's list of modules is to be loaded again
    bool finishShowTipsTag = true;  // no tip is on its way over the screen

private:
    struct Registration {
        SignalListener* target;
        ui::Ref<Slot> slot;  // null: removed while the signal went out
    };
    struct Listeners {
        std::vector<Registration> slots;  // oldest first
        int handouts = 0;                 // that are under way
        void dropRemoved();
    };
    struct Handout;

    struct Waiting {
        SignalKey key;
        const void* record;
    };

    void tick();
    void endBurst();
    void refreshHints();
    void refreshHeroHints();

    std::unordered_map<SignalKey, Listeners, SignalKey::Hash> signalSlotTable;
    SignalKey burst;               // the server event that comes again and again; empty when none does
    std::vector<Waiting> waiting;  // for the end of the burst
    bool refreshAllDot = false, refreshWujiangDot = false;
    double quiet = 0;  // seconds since the last handout
    ui::OwnedTimer timer;
};
