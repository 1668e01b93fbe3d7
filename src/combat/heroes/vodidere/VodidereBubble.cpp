/*
 * Follows a healed unit, bursts on the enemies around it after a delay, and gives itself back
 * through DisposeBubble. Setup has to be called each time one is taken from the pool, as it
 * restarts the clock.
 */
#include "combat/heroes/vodidere/VodidereBubble.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/vodidere/VodidereUnit.h"

void VodidereBubble::Setup(AIModule& unit, VodidereUnit& master, Burst burst) {
    _aiModule = &unit;
    _master = &master;
    _burst = std::move(burst);
    GetTransform().SetPosition(unit.Position());
    SetDamaged(false);
}

void VodidereBubble::SetDamaged(bool isDamaged) {
    _isDamaged = isDamaged;
    _localTime = 0;
    HeroEffects::Show(_skin, !isDamaged);
    HeroEffects::Show(_splash, isDamaged);
}

void VodidereBubble::OnLateFrame() {
    if (!_master) return GetObject().Destroy();
    _localTime += _aiModule ? _aiModule->UnitDeltaTime() : _master->UnitDeltaTime();
    // The clock restarts at the burst: with the defaults it bursts at 0.85 seconds and goes at
    // 1.85. If the unit dies at 0.5, it goes at 1.
    if (_isDamaged || !_aiModule || _aiModule->IsDead()) {
        if (_localTime >= _disableTime) _master->DisposeBubble(*this);
        return;
    }
    GetTransform().SetPosition(_aiModule->Position());
    if (_localTime < _damageDelay) return;
    SetDamaged(true);
    _master->CheckOnHit({.skill = _burst.skill.get(),
                         .hitIndex = _burst.hitIndex,
                         .aggro = _burst.aggro,
                         .projectile = HitOrigin{GetTransform().Position(), GetTransform().Rotation()}});
}
