#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Format.h"
#include "engine/base/Ordered.h"

#include <boost/json/value.hpp>

#include <array>
#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Records as JSON: a record with FIELDS is an object with its fields in declared order, a text, number or
// truth value is itself, lists and sets are arrays, maps are objects in their own order, and what is unset
// (an empty optional or pointer) is null. Requests, preferences and the save file use it; content has a
// stricter reader with places.

enum class JsonLayout { Compact, Indented };  // without white space, or by two blanks a level
enum class JsonEnums { Numbers, Names };      // keys of maps are names always
enum class JsonReading {
    Lenient,  // numbers and texts are converted into each other, and what does not fit leaves the field alone
    Exact,    // one value that does not fit makes the whole reading fail
};

// Reads a text with members in their order; none when it is no JSON.
std::optional<boost::json::value> ParseJson(std::string_view text);
std::string WriteJson(const boost::json::value& value, JsonLayout layout = JsonLayout::Compact);

// How a type is written and read; a type of its own gets a specialisation. `Read` says whether the value
// fitted.
template <class T>
struct JsonFormat;

template <class T>
boost::json::value ToJson(const T& value, JsonEnums enums = JsonEnums::Numbers) {
    return JsonFormat<T>::Write(value, enums);
}
template <class T>
std::string ToJsonText(const T& value, JsonLayout layout = JsonLayout::Compact,
                       JsonEnums enums = JsonEnums::Numbers) {
    return WriteJson(ToJson(value, enums), layout);
}
template <class T>
bool FromJson(const boost::json::value& json, T& value, JsonReading reading = JsonReading::Lenient) {
    return JsonFormat<T>::Read(json, value, reading);
}
// A new record from a text; none when the text is no JSON or of another kind altogether.
template <class T>
std::optional<T> FromJsonText(std::string_view text) {
    const auto json = ParseJson(text);
    T value{};
    if (!json || !FromJson(*json, value)) return std::nullopt;
    return value;
}

namespace json {

boost::json::value FromFloat(float value);
std::optional<std::int64_t> ToWhole(const boost::json::value& json, JsonReading reading);
std::optional<double> ToReal(const boost::json::value& json, JsonReading reading);
std::optional<std::string> ToText(const boost::json::value& json, JsonReading reading);

template <class Key>
std::string KeyText(const Key& key) {
    if constexpr (NamedEnum<Key>)
        return NameOf(key);
    else
        return FormatArgument(key).ToText();
}
template <class Key>
std::optional<Key> KeyFrom(std::string_view text) {
    if constexpr (std::same_as<Key, std::string>)
        return std::string(text);
    else if constexpr (NamedEnum<Key>)
        return ParseNameOrNumber<Key>(text);
    else
        return Parse<Key>(text);
}

template <class Items, class Item, class Add>
bool ReadItems(const boost::json::value& json, Items& items, JsonReading reading, Add add) {
    const auto* array = json.if_array();
    if (!array) return false;
    items = Items();
    for (const auto& entry : *array) {
        Item item{};
        if (!FromJson(entry, item, reading) && reading == JsonReading::Exact) return false;
        add(items, std::move(item));
    }
    return true;
}

}  // namespace json

template <std::derived_from<boost::json::value> T>
struct JsonFormat<T> {
    static boost::json::value Write(const T& value, JsonEnums) { return value; }
    static bool Read(const boost::json::value& json, T& value, JsonReading) {
        value = json;
        return true;
    }
};

template <>
struct JsonFormat<bool> {
    static boost::json::value Write(bool value, JsonEnums) { return value; }
    static bool Read(const boost::json::value& json, bool& value, JsonReading reading) {
        if (const bool* found = json.if_bool()) {
            value = *found;
            return true;
        }
        const auto number = reading == JsonReading::Lenient ? json::ToWhole(json, reading) : std::nullopt;
        if (number) value = *number != 0;
        return number.has_value();
    }
};

template <class T>
    requires(std::is_arithmetic_v<T> && !std::same_as<T, bool>)
struct JsonFormat<T> {
    static boost::json::value Write(T value, JsonEnums) {
        if constexpr (std::same_as<T, float>)
            return json::FromFloat(value);
        else
            return value;
    }
    static bool Read(const boost::json::value& json, T& value, JsonReading reading) {
        if constexpr (std::is_integral_v<T>) {
            const auto number = json::ToWhole(json, reading);
            if (!number || !std::in_range<T>(*number)) return false;
            value = static_cast<T>(*number);
        } else {
            const auto number = json::ToReal(json, reading);
            if (!number) return false;
            value = static_cast<T>(*number);
        }
        return true;
    }
};

template <>
struct JsonFormat<std::string> {
    static boost::json::value Write(const std::string& value, JsonEnums) { return boost::json::value(value); }
    static bool Read(const boost::json::value& json, std::string& value, JsonReading reading) {
        auto text = json::ToText(json, reading);
        if (text) value = std::move(*text);
        return text.has_value();
    }
};

template <class T>
    requires std::is_enum_v<T>
