#pragma once

#include "combat/projectiles/ContinueProjectile.h"

// The rift of the Void pack, which slides away from its shooter while it strikes. The pack's level may give
// it the stronger hit row, two after its own, and let it burst at its end with the one between them.
class VoidProjectile final : public ContinueMoveProjectile {
public:
    // It doesn't come to a standstill with its shooter.
    void UpdateSimulationSpeed(float timeScale) override;

    FIELDS(VoidProjectile, _scaleCurve)
    OPTIONAL_FIELDS(VoidProjectile, _moveParticles, _endParticles)

private:
    void ShootEvent() override;
    void DisableEvent() override;
    void CheckHit(int index) override;
    Routine ContiueMove() override;
    void OnMoved(float shareOfTime) override;

    void Explode();
    void StrikeWith(HitRow hit) const;
    void ActiveMoveParticle(bool value) { Show(_moveParticles, value); }
    void ActiveEndParticle(bool value) { Show(_endParticles, value); }

    std::vector<Ref<Object>> _moveParticles, _endParticles;
    Curve _scaleCurve = Curve::Constant(1);  // the size of those that move, over the share of its time
};
