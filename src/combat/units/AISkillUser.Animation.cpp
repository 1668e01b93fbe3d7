/*
 * Drives a unit's animator and camera pivot. Initialisation finds the animator, then the late step
 * installs the unit's own controller. Playing and fading calls record the key last asked for,
 * which a later fade can check to avoid restarting the same animation. Calls made without an
 * animator do no animator work.
 */
#include "combat/units/AISkillUser.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/figures/UnitAnimator.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/SkillData.h"
#include "tables/heroes/CharacterRows.h"

void AISkillUser::AnimationInit() {
    SelectPivot = CameraBasicPivot;
    if (!_animator) _animator = Get<Animator>();
    // With root motion left on, clips could move the unit themselves.
    if (_animator) _animator->rootMotion = false;
}

void AISkillUser::LateAnimationInit() {
    if (!_animator) return;
    // Few units have a controller of their own.
    if (_characterTableData && Assets::Current().Exists(_characterTableData->animation))
        if (auto own = Assets::Current().Load<AnimatorController>(_characterTableData->animation))
            _animator->SetController(std::move(own));
    // Comes after the controller swap, so Derive works with the controller that stays in place.
    if (auto* derived = dynamic_cast<UnitAnimator*>(_animator.Get())) derived->Derive();
    _animator->clock = AnimationClock::PhysicsSteps;
}

void AISkillUser::SetCameraPivot(CameraPivot pivot) {
    // A unit without a neck pivot falls back to the basic one.
    SelectPivot = pivot == CameraPivot::Neck && CameraNeckPivot ? CameraNeckPivot : CameraBasicPivot;
    if (Focurs() && Battle() && Battle()->VirtualCamera()) Battle()->VirtualCamera()->SetFollow(SelectPivot);
}

void AISkillUser::Play(std::string_view key, float normalize) { PlayLayer(key, 0, normalize); }

void AISkillUser::PlayLayer(std::string_view key, int layer, float normalize) {
    if (_animator) _animator->Play(key, layer, normalize);
    // Recorded even with no animator, so the repeat check in CrossFade still has a key to compare.
    _lastPlayAnimation = key;
}

void AISkillUser::CrossFade(std::string_view key, float fade, float normalize, bool containCheck) {
    // Must come before CustomSkillStart, or a skipped repeat would still start the custom skill
    // step.
    if (containCheck && IsLastPlayAnimation(key)) return;
    CustomSkillStart(key);
    if (_animator) _animator->CrossFade(key, fade, 0, normalize);
    _lastPlayAnimation = key;
}

void AISkillUser::CrossFadeFixedTime(std::string_view key, float fade, float normalize) {
    CustomSkillStart(key);
    if (_animator) _animator->CrossFadeFixedTime(key, fade, 0, normalize);
    _lastPlayAnimation = key;
}

void AISkillUser::AnimationStop() {
    if (_animator) _animator->StopPlayback();
}

// Movement, skill, aim and velocities are cleared before the idle clip starts. Play is used, so
// there is no blend and no CustomSkillStart call.
void AISkillUser::ForceChangeToIdle() {
    AiPathUpdate(false, false);
    ForceDisposeSkill(true, false);
    DropAim();
    InputVelocityClear();
    ControllerVelocityClear();
    Play("Idle");
}

float AISkillUser::GetFloat(std::string_view key) const { return _animator ? _animator->GetFloat(key) : 0; }

void AISkillUser::SetFloat(std::string_view key, float value, bool force) {
    // A unit that may not move gets 0 in place of the value, unless the call is forced or the unit
    // is under manual control.
    if (_animator)
        _animator->SetFloat(key, force || CanAiMove() || GetAiState() == AiState::Manual ? value : 0);
}

void AISkillUser::SetBool(std::string_view key, bool value) {
    if (_animator) _animator->SetBool(key, value);
}

void AISkillUser::SetInt(std::string_view key, int value) {
    if (_animator) _animator->SetInt(key, value);
}

void AISkillUser::AnimationKeyEventReciverCustomClipObjectOff() {
    if (_animationKeyEventReciver) _animationKeyEventReciver->CustomClipObjectOff(-1);
}
