/*
 * Registers the sound clip as an asset and the listener and the source as components.
 */
#include "engine/audio/AudioComponents.h"

#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Registration.h"

void RegisterAudioComponents() {
    REGISTER_ASSET(AudioClip);
    REGISTER_COMPONENT(AudioListener, Component);
    REGISTER_COMPONENT(AudioSource, Component);
}
