#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>
#include <vector>

class AIModule;

class AreaHitProjectile;

// The arrow that a marking zone sends after a unit. It follows him, in his own time, until its first mark,
// and has the zone strike him at as many marks as it was sent for.
class ArrowCustomParticleSimple final : public Component {
public:
    void SetTarget(AreaHitProjectile& zone, AIModule& target, int count);

    void OnLateFrame() override;

    FIELDS(ArrowCustomParticleSimple, _damageTime, _speed, objs)

private:
    std::vector<float> _damageTime;  // shares of its run
    float _speed = 1;                // runs a second
    std::vector<Ref<Object>> objs;   // its looks; each run picks one

    Ref<AreaHitProjectile> _areaHitProjectile;
    Ref<AIModule> _target;
    Ref<Object> _look;
    float _prograss = 0;
    int _localCount = 0;  // strikes done
    int _count = 0;
};

// A richer arrow of several pieces, which fly in and dissolve. It strikes once.
class ArrowCustomParticle final : public Component {
public:
    struct ArrowData {
        Ref<Object> _pos;
        // From when to when it appears, and goes.
        glm::vec2 _disolveStart{0}, _disolveEnd{1};
        Curve _posYCurve = Curve::Linear();
        std::string _perpertyKey = "_DissolveValue";

        FIELDS(ArrowData, _pos, _disolveStart, _disolveEnd, _posYCurve, _perpertyKey)

        float DissolveAt(float prograss) const;
        void UpdatePrograss(float prograss) const;
    };

    void SerTarget(AreaHitProjectile& zone, AIModule& target);

    void OnLateFrame() override;

    FIELDS(ArrowCustomParticle, _particle, _particleTime, _arrows, _speed)

private:
    Ref<Object> _particle;  // shown with the strike
    float _particleTime = 0.5f;
    std::vector<ArrowData> _arrows;
    float _speed = 1;

    Ref<AreaHitProjectile> _areaHitProjectile;
    Ref<AIModule> _target;
    float _prograss = 1;
};
