/*
 * Holds the strikes back until the warning has filled, then shows the explosion point and strikes
 * through the series of the carried row.
 */
#include "combat/projectiles/PreviewContinueProjectile.h"

void PreviewContinueProjectile::DataPreEvent() {
    MainParticleActive(true);
    ExplosionPointActive(false);
}

void PreviewContinueProjectile::PreHitEvent() {
    MainParticleActive(false);
    ExplosionPointActive(true);
}

void PreviewContinueProjectile::ShootEvent() {
    // Moved first, so that the base class starts from the new place.
    if (_creatTargetPosition) GetTransform().SetPosition(_targetPosition);
    ContinueProjectile::ShootEvent();
}

Routine PreviewContinueProjectile::ContinueHit() {
    if (_indicatorType == Consts::INDICATOR_TYPE::circle_projectile)
        ShowCircleIndicator({_targetPosition, GetTransform().Rotation()});
    co_await FillIndicators(_previewTime);
    ExplosionPointActive(true);
    co_await Repeat(CarriedSeries(), [this](int index) { CheckHit(index); });
    PreDisableEvent();
}
