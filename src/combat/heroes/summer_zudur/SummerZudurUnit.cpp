/*
 * Runs a hero whose attacks send out bubbles, whose hits fill a stack gauge, and who has a charged
 * throw and a shield that recharges. ShootBubble is the common way out for volleys, both from her
 * swings and from the objects she sends out, and draws on two pools that get each bubble back
 * through its callback. The special reads the stacks and then spends them. Damage, debuffs and
 * knocks ask CheckPassiveOn before they reach the base class, and that call also uses the shield
 * up.
 */
#include "combat/heroes/summer_zudur/SummerZudurUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/ScopedCounts.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "tables/battle/BuffRows.h"

#include <algorithm>

namespace {

constexpr const char* ThrowReleaseKey = "skillAInput";

// An index outside the list takes the nearest end: in 4, 8, 12, index 5 gives 12 and -1 gives 4.
// An empty list gives 0.
int NearestEntry(const std::vector<int>& list, int index) {
    return list.empty() ? 0 : list[std::clamp(index, 0, static_cast<int>(list.size()) - 1)];
}

}  // namespace

void SummerZudurUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    CreateBubbles(_bubbleObjPool, _bubbleObjPrefab, 150);
    CreateBubbles(_bigBubbleObjPool, _bigBubbleObjPrefab, 20);
    PassiveActive(true);
    ReadRows();
    // Must follow ReadRows, which may replace the maximum with the last step point.
    if (Breakthrough >= 1) _specialStack = _maxUseStack;
}

void SummerZudurUnit::ReadRows() {
    using enum CharacterState;
    const HitArgs passive = ArgsOf(Passive);
    _specialCountArr = ArgsOf(Skill4).CustomCounts();
    _stepPoint = ArgsOf(Skill1).CustomCounts();
    ArgsOf(Skill4).Custom(static_cast<int>(_stepPoint.size()));  // one count for each step, and one for none
    // The top level thus needs a full gauge. The points have to rise, since GetSpecialBubbleLevel
    // looks for the first one above her stacks.
    if (!_stepPoint.empty()) _maxUseStack = _stepPoint.back();
    _awakenSpecialMaxMul = ArgsOf(Skill4).Breakthrough(0);
    _bubbleMulMaxValue = passive.Custom(0, _bubbleMulMaxValue);
    _bubbleMulMaxDuring = passive.CustomTime(1, _bubbleMulMaxDuring);
    _passiveRecycleTerm = ArgsOf(Skill1, 0, 1).Custom(0, _passiveRecycleTerm);
    _skillAMaxDuring = PositiveTime(_skillAMaxDuring, 1, "_skillAMaxDuring of " + TableKey());

    SkillData* activeA = Breakthrough >= 1 ? GetSkillData(Skill2) : nullptr;
    if (!activeA) return;
    activeA->SkillUseData.SetMaxStack(SaturatingCast(passive.Breakthrough(0)));
    // A share of 0.2 turns 10 s into 8. The cut is made in place, so reading the rows twice would
    // cut twice.
    activeA->MaxCoolTime -= activeA->MaxCoolTime * passive.Breakthrough(1);
}

void SummerZudurUnit::CreateBubbles(BubblePool& pool, SummerZudurProjectile* prefab, int count) {
    // The callback holds a reference to a pool inside this hero, so it must not run after she is
    // gone; Guard ties it to her.
    pool.Init(prefab, _particlePoolTr, count, [this, &pool](SummerZudurProjectile& bubble) {
        bubble.SetEndCallback(*this,
                              Guard(this, [&pool](SummerZudurProjectile& done) { pool.Return(done); }));
    });
}

void SummerZudurUnit::ShootBubble(BubbleVolley volley, Object& from,
                                  SummerZudurAfterProjectileData afterProjectile) {
    // On the battle, since her duck and her whale go on blowing when she has left the field.
    if (Battle())
        Battle()->StartRoutine(BubbleCreateCo(std::move(volley), &from, std::move(afterProjectile)));
}

