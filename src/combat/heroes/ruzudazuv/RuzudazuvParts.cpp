/*
 * Holds the pieces that Ruzudazuv's actives work with: a trigger that lists the enemies inside it,
 * an object that strikes once towards a target, and one that widens with a charge. The striking
 * object reports its end through a callback, the widening one through OnActiveBEndEvent. Both need
 * their master before they are started.
 */
#include "combat/heroes/ruzudazuv/RuzudazuvParts.h"

#include "combat/heroes/ruzudazuv/RuzudazuvUnit.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Numbers.h"

void RuzudazuvActiveAUseCheck::SetMaster(AIModule& master) { _master = &master; }

bool RuzudazuvActiveAUseCheck::IsInMonster() const {
    // True once somebody in the list is alive. An empty list gives false, as all_of holds for no
    // elements.
    return !std::ranges::all_of(MonsterList(), &AIModule::IsDead);
}

AIModule* RuzudazuvActiveAUseCheck::EnemyOf(const Collider& collider) const {
    AIModule* unit = _master ? Utils::GetAiModule(collider) : nullptr;
    return unit && _master->AttackTribeCheck(*unit, true) ? unit : nullptr;
}

void RuzudazuvActiveAUseCheck::OnTriggerEntered(Collider& other) {
    if (AIModule* enemy = EnemyOf(other)) _monsterList.Add(*enemy);
}

void RuzudazuvActiveAUseCheck::OnTriggerLeft(Collider& other) {
    if (const AIModule* enemy = EnemyOf(other)) _monsterList.Remove(enemy);
}

void RuzudazuvActiveAObject::SetEndCallback(RuzudazuvUnit& master, EndCallback callback) {
    _master = &master;
    _endCallback = std::move(callback);
}

void RuzudazuvActiveAObject::Active(const AIModule* target) {
    // Without a target there is no strike, but the end is still reported, so the owner isn't left
    // waiting.
    if (!target) return _endCallback(*this);
    Transform& place = GetTransform();
    // The height is multiplied away, so the object turns level even if the target stands higher or
    // lower.
    place.SetRotation(LookRotation((target->Position() - place.Position()) * glm::vec3(1, 0, 1)));
    _master->StrikeFrom(CharacterState::Skill2, _master->Breakthrough >= 7 ? 1 : 0,
                        {place.Position(), place.Rotation()});
    _endCo.Restart(*this, EndCo());
}

Routine RuzudazuvActiveAObject::EndCo() {
    co_await Seconds(1);
    _endCallback(*this);
}

void RuzudazuvActiveBObject::OnCreated() { _defalutScale = GetTransform().LocalScale(); }

void RuzudazuvActiveBObject::SetMaster(RuzudazuvUnit& master) { _master = &master; }

void RuzudazuvActiveBObject::ChargeStart(float startProgress) {
    SetActive(true);
    _chargeCo.Restart(*this, ChargeCo(startProgress));
}

Routine RuzudazuvActiveBObject::ChargeCo(float startProgress) {
    const float fullChargeTime = _master->FullChargeTime();
    // A start of 0.5 with a full time of 2 seconds begins at 1 second. The loop goes on at full
    // size until End stops it.
    for (float elapsed = fullChargeTime * startProgress;; elapsed += _master->UnitDeltaTime()) {
        _progress = Clamp01(elapsed / fullChargeTime);
        // Scaled from the first size and not the present one, or the growth would build up with
        // each frame.
        GetTransform().SetLocalScale(_defalutScale * glm::vec3(Lerp(1, _maxSizeMul, _progress), 1, 1));
        co_await NextFrame();
    }
}

void RuzudazuvActiveBObject::End(bool hasRunOut) {
    // A charge that has run out counts as full, even if its last frame stopped just short of 1.
    if (hasRunOut) _progress = 1;
    _chargeCo.Stop();
    SetActive(false);
    if (_master) _master->OnActiveBEndEvent(_progress, CharacterState::Skill3);
}
