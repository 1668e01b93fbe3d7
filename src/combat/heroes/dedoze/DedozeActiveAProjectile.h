#pragma once

#include "combat/projectiles/ContinueProjectile.h"

// Dedoze's rolling pod. It goes straight ahead of her, strikes again and again on its way, and bursts at the
// end with the next hit row. From her third breakthrough on it takes the second pair of rows.
class DedozeActiveAProjectile final : public ContinueMoveProjectile {
public:
    OPTIONAL_FIELDS(DedozeActiveAProjectile, _moveParticles, _endParticles)

private:
    void SetHitTableData(int hitIndex) override;
    void ShootEvent() override;
    Routine ContiueMove() override;
    void DisableEvent() override;
    void Explode();

    std::vector<Ref<ParticleEffect>> _moveParticles, _endParticles;
};
