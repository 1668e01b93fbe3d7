/*
 * Brings the game into the lobby by changing the scene and then checking once a frame which
 * screens are in sight.
 */
#include "support/game/LobbyTest.h"

#include "state/events/EventInfo.h"
#include "support/Play.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

namespace {

bool LobbyIsInSight() {
    const UIManager& screens = *UIManager::Instance();
    return screens.IsInSight("UILobby") && !screens.IsInSight("UILoading");
}

}  // namespace

bool SkipGreetings() {
    return WaitFor(LobbyIsInSight) && WaitFor([] {
               if (UIManager::Instance()->IsDefault())
                   return GameInfoManager::Instance()->EventInfo.IsAttendanceChecked;
               // One Escape for each check until the screens are back to their default. Even then
               // the wait goes on until the attendance is marked as checked.
               PressKey(KeyCode::Escape);
               return false;
           });
}

bool GoToLobby(bool greeted) {
    if (!greeted) {
        // Set before the scene changes, so the lobby finds both in place when it opens.
        GameInfoManager::Instance()->EventInfo.IsAttendanceChecked = true;
        GameInfoManager::Instance()->OpenContentUnlock = nullptr;
    }
    SceneManager::Instance()->ChangeSceneStateForce(SceneState::LobbyScene, true);
    return WaitFor(LobbyIsInSight);
}