Routine SummerZudurUnit::BubbleCreateCo(BubbleVolley volley, Ref<Object> from,
                                        SummerZudurAfterProjectileData afterProjectile) {
    BubblePool& pool = volley.bubbleType == BubbleVolley::Size::Small ? _bubbleObjPool : _bigBubbleObjPool;
    float clock = 0;
    for (int created = 0; created < volley.count; ++created) {
        // Three bubbles over 0.3 s are due 0.1 s apart. A frame of 0.25 s sends two at once and
        // keeps 0.05 s towards the third, so slow frames don't stretch the volley.
        const float delay = volley.during / static_cast<float>(volley.count);
        while (clock <= delay) {
            clock += UnitDeltaTime();
            co_await NextFrame();
        }
        clock -= delay;
        // The volley breaks off when its source is gone or the pool has no bubble left.
        SummerZudurProjectile* bubble = from ? pool.Take() : nullptr;
        if (!bubble) co_return;
        // A fan of 45 around a heading of 90 gives 67.5 to 112.5. The source's pitch is dropped,
        // so bubbles leave level.
        const float yaw =
            from->GetTransform().EulerAngles().y + Random::Range(-volley.angle / 2, volley.angle / 2);
        // Place and heading come before ShootParticle, which launches along the bubble's forward
        // direction.
        bubble->GetTransform().SetPosition(from->GetTransform().Position());
        bubble->GetTransform().SetRotation(Euler({0, yaw, 0}));
        bubble->ShootParticle(volley, afterProjectile);
    }
}

int SummerZudurUnit::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                                const AttackEvent& event) {
    if (skill.Slot == CharacterState::Skill1) BlowWithSwing(skill, prograssIndex, hitIndex);
    return HeroUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);
}

// Two swings blow fans, and the third a big bubble that bursts into a ring. Their rows follow the swings'
// own.
void SummerZudurUnit::BlowWithSwing(SkillData& skill, int prograssIndex, int swing) {
    constexpr int swings = 3;
    if (swing >= swings) return;
    BubbleVolley volley{.skill = skill.shared_from_this(),
                        .progressIndex = prograssIndex,
                        .hitIndex = swings + swing,
                        .moveSpeed = 10};
    if (swing < swings - 1) {
        volley.count = 6;
        volley.during = 0.25f;
        volley.angle = 45;
        return ShootBubble(volley, GetObject());
    }
    volley.bubbleType = BubbleVolley::Size::Big;
    volley.during = 0.1f;
    const BubbleVolley ring{
        .skill = volley.skill, .hitIndex = 6, .count = 8, .during = 0.1f, .angle = 360, .moveSpeed = 2};
    ShootBubble(volley, GetObject(), ring);
}

void SummerZudurUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "actionParticle") HeroEffects::Switch(_actionParticle, true);
}

void SummerZudurUnit::OnSelectEvent() { ShowGauge(_maxUseStack, _specialStack); }

void SummerZudurUnit::SetSpecialStack(int stacks) {
    // Only the top is bounded here. RemoveSpecialStack keeps above zero as long as its step comes
    // from GetSpecialBubbleLevel at the same stacks.
    _specialStack = std::min(stacks, _maxUseStack);
    UpdateGauge(_specialStack);
}

void SummerZudurUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    // A report gives one stack however many it counts. The special gives none, so its own bubbles
    // can't pay for the next.
    if (report.count >= 1 && report.skill->Slot != CharacterState::Skill4) SetSpecialStack(_specialStack + 1);
}

int SummerZudurUnit::GetSpecialBubbleLevel() const {
    if (IsStriker()) return 0;
    // Counts the points she has reached: with 3, 6, 9, two stacks give level 0, five give 1 and
    // nine give 3. Without points it is 0.
    const auto above = std::ranges::find_if(_stepPoint, [this](int point) { return point > _specialStack; });
    return static_cast<int>(above - _stepPoint.begin());
}

int SummerZudurUnit::GetShootBuggleCount(int step) const { return NearestEntry(_specialCountArr, step); }

