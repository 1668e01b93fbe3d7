#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "ui/SceneManager.h"

// For a button that leaves the battle's scene at once, without a result.
class CombatToLobby final : public Component {
public:
    void ToLooby() { SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene); }
    OPERATIONS(CombatToLobby, ToLooby)
};
