#pragma once

#include "engine/object/Component.h"

// Plays the music of the intro, which runs before the audio manager is there, as loud as the player wants it.
class IntroSoundManager final : public Component {
public:
    void OnCreated() override;
};
