/*
 * Writes values to the preferences and notes their stored keys in a list, kept as JSON text among
 * the same preferences. A setter builds the stored key, writes the value and then registers the
 * key with its type and whether it outlives a log-out. DeleteAll reads that list to learn what it
 * may remove, so a key written past these setters is unknown to it.
 */
#include "core/QNPlayerPrefs.h"

#include "engine/base/Fields.h"
#include "engine/base/Json.h"
#include "engine/storage/Preferences.h"
#include "net/RestApiManager.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

constexpr const char* DeleteInfoKey = "QN_Delete_Info";

ENUM(InfoValueType, Int = 0, Float = 1, String = 2)

struct PlayerPrefsInfo {
    std::string _key;
    InfoValueType _valueType = InfoValueType::Int;
    bool _isDontDelete = false;
    FIELDS(PlayerPrefsInfo, _key, _valueType, _isDontDelete)
};

struct PlayerPrefsInfoList {
    std::vector<PlayerPrefsInfo> _infoList;
    FIELDS(PlayerPrefsInfoList, _infoList)
};

// The stored list is the truth: the preferences hold it in memory, and reading some dozens of keys is cheap.
PlayerPrefsInfoList LoadInfo() {
    // Text that gives no list counts as an empty one. DeleteAll then knows no earlier key until it
    // is set again.
    return FromJsonText<PlayerPrefsInfoList>(Preferences::GetString(DeleteInfoKey))
        .value_or(PlayerPrefsInfoList());
}

// Goes straight to Preferences: through SetString of this class the list would register its own
// key and save itself without end.
void SaveInfo(const PlayerPrefsInfoList& info) { Preferences::SetString(DeleteInfoKey, ToJsonText(info)); }

// The latest write decides whether a key outlives a log-out, while a known key keeps the type it
// was first noted with.
void Register(const std::string& key, InfoValueType type, bool isDontDel) {
    PlayerPrefsInfoList info = LoadInfo();
    const auto found = std::find_if(info._infoList.begin(), info._infoList.end(),
                                    [&](const PlayerPrefsInfo& one) { return one._key == key; });
    if (found == info._infoList.end())
        info._infoList.push_back({key, type, isDontDel});
    else
        found->_isDontDelete = isDontDel;
    SaveInfo(info);
}

// For a public key "A1" the key "Volume" becomes "A1Volume". Without a RestApiManager the plain
// key is used. A value is found again only if it is read with the same choice it was written with.
std::string StoredKey(const std::string& key, bool needContainPublicKey) {
    const RestApiManager* session = needContainPublicKey ? RestApiManager::Instance() : nullptr;
    return session ? session->publicKey + key : key;
}

}  // namespace

void QNPlayerPrefs::SetInt(const std::string& key, int value, bool isDontDel, bool needContainPublicKey) {
    const std::string stored = StoredKey(key, needContainPublicKey);
    Preferences::SetInt(stored, value, isDontDel);
    Register(stored, InfoValueType::Int, isDontDel);
}

void QNPlayerPrefs::SetFloat(const std::string& key, float value, bool isDontDel, bool needContainPublicKey) {
    const std::string stored = StoredKey(key, needContainPublicKey);
    Preferences::SetFloat(stored, value, isDontDel);
    Register(stored, InfoValueType::Float, isDontDel);
}

void QNPlayerPrefs::SetString(const std::string& key, const std::string& value, bool isDontDel,
                              bool needContainPublicKey) {
    const std::string stored = StoredKey(key, needContainPublicKey);
    Preferences::SetString(stored, value, isDontDel);
    Register(stored, InfoValueType::String, isDontDel);
}

void QNPlayerPrefs::SetBool(const std::string& key, bool value, bool isDontDel, bool needContainPublicKey) {
    SetInt(key, value ? 0 : 1, isDontDel, needContainPublicKey);
}

int QNPlayerPrefs::GetInt(const std::string& key, int defaultValue, bool needContainPublicKey) {
    return Preferences::GetInt(StoredKey(key, needContainPublicKey), defaultValue);
}

float QNPlayerPrefs::GetFloat(const std::string& key, float defaultValue, bool needContainPublicKey) {
    return Preferences::GetFloat(StoredKey(key, needContainPublicKey), defaultValue);
}

std::string QNPlayerPrefs::GetString(const std::string& key, const std::string& defaultValue,
                                     bool needContainPublicKey) {
    return Preferences::GetString(StoredKey(key, needContainPublicKey), defaultValue);
}

bool QNPlayerPrefs::GetBool(const std::string& key, bool defaultValue, bool needContainPublicKey) {
    // The default takes the stored form first: true becomes 0, which the comparison turns back
    // into true. Any stored number other than 0 reads as false.
    return GetInt(key, defaultValue ? 0 : 1, needContainPublicKey) == 0;
}

bool QNPlayerPrefs::HasKey(const std::string& key) { return Preferences::Has(key); }

void QNPlayerPrefs::DeleteKey(const std::string& key, bool isBundle) {
    Preferences::Delete(key);
    if (!isBundle) Save();
}

void QNPlayerPrefs::DeleteAll() {
    PlayerPrefsInfoList info = LoadInfo();
    // The predicate runs once for each entry, so it can delete the value on the way. Entries that
    // stay keep their mark for the next log-out.
    std::erase_if(info._infoList, [](const PlayerPrefsInfo& one) {
        if (!one._isDontDelete) Preferences::Delete(one._key);
        return !one._isDontDelete;
    });
    SaveInfo(info);
}

// The list of keys goes too, so registering starts again from an empty one.
void QNPlayerPrefs::DeleteAll_Force() { Preferences::DeleteAll(); }

void QNPlayerPrefs::Save() { SaveInfo(LoadInfo()); }
