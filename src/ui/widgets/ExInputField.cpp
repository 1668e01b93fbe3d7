/*
 * Gives the label of an input field the font of the language in place of the placeholder font. It
 * takes the latest font on creation, then follows language changes until it is destroyed.
 */
#include "ui/widgets/ExInputField.h"

#include "core/LocalizeManager.h"

void ExInputField::OnCreated() {
    InputField::OnCreated();
    LocalizeManager* language = LocalizeManager::Instance();
    // A label with another font never subscribes, and so keeps its font.
    if (!language || !label || !label->font || label->font->Key() != "FakeFont") return;
    label->font = language->LastFont();
    language->ChangeLanguageEvent.Add(this, &ExInputField::UpdateText);
}

void ExInputField::OnDestroyed() {
    if (LocalizeManager* language = LocalizeManager::Instance())
        language->ChangeLanguageEvent.Remove(this, &ExInputField::UpdateText);
}

void ExInputField::UpdateText(std::shared_ptr<const Font> font, bool isLanguageChange) {
    if (label && isLanguageChange) label->font = std::move(font);
}
