/*
 * Decides which gun bit formation is out, and when. Group A swaps between two normal formations
 * and that of active A, while group B has those of active B and the special; to send one out, a
 * method starts a blend and then notes the new State. Formations call back when their pattern
 * ends. The special ends twice, with her animation and with its formation, and _specialSkillState
 * lets the later of the two bring a normal formation back.
 */
#include "combat/heroes/zivuve/ZivuveUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/zivuve/DaduvorGunbitProjectile.h"
#include "engine/base/Random.h"
#include "engine/render/Renderer.h"
#include "engine/render/VirtualCamera.h"

void ZivuveUnit::FSMInit() {
    NoCastUnit::FSMInit();
    // Blend picks a set by index, so the list mustn't stay empty.
    if (_seedCacheList.empty()) SetRandomSeeds();
    AddOnStateChangedEvent(this, &ZivuveUnit::OnStateChanged);
    _gunbitGroupA.Init(*this);
    _gunbitGroupB.Init(*this);
}

void ZivuveUnit::SetRandomSeeds() {
    constexpr std::size_t sets = 20, bits = 16;
    constexpr float shortestFade = 0.2f;
    _seedCacheList.assign(sets, {});
    for (SeedCache& set : _seedCacheList)
        while (set.Seeds.size() < bits) {
            const float a = Random::Value(), b = Random::Value();
            // Pairs too close together are drawn again, so a bit takes at least 0.2 of the blend:
            // 0.7 and 0.4 become (0.4, 0.7), while 0.5 and 0.6 are dropped. The smaller end comes
            // first, as the dissolve formulas expect.
            if (std::abs(a - b) >= shortestFade) set.Seeds.emplace_back(std::min(a, b), std::max(a, b));
        }
}

void ZivuveUnit::OnStateChanged(CharacterState from, CharacterState to) {
    if (to != CharacterState::Skill1) _isNormal = false;
    if (to == CharacterState::Skill4) _specialSkillState = SpecialSkillState::Ready;
    if (from == CharacterState::Skill4) EndSpecialAnimation();
}

ZivuveGunbit* ZivuveUnit::Formation(GunbitState key) const {
    // Relies on the order of the enum: both normal formations and ActiveA come before ActiveB and
    // Special.
    return (key <= GunbitState::ActiveA ? _gunbitGroupA : _gunbitGroupB).Formation(key);
}

ZivuveUnit::GunbitState ZivuveUnit::OtherNormalFormation() const {
    return _gunbitGroupA.State == GunbitState::Normal1 ? GunbitState::Normal2 : GunbitState::Normal1;
}

ZivuveGunbit* ZivuveUnit::Snap(GunbitState key) const {
    ZivuveGunbit* formation = Formation(key);
    if (formation) {
        formation->GetTransform().SetPosition(Position());
        formation->GetTransform().SetRotation(Rotation());
    }
    return formation;
}

bool ZivuveUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    if (!NoCastUnit::SkillAnimationEnterEvent(step)) return false;
    if (GetCharacterState() == CharacterState::Skill1) NormalStep(step.prograss);
    if (GetCharacterState() == CharacterState::Skill4) SpecialGunbit();
    return true;
}

void ZivuveUnit::NormalStep(int prograss) {
    const bool goesOn = prograss != 0 && _isNormal;
    // A quaternion and its negative are the same rotation, hence the absolute value. The product
    // is the cosine of half the angle, so the limit is a turn of about 11.5 degrees: 10 give 0.996
    // and the attack goes on, 15 give 0.991 and send a new formation.
    const bool hasTurned = std::abs(glm::dot(_lastNormalRotation, Rotation())) < 0.995f;
    if (goesOn && !hasTurned) {
        if (ZivuveGunbit* formation = _gunbitGroupA.Current()) formation->NormalTimeClear();
    } else if (NormalGunbit()) {
        _isNormal = true;
    }
}

bool ZivuveUnit::NormalGunbit() {
    if (!IsOnNormalFormation()) return false;
    const GunbitState next = OtherNormalFormation();
    // Current is asked before State moves on, while it still means the formation that has to
    // leave.
    _gunbitGroupA.StartBlend({ZivuveGunbit::GunbitState::Normal, Snap(next), _gunbitGroupA.Current()});
    _gunbitGroupA.State = next;
    _lastNormalRotation = Rotation();
    return true;
}

void ZivuveUnit::NoCastSkillActive(CharacterState slot, SkillData& skill) {
    ActiveAGunbit();
    NoCastUnit::NoCastSkillActive(slot, skill);
}

void ZivuveUnit::ActiveAGunbit() {
    _lastNormalRotation = Rotation();
    if (!IsOnNormalFormation()) return;
    Snap(OtherNormalFormation());
    ZivuveGunbit* formation = Snap(GunbitState::ActiveA);
    if (formation) formation->GetTransform().SetRotation(ActiveAAim());
    _gunbitGroupA.StartBlend({ZivuveGunbit::GunbitState::ActiveA, formation, _gunbitGroupA.Current()});
    _gunbitGroupA.State = GunbitState::ActiveA;
}

// The computer leaves no aim behind, and neither does a player who hasn't steered yet.
glm::quat ZivuveUnit::ActiveAAim() const {
    const bool isAimed = GetAiState() == AiState::Manual && LastPivotRotate != glm::vec3(0);
    return isAimed ? AimRotation(LastPivotRotate) : Rotation();
}

