#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>

class AIModule;
class Collider;
class ParticleEffect;
class SphereCollider;

// A mine. It asks whoever laid it about each unit that steps on it, and bursts when the answer is yes.
class SpawnParticle final : public Component {
public:
    struct Arming {
        int index = 0;  // its number, for the callback
        std::function<bool(int index, glm::vec3 position, AIModule& unit)> hitCallback;
        float hitRadius = 0;
        float displayTime = 0;
    };

    // Ready to be laid again after a burst.
    void Init() { _isExplosion = false; }
    void Show(Arming arming);
    // Bursts without asking.
    void ExplosionFromServer();

    void OnTriggerEntered(Collider& other) override;

    FIELDS(SpawnParticle, _mineParticle, _explosionObj, _sphereCollider)

private:
    void PutOnGround();
    void ShowBurst(bool burst);

    Ref<ParticleEffect> _mineParticle;
    Ref<Object> _explosionObj;
    Ref<SphereCollider> _sphereCollider;

    Arming _arming;
    bool _isExplosion = false;
};
