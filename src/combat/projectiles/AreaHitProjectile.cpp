/*
 * Turns blows on marked enemies into arrows. Entering the zone puts an enemy in _caches and
 * subscribes to its OnHitEvent; that event fetches a pooled arrow and gives it the target, and
 * DamageActive deals the hit. Wait closes the zone after _duration, and DisableEvent drops the
 * marks and the arrows that are left.
 */
#include "combat/projectiles/AreaHitProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/SphereCollider.h"
#include "tables/battle/Skill_Hit_Table.h"

void AreaHitProjectile::InitEvent() {
    if (!_origin) return;
    _origin->SetActive(false);
    _arrowPool.Initialize(_origin);
}

void AreaHitProjectile::ShootEvent() {
    _collider->SetRadius(_hitRadius);
    _collider->SetEnabled(true);
    _active = true;
    Show(_startParticle, true);
    Show(_endParticle, false);
    StartRoutine(Wait());
}

// A null unit matches nothing, not even a mark whose own unit is gone.
std::vector<ProjectileBase::Found>::iterator AreaHitProjectile::MarkOf(const AIModule* unit) {
    return std::ranges::find_if(_caches, [&](const Found& mark) { return unit && mark.unit == unit; });
}

void AreaHitProjectile::OnTriggerEntered(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    // A unit with several colliders is marked and subscribed to only once.
    if (!_active || !IsEnemy(unit) || MarkOf(unit) != _caches.end()) return;
    unit->OnHitEvent.Add(this, &AreaHitProjectile::OnHit);
    _caches.push_back({unit, findType});
}

void AreaHitProjectile::OnTriggerLeft(Collider& other) {
    // When the zone closes everybody leaves it, but the last arrows still strike.
    const auto mark = MarkOf(Utils::GetAiModule(other));
    if (!_active || mark == _caches.end()) return;
    mark->unit->OnHitEvent.RemoveAll(this);
    _caches.erase(mark);
}

void AreaHitProjectile::OnHit(AIModule& unit) {
    if (_shooter && _origin)
        _arrowPool.GetObject(&GetObject())->SetTarget(*this, unit, _shooter->Breakthrough < 6 ? 1 : 2);
}

void AreaHitProjectile::DamageActive(AIModule& unit) {
    const auto mark = MarkOf(&unit);
    if (mark == _caches.end()) return;
    const std::vector<std::string>& buffs = _skillHitTableData->buff_names;
    ::Hit hit = DirectHit(*mark, {.step = _progressIndex, .hit = _hitIndex});
    hit.origin = Here();
    hit.needBuff = !buffs.empty() && !buffs.front().empty();
    hit.useHitSound = true;
    // If these hits raised OnHitEvent, each arrow would bring the next one without end.
    hit.hitEvent = false;
    Apply(hit);
    Report(hit, 1);
}

void AreaHitProjectile::DisposeArrow(ArrowCustomParticleSimple& arrow) {
    // An arrow that is already hidden has been given back and must not enter the pool twice.
    if (!arrow.ActiveSelf()) return;
    arrow.SetActive(false);
    _arrowPool.Dispose(&arrow);
}

Routine AreaHitProjectile::Wait() {
    co_await UnitSeconds(_duration);
    StopMarking();
    Show(_startParticle, false);
    Show(_endParticle, true);
    DuringEndEvent();
    // The marks outlive the zone by this time, because DamageActive needs them for arrows still on
    // their way. With a _duration of 10 seconds the whole comes to 12.
    co_await UnitSeconds(1.5f);
    _caches.clear();
    co_await Disable(0.5f);
}

void AreaHitProjectile::StopMarking() {
    _active = false;
    for (const Found& mark : _caches)
        if (mark.unit) mark.unit->OnHitEvent.RemoveAll(this);
    _collider->SetEnabled(false);
}

void AreaHitProjectile::DisableEvent() {
    StopMarking();
    _caches.clear();
    for (auto* arrow : GetObject().GetAllInChildren<ArrowCustomParticleSimple>()) DisposeArrow(*arrow);
}
