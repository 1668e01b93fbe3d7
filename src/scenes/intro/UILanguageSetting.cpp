/*
 * Lets the player pick a text and a voice language and stores both. Show gives each choice a
 * callback; a click goes from UILanguage to the panel, which keeps the language and moves the
 * check mark. Nothing is stored until OnClickOk, and the stored text language is what keeps Show
 * from asking again.
 */
#include "scenes/intro/UILanguageSetting.h"

#include "core/LocalizeManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/consts/App.h"
#include "core/text/LanguageHelpers.h"
#include "engine/object/Object.h"
#include "scenes/intro/IntroTexts.h"

namespace {

void Mark(const std::vector<Ref<UILanguage>>& choices, SystemLanguage chosen) {
    for (const Ref<UILanguage>& choice : choices)
        if (choice) choice->SetCheck(choice->Language() == chosen);
}

}  // namespace

void UILanguage::SetCheck(bool checked) {
    if (_checkObject) _checkObject->SetActive(checked);
}

void UILanguage::OnClick() {
    if (_onClick) _onClick(_language);
}

void UILanguageSetting::Show(std::function<void()> onClickOk) {
    constexpr int notChosen = -1;
    const bool asks = QNPlayerPrefs::GetInt("SystemLanguage", notChosen) == notChosen;
    SetActive(asks);
    if (!asks) return;
    _onClickOk = std::move(onClickOk);
    for (const Ref<UILanguage>& choice : _uiTextLanguageList)
        if (choice) choice->Init([this](SystemLanguage language) { UpdateTextLanguage(language); });
    for (const Ref<UILanguage>& choice : _uiVoiceLanguageList)
        if (choice) choice->Init([this](SystemLanguage language) { UpdateVoiceLanguage(language); });
    // The game writes Chinese in one way only.
    const SystemLanguage device = Utils::GetLanguage();
    UpdateTextLanguage(device == SystemLanguage::ChineseTraditional ? SystemLanguage::ChineseSimplified
                                                                    : device);
    // A device set to English begins with English texts and Japanese voices. This link holds only
    // for the start: a text language picked later leaves the voice as it is.
    UpdateVoiceLanguage(_textLanguage == SystemLanguage::Korean ? SystemLanguage::Korean
                                                                : SystemLanguage::Japanese);
    ShowIntroTexts(GetObject());
}

void UILanguageSetting::UpdateTextLanguage(SystemLanguage language) {
    _textLanguage = language;
    Mark(_uiTextLanguageList, language);
}

void UILanguageSetting::UpdateVoiceLanguage(SystemLanguage language) {
    _voiceLanguage = language;
    Mark(_uiVoiceLanguageList, language);
}

void UILanguageSetting::OnClickOk() {
    QNPlayerPrefs::SetInt("SystemLanguage", ToInt(_textLanguage), true);
    QNPlayerPrefs::SetString("_selectedLanguage",
                             NameOf(ExtensionMethod::ToSoundLanguageType(_voiceLanguage)), true);
    if (LocalizeManager* texts = LocalizeManager::Instance()) texts->ChangeLanguage(_textLanguage);
    SetActive(false);
    // The callback is taken out before it runs, so it runs once, and it may call Show with a new
    // one without that being lost.
    if (const auto chosen = std::exchange(_onClickOk, {})) chosen();
}
