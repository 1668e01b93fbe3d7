/*
 * Writes the words of a text id onto a text when the component is enabled, and again at language
 * changes until it is disabled. Updated spares the lookup when it is merely switched off and on.
 */
#include "ui/widgets/MeshTMPLocalize.h"

#include "core/LocalizeManager.h"
#include "engine/ui/Text.h"

void MeshTMPLocalize::OnEnabled() {
    LocalizeManager* language = LocalizeManager::Instance();
    // Without _active it neither writes nor listens.
    if (!_active || !language) return;
    language->ChangeLanguageEvent.Add(this, &MeshTMPLocalize::UpdateText);
    UpdateText(nullptr, false);
}

void MeshTMPLocalize::OnDisabled() {
    if (LocalizeManager* language = LocalizeManager::Instance())
        language->ChangeLanguageEvent.Remove(this, &MeshTMPLocalize::UpdateText);
}

void MeshTMPLocalize::UpdateText(std::shared_ptr<const Font>, bool isLanguageChange) {
    if (isLanguageChange) Updated = false;
    const LocalizeManager* language = LocalizeManager::Instance();
    // Updated is set only once the words are written, so a missing id, manager or text leaves the
    // lookup open for the next call.
    if (Updated || _id.empty() || !language || !_tmp) return;
    _tmp->SetText(language->GetString(_id));
    Updated = true;
}
