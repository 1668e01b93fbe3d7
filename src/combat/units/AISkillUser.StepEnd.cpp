/*
 * Closes the running step of a skill, whether it was played out or cut off, and frees the unit.
 * CloseStep ends the skill or moves its combo on, the flags of the step are cleared, and
 * LeaveSkill drops the active skill and makes a living unit idle. The hooks and the pause come
 * after that, and a dead unit gets neither.
 */
#include "combat/units/AISkillUser.h"
#include "combat/skills/SkillData.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Table.h"

namespace {

// Moves a combo on to the next step that has to be asked for, or ends it when there is none.
void AdvanceCombo(SkillData& skill, int prograss) {
    // When the lookup gives 3 for step 1, and 3 isn't the end, the next step is 4; when it gives
    // nothing, it is 2.
    const auto last =
        TableManager::Instance()->Skill_Table().GetSkillLastPrograss(skill.SkillGroupName(), prograss);
    if (last && skill.PrograssEndCheck(*last))
        skill.SkillStateChange(SkillState::PlayEnd);
    else
        skill.PrograssIndex = last.value_or(prograss) + 1;
}

void CutStepOff(SkillData& skill) {
    if (!skill.IsAniPlay) return;
    if (skill.PrograssEndCheck(skill.PrograssIndex))
        skill.SkillStateChange(SkillState::PlayEnd);
    else
        AdvanceCombo(skill, skill.PrograssIndex);
}

void ClearStepFlags(SkillData& skill) {
    skill.IsAniPlay = skill.IsMoveControl = skill.IsRotationControl = false;
}

}  // namespace

bool AISkillUser::CloseStep(SkillData& skill, int prograss, bool end) {
    const bool isLast = skill.PrograssEndCheck(prograss);
    // An exit in the middle of a skill that isn't marked as an end leaves the unit busy.
    if (!end && !isLast) return false;
    if (!isLast && skill.IsComboTime)
        AdvanceCombo(skill, prograss);
    else
        skill.SkillStateChange(SkillState::PlayEnd);
    return true;
}

void AISkillUser::SkillAnimationExitEvent(int prograss, bool end) {
    AIModule::SkillAnimationExitEvent(prograss, end);
    SkillData* skill = GetActiveSkillData();
    if (!skill || !CloseStep(*skill, prograss, end)) return;
    ClearStepFlags(*skill);
    if (!LeaveSkill()) return;
    OnSkillLeft();
    // The pause has to run before the chase starts again, or that would use the next skill at once.
    GlobalCoolTimeCheck();
    Recycle();
}

void AISkillUser::SkillAnimationSoftExitEvent(SkillData& skill, int prograss, bool end) {
    // The qualified call passes by overrides of CloseStep. The unit keeps its state and its active
    // skill.
    if (AISkillUser::CloseStep(skill, prograss, end)) ClearStepFlags(skill);
}

void AISkillUser::ForceDisposeSkill(bool coolTime, bool force) {
    // A forced call leaves the step and its flags as they are.
    if (!force) {
        SkillData* skill = GetActiveSkillData();
        if (!skill) return;
        CustomSkillStop();
        CutStepOff(*skill);
        ClearStepFlags(*skill);
    }
    if (!LeaveSkill()) return;
    ForceDisposeSkillEvent();
    if (coolTime) GlobalCoolTimeCheck();
}

void AISkillUser::ForceDisposeSkillOnlySame() {
    // Fetched first, because ForceDisposeSkill leaves no active skill to ask for.
    SkillData* skill = GetActiveSkillData();
    if (!skill) return;
    ForceDisposeSkill(true, false);
    skill->CanComboInput = true;
}

bool AISkillUser::LeaveSkill() {
    SetCurrentActiveSkill(CharacterState::None);
    if (IsDead()) return false;
    SetCharacterState(CharacterState::Idle);
    return true;
}
