/*
 * Keeps settings in two JSON files, one in the storage folder and one in the device's folder, and
 * reads them as if they were one. A read asks the device's file first and then the other, so a key
 * that stands in both counts as the device's. Writes go to the file that the caller names, and the
 * typed getters and setters convert through JSON. Nothing reaches the disk from here: the two
 * stores write themselves later.
 */
#include "engine/storage/Preferences.h"

#include "engine/base/Json.h"
#include "engine/storage/KeptValues.h"
#include "engine/storage/Storage.h"

namespace {

struct PreferencesFile final : KeptValues {
    PreferencesFile() : KeptValues("preferences.json") {}
};

struct DevicePreferencesFile final : KeptValues {
    DevicePreferencesFile() : KeptValues(Storage::DeviceFolder() / "device.json") {}
};

KeptValues& Values(bool ofDevice) {
    if (ofDevice) return World::Current().System<DevicePreferencesFile>();
    return World::Current().System<PreferencesFile>();
}

// Older versions kept those of the device among the others.
const boost::json::value* Find(std::string_view key) {
    const auto* value = Values(true).Find(key);
    return value ? value : Values(false).Find(key);
}

void Set(std::string_view key, boost::json::value value, bool ofDevice) {
    // A value left among the device's would hide the new one, because Find looks there first. The
    // other way round nothing has to go.
    if (!ofDevice) Values(true).Remove(key);
    Values(ofDevice).Set(key, std::move(value));
}

template <class T>
T Get(std::string_view key, T fallback) {
    const auto* value = Find(key);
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
void Preferences::SetInt(std::string_view key, int value, bool ofDevice) {
    Set(key, ToJson(value), ofDevice);
}
void Preferences::SetFloat(std::string_view key, float value, bool ofDevice) {
    Set(key, ToJson(value), ofDevice);
}
void Preferences::SetString(std::string_view key, std::string_view value, bool ofDevice) {
    Set(key, ToJson(std::string(value)), ofDevice);
}
bool Preferences::Has(std::string_view key) { return Find(key) != nullptr; }
void Preferences::Delete(std::string_view key) {
    // From both, or a value hidden by the device's would come to light again.
    for (const bool ofDevice : {false, true}) Values(ofDevice).Remove(key);
}
void Preferences::DeleteAll() {
    for (const bool ofDevice : {false, true}) Values(ofDevice).Clear();
}
