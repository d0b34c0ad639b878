#pragma once

#include <memory>
#include <type_traits>
#include <typeinfo>

// What a module is opened with: a struct of the module's own, or nothing. It is kept with its type, so that a module asked
// to show somebody else's struct finds none instead of reading foreign memory. A copy shares the struct, which never changes.
class Argument {
public:
    Argument() = default;
    template <class T>
    requires(std::is_class_v<T> && !std::is_same_v<T, Argument>) Argument(const T& argument) {
        if constexpr (requires { argument.shared(); }) {  // modules that share a layout share the struct of the first
            *this = argument.shared();
        } else {
            value = std::make_shared<const T>(argument);
            type = &typeid(T);
        }
    }

    template <class T>
    const T* find() const {
        return type && *type == typeid(T) ? static_cast<const T*>(value.get()) : nullptr;
    }
    bool empty() const { return !value; }

private:
    std::shared_ptr<const void> value;
    const std::type_info* type = nullptr;
};
