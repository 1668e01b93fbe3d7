/*
 * Fills a warning circle, then hits, or ends at once without a hit if the shooter is dead.
 */
#include "combat/projectiles/SeonangNameBranchProjectile.h"

Routine SeonangNameBranchProjectile::Branch() {
    ShowCircleIndicator(Here());
    co_await FillIndicators(_waitTime);
    if (ShooterIsDead()) co_return DisableNow();
    Hit();
}
