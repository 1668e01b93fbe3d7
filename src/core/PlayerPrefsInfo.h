#pragma once

#include "engine/base/Json.h"

#include <string>
#include <vector>

// The list of keys that `QNPlayerPrefs` has written, as it stands among the preferences themselves.
inline constexpr const char* DeleteInfoKey = "QN_Delete_Info";

ENUM(InfoValueType, Int = 0, Float = 1, String = 2)

struct PlayerPrefsInfo {
    std::string _key;
    InfoValueType _valueType = InfoValueType::Int;
    bool _isDontDelete = false;  // it outlives a log-out
    FIELDS(PlayerPrefsInfo, _key, _valueType, _isDontDelete)
};

struct PlayerPrefsInfoList {
    std::vector<PlayerPrefsInfo> _infoList;
    FIELDS(PlayerPrefsInfoList, _infoList)
};
