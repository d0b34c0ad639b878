#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "mvc/framework/Argument.h"
#include "mvc/framework/Slot.h"

class RequestRecord;

// Something that hears signals: a store for ever, a screen while it is in the scene. Its slots go when it goes.
class SignalListener {
public:
    SignalListener() = default;
    SignalListener(const SignalListener&) = delete;
    virtual ~SignalListener() { stopListening(); }

    // Calls the lambda at each signal of the key; see Slot for what it may take. The same line of code listens only once
    // for a key, so code that runs again and again may hold it: the newest lambda counts. In a loop over one key,
    // listen once and loop inside.
    template <class Lambda>
    void on(SignalKey key, Lambda lambda) { listen(key, makeSlot(std::move(lambda))); }
    template <class Lambda>
    void on(std::initializer_list<SignalKey> keys, Lambda lambda) {  // the same for several
        for (const SignalKey& key : keys) listen(key, makeSlot(lambda));
    }

    // The same for an event of the server, which always brings the same record: on(GC_PING, [this](auto& ping) { ... }).
    // To change the record for the listeners to come, name its type: [](GCPingMessage& ping) { ... }
    template <class Record, class Lambda>
    void on(Event<Record> event, Lambda lambda) {
        static_assert(hears<Lambda, Record>, "the event brings another record");
        if constexpr (requires { &Lambda::operator(); }) listen(event, makeSlot(std::move(lambda)));
        else listen(event, makeSlot([lambda](const Record& record) mutable { lambda(record); }));
    }

    // The same for a signal of the client's own, see Signal.
    template <class... Record, class Lambda>
    void on(Signal<Record...> signal, Lambda lambda) {
        static_assert(std::is_invocable_v<Lambda&> || (hears<Lambda, const Record> || ...), "the signal brings another record");
        if constexpr (requires { &Lambda::operator(); }) listen(signal, makeSlot(std::move(lambda)));
        else listen(signal, makeSlot([lambda](const Record&... record) mutable { lambda(record...); }));
    }
    void stopListening();

    virtual std::string getListenerName() const { return "profile"; }

protected:
    static bool emit(SignalKey key, const SignalValue& value = {});  // see SignalBus::emit

    static bool emit(Signal<> signal) { return emit(SignalKey(signal)); }
    template <class Record>
    static bool emit(Signal<Record> signal, const std::type_identity_t<Record>& record) { return emit(SignalKey(signal), record); }
    template <class Number>
    static bool emit(Signal<Number> signal) {
        static_assert(std::is_arithmetic_v<Number> || std::is_enum_v<Number>, "this signal brings a record");
        return emit(SignalKey(signal));
    }
    template <class Value>
    static bool emit(Signal<> signal, const Value& value) = delete;  // it brings nothing

    static void send(const RequestRecord& request);                  // to the server, as in send(CG_REFRESH_SHOP{shopType})

    // Opens a module with its argument, as in open(ArenaquickSet{myRank, rank}), or by its name alone.
    template <class T>
    requires requires { T::module; }
    static void open(const T& argument) { open(T::module, Argument(argument)); }
    static void open(const std::string& module, const Argument& argument = {});
    static void close(const std::string& module);
    static void alert(std::string_view text);  // floats by; a text key, or a text that is shown as it is

    virtual void listen(SignalKey key, ui::Ref<Slot> slot);

private:
    std::vector<SignalKey> keys;
};
