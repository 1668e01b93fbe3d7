/*
 * Plays a pooled sound by its key, or nothing without an audio manager.
 */
#pragma once

#include "core/audio/AudioManager.h"

inline void ShaftSound(const char* key) {
    if (AudioManager::IsInstance()) AudioManager::Instance()->PoolPlayAudio(key);
}
