#pragma once

#include "engine/base/Json.h"

#include <optional>
#include <string_view>

// What the game remembers on this device beside the settings, by key: numbers, truth values, texts, lists,
// maps and records with FIELDS. All keys stand in one file, which is written like the preferences.
class SaveFile {
public:
    template <class T>
    static void Save(std::string_view key, const T& value) {
        Set(key, ToJson(value, JsonEnums::Names));
    }
    // None when the key is absent or its value is of another type.
    template <class T>
    static std::optional<T> Load(std::string_view key) {
        const boost::json::value* saved = Find(key);
        T value{};
        if (!saved || !FromJson(*saved, value, JsonReading::Exact)) return std::nullopt;
        return value;
    }
    static bool Has(std::string_view key) { return Find(key) != nullptr; }
    static void Delete(std::string_view key);

private:
    static const boost::json::value* Find(std::string_view key);
    static void Set(std::string_view key, boost::json::value value);
};
