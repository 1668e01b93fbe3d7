/*
 * Holds the building blocks of the options screen: a line of choices, a volume line, a linkage
 * mark and a language title. A choice line reports presses through the callback given to Init and
 * shows a value only when Light is called. A volume line works without the screen in between: it
 * applies each change to the audio at once and writes it to storage only in Save. Its Init must
 * come first, since it fills the slider and the mute flag that the other methods read.
 */
#include "ui/options/UISettingParts.h"

#include "core/UISettingAudioListData.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/audio/Audio.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIDropDownButton.h"
#include "ui/widgets/UISettingButton.h"

using Consts::LANGUAGE_TYPE;
using Consts::UISETTING_VOLUME_TYPE;

// The buttons are collected, then fitted to the items, and only then given their callback, so that
// the copies made by FitButtons get one, too. With no items the buttons keep the values set in the
// layout.
void UISettingButtons::Init(const std::vector<std::string>& items, const std::function<void(int)>& onChoice,
                            const std::function<void()>& onClickDropDown) {
    for (UISettingButton* button : GetObject().GetAllInChildren<UISettingButton>())
        _buttons.emplace_back(button);
    if (!items.empty()) FitButtons(static_cast<int>(items.size()));
    for (const auto& button : _buttons)
        button->InitButton(ToggleType, [onChoice](Option, int value, bool) { onChoice(value); });
    if (DropDownButton) DropDownButton->Init(0, onClickDropDown, items);
}

void UISettingButtons::FitButtons(int count) {
    // The layout must hold at least one button to copy; with none, `at` throws. The reference is
    // to the button itself, not to its place in the vector, so it stays good while the vector
    // grows.
    const UISettingButton& first = *_buttons.at(0);
    while (std::ssize(_buttons) < count)
        _buttons.emplace_back(&Instantiate(first, first.GetObject().Parent()));
    ShowFirst(_buttons, count);
    // All buttons are numbered, also hidden ones. Three buttons and five items give two copies and
    // the values 0 to 4; five buttons and two items leave the last three hidden.
    for (int value = 0; const auto& button : _buttons) button->Value = value++;
}

void UISettingButtons::Offer(int count) { ShowFirst(_buttons, count); }

void UISettingButtons::Light(int value) {
    // A value that no button has leaves all of them unlit.
    for (const auto& button : _buttons) button->OnObj->SetActive(button->Value == value);
    if (DropDownButton) DropDownButton->SelectItem(value);
}

bool UISettingButtons::IsDropDownOpen() const { return DropDownButton && DropDownButton->GetActive(); }

void UISettingButtons::SetDropDownOpen(bool open) {
    if (DropDownButton) DropDownButton->SetActive(open);
}

void UISettingAudioList::Init() {
    const AudioManager& audio = *AudioManager::Instance();
    auto now = UISettingAudioListData::Saved(Type).value_or(UISettingAudioListData());
    // The master and music volumes come from the running audio and override what was saved. The
    // other types use the saved entry, or the defaults when there is none.
    if (Type == UISETTING_VOLUME_TYPE::master) now = {Type, audio.Mute(), Audio::Volume()};
    if (Type == UISETTING_VOLUME_TYPE::bgm) now = {Type, audio.GetBgmMute(), audio.GetBgmVolume()};
    _isMute = now.IsMute;
    // Set without notice and before the listener is added, so that showing the volume doesn't
    // apply it again.
    _slider->SetValueWithoutNotice(now.Value);
    _slider->OnValueChanged.Add(this, [this](float) { OnChangeSoundValue(); });
    UpdateUI();
}

// Stores the slider as it stands; after a press on the mute icon that is 0, not the volume from
// before.
void UISettingAudioList::Save() const { UISettingAudioListData{Type, _isMute, _slider->Value()}.Save(); }

