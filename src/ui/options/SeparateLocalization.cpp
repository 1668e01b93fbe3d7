/*
 * Passes the chosen language from one controller to the labels that carry their own texts.
 * LanguageChange stores it and raises an event, and each listening label sets its text from that.
 */
#include "ui/options/SeparateLocalization.h"

#include "core/LocalizeManager.h"
#include "engine/ui/Text.h"

void SeparateLocalizationController::OnCreated() {
    _instance = this;
    if (const LocalizeManager* game = LocalizeManager::Instance()) _selectLanguage = game->CurrnetLanguage();
    LanguageChange(_selectLanguage == SystemLanguage{} ? SystemLanguage::Korean : _selectLanguage);
}

void SeparateLocalizationController::LanguageChange(SystemLanguage language) {
    _selectLanguage = language;
    ChangeEvents.Raise(language);
}

void SeparateLocalizationObject::OnStarted() {
    auto* controller = SeparateLocalizationController::Instance();
    if (!controller) return;
    controller->ChangeEvents.Add(this, &SeparateLocalizationObject::ChangeEvent);
    // The event raised in the controller's OnCreated may have passed before the label listens, so
    // it takes the current language itself.
    ChangeEvent(controller->SelectLanguage());
}

void SeparateLocalizationObject::ChangeEvent(SystemLanguage language) {
    if (!_tmp) _tmp = Get<Text>();
    const std::string* text = _separateLocalizationData.Find(language);
    if (!text) text = _separateLocalizationData.Find(SystemLanguage::Korean);
    if (text && _tmp) _tmp->SetText(*text);
}
