#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <string>

// A talisman that burns for five seconds and is heard after one. It strikes nobody by itself.
class CharmProjectile final : public ProjectileBase {
public:
    FIELDS(CharmProjectile, _charmFireSoundKey, _waitTime)
    OPTIONAL_FIELDS(CharmProjectile, _mainParticle, _explosionPoint)

private:
    void DataPreEvent() override { Show(_mainParticle, true); }
    void ShootEvent() override;
    void PreHitEvent() override;
    void DisableEvent() override { Show(_explosionPoint, false); }

    Routine WaitFireSound();

    Ref<Object> _mainParticle, _explosionPoint;
    std::string _charmFireSoundKey = "sfx_skill_talisman_fired_001";  // loaded in advance
    float _waitTime = 1;
};
