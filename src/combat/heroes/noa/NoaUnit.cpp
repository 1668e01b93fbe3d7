/*
 * Steers the branches of a combo through named flags. An animation event leaves its name in
 * _lastArg and opens the matching branch at once, unless the unit is in Manual without a combo;
 * then a later SetCombo opens it while _skill4Combo is set. The first step of Skill4 clears the
 * flags and the name for the new cast.
 */
#include "combat/heroes/noa/NoaUnit.h"

#include "combat/heroes/kit/DamageBonus.h"

namespace {

constexpr std::string_view SpecialBranches[] = {"special1", "special2", "special3"};

}  // namespace

void NoaUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    SkillData* special = GetSkillData(CharacterState::Skill4);
    if (!special) return;
    special->OnSkillComboTimeStartEvent.Add(this, [this] { SetSpecialCombo(true); });
    special->OnSkillComboTimeEndEvent.Add(this, [this] { SetSpecialCombo(false); });
    if (!IsAwaken()) return;
    const HitArgs args = ArgsOf(CharacterState::Skill4);
    SetFloat("SpecialSpeed", args.Breakthrough(0, 1), true);
    SetDamageBonus(special, "awaken", args.Breakthrough(1));
}

void NoaUnit::SetSpecialCombo(bool open) {
    _skill4Combo = open;
    SetBool("Custom", !open);
}

void NoaUnit::CustomUnitEvent(const std::string& arg) {
    _lastArg = arg;
    if (GetAiState() != AiState::Manual || Combo()) OpenOfferedBranch();
}

void NoaUnit::OpenOfferedBranch() {
    // An event name that matches no branch sets nothing.
    for (const std::string_view branch : SpecialBranches)
        if (branch == _lastArg) SetBool(branch, true);
}

void NoaUnit::SetCombo(bool combo) {
    if (GetAiState() == AiState::Hold) return;
    if (_skill4Combo && combo) OpenOfferedBranch();
    HeroUnit::SetCombo(combo);
}

bool NoaUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    if (CurrentActiveSkill() == CharacterState::Skill4 && step.prograss == 0) {
        // A name or flag left from the last cast could otherwise open a branch that this one
        // hasn't offered yet.
        _lastArg.clear();
        SetBool("Custom", false);
        for (const std::string_view branch : SpecialBranches) SetBool(branch, false);
    } else if (CurrentActiveSkill() == CharacterState::Skill1 && step.prograss == 3) {
        if (SkillData* special = GetSkillData(CharacterState::Skill4)) special->CoolTimeDiscount(0.05f);
    }
    return HeroUnit::SkillAnimationEnterEvent(step);
}
