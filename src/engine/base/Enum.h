#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

// The value names of one enumeration in their declared order.
class EnumNames {
public:
    struct Entry {
        std::string name;
        std::int32_t value;
    };

    // `declaration` is the list between the braces: "none = 0, airborn, stiffen = 5".
    explicit EnumNames(std::string_view declaration);

    std::span<const Entry> Entries() const { return _entries; }
    // The name of a value; an unnamed value gives its decimal number.
    std::string NameOf(std::int32_t value) const;
    std::optional<std::int32_t> Find(std::string_view name) const;

private:
    std::vector<Entry> _entries;
    std::unordered_map<std::int32_t, std::size_t> _byValue;
    std::unordered_map<std::string_view, std::size_t> _byName;
};

// Declares a scoped 32-bit enumeration whose names are known at run time. Values are decimal numbers or left
// out. It works in a namespace; inside a class use ENUM_IN_CLASS.
#define ENUM(Name, ...) ENUM_WITH(inline, Name, __VA_ARGS__)
#define ENUM_IN_CLASS(Name, ...) ENUM_WITH(friend inline, Name, __VA_ARGS__)
#define ENUM_WITH(specifier, Name, ...)                   \
    enum class Name : std::int32_t { __VA_ARGS__ };       \
    specifier const EnumNames& EnumNamesOf(const Name*) { \
        static const EnumNames names(#__VA_ARGS__);       \
        return names;                                     \
    }

template <class T>
concept NamedEnum = std::is_enum_v<T> && requires(const T* none) { EnumNamesOf(none); };

template <NamedEnum T>
std::string NameOf(T value) {
    return EnumNamesOf(static_cast<const T*>(nullptr)).NameOf(static_cast<std::int32_t>(value));
}

// Reads a name, case-sensitively.
template <NamedEnum T>
std::optional<T> Parse(std::string_view name) {
    const auto value = EnumNamesOf(static_cast<const T*>(nullptr)).Find(name);
    if (!value) return std::nullopt;
    return static_cast<T>(*value);
}

// Reads a decimal number or the value of a name; a number need not name a value.
std::optional<std::int32_t> ParseNameOrNumber(const EnumNames& names, std::string_view text);

template <NamedEnum T>
std::optional<T> ParseNameOrNumber(std::string_view text) {
    const auto value = ParseNameOrNumber(EnumNamesOf(static_cast<const T*>(nullptr)), text);
    if (!value) return std::nullopt;
    return static_cast<T>(*value);
}

// All values in declared order.
template <NamedEnum T>
std::vector<T> ValuesOf() {
    std::vector<T> values;
    for (const auto& entry : EnumNamesOf(static_cast<const T*>(nullptr)).Entries())
        values.push_back(static_cast<T>(entry.value));
    return values;
}

// The number behind an enumeration value.
template <class T>
    requires std::is_enum_v<T>
constexpr std::int32_t ToInt(T value) {
    return static_cast<std::int32_t>(value);
}
