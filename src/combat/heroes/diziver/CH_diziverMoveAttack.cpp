/*
 * Runs a rush that ends in a punch on contact. CustomSkillStart arms a collider with this skill
 * and shows the fist's particles. After that either CustomSkillOn ends the rush with nobody met,
 * or CustomSkillActive strikes; both disarm the collider first, and the routine disarms it when
 * the unit leaves the skill's state.
 */
#include "combat/heroes/diziver/CH_diziverMoveAttack.h"

#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/CustomSkillCollider.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "engine/object/Object.h"

namespace {

constexpr const char* FistParticles = "ch_diziver_activeb_first_punch";

}  // namespace

void CH_diziverMoveAttack::CustomSkillStart(glm::vec3 targetPos) {
    CustomSkill::CustomSkillStart(targetPos);
    // Outside manual control "activeB" is true from the start, so the animator goes on even if
    // nobody is met.
    _aiModule->SetBool("activeB", _aiModule->GetAiState() != AiState::Manual);
    _customSkillCollider = _aiModule->TryGetCustomSkillColliderSkill(_skillName);
    if (_customSkillCollider) _customSkillCollider->InitCustomSkillOnly(*this);
    _aiModule->CustomArg = true;
    Transform* fist = _aiModule->ShowParticle(FistParticles);
    _particle01 = fist ? &fist->GetObject() : nullptr;
}

// A stun takes her out of the skill without stopping its script.
Routine CH_diziverMoveAttack::CustomSkillIEnumerator() {
    co_await Until([this] { return _aiModule->GetCharacterState() != _skillData->Slot; });
    Disarm();
}

void CH_diziverMoveAttack::Disarm() const {
    if (_customSkillCollider) _customSkillCollider->Stop();
}

void CH_diziverMoveAttack::CustomSkillOn() {
    Disarm();
    _aiModule->SetBool("activeB", false);
}

void CH_diziverMoveAttack::CustomSkillActive() {
    Disarm();
    _aiModule->CustomArg = false;
    _aiModule->ControllerVelocityClear();
    _aiModule->SetBool("activeB", true);
    // The first call returns a count, and hit 1 follows only when hit 0 has given more than 0.
    if (!_aiModule->IsDead() && _aiModule->AnimationAttackActiveEvent(*_skillData, 0, 0, {}) > 0)
        _aiModule->AnimationAttackActiveEvent(*_skillData, 0, 1, {});
    // Taken off her fist, an effect that is still playing stays where the blow fell and no longer
    // follows her.
    if (_particle01 && _aiModule->GetAnimationKeyEventReciver()->IsActive(FistParticles))
        _particle01->SetParent(nullptr);
}
