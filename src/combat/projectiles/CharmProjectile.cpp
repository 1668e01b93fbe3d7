/*
 * Preloads its fire sound, then runs the delayed attack sound and its own five-second end side by
 * side; a hit swaps the main particle for the explosion.
 */
#include "combat/projectiles/CharmProjectile.h"

#include "core/audio/AudioManager.h"

void CharmProjectile::ShootEvent() {
    if (AudioManager* audio = AudioManager::Instance()) audio->CashAudio(_charmFireSoundKey);
    StartRoutine(WaitFireSound());
    ForceDisable(5);
}

Routine CharmProjectile::WaitFireSound() {
    co_await UnitSeconds(_waitTime);
    PlayAttackSound();
}

void CharmProjectile::PreHitEvent() {
    Show(_explosionPoint, true);
    Show(_mainParticle, false);
}
