#pragma once

#include "combat/projectiles/ContinueProjectile.h"

// The field of Zovur's special. Its first strike takes the hit row two before its own. With each strike the
// friends in it get the first buff of its own row, and the enemies the second.
class ZovurSpecialProjectile final : public ContinueProjectile {
private:
    void ShootEvent() override;
    void PreDisableEvent() override;
    void CheckHit(int index) override;

    void GiveBuff(AIModule& unit, std::size_t buffIndex, Consts::APPLY_TARGET applyTarget) const;
};
