#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class ParticleEffect;

// The shield of a raid boss. It stays on its unit, and is either on or fading.
class RaidShieldObject final : public Component {
public:
    void On();
    void Off();

    FIELDS(RaidShieldObject, _particleSystems)

private:
    Routine Fade();

    std::vector<Ref<ParticleEffect>> _particleSystems;
    RoutineSlot _fade;
};
