/*
 * Runs her two held skills as routines that strike once per DamageTerm of her own time, until
 * their time is up or the button is released. Skill2 strikes in place; Skill3 is a ride, during
 * which the overrides below replace her movement, turning and aiming. SkillAHoldEnd and SurfingEnd
 * are reached from releases, finished routines, state changes and blows she takes, so they must
 * also work when nothing is running.
 */
#include "combat/heroes/summer_reruz/SummerReruzUnit.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "core/Consts.h"
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "state/stats/RuntimeStat.h"

namespace {

constexpr const char* HoldReleaseKey = "skillAInput";
constexpr const char* SurfReleaseKey = "skillBInput";
constexpr const char* SurfSound = "sfx_CH_reruz_02_s_skill_b_01";

}  // namespace

void SummerReruzUnit::Tick(CharacterState slot, int count, int eventIndex) {
    SkillData& skill = *GetSkillData(slot);
    for (int i = 0; i < count; ++i)
        AnimationAttackActiveEvent(skill, skill.PrograssIndex, 0, {.eventIndex = eventIndex});
}

void SummerReruzUnit::StartSkillA() {
    _isSkillAPlay = true;
    _skillAAttackOn = _skillAFullHold = false;
    AddOnInputUpEvent(CharacterState::Skill2, HoldReleaseKey, [this] { SkillAHoldEnd(); });
    SetBool("Custom", true);
    _skillACo.Restart(*this, SkillACo());
}

Routine SummerReruzUnit::SkillACo() {
    constexpr int eventIndex = 2;
    // The timer starts full, so the first strike comes as soon as the hold is on. Setting it back
    // to 0 drops what a long frame ran over, so fewer strikes may fit than planned; the rest is
    // made up after the loop.
    int ticksLeft = SaturatingCast(_skillADuring / DamageTerm);
    for (float elapsed = 0, timer = DamageTerm; elapsed < _skillADuring;) {
        // Until the animation's HoldAttack event sets this flag, neither clock moves and the
        // wind-up costs no hold time.
        if (_skillAAttackOn) {
            elapsed += UnitDeltaTime();
            timer += UnitDeltaTime();
            if (timer >= DamageTerm && ticksLeft > 0) {
                timer = 0;
                --ticksLeft;
                Tick(CharacterState::Skill2, 1, eventIndex);
            }
        }
        co_await NextFrame();
    }
    Tick(CharacterState::Skill2, ticksLeft, eventIndex);
    // Must precede SkillAHoldEnd, which passes it to the animator. An early release leaves it
    // false.
    _skillAFullHold = true;
    SkillAHoldEnd();
}

// Leaves _isSkillAPlay set, so that SkillActive doesn't start a second hold within the same skill.
// Leaving the state clears it.
void SummerReruzUnit::SkillAHoldEnd() {
    _skillACo.Stop();
    _skillAAttackOn = false;
    SetBool("FullHold", _skillAFullHold);
    SetBool("Custom", false);
    RemoveOnInputUpEvent(CharacterState::Skill2, HoldReleaseKey);
}

void SummerReruzUnit::SurfingStateStart() {
    // A press while she gets off her board starts no second ride.
    if (_surfingState || !GetSkillData(CharacterState::Skill3)->FirstCombo()) return;
    _surfingState = true;
    _surfingCurDuring = 0;
    SetBool("Custom", true);
    HeroEffects::PlaySound(SurfSound, true);
    AddOnInputUpEvent(CharacterState::Skill3, SurfReleaseKey, [this] {
        // A second release must not restart a wait that is already running.
        if (!_surfingButtonUpCo.Running()) _surfingButtonUpCo.Restart(*this, SuffingButtonUpEndCo());
    });
    _surfingStateCo.Restart(*this, SurfingStateCo());
}

bool SummerReruzUnit::IsMounting() const {
    return _animator->CurrentState().name == GetSkillData(CharacterState::Skill3)->SkillName();
}

