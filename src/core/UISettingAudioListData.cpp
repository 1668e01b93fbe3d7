/*
 * Keeps each slider as JSON text under a preference key made of a common prefix and the name of
 * its type, so the types do not overwrite each other.
 */
#include "core/UISettingAudioListData.h"

#include "core/QNPlayerPrefs.h"
#include "engine/base/Json.h"

std::optional<UISettingAudioListData> UISettingAudioListData::Saved(Consts::UISETTING_VOLUME_TYPE type) {
    return FromJsonText<UISettingAudioListData>(
        QNPlayerPrefs::GetString(Consts::SettingKey::UISoundOption + NameOf(type)));
}

void UISettingAudioListData::Save() const {
    QNPlayerPrefs::SetString(Consts::SettingKey::UISoundOption + NameOf(ToggleType), ToJsonText(*this), true);
}
