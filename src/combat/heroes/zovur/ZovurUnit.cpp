/*
 * Runs the held flurry as a routine that begins when the skill's slot is entered and cleans up
 * once that state is left. While it runs, landed hits raise the speed and a counter, and the
 * counter in turn blocks further attack events at its limit. The guard hangs on a buff whose time
 * comes from the same value as the hold. PassiveInit has to settle that value from the tables and
 * the breakthrough before either uses it.
 */
#include "combat/heroes/zovur/ZovurUnit.h"

#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/BaseCustomBuff.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/BuffRows.h"

namespace {

constexpr CharacterState Flurry = CharacterState::Skill2;

}  // namespace

void ZovurUnit::PassiveInit() {
    _buffTableData = BuffRow("buff_zovur_activeA_01");
    _passiveBuff = AddPassiveBuffs();
    const HitArgs args = ArgsOf(Flurry);
    // The fields serve as their own fallback, so their declared values stay where the table has
    // none.
    _avtiveATime = args.CustomTime(0, _avtiveATime);
    _activeAAddSpeed = args.Custom(1, _activeAAddSpeed);
    if (Breakthrough >= 1) WidenFlurry(args);
    if (auto* blow = Breakthrough >= 3 ? ChargeHit(CharacterState::Skill3, 1) : nullptr)
        blow->Scale = ArgsOf(CharacterState::Skill3, 0, 1).Breakthrough(0, 1);
    PressSkillValueChange();
    // Comes after WidenFlurry, which may have changed the time.
    if (PressSkillData* hold = _pressSkill.Find(Flurry)) hold->UpdateActiveTime(_avtiveATime);
}

void ZovurUnit::WidenFlurry(const HitArgs& args) {
    SkillData::SkillCustomData* hits = ChargeHit(Flurry, std::nullopt);
    if (!hits) return;
    const float usualTime = std::exchange(_avtiveATime, args.BreakthroughTime(1, _avtiveATime));
    hits->Scale = args.Breakthrough(0, 1);
    if (_activeAParticle) _activeAParticle->GetTransform().SetLocalScale(glm::vec3(hits->Scale));
    // The old time is kept by the exchange above to work out the change: 5 seconds cut to 4 give
    // 0.2, and an unchanged time gives 0.
    SkillInfoOf(Flurry)->AddBuffMultiplierAddtiveValue("activeA", 1 - _avtiveATime / usualTime, true);
    _maxCount = 64;
}

void ZovurUnit::SkillStateChangeEvent(CharacterState slot) {
    PressSkillUnit::SkillStateChangeEvent(slot);
    if (slot != Flurry) return;
    SetFlurrySpeed(1);
    _flurry.Restart(*this, WaitEnd());
    // Armour left from an earlier flurry is kept, not stacked, but its count of blows starts
    // again.
    _awakenSuperArmorCount = 0;
    if (IsAwaken() && !_awakenSuperArmor) _awakenSuperArmor.emplace(*this);
}

Routine ZovurUnit::WaitEnd() {
    constexpr float firstShieldTime = 0.5f, firstShieldRate = 0.5f, secondShieldRate = 0.2f;
    _localCount = 0;
    _aiMove.Restart(*this, AiMoveCheck());
    _activeABuff = GiveBuff(*this, _buffTableData, Flurry);
    if (_activeABuff) _activeABuff->SetForceUpdateBuffTime(_avtiveATime);
    SetGuard(firstShieldRate);
    for (float time = 0; GetCharacterState() == Flurry;) {
        co_await NextFrame();
        const float before = std::exchange(time, time + UnitDeltaTime());
        // Compares the time before and after the frame, so the guard drops exactly once, however
        // long the frame: a step from 0.48 to 0.51 crosses the mark, and the next one no longer
        // does.
        if (before < firstShieldTime && time >= firstShieldTime) SetGuard(secondShieldRate);
        // The buff goes as soon as the animation is over, even if the state lasts longer.
        if (!GetSkillData(Flurry)->IsAniPlay) ActiveABuffOff();
    }
    EndFlurry();
}

// A stun takes her out of the skill without cutting it off.
void ZovurUnit::EndFlurry() {
    // Reached from the routine and from OnDisabled, so it may run when no flurry is on; with no
    // buff or armour held, those steps do nothing.
    if (PressSkillData* hold = _pressSkill.Find(Flurry)) hold->ExitSkill();
    StopFlurryParticles();
    ActiveABuffOff();
    _awakenSuperArmor.reset();
    _aiMove.Stop();
}

void ZovurUnit::StopFlurryParticles() const {
    if (_animationKeyEventReciver) _animationKeyEventReciver->CustomParticleObjectOff(-1);
}

// Under the buff's own key, so that it goes with the buff.
void ZovurUnit::SetGuard(float rate) {
    if (_activeABuff)
        Stats().GetAddtiveValue(_buffTableData->stat_apply).AddMultiply(_activeABuff->InstanceKey(), rate);
}

void ZovurUnit::ActiveABuffOff() {
    if (_activeABuff) _activeABuff->ForceEnd = true;
}

void ZovurUnit::SetFlurrySpeed(float speed) {
    _activeASpeed = speed;
    SetFloat("ActiveASpeed", speed, true);
}

int ZovurUnit::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                          const AttackEvent& event) {
    // At the limit the event never reaches the base, so it strikes nobody.
    if (skill.Slot == Flurry && _localCount >= _maxCount) return 0;
    return PressSkillUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);
}

void ZovurUnit::Hited(const HitReport& report, const Skill_Hit_TableData& row) {
    PressSkillUnit::Hited(report, row);
    if (report.skill->Slot != Flurry) return;
    // With the declared values, 30 reported hits take the speed from 1 to 3.25.
    SetFlurrySpeed(_activeASpeed + _activeAAddSpeed);
    ++_localCount;
}

void ZovurUnit::HitToOther(const Hit& hit) {
    if (_passiveBuff) _passiveBuff->SetCustomBool(true);
    PressSkillUnit::HitToOther(hit);
}

float ZovurUnit::HitFromOtherActive(const Hit& hit) {
    // The first blow makes the count 1 and leaves the armour on. The second makes it 2 and takes
    // the armour off before the base handles that blow.
    if (_awakenSuperArmor && ++_awakenSuperArmorCount >= 2) _awakenSuperArmor.reset();
    return PressSkillUnit::HitFromOtherActive(hit);
}

void ZovurUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "activeAEnd") StopFlurryParticles();
}

void ZovurUnit::OnDisabled() {
    PressSkillUnit::OnDisabled();
    EndFlurry();
}
