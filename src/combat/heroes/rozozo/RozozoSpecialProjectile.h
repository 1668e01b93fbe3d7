#pragma once

#include "combat/projectiles/ProjectileBase.h"

// Rozozo's healing field. It stays where it was shot and heals with the step's second hit row at every
// interval. Once she is awakened, those whom it reaches get a buff as well.
class RozozoSpecialProjectile final : public ProjectileBase {
public:
    OPTIONAL_FIELDS(RozozoSpecialProjectile, _startParticle, _endParticle, _healParticle, _duringTime,
                    _healTerm, _particleDisableTime, _healBuffTid)

private:
    void ShootEvent() override { StartRoutine(SkillProgressCo()); }
    Routine SkillProgressCo();
    void Heal();

    std::vector<Ref<ParticleEffect>> _startParticle, _endParticle;  // while it lasts, and afterwards
    Ref<ParticleEffect> _healParticle;
    float _duringTime = 8;
    float _healTerm = 0.8f;
    float _particleDisableTime = 1.5f;  // real seconds that its end shows
    std::string _healBuffTid;           // empty: it gives none
};
