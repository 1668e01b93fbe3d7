/*
 * Makes the sound manager, the loudness follower and the table of voice recordings known to the
 * engine's registration.
 */
#include "core/CoreComponents.h"

#include "core/audio/AudioManager.h"
#include "core/audio/ExtraSoundObject.h"
#include "core/audio/LocalizeAudioManager.h"
#include "engine/object/Registration.h"

void RegisterSoundComponents() {
    REGISTER_COMPONENT(AudioManager, SingletonBase);
    REGISTER_COMPONENT(ExtraSoundObject, Component);
    REGISTER_ASSET(LocalizeAudioManager);
}
