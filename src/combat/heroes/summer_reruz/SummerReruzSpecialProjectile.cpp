/*
 * Drives a wave by setting its body's velocity each frame and strikes by the unit's own time.
 * ShootEvent resets effects and body and corrects the starting place before SkillStart takes over
 * until the end. SkillStart hands each stretch between two frames to SpawnParticle, which plays
 * the effects and late blows that fall in it.
 */
#include "combat/heroes/summer_reruz/SummerReruzSpecialProjectile.h"

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/units/AIModule.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Body.h"

namespace {

enum WaveHit { WaveTick = 1, WaveBurst, WaveShark };

}  // namespace

void SummerReruzSpecialProjectile::ShootEvent() {
    Show({_shrinkParticle, _explosionParticle, _sharkParticle}, false);
    if (_rigidbody) _rigidbody->SetKinematic(false);
    PositionCheck();
    StartRoutine(SkillStart());
}

void SummerReruzSpecialProjectile::PositionCheck() {
    constexpr float reach = 5;
    const glm::vec3 from = _shooter->Position(), forward = _shooter->GetTransform().Forward();
    const auto wall = _checkLayer.DistanceAhead(from, forward, reach);
    if (!wall) return;
    // The factor (1, 0, 1) sets the height to 0. If a wall is then within 1, the body is made
    // kinematic and the wave stays put while it strikes.
    GetTransform().SetPosition((from + forward * *wall) * glm::vec3(1, 0, 1));
    if (_checkLayer.Touch(GetTransform().Position(), 1)) StopBody();
}

bool SummerReruzSpecialProjectile::CheckWall() const {
    return _checkLayer.DistanceAhead(GetTransform().Position(), GetTransform().Forward(), _wallDetectionRange)
        .has_value();
}

void SummerReruzSpecialProjectile::StopBody() const {
    if (_rigidbody) _rigidbody->SetKinematic(true);
}

Routine SummerReruzSpecialProjectile::SkillStart() {
    const float damageTerm = 1 / PositiveTime(_secHit, 6, "_secHit of " + Key());
    // Six hits a second for 2.5 seconds make 15.
    const int budget = SaturatingCast(_damageDuring / damageTerm);
    int ticks = 0;
    // The last frame may step over the end; what was due in it still comes.
    for (float before = 0, time = 0; before < _during; before = std::exchange(time, time + UnitDeltaTime())) {
        if (CheckWall()) StopBody();
        // Her time may begin or cease to run apart from the others' while it rolls.
        if (_rigidbody) _rigidbody->SetVelocity(GetTransform().Forward() * _speed * UnitTimeScale());
        // The total due by now, not this frame's share. At 0.5 seconds 3 are due, so if one has
        // struck, two follow at once. Past the striking time the full budget is due.
        const int due = time < _damageDuring ? SaturatingCast(time / damageTerm) : budget;
        for (; ticks < due; ++ticks) StrikeAt(GetTransform(), WaveTick);
        SpawnParticle(before, time);
        co_await NextFrame();
    }
    ForceDisable(1);
}

void SummerReruzSpecialProjectile::SpawnParticle(float before, float time) {
    const auto appears = [&](Object* effect, float moment) {
        // The start counts and the end doesn't, so a moment of 3 falls in 2.98 to 3.01 and not in
        // the next stretch.
        const bool isDue = before <= moment && time > moment;
        if (isDue) Show(effect, true);
        return isDue;
    };
    if (appears(_shrinkParticle, _shrinkParticleSpawnTime)) StopBody();
    if (appears(_explosionParticle, _explosionParticleSpawnTime)) StrikeAt(GetTransform(), WaveBurst);
    if (appears(_sharkParticle, _sharkParticleSpawnTime))
        for (const Object* point : _sharkAttackPosArr) StrikeAt(point->GetTransform(), WaveShark);
}

void SummerReruzSpecialProjectile::StrikeAt(const Transform& place, int hitIndex) const {
    Strike({RowAt(WaveTick).row, hitIndex}, {place.Position(), place.Rotation()});
}