struct JsonFormat<T> {
    static boost::json::value Write(T value, JsonEnums enums) {
        if constexpr (NamedEnum<T>)
            if (enums == JsonEnums::Names) return boost::json::value(NameOf(value));
        return ToInt(value);
    }
    static bool Read(const boost::json::value& json, T& value, JsonReading) {
        if constexpr (NamedEnum<T>)
            if (const auto* name = json.if_string()) {
                const auto found = ParseNameOrNumber<T>(std::string_view(*name));
                value = found.value_or(value);
                return found.has_value();
            }
        std::int32_t number = 0;
        if (!FromJson(json, number)) return false;
        value = static_cast<T>(number);
        return true;
    }
};

template <class T>
struct JsonFormat<std::optional<T>> {
    static boost::json::value Write(const std::optional<T>& value, JsonEnums enums) {
        return value ? ToJson(*value, enums) : nullptr;
    }
    static bool Read(const boost::json::value& json, std::optional<T>& value, JsonReading reading) {
        value.reset();
        if (json.is_null() || FromJson(json, value.emplace(), reading)) {
            if (json.is_null()) value.reset();
            return true;
        }
        value.reset();
        return false;
    }
};

template <class T>
struct JsonFormat<std::shared_ptr<T>> {
    static boost::json::value Write(const std::shared_ptr<T>& value, JsonEnums enums) {
        return value ? ToJson<std::remove_const_t<T>>(*value, enums) : nullptr;
    }
    static bool Read(const boost::json::value& json, std::shared_ptr<T>& value, JsonReading reading) {
        value.reset();
        if (json.is_null()) return true;
        auto read = std::make_shared<std::remove_const_t<T>>();
        if (!FromJson(json, *read, reading)) return false;
        value = std::move(read);
        return true;
    }
};

template <class T>
struct JsonFormat<std::vector<T>> {
    static boost::json::value Write(const std::vector<T>& value, JsonEnums enums) {
        boost::json::array items;
        for (const T& item : value) items.push_back(ToJson(item, enums));
        return items;
    }
    static bool Read(const boost::json::value& json, std::vector<T>& value, JsonReading reading) {
        return json::ReadItems<std::vector<T>, T>(
            json, value, reading, [](auto& items, T item) { items.push_back(std::move(item)); });
    }
};

template <class T, std::size_t Count>
struct JsonFormat<std::array<T, Count>> {
    static boost::json::value Write(const std::array<T, Count>& value, JsonEnums enums) {
        return ToJson(std::vector<T>(value.begin(), value.end()), enums);
    }
    static bool Read(const boost::json::value& json, std::array<T, Count>& value, JsonReading reading) {
        std::vector<T> items;
        if (!FromJson(json, items, reading) || (reading == JsonReading::Exact && items.size() != Count))
            return false;
        for (std::size_t i = 0; i < std::min(Count, items.size()); ++i) value[i] = std::move(items[i]);
        return true;
    }
};

template <class T>
struct JsonFormat<OrderedSet<T>> {
    static boost::json::value Write(const OrderedSet<T>& value, JsonEnums enums) {
        return ToJson(std::vector<T>(value.begin(), value.end()), enums);
    }
    static bool Read(const boost::json::value& json, OrderedSet<T>& value, JsonReading reading) {
        return json::ReadItems<OrderedSet<T>, T>(json, value, reading,
                                                 [](auto& items, T item) { items.Add(item); });
    }
};

template <class Key, class T>
struct JsonFormat<OrderedMap<Key, T>> {
    static boost::json::value Write(const OrderedMap<Key, T>& value, JsonEnums enums) {
        boost::json::object members;
        for (const auto& [key, item] : value) members[json::KeyText(key)] = ToJson(item, enums);
        return members;
    }
    static bool Read(const boost::json::value& json, OrderedMap<Key, T>& value, JsonReading reading) {
        const auto* members = json.if_object();
        if (!members) return false;
        value.clear();
        for (const auto& member : *members) {
            const auto key = json::KeyFrom<Key>(member.key());
            T item{};
            const bool fits = key && FromJson(member.value(), item, reading);
            if (!fits && reading == JsonReading::Exact) return false;
            if (key) value.Set(*key, std::move(item));
        }
        return true;
    }
};

// Members that are missing keep the field's own value, and members that are no field are passed over. An
// object none of whose members is a field is another kind of record to an exact reading.
template <HasFields T>
struct JsonFormat<T> {
    static boost::json::value Write(const T& value, JsonEnums enums) {
        boost::json::object members;
        T::VisitFields(value,
                       [&](const char* name, const auto& field) { members[name] = ToJson(field, enums); });
        return members;
    }
    static bool Read(const boost::json::value& json, T& value, JsonReading reading) {
        const auto* members = json.if_object();
        if (!members) return false;
        bool fits = true, known = false;
        T::VisitFields(value, [&](const char* name, auto& field) {
            const auto* member = members->if_contains(name);
            if (!member) return;
            known = true;
            fits &= FromJson(*member, field, reading);
        });
        return reading == JsonReading::Lenient || (fits && known);
    }
};
