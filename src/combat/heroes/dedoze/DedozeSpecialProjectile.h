#pragma once

#include "combat/projectiles/ProjectileTrigger.h"
#include "engine/animation/Curve.h"

class Renderer;
struct Buff_TableData;

// Dedoze's field of flowers. It bursts open, then strikes twice in each of its cycles; the rows of the three
// hits stand two apart, and from her fifth breakthrough on it takes the one after each. From her seventh it
// lasts longer and protects her friends while they stand in it.
class DedozeSpecialProjectile final : public ProjectileTrigger {
public:
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(DedozeSpecialProjectile, _cycleParticles, _centerRenderers, _centerObj, _centerCurve,
                    _centerSpeed)

private:
    void SetHitTableData(int hitIndex) override;
    void ShootEvent() override;
    Routine ContinueHit(int loopCount, float loopTime);
    Routine CenterObjMove();
    void SetCenterAlpha(float alpha) const;

    std::vector<Ref<ParticleEffect>> _cycleParticles;
    // The bloom in its middle, which bobs, and fades in the last cycle.
    std::vector<Ref<Renderer>> _centerRenderers;
    Ref<Object> _centerObj;
    Curve _centerCurve = Curve::Constant(0);  // its height
    float _centerSpeed = 1;                   // bobs a second

    const Buff_TableData* _defenceBuffTableData = nullptr;  // none: this shot protects nobody
    std::vector<Ref<AIModule>> _appliedAis;
};
