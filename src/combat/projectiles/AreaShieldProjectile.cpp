/*
 * Lets a dome take hits in place of the friends inside it. A friend who enters gets a shield check
 * under the dome's object id, which passes hits on to ReceiveDamage; leaving, the end phase or
 * disabling takes the check away. PreShootEvent sets the hit points, and losing them all starts
 * the end phase early.
 */
#include "combat/projectiles/AreaShieldProjectile.h"

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/SphereCollider.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/Skill_Hit_Table.h"

void AreaShieldProjectile::PreShootEvent() {
    ClearAiModules();
    _sphereCollider->SetRadius(_attackRadius);
    _hitPoint = _shooter->Stats().Max_Hp() * _multiplier;
}

bool AreaShieldProjectile::Protects() const {
    return _state == State::Start || (_state == State::End && HoldsToTheEnd());
}

void AreaShieldProjectile::OnTriggerEntered(Collider& other) {
    AIModule* unit = ExtensionMethod::GetAiModule(other.GetObject());
    // Add stands last because it changes the set: it runs only for a friend of a working dome, and
    // its refusal of a known unit prevents a second check.
    if (!Protects() || !unit || !_shooter || !_shooter->FriendlyTribeCheck(*unit, false) ||
        !_aiModules.Add(*unit))
        return;
    unit->AddShieldObjectCheck(GetObject().Id(), [dome = Ref(this)](AIModule& attacker, float multiplier) {
        return dome && dome->ReceiveDamage(attacker, multiplier);
    });
}

void AreaShieldProjectile::OnTriggerLeft(Collider& other) {
    AIModule* unit = other.Get<AIModule>();
    if (_aiModules.Remove(unit)) unit->RemoveShieldObjectCheck(GetObject().Id());
}

bool AreaShieldProjectile::ReceiveDamage(AIModule& attacker, float multiplier) {
    if (!_shooter || !Protects()) return false;
    // With 100 points left, a hit of 150 finds the dome standing, is taken and starts the end
    // phase; the next one is refused unless HoldsToTheEnd.
    const bool stood = _hitPoint > 0 && _state == State::Start;
    _hitPoint -= _shooter->CalculateDamage(attacker, multiplier).damage;
    if (stood && _hitPoint <= 0) BeginEndPhase();
    return stood || HoldsToTheEnd();
}

void AreaShieldProjectile::ClearAiModules() {
    for (AIModule* unit : _aiModules.Units()) unit->RemoveShieldObjectCheck(GetObject().Id());
    _aiModules.Clear();
}

Routine AreaShieldProjectile::EndBlockIEnumerator() {
    // A dome that holds keeps its checks until the end blocks are over.
    if (!HoldsToTheEnd()) ClearAiModules();
    co_await PlayEndBlocks();
    ClearAiModules();
    _state = State::WaitReady;
    co_await Seconds(_disposeTime);
    DisableNow();
}

void AreaShieldProjectile::DisableEvent() {
    ClearAiModules();
    StartEndParticleProjectile::DisableEvent();
}

void VadodivAreaShieldProjectile::PreShootEvent() {
    // Must come first, as it sets the _hitPoint that is scaled below: 3000 with a factor of 1.5
    // becomes 4500.
    AreaShieldProjectile::PreShootEvent();
    const HitArgs args(_skillHitTableData, Key());
    _awakened = _shooter->Breakthrough >= 6;
    const float factor = _awakened ? args.Breakthrough(0, 1) : 1;
    _displayTime = args.Custom(0, _endTime) * factor;
    _hitPoint *= factor;
}
