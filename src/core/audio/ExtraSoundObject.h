#pragma once

#include "core/consts/App.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// Makes the sound source beside it follow the music's loudness or the master factor.
class ExtraSoundObject : public Component {
public:
    Consts::EXTRA_SOUND_TYPE Type{};
    FIELDS(ExtraSoundObject, Type)

    void OnStarted() override;
    void OnDestroyed() override;

private:
    void SetVolume(float volume);
};
