#pragma once

#include "core/ServerType.h"
#include "core/consts/App.h"
#include "core/consts/Screen.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

// What the options screen is put together from.

class ExTMPUI;
class Slider;
class UIDropDownButton;
class UISettingButton;

// The line of one option: the buttons below it are its choices, side by side or in a drop-down list.
class UISettingButtons final : public Component {
public:
    using Option = Consts::UISETTING_TOGGLE_BUTTON_TYPE;

    Option ToggleType{};
    Ref<UIDropDownButton> DropDownButton;
    FIELDS(UISettingButtons, ToggleType)
    OPTIONAL_FIELDS(UISettingButtons, DropDownButton)

    // With `items` there is one choice for each, numbered from 0; otherwise those of the layout.
    void Init(const std::vector<std::string>& items, const std::function<void(int value)>& onChoice,
              const std::function<void()>& onClickDropDown);
    // Leaves out the choices after the first `count`.
    void Offer(int count);
    void Light(int value);
    bool IsDropDownOpen() const;
    void SetDropDownOpen(bool open);

private:
    void FitButtons(int count);

    std::vector<Ref<UISettingButton>> _buttons;
};

// The line of one volume: a slider, its number, and the button that mutes it.
class UISettingAudioList final : public Component {
public:
    // Takes how loud it is now.
    void Init();
    void Save() const;
    void OnChangeSoundValue();
    void OnClickMuteIcon();

    FIELDS(UISettingAudioList, Type, _slider, _volumeText, _onObj, _offObj)
    OPERATIONS(UISettingAudioList, OnClickMuteIcon)

private:
    void UpdateUI();

    Consts::UISETTING_VOLUME_TYPE Type{};
    Ref<Slider> _slider;
    Ref<ExTMPUI> _volumeText;
    Ref<Object> _onObj;  // shown while it is heard
    Ref<Object> _offObj;
    bool _isMute = false;
};

// The mark of a way to link the account, shown when the account is linked that way.
class UILinkage final : public Component {
public:
    void Show(LoginType accountType);

    FIELDS(UILinkage, _loginType, _obj)

private:
    LoginType _loginType{};
    Ref<Object> _obj;
};

// Names the choice of a language of texts or voices.
class ToggleItemCell final : public Component {
public:
    void InitInfo(bool isSound, Consts::LANGUAGE_TYPE type);
    // Its title, and its short name.
    std::string GetSoundIndex() const;
    std::string GetTabName() const;
    void SetIsClicked(bool isChosen) { _on->SetActive(isChosen); }

    void OnEnabled() override { InitInfo(_isSound, _languageType); }

    FIELDS(ToggleItemCell, _languageType, _isSound, _titleTMP, _on)

private:
    Consts::LANGUAGE_TYPE _languageType = Consts::LANGUAGE_TYPE::none;
    bool _isSound = false;
    Ref<ExTMPUI> _titleTMP;
    Ref<Object> _on;
};
