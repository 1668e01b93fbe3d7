/*
 * Connects a hero's castless skills, passive stacks and weapon visuals. PassiveInit reads the
 * tables once; after that, landed normal blows feed _passiveBuff, and the special reads its stacks
 * to choose a beam. Active A is handed to _activeAObj, which keeps its own state and calls back
 * here for each strike. Animation events fade the weapons in and out, and every way out of the
 * normal attack ends in ForceWStop.
 */
#include "combat/heroes/daduvor/DaduvorUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/daduvor/DaduvorActiveA.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/skills/BaseCustomBuff.h"
#include "engine/base/Numbers.h"
#include "engine/render/Renderer.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillRows.h"
#include "tables/battle/Skill_Table.h"

#include <array>

namespace {

struct WeaponEvent {
    std::string_view name;
    bool left, right, appears;
};
constexpr WeaponEvent WeaponEvents[] = {
    {"WStart", true, true, true},     {"WEnd", true, true, false},        {"LeftWStart", true, false, true},
    {"LeftWEnd", true, false, false}, {"RightWStart", false, true, true}, {"RightWEnd", false, true, false}};

}  // namespace

void DaduvorUnit::PassiveInit() {
    if (const auto passive = Breakthrough >= 1 ? SkillInfoOf(CharacterState::Passive) : nullptr)
        passive->AddBuffMultiplierAddtiveValue("awaken", ArgsOf(CharacterState::Passive).Breakthrough(0),
                                               true);
    // This has to come before ReadSpecial, which takes the greatest number of stacks from the
    // buff.
    _passiveBuff = AddPassiveBuffs();

    if (GetSkillData(CharacterState::Skill2)) {
        // The ring's numbers are in hit row 0 and the core's in row 1, the same row with which
        // ActiveAFocusDamage strikes.
        const HitArgs ring = ArgsOf(CharacterState::Skill2), core = ArgsOf(CharacterState::Skill2, 0, 1);
        maxTime = ring.Custom(0);
        normalLoopCount = ring.Custom(1);
        focusLoopCount = core.Custom(0);
        focusDamageDelay = core.CustomTime(1, DaduvorActiveA::UsualFocusDamageDelay);
    }
    ReadSpecial();
    AddOnStateChangedEvent(this, &DaduvorUnit::DaduvorStateChange);
}

void DaduvorUnit::ReadSpecial() {
    // The large beam needs full stacks at first. Without the passive buff the limit is 0, which 0
    // stacks already meet.
    specialLevelCount = _passiveBuff ? _passiveBuff->MaxReiterationCount() : 0;
    if (Breakthrough < 3 || !GetSkillData(CharacterState::Skill4)) return;
    const HitArgs beam = ArgsOf(CharacterState::Skill4, 0, 1);
    // From breakthrough 3 on a share of the stacks is enough: 0.5 of 10 makes 5. Once awakened she
    // needs none, and the stacks add damage instead.
    specialLevelCount =
        IsAwaken() ? 0 : SaturatingCast(beam.Breakthrough(0, 1) * static_cast<float>(specialLevelCount));
    if (IsAwaken()) specialAddDamage = beam.Breakthrough(1);
}

int DaduvorUnit::AnimationAttackActiveEvent(std::string_view hitKey, const AttackEvent& event) {
    const int struck = NoCastUnit::AnimationAttackActiveEvent(hitKey, event);
    const auto data = struck > 0 && _passiveBuff ? GetAnimationEventData(hitKey) : std::nullopt;
    // Only a normal blow's hit index 0 counts, and only if it struck someone. The number of
    // enemies does not matter: three at once still make one call, or two from breakthrough 1 on.
    if (data && data->skill->Slot == CharacterState::Skill1 && data->index->HitIndex == 0) {
        _passiveBuff->SetCustomValue(1);
        if (Breakthrough >= 1) _passiveBuff->SetCustomValue(1);
    }
    return struck;
}

void DaduvorUnit::NoCastSkillActive(CharacterState slot, SkillData& skill) {
    if (slot == CharacterState::Skill2) return CallOrbs(skill);
    NoCastUnit::NoCastSkillActive(slot, skill);
    // The stacks are read and the damage bonus is set before the strike below. The form then picks
    // both the hit row and the event, 1 for the large beam and 0 for the small.
    const int form = slot == CharacterState::Skill4 ? ChargeSpecial(skill) : 0;
    AnimationAttackActiveEvent(skill, skill.PrograssIndex, form, {.eventIndex = form});
}

int DaduvorUnit::ChargeSpecial(const SkillData& skill) const {
    const int stacks = _passiveBuff ? _passiveBuff->CurrentReiterationCount() : 0;
    // The bonus follows the stacks at this moment: 0.1 for each of 8 stacks gives 0.8.
    if (IsAwaken()) SetDamageBonus(&skill, "awaken", specialAddDamage * static_cast<float>(stacks));
    return stacks >= specialLevelCount ? 1 : 0;
}