void UISettingAudioList::OnChangeSoundValue() {
    AudioManager& audio = *AudioManager::Instance();
    if (Type == UISETTING_VOLUME_TYPE::master) {
        Audio::SetVolume(_slider->Value());
        audio.SetMute(_isMute);
    } else if (Type == UISETTING_VOLUME_TYPE::bgm) {
        audio.SetBgmVolume(_slider->Value());
        audio.SetBgmMute(_isMute);
    } else if (Type == UISETTING_VOLUME_TYPE::effect) {
        // Effects and voices are given no mute flag here, so muting them means a loudness of 0.
        // Types not named above are treated as voice.
        audio.SetEffectLoudness(_isMute ? 0 : _slider->Value());
    } else {
        audio.SetVoiceLoudness(_isMute ? 0 : _slider->Value());
    }
    UpdateUI();
}

// The slider stands at 0 afterwards, also when the sound is switched on again.
void UISettingAudioList::OnClickMuteIcon() {
    // The flag is flipped first because OnChangeSoundValue reads it. With the slider at 0.7, one
    // press gives muted at 0, and a second gives unmuted at 0, so nothing is heard until the
    // slider is moved.
    _isMute = !_isMute;
    _slider->SetValueWithoutNotice(0);
    // The slider was set without notice, so the change is applied by hand, exactly once, even if
    // it already stood at 0.
    OnChangeSoundValue();
}

void UISettingAudioList::UpdateUI() {
    // A muted line can't be dragged; it has to be switched on first.
    _slider->interactable = !_isMute;
    _onObj->SetActive(!_isMute);
    _offObj->SetActive(_isMute);
    // The fraction is cut off, not rounded: 0.559 shows 55.
    _volumeText->SetText(ToText(static_cast<int>(_slider->Value() * 100)));
}

void UILinkage::Show(LoginType accountType) {
    const bool isSocial = accountType == LoginType::GOOGLE || accountType == LoginType::APPLE;
    // The mark for the address depends only on whether one is known, so it can stand next to a
    // Google or Apple mark. For a guest both social marks stay hidden.
    _obj->SetActive(_loginType == LoginType::EMAIL ? !RestApiManager::Instance()->GetEmail().empty()
                                                   : isSocial && accountType == _loginType);
}

void ToggleItemCell::InitInfo(bool isSound, LANGUAGE_TYPE type) {
    _isSound = isSound;
    // With `none` the language set before is kept, and only the choice between voice and text
    // changes.
    if (type != LANGUAGE_TYPE::none) _languageType = type;
    _titleTMP->SetText(GetSoundIndex());
}

std::string ToggleItemCell::GetSoundIndex() const {
    static constexpr const char* titles[] = {
        "str_language_setting_text_korean_01", "str_language_setting_text_chinese_01",
        "str_language_setting_text_japanese_01", "str_language_setting_text_english_01"};
    const bool hasVoices = _languageType == LANGUAGE_TYPE::Ko || _languageType == LANGUAGE_TYPE::Jp;
    // Only Korean and Japanese have a title for voices; other languages use the title for texts
    // even when `_isSound` is set.
    if (_isSound && hasVoices) return GetTabName();
    const auto place = static_cast<std::size_t>(_languageType);
    // The titles are picked by the number of the language, so their order must follow
    // LANGUAGE_TYPE. A number outside the list, also a negative one, which turns huge in the cast,
    // falls back to the first title.
    return ExtensionMethod::ToTableText(titles[place < std::size(titles) ? place : 0]);
}

std::string ToggleItemCell::GetTabName() const {
    switch (_languageType) {
        case LANGUAGE_TYPE::Ko: return ExtensionMethod::ToTableText("str_language_setting_sound_kr_01");
        case LANGUAGE_TYPE::Jp: return ExtensionMethod::ToTableText("str_language_setting_sound_jp_01");
        case LANGUAGE_TYPE::Ch: return "중국어";
        case LANGUAGE_TYPE::En: return "English";
        default: return "한국어";
    }
}
