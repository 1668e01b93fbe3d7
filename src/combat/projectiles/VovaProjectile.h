#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "combat/units/UnitSet.h"

// Brings out Vova, a creature that draws the enemies' blows. From the first cue of its animation to the end
// it strikes around a pivot again and again, and all who are struck go after it until it leaves.
class VovaProjectile final : public ProjectileBase {
public:
    void CustomEvent1() override;
    void AnimationEnd() override;

    FIELDS(VovaProjectile, _pivot, _hitGap)
    OPTIONAL_FIELDS(VovaProjectile, _groundHitParticles, _loopParticles, _scaleObjects)

private:
    void InitEvent() override;
    void ShootEvent() override;
    void DisableEvent() override;

    // The parts take the size of the shot, and the creature keeps its own.
    void ScaleParts();
    void SetLooping(bool loops) const;
    Routine HitCycle();
    void EndTaunts();

    Ref<Object> _pivot;
    std::vector<Ref<Object>> _groundHitParticles;
    std::vector<Ref<ParticleEffect>> _loopParticles;
    float _hitGap = 0.5f;  // for a row without a time of its own
    std::vector<Ref<Object>> _scaleObjects;

    std::vector<glm::vec3> _ownScales;  // of those parts
    Ref<AIModule> _vova;
    UnitSet activeUnits;  // that go after it
    RoutineSlot _hitCycle;
};