// The cooldown is up to the orbs: it starts when their time is over.
void DaduvorUnit::CallOrbs(SkillData& skill) {
    // Each press is paid for, also one that only switches the mode.
    PayForNoCast(skill);
    // A running wait is not prolonged: with 2 seconds, presses at 0 and 1.5 still let it end at 2.
    if (!_activeAWait.Running()) _activeAWait.Restart(*this, UnitSeconds(_activeAMaxWaitTime));
    if (!_activeAObj) return;
    _activeAObj->Create(skill, {maxTime, normalLoopCount, focusLoopCount, focusDamageDelay});
    // The state is read after Create, so the voice fits the mode just entered.
    PlayVoiceSound(skill, _activeAObj->AState() == DaduvorActiveA::State::Focus ? 1 : 0);
}

void DaduvorUnit::SkillRandomSelect() {
    NoCastUnit::SkillRandomSelect();
    // The base class chooses first. If it picks active A during the wait, the normal attack takes
    // its place, so the mode is not switched back at once.
    if (RealActiveSkill() == CharacterState::Skill2 && _activeAWait.Running())
        SetCurrentActiveSkill(CharacterState::Skill1);
}

void DaduvorUnit::ActiveANormalDamage(AIModule& unit, AIFindType findType, glm::vec3 position) {
    SkillData* skill = GetSkillData(CharacterState::Skill2);
    if (!skill) return;
    ApplySkill({.skill = skill,
                .target = &unit,
                .findType = findType,
                .origin = HitOrigin{position},
                .aggro = skill->GetSkillTableData(0)->aggro_value});
    // Each touch is reported as a hit of its own, so a ring that meets three enemies makes three
    // reports of 1.
    HitCheck({.skill = skill, .count = 1});
}

void DaduvorUnit::ActiveAFocusDamage(glm::vec3 position) {
    StrikeFrom(CharacterState::Skill2, 1, {position});
}

glm::quat DaduvorUnit::Rot(CharacterState slot) const {
    return slot == CharacterState::Skill4 ? FreeAim() : Rotation();
}

void DaduvorUnit::CustomUnitEvent(const std::string& arg) {
    // As a striker she never leaves Idle, and it is entering that state which takes her off the field.
    if (arg == "Striker") return _characterState.ForceActiveStateChangeEnumEvent(CharacterState::Idle);
    const auto* event = std::ranges::find(WeaponEvents, arg, &WeaponEvent::name);
    if (event == std::end(WeaponEvents)) return;
    // Each weapon has its own slot. A new fade replaces the old one, so showing and hiding never
    // work on the same weapon together.
    if (event->left) _leftCoroutine.Restart(*this, FadeWeapon(_leftW, event->appears));
    if (event->right) _rightCoroutine.Restart(*this, FadeWeapon(_rightW, event->appears));
}

Routine DaduvorUnit::FadeWeapon(Ref<Renderer> weapon, bool appears) {
    if (!weapon) co_return;
    if (appears) weapon->SetActive(true);
    // The material is already opaque at 0.1, so the visible steps lie below that. Four values with
    // three waits of 0.02 make a fade of 0.06 seconds.
    const auto alphas =
        appears ? std::array{0.0f, 0.033f, 0.066f, 0.1f} : std::array{1.0f, 0.066f, 0.033f, 0.0f};
    for (std::size_t i = 0; i < alphas.size(); ++i) {
        if (i > 0) co_await UnitSeconds(0.02f);
        HeroEffects::SetShare(weapon, "_Alpha", alphas[i]);
    }
    if (!appears) weapon->SetActive(false);
}

void DaduvorUnit::DaduvorStateChange(CharacterState, CharacterState to) {
    // An interrupted normal attack may never send its end events, so any other state hides the
    // weapons.
    if (to != CharacterState::Skill1) ForceWStop();
}

void DaduvorUnit::ForceWStop() {
    // The fades stop first, or a later step of theirs could raise the alpha again.
    _leftCoroutine.Stop();
    _rightCoroutine.Stop();
    for (Renderer* weapon : {_leftW, _rightW}) {
        HeroEffects::SetShare(weapon, "_Alpha", 0);
        HeroEffects::Show(weapon, false);
    }
}

void DaduvorUnit::StatDeathEvent() {
    NoCastUnit::StatDeathEvent();
    // The orbs stand free in the scene, so her death ends them here without waiting for her object
    // to be switched off.
    if (_activeAObj) _activeAObj->End();
}

void DaduvorUnit::OnDisabled() {
    NoCastUnit::OnDisabled();
    ForceWStop();
}