Routine SummerReruzUnit::SurfingStateCo() {
    constexpr float trailTerm = 0.1f;
    float during = IsAutomatic() ? _surfingMinDuring : _surfingDuring;
    int ticks = 0;
    // The ride outlasts its time if she is still mounting. The trail's timer starts full and the
    // striking timer at 0, so foam appears at once but the first strike takes a full term.
    for (float timer = 0, trailTimer = trailTerm; _surfingCurDuring < during || IsMounting();) {
        // Losing the focus shortens the ride for good: the longer time isn't restored when it
        // returns.
        if (!Focurs()) during = _surfingMinDuring;
        if (trailTimer >= trailTerm) {
            trailTimer = 0;
            SurfingEffectActive();
        }
        if (timer >= DamageTerm) {
            timer = 0;
            ++ticks;
            Tick(CharacterState::Skill3, 1, 0);
        }
        for (float* clock : {&_surfingCurDuring, &timer, &trailTimer}) *clock += UnitDeltaTime();
        co_await NextFrame();
    }
    // Makes up strikes lost to long frames: 6 planned and 5 done leave one. If mounting drew the
    // ride out, the difference may be negative, and Tick then does nothing.
    Tick(CharacterState::Skill3, SaturatingCast(during / DamageTerm) - ticks, 0);
    SurfingEnd();
}

Routine SummerReruzUnit::SuffingButtonUpEndCo() {
    // An early release is remembered, not refused: let go at 0.3 with a minimum of 1, she rides on
    // until 1.
    co_await Until([this] { return _surfingCurDuring >= _surfingMinDuring && !IsMounting(); });
    // Comes before SurfingEnd, which stops this very routine.
    EndHoldParticle(CharacterState::Skill3, true);
    SurfingEnd();
}

void SummerReruzUnit::SurfingEnd() {
    _surfingStateCo.Stop();
    _surfingButtonUpCo.Stop();
    if (std::exchange(_surfingState, false)) HeroEffects::StopSound(SurfSound);
    SetBool("Custom", false);
    RemoveOnInputUpEvent(CharacterState::Skill3, SurfReleaseKey);
    _skillBAiUseTermCo.Restart(*this, SkillBAiUseTermCo());
}

// Does nothing but run: MayDraw keeps Skill3 from being drawn as an attack while it lasts.
Routine SummerReruzUnit::SkillBAiUseTermCo() { co_await Seconds(_skillBAiUseTerm); }

bool SummerReruzUnit::MayDraw(CharacterState slot, bool attacksToo) const {
    return slot != CharacterState::Skill3 || !attacksToo || !_skillBAiUseTermCo.Running();
}

void SummerReruzUnit::SurfingEffectActive() {
    SummerReruzSkillBLoopEffect* foam = _activeBLoopParticlePool.Take();
    if (!foam) return;
    foam->GetTransform().SetPosition(Position());
    // Only her heading is taken, so the foam lies level even if she tilts.
    foam->GetTransform().SetRotation(Euler({0, EulerAngles().y, 0}));
    foam->ParticleStart(
        Guard(this, [this](SummerReruzSkillBLoopEffect& done) { _activeBLoopParticlePool.Return(done); }));
}

void SummerReruzUnit::UpdateVelocity(glm::vec3& velocity, float seconds) {
    if (!_surfingState) return HeroUnit::UpdateVelocity(velocity, seconds);
    constexpr float surfingSpeed = 1.5f;
    const float scale = UnitTimeScale();
    // On the ground her speed is replaced outright: 4 becomes 6, straight ahead. In the air the
    // sideways part is kept and only the fall grows.
    if (_motor->OnStableGround())
        velocity = GetTransform().Forward() * (Stats().Current_Move_Speed() * surfingSpeed * scale);
    else
        velocity.y += Stats().Currnet_Weight() * Consts::BaseValue::Gravity * seconds * scale;
    // Taking the extra velocity also empties it, so a push acts in one update only.
    velocity += std::exchange(_motor->extraVelocity, {}) * scale;
}

float SummerReruzUnit::GetRotationSpeed() const {
    return _surfingState ? _surfingRotSpeed * UnitDeltaTime() : HeroUnit::GetRotationSpeed();
}

bool SummerReruzUnit::SetAutoTarget(CharacterState slot) {
    return !_surfingState && slot != CharacterState::Skill3 && HeroUnit::SetAutoTarget(slot);
}

void SummerReruzUnit::ToAerial(glm::vec3 force, float baseTime) {
    HeroUnit::ToAerial(force, baseTime);
    SurfingEnd();
    SkillAHoldEnd();
}

void SummerReruzUnit::ToStiffness(glm::vec3 force, float baseTime, float addTime) {
    HeroUnit::ToStiffness(force, baseTime, addTime);
    SurfingEnd();
    SkillAHoldEnd();
}
