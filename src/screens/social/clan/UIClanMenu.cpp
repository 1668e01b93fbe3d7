/*
 * Leads to the clan or to the helper heroes and closes after either choice. The helper entry stays
 * covered while the player has no clan.
 */
#include "screens/social/clan/UIClanMenu.h"

#include "scenes/lobby/LobbyLinks.h"
#include "screens/social/clan/UIHelperCharacter.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"

using namespace shorthands;

void UIClanMenu::Show(const UIOptions& options) {
    UIPopup::Show(options);
    // Runs at once with what is known, and again after the update, which can lift the cover while
    // the menu is open.
    const auto show = [this] { _helperDimd->SetActive(!Player().ClanInfo.IsJoinClan()); };
    show();
    // A clan may have taken him since he applied.
    if (!Player().ClanInfo.IsJoinClan()) Player().CheckIsUpdateUserConfig(Guard(this, show));
}

void UIClanMenu::OnClickGoClan() {
    LobbyLinks::OpenClan();
    Close();
}

void UIClanMenu::OnClickGoHelper() {
    UIManager::Instance()->Show<UIHelperCharacter>();
    Close();
}

void UIClanMenu::OnClickHelperDimd() { Toast("str_clan_helper_can_use_check_01"); }
