#pragma once

#include "base/TypeMark.h"
#include "engine/scene/Ref.h"

// What a listener does at a signal.
class Slot : public ui::Shared {
public:
    virtual void call(void* record) = 0;
    const void* const lambda;  // stands for the place in the code where the lambda is written

protected:
    explicit Slot(const void* l) : lambda(l) {}
};

// A lambda that takes the record or nothing. Only one that names the record's type may change it.
template <class Lambda, class... Record>
class LambdaSlot final : public Slot {
    static constexpr bool takesNothing = std::is_invocable_v<Lambda&>;
    static_assert(takesNothing || (std::is_invocable_v<Lambda&, Record&> || ...), "the signal brings another record");

public:
    explicit LambdaSlot(Lambda f) : Slot(&typeMark<Lambda>), function(std::move(f)) {}
    void call([[maybe_unused]] void* record) override {
        if constexpr (takesNothing)
            function();
        else if constexpr (requires { &Lambda::operator(); })
            (function(*static_cast<Record*>(record)), ...);
        else
            (function(*static_cast<const Record*>(record)), ...);
    }

private:
    Lambda function;
};
