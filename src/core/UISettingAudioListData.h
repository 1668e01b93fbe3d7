#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"

// One volume slider of the options, as the preferences keep it.
struct UISettingAudioListData {
    Consts::UISETTING_VOLUME_TYPE ToggleType{};
    bool IsMute = false;
    float Value = 1;
    FIELDS(UISettingAudioListData, ToggleType, IsMute, Value)
};