void ZivuveUnit::IdleGunbit() {
    using enum SpecialSkillState;
    // Under AniEnd the special's formation is still at work, and FinishSpecial will call again.
    // Under Ready, Play or GunbitEnd the old formation leaves without a successor, as it does when
    // she is dead.
    if (_specialSkillState == AniEnd) return;
    GunbitGroup::Change change{.off = _gunbitGroupA.Current()};
    if (_specialSkillState == None || _specialSkillState == Wait) {
        _gunbitGroupA.State = OtherNormalFormation();
        if (!IsDead()) change.on = Snap(_gunbitGroupA.State);
    }
    _gunbitGroupA.StartBlend(std::move(change));
}

void ZivuveUnit::ActiveBGunbit(DaduvorGunbitProjectile& target) {
    _gunbitGroupB.StartBlend({.play = ZivuveGunbit::GunbitState::ActiveB,
                              .on = Formation(GunbitState::ActiveB),
                              .projectile = &target});
    _gunbitGroupB.State = GunbitState::ActiveB;
}

void ZivuveUnit::UnActiveBGunbit() {
    // Nothing comes in, so `play` just picks the speed: 2 blends a second, or half a second for
    // this one.
    _gunbitGroupB.StartBlend(
        {.play = ZivuveGunbit::GunbitState::ActiveB, .off = Formation(GunbitState::ActiveB)});
}

void ZivuveUnit::SpecialGunbit() {
    constexpr float distance = 6;
    _specialSkillState = SpecialSkillState::Play;
    ZivuveGunbit* special = Snap(GunbitState::Special);
    if (special) special->GetTransform().Translate({0, 0, distance});
    _gunbitGroupB.StartBlend({ZivuveGunbit::GunbitState::Special, special, Formation(GunbitState::ActiveB)});
    _gunbitGroupB.State = GunbitState::Special;
    // ActiveA is named for its speed alone: at 5 blends a second, the normal formation is gone in
    // 0.2 seconds.
    if (IsOnNormalFormation())
        _gunbitGroupA.StartBlend(
            {.play = ZivuveGunbit::GunbitState::ActiveA, .off = _gunbitGroupA.Current()});
    FadeWeapon(false);
}

void ZivuveUnit::EndSpecialAnimation() {
    // If the animation ends first, Play becomes AniEnd and UnSpecialGunbit finishes. If the
    // formation ends first, it leaves GunbitEnd and this call finishes, as it also does when the
    // special never got past Ready.
    if (_specialSkillState == SpecialSkillState::Play)
        _specialSkillState = SpecialSkillState::AniEnd;
    else
        FinishSpecial();
    SetPivot(SpecialCameraType::Origin);
    FadeWeapon(true);
}

void ZivuveUnit::UnSpecialGunbit() {
    if (_specialSkillState == SpecialSkillState::AniEnd)
        FinishSpecial();
    else if (_specialSkillState != SpecialSkillState::None)
        _specialSkillState = SpecialSkillState::GunbitEnd;
    _gunbitGroupB.StartBlend(
        {.play = ZivuveGunbit::GunbitState::Special, .off = Formation(GunbitState::Special)});
}

void ZivuveUnit::FinishSpecial() {
    // IdleGunbit brings a formation in under Wait, but would return at once under AniEnd, which
    // may be the state here.
    _specialSkillState = SpecialSkillState::Wait;
    IdleGunbit();
    _specialSkillState = SpecialSkillState::None;
}

void ZivuveUnit::CustomUnitEvent(const std::string& arg) {
    SetPivot(Parse<SpecialCameraType>(arg).value_or(SpecialCameraType::Origin));
}

void ZivuveUnit::SetPivot(SpecialCameraType pivot) {
    using enum SpecialCameraType;
    // Her own pivot is saved only on the way out of Origin. Going from CameraType1 to CameraType2
    // would otherwise save the formation's pivot as hers, and Origin would lead back to it.
    if (std::exchange(_specialCameraPivot, pivot) == Origin) _ownPivot = SelectPivot;
    const ZivuveGunbit* special = Formation(GunbitState::Special);
    SelectPivot = pivot == Origin || !special ? _ownPivot.Get()
                  : pivot == CameraType1      ? special->CameraPivot1()
                                              : special->CameraPivot2();
    if (Focurs() && Battle() && Battle()->VirtualCamera())
        Battle()->VirtualCamera()->SetFollow(SelectPivot ? SelectPivot.Get() : &GetObject());
}

void ZivuveUnit::FadeWeapon(bool appears) {
    StartRoutine(HeroEffects::Fade(
        *this, [this, appears](float share) { SetWeaponDissolve(appears ? 1 - share : share); }, 2));
}

void ZivuveUnit::SetWeaponDissolve(float value) const {
    HeroEffects::SetShare(_weapon, "_DissolveValue", value);
}

void ZivuveUnit::StatDeathEvent() {
    NoCastUnit::StatDeathEvent();
    _gunbitGroupA.Death();
}

void ZivuveUnit::OnDisabled() {
    NoCastUnit::OnDisabled();
    // A special broken off halfway may have left the weapon dissolved; this makes it whole for her
    // return.
    SetWeaponDissolve(0);
}
