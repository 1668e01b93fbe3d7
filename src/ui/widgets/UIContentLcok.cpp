/*
 * Decides whether a content is open, then sets the button beside it and the cover to match.
 * Enabling the object starts the check, and a click on the cover shows a message and runs the
 * owner's action.
 */
#include "ui/widgets/UIContentLcok.h"

#include "core/Call.h"
#include "engine/ui/Button.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "tables/screens/Lock_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

using namespace shorthands;

namespace {

bool DevelopersOpenAllContent(const GameInfoManager& player) {
    return (player.IsAllContentUnlock || player.IsAllOpen) &&
           RestApiManager::Instance()->serverType != ServerType::Live;
}

}  // namespace

void UIContentLcok::ContentStateUpdate(const std::string& lockTid) {
    const GameInfoManager* player = GameInfoManager::Instance();
    // Enabling can run this before the managers exist; everything then stays as it is.
    if (!player || !TableManager::IsInstance()) return;
    const Lock_Table& locks = Tables().Lock_Table();
    if (DevelopersOpenAllContent(*player)) {
        // What has no condition never opens.
        const auto* lock = locks.TryGetData(TID);
        return _lockBtn->SetActive(lock && ItemAt(lock->content_open_condition_type, 0) == 0);
    }
    // The new id is kept, since later checks from OnEnabled pass none.
    if (!lockTid.empty()) TID = lockTid;
    if (SceneManager::Current() == SceneState::IntroScene) return;
    // An id without a row in the table counts as open.
    _isOpen = !locks.TryGetData(TID) || player->CheckOpend(TID);
    if (auto* button = Get<Button>()) button->interactable = _isOpen;
    UpdateContentIsOpen(_isOpen);
}

void UIContentLcok::UpdateContentIsOpen(bool isOpen) {
    if (!isOpen) {
        if (auto* cover = _lockBtn->Get<Button>()) cover->OnClick.Clear();
        SetActive(true);
    }
    _lockBtn->SetActive(!isOpen);
}

void UIContentLcok::OnClickLockObject() {
    const GameInfoManager& player = Player();
    // The content may have opened since the cover was last updated; such a click says nothing.
    if (player.CheckOpend(TID)) return;
    UIManager::Instance()->ShowToastMessage(player.StageLockMessage(TID));
    Call(_closeAction);
}
