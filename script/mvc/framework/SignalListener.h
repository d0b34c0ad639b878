#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "mvc/framework/Argument.h"
#include "mvc/framework/Emit.h"
#include "mvc/framework/Slot.h"

class RequestRecord;

// Something that hears signals: a store for ever, a screen while it is in the scene. Its slots go when it goes.
class SignalListener {
public:
    SignalListener() = default;
    SignalListener(const SignalListener&) = delete;
    virtual ~SignalListener() { stopListening(); }

    // Calls the lambda at each event of the server (GC_PING) or signal of the client (see Signal), with its record if it takes one:
    //
    //     on(GC_PING, [this](auto& ping) { ... });
    //     on(GC_PING, [](GCPingMessage& ping) { ... });          // may change it for the listeners to come
    //     on({GC_BAG_UPDATE, g_signal_reName}, [this] { ... });  // several at once bring nothing
    //
    // A line of code listens once for a key. A module may run it again when it is filled anew or enters the scene again, and then the
    // newest lambda counts; otherwise a second time is an error. In a loop over one key, listen once and loop inside.
    template <class Record, class Lambda>
    void on(Event<Record> event, Lambda lambda) {
        listen(event, makeSlot<Record>(std::move(lambda)));
    }
    template <class... Record, class Lambda>
    void on(Signal<Record...> signal, Lambda lambda) {
        listen(signal, makeSlot<const Record...>(std::move(lambda)));
    }
    template <class Lambda>
    void on(std::initializer_list<SignalKey> keys, Lambda lambda) {
        for (const SignalKey& key : keys) listen(key, makeSlot(lambda));
    }
    void stopListening();

    virtual std::string getListenerName() const { return "profile"; }

protected:
    static void send(const RequestRecord& request);  // to the server, as in send(CG_REFRESH_SHOP{shopType})

    // Opens a module with its argument, as in open(ArenaquickSet{myRank, rank}), or by its name alone.
    template <class T>
    requires requires { T::module; }
    static void open(const T& argument) { openModule(T::module, argument); }
    static void open(const std::string& module) { openModule(module, {}); }
    static void close(const std::string& module);
    static void alert(std::string_view text);  // floats by; a text key, or a text that is shown as it is

    template <class... Record, class Lambda>
    static ui::Ref<Slot> makeSlot(Lambda lambda) {
        return new LambdaSlot<Lambda, Record...>(std::move(lambda));
    }
    virtual void listen(SignalKey key, ui::Ref<Slot> slot);
    bool replaceOrAdd(SignalKey key, ui::Ref<Slot> slot);  // true: added
    void reportTwins(SignalKey key) const;

private:
    static void openModule(const std::string& module, const Argument& argument);

    std::vector<SignalKey> keys;
};
