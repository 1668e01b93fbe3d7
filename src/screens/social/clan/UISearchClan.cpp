/*
 * Closing the search hands the typed text to the clan screen in sight, if any, then hides it.
 */
#include "screens/social/clan/UISearchClan.h"

#include "engine/ui/InputField.h"
#include "screens/social/clan/UIClan.h"
#include "ui/UIManager.h"

void UISearchClan::OnClickCloseSearchClan() {
    if (auto* clans = UIManager::Instance()->GetUIInSight<UIClan>())
        clans->UpdateClanData(_searchClanTMP->GetText());
    SetClanSearchUI(false);
}
