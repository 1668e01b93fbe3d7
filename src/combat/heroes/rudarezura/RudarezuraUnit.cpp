/*
 * Carries the speed of a glide over into the stop or the attack that follows. KeepSpeed stores the
 * animator's speed in _lastSpeed, RunSpeedDown lowers it frame by frame, and SetFloat puts it in
 * place of incoming values while it is above 0. SkillCrossFade reads it too, to decide on a blend.
 */
#include "combat/heroes/rudarezura/RudarezuraUnit.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Transform.h"

namespace {

constexpr float GlideAcceleration = 4;
constexpr float StandUpRate = 2;  // speed that is lost each second
constexpr float AttackBlendSeconds = 0.2f;

}  // namespace

void RudarezuraUnit::AiPathInit() {
    HeroUnit::AiPathInit();
    _aiPath->slowDownDistance = 1;
    _aiPath->maxAcceleration = GlideAcceleration;
}

float RudarezuraUnit::RangeToTarget(const AIModule& target) const {
    return glm::distance(Position(), target.HitTargetObject().Position());
}

void RudarezuraUnit::SetFloat(std::string_view key, float value, bool force) {
    HeroUnit::SetFloat(key, _lastSpeed > 0 ? _lastSpeed : value, force || _lastSpeed > 0);
}

void RudarezuraUnit::KeepSpeed() {
    // A speed already kept stays, so turning to the target and then waiting in range work on one
    // value.
    if (_lastSpeed == 0) _lastSpeed = GetSpeed();
}

void RudarezuraUnit::RudarezuraStandUpStart() {
    KeepSpeed();
    if (_lastSpeed <= 0) return;
    AiPathUpdate(false, false);
    _rudarezuraStandUp.Restart(*this, RunSpeedDown());
}

Routine RudarezuraUnit::RunSpeedDown() {
    while (_lastSpeed > 0) {
        co_await NextFrame();
        // A speed of 3 is gone after 1.5 seconds. The bound makes it end at exactly 0, where
        // SetFloat lets values through again.
        _lastSpeed = std::max(_lastSpeed - StandUpRate * UnitDeltaTime(), 0.0f);
    }
}

void RudarezuraUnit::RudarezuraStandUpStop(bool lastSpeedClear) {
    if (lastSpeedClear) _lastSpeed = 0;
    _rudarezuraStandUp.Stop();
}

void RudarezuraUnit::SkillCrossFade(CharacterState slot, float costDp, const Skill_TableData& row,
                                    int prograss) {
    const bool blends = _lastSpeed > 0 && (slot == CharacterState::Skill1 || slot == CharacterState::Skill2);
    const float playing = _animator->CurrentState().length;
    // The fade is a share of the playing state's length: 0.2 seconds of 0.8 are 0.25. A length of
    // 0 can't be divided by and gives no fade.
    _stepFade = blends && playing > 0 ? AttackBlendSeconds / playing : 0;
    HeroUnit::SkillCrossFade(slot, costDp, row, prograss);
}

void RudarezuraUnit::SkillAnimationExitEvent(int prograss, bool end) {
    // Cleared first, or SetFloat would replace the 0 below with the kept speed.
    _lastSpeed = 0;
    SetFloatSpeed(0);
    HeroUnit::SkillAnimationExitEvent(prograss, end);
}

void RudarezuraUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    RudarezuraStandUpStop(true);
}
