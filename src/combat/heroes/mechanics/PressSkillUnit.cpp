/*
 * Ties the held skills of two kinds of hero to the events of the unit. PassiveInit binds each hold
 * to its slot, a state change ends all holds and starts the slot's own, and an animation step may
 * show its effect. Both classes share the helpers below and differ in their base and in how a
 * state change starts the hold.
 */
#include "combat/heroes/mechanics/PressSkillUnit.h"

namespace {

// Has to run before StartHold, because a hold uses its unit as soon as it starts.
void BindHolds(PressSkill& holds, AIModule& unit) {
    for (auto& [slot, hold] : holds) hold.Init(slot, unit);
}

void EndHolds(PressSkill& holds) {
    for (auto& [slot, hold] : holds) hold.ExitSkill();
}

void StartHold(PressSkill& holds, CharacterState slot) {
    // All holds end, even for a slot that has none, so at most one runs at a time.
    EndHolds(holds);
    if (PressSkillData* hold = holds.Find(slot)) hold->ActivePressSkill();
}

void ShowHold(PressSkill& holds, CharacterState slot, const SkillStep& step) {
    if (PressSkillData* hold = holds.Find(slot)) hold->PrograssCheck(step.prograss, slot);
}

}  // namespace

bool PressSkillUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    // A step that the base refuses shows no effect.
    if (!HeroUnit::SkillAnimationEnterEvent(step)) return false;
    ShowHold(_pressSkill, CurrentActiveSkill(), step);
    return true;
}

void PressSkillUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    PressSkillValueChange();
}

void PressSkillUnit::SkillStateChangeEvent(CharacterState slot) {
    HeroUnit::SkillStateChangeEvent(slot);
    StartHold(_pressSkill, slot);
}

void PressSkillUnit::ForceDisposeSkillEvent() { EndHolds(_pressSkill); }

void PressSkillUnit::StatDeathEvent() {
    // The hold ends before the base handles the death, so the turning speed and the animator flag
    // are already restored by then.
    EndHolds(_pressSkill);
    HeroUnit::StatDeathEvent();
}

void PressSkillUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    EndHolds(_pressSkill);
}

void PressSkillUnit::PressSkillValueChange() { BindHolds(_pressSkill, *this); }

bool NoCastPresesSkillUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    if (!NoCastUnit::SkillAnimationEnterEvent(step)) return false;
    ShowHold(_pressSkill, CurrentActiveSkill(), step);
    return true;
}

void NoCastPresesSkillUnit::PassiveInit() {
    NoCastUnit::PassiveInit();
    PressSkillValueChange();
}

void NoCastPresesSkillUnit::SkillStateChangeEvent(CharacterState slot) {
    NoCastUnit::SkillStateChangeEvent(slot);
    // Passed on through a method of its own, so a derived hero can change how holds start and keep
    // the rest of the state change.
    NoCastSkillStateChangeEvent(slot);
}

void NoCastPresesSkillUnit::NoCastSkillStateChangeEvent(CharacterState slot) { StartHold(_pressSkill, slot); }

void NoCastPresesSkillUnit::ForceDisposeSkillEvent() { EndHolds(_pressSkill); }

void NoCastPresesSkillUnit::StatDeathEvent() {
    EndHolds(_pressSkill);
    NoCastUnit::StatDeathEvent();
}

void NoCastPresesSkillUnit::OnDisabled() {
    NoCastUnit::OnDisabled();
    EndHolds(_pressSkill);
}

void NoCastPresesSkillUnit::PressSkillValueChange() { BindHolds(_pressSkill, *this); }
