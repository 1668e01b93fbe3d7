#pragma once

#include "engine/device/Device.h"
#include "engine/object/CallEvent.h"

#include <functional>
#include <string>
#include <vector>

// One language to choose.
class UILanguage final : public Component {
public:
    SystemLanguage Language() const { return _language; }
    void Init(std::function<void(SystemLanguage)> onClick) { _onClick = std::move(onClick); }
    void SetCheck(bool checked);
    void OnClick();

    FIELDS(UILanguage, _language, _checkObject)
    OPERATIONS(UILanguage, OnClick)

private:
    SystemLanguage _language = SystemLanguage::Korean;
    Ref<Object> _checkObject;
    std::function<void(SystemLanguage)> _onClick;
};

// Asks for the language of texts and voices when the game is started for the first time on a device.
class UILanguageSetting final : public Component {
public:
    // Calls back when the player has chosen. When the device has a language already, the panel hides and
    // nothing else happens.
    void Show(std::function<void()> onClickOk);
    void OnClickOk();

    FIELDS(UILanguageSetting, _uiTextLanguageList, _uiVoiceLanguageList)
    OPERATIONS(UILanguageSetting, OnClickOk)

private:
    void UpdateTextLanguage(SystemLanguage language);
    void UpdateVoiceLanguage(SystemLanguage language);

    std::vector<Ref<UILanguage>> _uiTextLanguageList;
    std::vector<Ref<UILanguage>> _uiVoiceLanguageList;
    SystemLanguage _textLanguage = SystemLanguage::Korean;
    SystemLanguage _voiceLanguage = SystemLanguage::Korean;
    std::function<void()> _onClickOk;
};
