#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class ParticleEffect;

// The effect in which a unit appears. It goes back to the battle's pool when it has played.
class GenParticle final : public Component {
public:
    void Show(float scale);
    void EndParticle();

    std::string PoolKey;  // set by the pool that lends it

    OPTIONAL_FIELDS(GenParticle, _particleSystems)

private:
    Routine EndAfter(float seconds);

    std::vector<Ref<ParticleEffect>> _particleSystems;  // none: all below it
    RoutineSlot _end;
};
