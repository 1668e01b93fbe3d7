#include "engine/storage/Preferences.h"

#include "engine/base/Json.h"
#include "engine/storage/KeptValues.h"

namespace {

struct PreferencesFile final : KeptValues {
    PreferencesFile() : KeptValues("preferences.json") {}
};

KeptValues& Values() { return World::Current().System<PreferencesFile>(); }

template <class T>
T Get(std::string_view key, T fallback) {
    const auto* value = Values().Find(key);
    T read{};
    // A whole fraction is written as 1.0: it stays a fraction, and a whole number never reads as one.
    if (!value || value->is_double() != std::is_same_v<T, float> ||
        !FromJson(*value, read, JsonReading::Exact))
        return fallback;
    return read;
}

}  // namespace

int Preferences::GetInt(std::string_view key, int fallback) { return Get(key, fallback); }
float Preferences::GetFloat(std::string_view key, float fallback) { return Get(key, fallback); }
std::string Preferences::GetString(std::string_view key, std::string fallback) {
    return Get(key, std::move(fallback));
}
void Preferences::SetInt(std::string_view key, int value) { Values().Set(key, ToJson(value)); }
void Preferences::SetFloat(std::string_view key, float value) { Values().Set(key, ToJson(value)); }
void Preferences::SetString(std::string_view key, std::string_view value) {
    Values().Set(key, ToJson(std::string(value)));
}
bool Preferences::Has(std::string_view key) { return Values().Find(key) != nullptr; }
void Preferences::Delete(std::string_view key) { Values().Remove(key); }
void Preferences::DeleteAll() { Values().Clear(); }