void SummerZudurUnit::RemoveSpecialStack(int step) {
    // Level 2 of the points 3, 6, 9 costs 6, so seven stacks leave one. Level 0 has to be left
    // out, because NearestEntry would turn its index of -1 into the first point and charge for it.
    if (step != 0) SetSpecialStack(_specialStack - NearestEntry(_stepPoint, step - 1));
}

void SummerZudurUnit::SkillActive(CharacterState slot, bool stateChange) {
    HeroUnit::SkillActive(slot, stateChange);
    // The base class may not have entered the state, and then nothing of it may start.
    if (GetCharacterState() != slot) return;
    if (slot == CharacterState::Dash && Breakthrough >= 1)
        _dashSuperArmorCo.Restart(*this, DashSuperArmorCo());
    if (slot == CharacterState::Skill2) SkillAThrowStart();
}

Routine SummerZudurUnit::DashSuperArmorCo() {
    // Held by the routine itself, so the armour goes when the routine ends.
    const ScopedSuperArmor armour(*this);
    co_await UnitSeconds(_dashSuperArmorDuring);
}

void SummerZudurUnit::SkillAThrowStart() {
    // A second call during a charge changes nothing, so the release handler isn't added twice and
    // the charge doesn't start over.
    if (std::exchange(_isCharging, true)) return;
    AddOnInputUpEvent(CharacterState::Skill2, ThrowReleaseKey, [this] { SkillAThrow(); });
    SetBool("Custom", true);
    HeroEffects::Switch(_skillAChargeParticle, true);
    // Comes last, because a target at no distance gives a full time of 0. The charge may then end
    // at once, and SkillAThrowCancel needs the flag and the handler in place to undo them.
    _skillAThrowCo.Restart(*this, SkillAThrowCo());
}

Routine SummerZudurUnit::SkillAThrowCo() {
    constexpr float farthest = 7, weakest = 0.1f, soundTime = 0.35f;
    // The computer charges as much as it takes to reach its target.
    float fullTime = _skillAMaxDuring;
    // A target 3.5 away takes half the time, and one beyond 7 takes all of it.
    if (const AIModule* target = IsAutomatic() ? MainTarget() : nullptr)
        fullTime *= std::min(glm::distance(Position(), target->Position()), farthest) / farthest;

    SkillAThrowDistanceValue = 0;
    bool hasSounded = false;
    for (float charge = 0; charge < fullTime;) {
        if (charge >= soundTime && !std::exchange(hasSounded, true))
            HeroEffects::PlaySound("sfx_CH_zudur_02_s_skill_a_01_02");
        // Measured against the longest charge, not against fullTime, so a charge cut short for a
        // near target gives a short throw. With a maximum of 1, half the time gives 0.55, and the
        // first pass gives 0.1.
        SkillAThrowDistanceValue =
            (_skillAThrowMaxDistance - weakest) * (charge / _skillAMaxDuring) + weakest;
        charge += UnitDeltaTime();
        co_await NextFrame();
    }
    SkillAThrow();
}

// Letting go of the button and reaching full charge both lead here. Only the closing effect sets
// it apart from a charge that was broken off.
void SummerZudurUnit::SkillAThrow() {
    SkillAThrowCancel();
    HeroEffects::Switch(_skillAChargeEndParticle, true);
}

void SummerZudurUnit::SkillAThrowCancel() {
    // Without a charge there is nothing to undo, so callers needn't check first.
    if (!std::exchange(_isCharging, false)) return;
    _skillAThrowCo.Stop();
    HeroEffects::Switch(_skillAChargeParticle, false);
    SetBool("Custom", false);
    RemoveOnInputUpEvent(CharacterState::Skill2, ThrowReleaseKey);
}

// A dash, a stun and death end the charge, too.
bool SummerZudurUnit::StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
    if (from != to) SkillAThrowCancel();
    return HeroUnit::StateChangerCharacterStateChangeChack(from, to);
}

// Says whether the shield takes a blow, and is no mere query: a standing shield is marked as
// struck, and without one the recharge starts again from zero. Call it only for something that
// should count as a blow.
bool SummerZudurUnit::CheckPassiveOn() {
    if (!_isShieldUp) {
        _curPassiveRecycleTerm = 0;
        return false;
    }
    // Out of the field the shield drops at once. Otherwise it holds until the end of the frame, so
    // that all blows of that frame are taken, and only the first of them starts the routine.
    if (!ActiveInHierarchy())
        PassiveActive(false);
    else if (!std::exchange(_isShieldStruck, true))
        _passiveOneFrameCo.Restart(*this, PassiveOneFrameCo());
    return true;
}

