/*
 * Keeps a capped count of stacks and turns a full count into one free active skill. Skill steps
 * raise the count through AddStack, and reaching the cap sets the ready flag, which changes the
 * costs and buttons of Skill2 and Skill3. SkillDpChange is the other end: the first step of an
 * active skill empties a full count and clears the flag. Beside this, the attack speed is turned
 * into separate animator speeds whenever it is updated.
 */
#include "combat/heroes/ravav/RavavUnit.h"

#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/gauges/SimpleStackCustomUI.h"
#include "combat/skills/BaseCustomBuff.h"
#include "engine/object/Transform.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillRows.h"
#include "tables/heroes/CharacterRows.h"

#include <algorithm>

namespace {

constexpr const char* FreeSkillKey = "ravav1";

// A speed that takes only a share of what the attack speed has gained, and gains that share at most.
float PartlyQuickened(float baseSpeed, float speed, float share) {
    // With a base of 1 and a share of 0.2, a speed of 1.5 gives 1.1, a speed of 4 would give 1.6
    // but stops at 1.2, and a slower 0.5 gives 0.9.
    return std::clamp(baseSpeed + (speed - baseSpeed) * share, 0.0f, baseSpeed * (1 + share));
}

}  // namespace

void RavavUnit::SkillInit() {
    HeroUnit::SkillInit();
    const BreakthroughArgs row = BreakthroughRow();
    _normalBtAttackSpeedValue = Breakthrough >= 1 ? row.Number(1, 1) : 0;
    _activeBBtAttackSpeedValue = row.Number(3, 1);
    _specialBtAttackSpeedValue = row.Number(5, 0);
    _specialBtDiscountCoolTimeValue = row.Number(5, 1);
    // From the third breakthrough on, its value replaces that of the first; the two don't add up.
    if (const auto passive = Breakthrough >= 1 ? SkillInfoOf(CharacterState::Passive) : nullptr)
        passive->AddBuffMultiplierAddtiveValue("breakthrough", row.Number(Breakthrough >= 3 ? 3 : 1, 0),
                                               true);
}

void RavavUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    if (!_passives.empty()) _passiveBuff = _passives.front().request.customBuff;
    // Only by now her animator has the parameters for her speeds.
    AttackSpeedUpdate();
}

void RavavUnit::OnSelectEvent() {
    auto* gauge = CustomUI<SimpleStackCustomUI>();
    if (!gauge) return;
    gauge->Init();
    gauge->Show();
    gauge->SetMaxCount(_maxPassiveStack);
    gauge->SetCount(_currentPassiveStack);
}

void RavavUnit::ShowStacks() {
    if (auto* gauge = CustomUI<SimpleStackCustomUI>()) gauge->SetCount(_currentPassiveStack);
}

void RavavUnit::SpecialGlobalDecalStartCheck(float time) {
    const float speed = _specialBtAttackSpeedValue + AttackSpeed();
    // Quicker play shortens the time: 3 seconds at a speed of 1.5 become 2. At zero or below, the
    // time is passed on undivided.
    HeroUnit::SpecialGlobalDecalStartCheck(speed > 0 ? time / speed : time);
}

void RavavUnit::AttackSpeedUpdate() {
    HeroUnit::AttackSpeedUpdate();
    if (!CharacterTableData()) return;
    const float baseSpeed = CharacterTableData()->attack_speed, speed = AttackSpeed();
    SetFloat("ActiveAAttackSpeed1", PartlyQuickened(baseSpeed, speed, 0.2f), true);
    SetFloat("ActiveAAttackSpeed2", PartlyQuickened(baseSpeed, speed, 0.5f), true);
    SetFloat("NormalAttackSpeed", _normalBtAttackSpeedValue + speed, true);
    if (Breakthrough >= 3) SetFloat("ActiveBAttackSpeed", _activeBBtAttackSpeedValue + speed, true);
    if (Breakthrough >= 5) SetFloat("SpecialAttackSpeed", _specialBtAttackSpeedValue + speed, true);
}

void RavavUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "ActiveARotation") SetRotation(Rotation() * Euler({0, 180, 0}));
}

bool RavavUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    // A step that the base class turns down earns no stack. Steps count from 0, so Skill1 earns
    // its stack on the fourth.
    if (!HeroUnit::SkillAnimationEnterEvent(step)) return false;
    const CharacterState slot = CurrentActiveSkill();
    if (slot == CharacterState::Skill1 && step.prograss == 3) AddStack(1);
    if (IsActiveAOrB(slot) && step.prograss == 0 && Breakthrough >= 3) AddStack(1);
    if (slot == CharacterState::Skill4 && step.prograss == 0 && Breakthrough >= 7) AddStack(_maxPassiveStack);
    return true;
}

void RavavUnit::AddStack(int stack) {
    // At 4 of 5, one more stack makes her ready, and any beyond that are lost. The cooldown
    // discount comes with a call that leaves the count short of full, once per call, however many
    // stacks it adds.
    _currentPassiveStack = std::min(_currentPassiveStack + stack, _maxPassiveStack);
    if (_currentPassiveStack == _maxPassiveStack)
        SetPassiveReady(true);
    else if (SkillData* special = Breakthrough >= 5 ? GetSkillData(CharacterState::Skill4) : nullptr)
        special->CoolTimeDiscount(_specialBtDiscountCoolTimeValue);
    ShowStacks();
}

void RavavUnit::SkillDpChange(CharacterState slot, float costDp, int prograss) {
    const bool startsActiveSkill = IsActiveAOrB(slot) && prograss == 0;
    // The passive buff is fed whether the skill is free or not. When it is free, the cost isn't
    // passed on to the base class; later steps of the skill still are.
    if (startsActiveSkill && _passiveBuff) _passiveBuff->SetCustomValue(1);
    if (!startsActiveSkill || !_passiveReady) return HeroUnit::SkillDpChange(slot, costDp, prograss);
    _currentPassiveStack = 0;
    SetPassiveReady(false);
    ShowStacks();
}

void RavavUnit::SetPassiveReady(bool ready) {
    // Going on only when the flag changes keeps the adding and removing of the cost modifiers in
    // pairs.
    if (std::exchange(_passiveReady, ready) == ready) return;
    for (const auto& [slot, cost] :
         {std::pair{CharacterState::Skill2, &Stats().Addtive_Skill_ActiveA_Decrease_Mp},
          std::pair{CharacterState::Skill3, &Stats().Addtive_Skill_ActiveB_Decrease_Mp}}) {
        if (ready)
            cost->DecreaseDP(FreeSkillKey, 1);
        else
            cost->RemoveMultiply(FreeSkillKey);

        // The modifier is in place by now, so the skill and its button work with the new cost. A
        // missing skill doesn't stop the other slot.
        SkillData* skill = GetSkillData(slot);
        if (!skill) continue;
        skill->UpdateNotEnoughDp();
        if (SkillButton* button = OwnSkillButton(slot))
            button->ChangeNeedDp(skill->GetCostDP(*this, 0),
                                 static_cast<float>(skill->GetSkillTableData(0)->cost_dp));
    }
}
