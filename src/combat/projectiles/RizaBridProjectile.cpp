/*
 * Pecks at the enemies within a flock's range while it flies, then sets off the bursts. The
 * trigger component reports colliders that come and go, AddAiModule and RemoveAiModule count them
 * in _simpleHitObjects, and Peck reads that list on each beat of Sweep. WaitExplosion sets the
 * order and the rows: shot with row 4, it sweeps with 4 and bursts with 5, and in return mode goes
 * on with 6 and 7.
 */
#include "combat/projectiles/RizaBridProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "tables/battle/Skill_Hit_Table.h"

RizaBridProjectile::InRange* RizaBridProjectile::EntryOf(const AIModule& unit, AIFindType findType) {
    // The find type is part of the key, so a unit met both itself and in a hit link has two
    // entries.
    const auto entry = std::ranges::find_if(_simpleHitObjects, [&](const InRange& one) {
        return one.who.unit == &unit && one.who.findType == findType;
    });
    return entry == _simpleHitObjects.end() ? nullptr : &*entry;
}

void RizaBridProjectile::AddAiModule(AIModule& unit, AIFindType findType) {
    if (!IsEnemy(&unit)) return;
    InRange* entry = EntryOf(unit, findType);
    // A new entry starts at 0 and the increment makes it 1. A unit with two colliders inside
    // counts 2, and stays in range until both have left.
    ++(entry ? *entry : _simpleHitObjects.emplace_back(Found{&unit, findType})).colliders;
}

void RizaBridProjectile::RemoveAiModule(const AIModule& unit, AIFindType findType) {
    // The entry is kept at 0, where Peck skips it and a return finds it again. The floor keeps a
    // surplus leave from spoiling the next count.
    if (InRange* entry = EntryOf(unit, findType)) entry->colliders = std::max(entry->colliders - 1, 0);
}

Routine RizaBridProjectile::WaitExplosion() {
    co_await Sweep(_brid, CarriedRow(), {1, 0, 0, 0});
    Explode(_explosion, _explosionPoints, RowAt(_hitIndex + 1));
    if (_returnMode && _returnBrid) {
        _returnBrid->SetActive(true);
        co_await Sweep(_returnBrid, RowAt(_hitIndex + 2), Euler({0, 180, 0}));
        Explode(_returnExplosion, _returnExplosionPoints, RowAt(_hitIndex + 3));
    }
    co_await Disable(1);
}

Routine RizaBridProjectile::Sweep(Ref<ParticleEffect> flock, HitRow hit, glm::quat turn) {
    for (float time = 0, cycle = 0; time < flock->startLifetime;) {
        co_await NextFrame();
        time += UnitDeltaTime();
        cycle += UnitDeltaTime();
        if (!hit.row || cycle < hit.row->projectile_loop_time) continue;
        // The remainder carries over, which keeps the beat even: with a loop time of 0.5, a cycle
        // of 0.6 pecks and goes on from 0.1.
        cycle -= hit.row->projectile_loop_time;
        Peck(hit, turn);
    }
}

void RizaBridProjectile::Peck(HitRow hit, glm::quat turn) const {
    int struck = 0;
    // A unit that dies of it leaves the range meanwhile.
    for (const InRange& entry : std::vector(_simpleHitObjects)) {
        if (entry.colliders == 0 || !IsEnemy(entry.who.unit)) continue;
        ::Hit peck = DirectHit(entry.who, {.step = _progressIndex, .hit = hit.index});
        peck.origin = {GetTransform().Position(), GetTransform().Rotation() * turn};
        Apply(peck);
        ++struck;
    }
    // One report and one sound stand for the whole peck, however many it struck, and an empty one
    // gives neither.
    if (struck == 0) return;
    Report(DirectHit({}, {.step = _progressIndex, .hit = _hitIndex}), struck);
    PlayAttackSound();
}

void RizaBridProjectile::Explode(Object* effect, const std::vector<Ref<Object>>& points, HitRow hit) const {
    Show(effect, true);
    for (const Object* point : points)
        Strike(hit, {point->GetTransform().Position(), point->GetTransform().Rotation()});
}

void RizaBridProjectile::DisableEvent() {
    Show(_explosion, false);
    if (_returnBrid) _returnBrid->SetActive(false);
    Show(_returnExplosion, false);
    _simpleHitObjects.clear();
}

RizaBridProjectile& RizaBridParticleTriggerRange::Projectile() const {
    return _projectile ? *_projectile : *GetInParent<RizaBridProjectile>();
}

void RizaBridParticleTriggerRange::OnTriggerEntered(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    if (unit) Projectile().AddAiModule(*unit, findType);
}

void RizaBridParticleTriggerRange::OnTriggerLeft(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    if (unit) Projectile().RemoveAiModule(*unit, findType);
}
