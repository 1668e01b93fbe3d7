#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <optional>

// Strikes without flying. It looks along the line from its shooter to where it was shot, and strikes on that
// line at the last enemy there, or else where it is: once, or as often as its hit row says.
class HitScanProjectile : public ProjectileBase {
public:
    FIELDS(HitScanProjectile, _waitTime, _loopWaitTime, _subtractMode, _subtractValue)
    OPTIONAL_FIELDS(HitScanProjectile, _particle, _lateParticle)

protected:
    void ShootEvent() override;
    void DisableEvent() override { Show({_particle, _lateParticle}, false); }

    virtual void HitScanAttack();
    virtual Routine Loop();
    void SetUpParticle();

    glm::vec3 _selectPoint{0};
    float _loopWaitTime = 0;  // before the first strike of a series

private:
    Routine Wait();
    std::optional<glm::vec3> Ray(glm::vec3 origin, glm::vec3 way) const;

    Ref<Object> _particle;      // shown at once
    Ref<Object> _lateParticle;  // shown after the wait
    float _waitTime = 0;
    bool _subtractMode = false;  // it strikes short of the unit
    float _subtractValue = 0;
};
