#pragma once

#include <algorithm>
#include <any>
#include <concepts>
#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

// One value of any type, as screen options, call lists and dictionaries hold it. Absent (no value at all),
// none (a value is there and says "nothing") and present are three cases. Numbers of all kinds read as each
// other and a pointer reads as a pointer to const; any other type than the one inside gives the fallback and
// is reported once. A callback is held as the std::function that fits it, so a lambda without parameters
// reads as a std::function<void()>.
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
        if (const T* value = Find<T>()) return *value;
        if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) {
            using Limits = std::numeric_limits<T>;
            if (const auto number = Number(); number && *number == *number)
                return static_cast<T>(std::clamp<long double>(*number, Limits::lowest(), Limits::max()));
        } else if constexpr (std::is_pointer_v<T>) {
            if (const auto* pointer = Find<std::remove_const_t<std::remove_pointer_t<T>>*>()) return *pointer;
        }
        ReportMismatch(typeid(T));
        return fallback;
    }
    template <class T>
    bool Is() const {
        return Find<T>() != nullptr;
    }

private:
    struct None {};

    std::optional<long double> Number() const;
    void ReportMismatch(const std::type_info& wanted) const;

    std::any _held;
};
