#pragma once

#include "combat/projectiles/ContinueProjectile.h"

// A zone that gives warning for a while before it begins to strike, with a circle on the ground if its skill
// has one for projectiles.
class PreviewContinueProjectile final : public ContinueProjectile {
public:
    FIELDS(PreviewContinueProjectile, _previewTime, _creatTargetPosition)
    OPTIONAL_FIELDS(PreviewContinueProjectile, _mainParticle, _explosionPoint)

private:
    void DataPreEvent() override;
    void PreHitEvent() override;
    void ShootEvent() override;
    Routine ContinueHit() override;

    void MainParticleActive(bool value) { Show(_mainParticle, value); }
    void ExplosionPointActive(bool value) { Show(_explosionPoint, value); }

    Ref<Object> _mainParticle;
    Ref<Object> _explosionPoint;  // shown when the warning is over
    float _previewTime = 1;
    bool _creatTargetPosition = false;  // it appears at its target
};
