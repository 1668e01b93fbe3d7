#pragma once

#include "engine/base/Event.h"
#include "engine/base/Ordered.h"

#include <string>
#include <string_view>
#include <utility>

// One value of a unit's stats, which tells of every assignment.
template <class T>
class Stat {
public:
    Stat() = default;
    explicit Stat(T value) : _value(value) {}

    Event<T> OnChangeEvent;

    T Value() const { return _value; }
    void Assign(T value) {
        _value = value;
        OnChangeEvent.Raise(value);
    }
    // Tells nobody.
    void SetValue(T value) { _value = value; }

private:
    T _value{};
};

// A stat that has a value for each of several names, such as those of the status effects.
template <class T>
class ExtensionStat : public Stat<T> {
public:
    using Values = OrderedMap<std::string, T>;

    // Raised when all of them are replaced.
    Event<const Values&> OnExtensionChangeEvent;

    const Values& ExtensionValue() const { return _extensionValue; }
    void AssignExtension(Values values) {
        _extensionValue = std::move(values);
        OnExtensionChangeEvent.Raise(_extensionValue);
    }
    T GetExtensionValue(std::string_view key) const { return _extensionValue.Get(key); }
    void SetExtensionValue(const std::string& key, T value) { _extensionValue.Set(key, value); }

private:
    Values _extensionValue;
};
