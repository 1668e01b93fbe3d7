#pragma once

#include "engine/object/Component.h"
#include "engine/ui/Button.h"

#include <string>

class AudioSource;

// Plays the music and the clicks of the intro, which runs before the audio manager is there, as loud as the
// player wants it.
class IntroSoundManager final : public Component {
public:
    // The running one, or none.
    static IntroSoundManager* Instance() { return _instance; }
    void OnCreated() override;

    // A built-in sound, in place of the one that plays.
    void Play(const std::string& key);

private:
    static inline Ref<IntroSoundManager> _instance;
    Ref<AudioSource> _effectSource;
};

// A button that clicks without the audio manager.
class IntroExButton final : public Button {
public:
    void OnStarted() override;
};
