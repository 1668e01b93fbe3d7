#pragma once

#include "engine/object/Component.h"

// Plays the stories of the prologue, each of which leads into a battle, another story or the lobby. The
// server knows how far the player has come; he goes on only when it has answered.
class SceneSequnecePlayer final : public Component {
public:
    // The story that `GameManager::CacheStoryName` names.
    void StartSequnece();

private:
    void GoOn();
};
