#pragma once

#include <any>
#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

// One value of any type, as screen options, call lists and dictionaries hold it. Absent (no value at all),
// none (a value is there and says "nothing") and present are three cases. Asking for another type than the
// one inside reads as absent. A callback is held as the std::function that fits it, so a lambda without
// parameters reads as a std::function<void()>.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) : _held(None()) {}
    Value(const char* text) : _held(std::string(text)) {}
    Value(std::string_view text) : _held(std::string(text)) {}
    template <class T>
        requires(!std::is_same_v<std::decay_t<T>, Value> && !std::is_same_v<std::decay_t<T>, std::any> &&
                 !std::is_convertible_v<T, std::string_view>)
    Value(T&& value) {
        if constexpr (requires { std::function(std::forward<T>(value)); })
            _held = std::function(std::forward<T>(value));
        else if constexpr (std::is_class_v<std::decay_t<T>> && std::invocable<std::decay_t<T>&>)
            _held = std::function<void()>(std::forward<T>(value));
        else
            _held = std::forward<T>(value);
    }
    Value(std::string text) : _held(std::move(text)) {}

    bool IsAbsent() const { return !_held.has_value(); }
    bool IsNone() const { return _held.type() == typeid(None); }

    // The value, if it is there and exactly of this type.
    template <class T>
    const T* Find() const {
        return std::any_cast<T>(&_held);
    }
    template <class T>
    T Get(T fallback = {}) const {
        const T* value = Find<T>();
        return value ? *value : std::move(fallback);
    }
    template <class T>
    bool Is() const {
        return Find<T>() != nullptr;
    }

private:
    struct None {};

    std::any _held;
};
