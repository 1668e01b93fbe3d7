#pragma once

#include <string>
#include <string_view>

// The player's settings and other small values that outlive the program, by key. A key that is absent or
// holds another kind of value reads as the fallback. Changes reach the disk shortly afterwards, and when the
// game is paused or quits.
// Those `ofDevice` hold for every account, whichever folder it has.
class Preferences {
public:
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetString(std::string_view key, std::string fallback = {});
    static void SetInt(std::string_view key, int value, bool ofDevice = false);
    static void SetFloat(std::string_view key, float value, bool ofDevice = false);
    static void SetString(std::string_view key, std::string_view value, bool ofDevice = false);

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();
};
