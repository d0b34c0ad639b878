#pragma once

#include "engine/scene/Ref.h"
#include "mvc/framework/SignalValue.h"

// What a listener does at a signal. It is made from a lambda, whose parameter says what the listener wants:
//   [this] { ... }                          every signal, whatever it brings
//   [this](const GoldChange& change) {...}  only those that bring a GoldChange (or a number, or a std::string)
//   [this](const GoldChange* change) {...}  every signal; null when it brings something else
// A server event may be taken without const and changed, for the listeners to come.
class Slot : public ui::Shared {
public:
    virtual void call(const SignalValue& value) = 0;
    const void* const lambda;  // stands for the place in the code where the lambda is written

protected:
    explicit Slot(const void* l) : lambda(l) {}
};

template <class Lambda>
class LambdaSlot final : public Slot {
public:
    explicit LambdaSlot(Lambda f) : Slot(&typeMark<Lambda>), function(std::move(f)) {}
    void call(const SignalValue& value) override {
        if constexpr (std::is_invocable_v<Lambda&>) function();
        else pass(value, &Lambda::operator());
    }

private:
    template <class Result, class Wanted>
    void pass(const SignalValue& value, Result (Lambda::*)(Wanted) const) { pass<Wanted>(value); }
    template <class Result, class Wanted>
    void pass(const SignalValue& value, Result (Lambda::*)(Wanted)) { pass<Wanted>(value); }

    template <class Wanted>
    void pass(const SignalValue& value) {
        using Target = std::remove_pointer_t<std::remove_reference_t<Wanted>>;
        using Number = std::remove_const_t<Target>;
        if constexpr (std::is_arithmetic_v<Number> || std::is_enum_v<Number>) {
            Number number{};
            give<Wanted>(value.read(number) ? &number : nullptr);
        } else {
            using Found = std::conditional_t<std::is_same_v<Target, Wanted>, const Target, Target>;  // a copy may be had of a const value
            give<Wanted>(value.find<Found>());
        }
    }
    template <class Wanted, class Found>
    void give(Found* found) {
        if constexpr (std::is_pointer_v<Wanted>) function(found);
        else if (found) function(*found);
    }

    Lambda function;
};

template <class Lambda>
ui::Ref<Slot> makeSlot(Lambda lambda) {
    static_assert(std::is_class_v<Lambda> && !requires { typename Lambda::result_type; }, "listen with a lambda: a slot is known by it");
    return new LambdaSlot<Lambda>(std::move(lambda));
}
