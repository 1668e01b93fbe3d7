/*
 * Throws a test body into the air, spreads units over a grid, replays effects by key and gives a
 * unit a pack. The components share no state with each other. In the flight test, Shoot only
 * stores a kick, and UpdateVelocity applies it later together with gravity.
 */
#include "dev/BattleTools.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"

void PhysicsTesterSimple::Reset() {
    _motor->SetPosition({0, 0.524f, 0});
    _internalVelocityAdd = _motor->baseVelocity = glm::vec3(0);
}

void PhysicsTesterSimple::Shoot() {
    _motor->ForceUnground(0.05f);
    isShoot = true;
    _internalVelocityAdd = _force;
}

void PhysicsTesterSimple::UpdateVelocity(glm::vec3& velocity, float seconds) {
    // The exchange empties the kick as it is read, so it counts once, while gravity is added at
    // each call.
    velocity += _gravity * seconds + std::exchange(_internalVelocityAdd, {});
}

void PhysicsTesterSimple::OnGroundHit(Collider&) {
    // Just the first landing after a shot stops the motor.
    if (std::exchange(isShoot, false)) _motor->baseVelocity = glm::vec3(0);
}

void RandomPositionSetter::Active() {
    if (_areaSize <= 0) return;
    const glm::ivec2 cells = glm::ceil(_range / _areaSize);
    const glm::vec3 middle = GetTransform().Position();
    int next = 0;
    for (AIModule* unit : _target->GetAllInChildren<AIModule>()) {
        unit->GetObject().SetActive(false);
        if (next >= cells.x * cells.y) continue;
        // Fills along y first: with 4 by 2 cells, unit 5 gets cell (2, 1). When cells.y is 0, the
        // check above has already skipped the unit, so nothing divides by zero.
        const glm::vec2 cell(next / cells.y, next % cells.y);
        const glm::vec2 within{Random::Value(), Random::Value()};
        const glm::vec2 offset = (cell + within) * _areaSize - _range / 2.0f;
        Transform& place = unit->GetTransform();
        place.SetPosition({middle.x + offset.x, place.Position().y, middle.z + offset.y});
        unit->GetObject().SetActive(true);
        ++next;
    }
}

void AnimationEventViewer::OnStarted() {
    for (const auto& [key, effect] : _animationEventViewDataDic)
        if (effect) effect->SetActive(false);
}

void AnimationEventViewer::DisplayParticle(const std::string& key) {
    Object* effect = _animationEventViewDataDic.Get(key);
    if (!effect) return;
    // Switched off first, so that an effect still showing is activated anew.
    effect->SetActive(false);
    effect->SetActive(true);
}

void EditorAddCharm::AutoFinder() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!_aiModule && battle) _aiModule = battle->SelectModule();
}

void EditorAddCharm::AddCharm5() {
    if (_aiModule) _aiModule->AddInfinityPack(_pack, _reinforce);
}
