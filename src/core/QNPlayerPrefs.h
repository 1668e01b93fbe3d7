#pragma once

#include <string>

// The one door of the game to the preferences. It can store a key for the signed-in account alone, and it
// remembers every key that it has written, so that a log-out can wipe what belongs to the player and keep
// what belongs to the device.
class QNPlayerPrefs {
public:
    // With `isDontDel` the key outlives a log-out. With `needContainPublicKey` it belongs to the account.
    static void SetInt(const std::string& key, int value, bool isDontDel = false,
                       bool needContainPublicKey = false);
    static void SetFloat(const std::string& key, float value, bool isDontDel = false,
                         bool needContainPublicKey = false);
    static void SetString(const std::string& key, const std::string& value, bool isDontDel = false,
                          bool needContainPublicKey = false);
    // Stored as a number: 0 is true and 1 is false.
    static void SetBool(const std::string& key, bool value, bool isDontDel = false,
                        bool needContainPublicKey = false);

    static int GetInt(const std::string& key, int defaultValue = 0, bool needContainPublicKey = false);
    static float GetFloat(const std::string& key, float defaultValue = 0, bool needContainPublicKey = false);
    static std::string GetString(const std::string& key, const std::string& defaultValue = {},
                                 bool needContainPublicKey = false);
    static bool GetBool(const std::string& key, bool defaultValue = false, bool needContainPublicKey = false);

    // These two take the key as it is stored.
    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key, bool isBundle = false);

    // Deletes every key that was written here, except those that outlive a log-out.
    static void DeleteAll();
    // Deletes everything.
    static void DeleteAll_Force();
    // Writes the list of keys to the preferences.
    static void Save();
};
