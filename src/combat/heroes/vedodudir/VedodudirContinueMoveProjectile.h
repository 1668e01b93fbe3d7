#pragma once

#include "combat/projectiles/ContinueProjectile.h"

// The gate that Vedodudir sends sliding away from her. Its first strike is that of its own hit row, all later
// ones are those of the next.
class VedodudirContinueMoveProjectile final : public ContinueMoveProjectile {
public:
    FIELDS(VedodudirContinueMoveProjectile, _ignoreRotation)

private:
    void ShootEvent() override;
    void CheckHit(int index) override;

    bool _ignoreRotation = false;  // it goes the way that she faces, wherever it starts
};
