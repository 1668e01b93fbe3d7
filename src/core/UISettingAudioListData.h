#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"

#include <optional>

// One volume slider of the options, as the preferences keep it.
struct UISettingAudioListData {
    Consts::UISETTING_VOLUME_TYPE ToggleType{};
    bool IsMute = false;
    float Value = 1;

    // None when the player has never moved it.
    static std::optional<UISettingAudioListData> Saved(Consts::UISETTING_VOLUME_TYPE type);
    void Save() const;
    float Loudness() const { return IsMute ? 0 : Value; }
    static float SavedLoudness(Consts::UISETTING_VOLUME_TYPE type) {
        return Saved(type).value_or(UISettingAudioListData()).Loudness();
    }

    FIELDS(UISettingAudioListData, ToggleType, IsMute, Value)
};
