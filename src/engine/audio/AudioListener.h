#pragma once

#include "engine/object/Component.h"

// The place from which the player hears. Of several that are on, the one switched on last counts; without
// any, every sound is as loud as if it were near.
class AudioListener : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};
