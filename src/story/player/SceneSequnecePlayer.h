#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// Plays the story that its scene is there for.
class SceneSequnecePlayer : public Component {
public:
    void StartSequnece() { NOT_BUILT(); }
};