Routine SummerZudurUnit::PassiveOneFrameCo() {
    co_await EndOfFrame();
    PassiveActive(false);
}

// The one place where the shield goes up or down. Going down starts the recharge, which comes back
// here to raise it.
void SummerZudurUnit::PassiveActive(bool isOn) {
    _isShieldUp = isOn;
    _isShieldStruck = false;
    _curPassiveRecycleTerm = 0;
    HeroEffects::Switch(_passiveStartParticle, isOn);
    HeroEffects::Switch(_passiveLoopParticle, isOn);
    HeroEffects::Switch(_passiveEndParticle, !isOn);
    if (isOn)
        HeroEffects::PlaySound("sfx_CH_zudur_02_s_passive_01");
    else
        _passiveRecycleCo.Restart(*this, PassiveRecycleCo());
}

Routine SummerZudurUnit::PassiveRecycleCo() {
    // The clock is a field, so a blow can set it back while this waits: with a term of 10, one at
    // 8 s means ten more seconds.
    while (_curPassiveRecycleTerm < _passiveRecycleTerm) {
        _curPassiveRecycleTerm += UnitDeltaTime();
        co_await NextFrame();
    }
    PassiveActive(true);
}

float SummerZudurUnit::HitFromOtherActive(const Hit& hit) {
    // The type is checked first, since a hit of another kind must not cost her the shield. A
    // blocked hit reports 0.
    if (hit.hitUseType == Consts::HIT_USE_TYPE::damage && CheckPassiveOn()) return 0;
    return HeroUnit::HitFromOtherActive(hit);
}

void SummerZudurUnit::BuffDamageCheck(const HpChange& change) {
    const bool harms = change.type == DamageUIType::Normal || change.type == DamageUIType::Hit;
    if (!harms || !CheckPassiveOn()) HeroUnit::BuffDamageCheck(change);
}

Buff* SummerZudurUnit::AddBuff(const BuffRequest& request) {
    const bool harms = request.row && request.row->buff_type == Consts::BUFF_TYPE::t_debuff;
    // Blocked debuffs give null. Other buffs, and requests without a row, go to the base class and
    // leave the shield alone.
    return harms && CheckPassiveOn() ? nullptr : HeroUnit::AddBuff(request);
}

void SummerZudurUnit::UpdateGravityY(float y) {
    if (!CheckPassiveOn()) HeroUnit::UpdateGravityY(y);
}

void SummerZudurUnit::ToAerial(glm::vec3 force, float baseTime) {
    // A knock that the shield takes doesn't break off her charge either.
    if (CheckPassiveOn()) return;
    HeroUnit::ToAerial(force, baseTime);
    SkillAThrowCancel();
}

void SummerZudurUnit::ToStiffness(glm::vec3 force, float baseTime, float addTime) {
    if (CheckPassiveOn()) return;
    HeroUnit::ToStiffness(force, baseTime, addTime);
    SkillAThrowCancel();
}

// The shield goes on recharging from where it was when she left.
void SummerZudurUnit::OnEnabled() {
    HeroUnit::OnEnabled();
    // Before she is initialised there is nothing to recharge: PassiveInit raises the first shield.
    if (IsInit && !_isShieldUp) _passiveRecycleCo.Restart(*this, PassiveRecycleCo());
}

void SummerZudurUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    SkillAThrowCancel();
    // The routine that waits for the end of the frame may not get there once she is off, so a
    // struck shield falls now. This shows its end effect, which the loop below has to switch off
    // again.
    if (_isShieldStruck) PassiveActive(false);
    // Those that are still shown would play again when she is back.
    for (ParticleEffect* played : {_passiveEndParticle, _actionParticle, _skillAChargeEndParticle})
        HeroEffects::Switch(played, false);
}
