/*
 * Lets an object without a fighter's full setup cast through AISkillUser. Init binds the table row
 * and builds stats from it and the current stage, and a cast calls Init itself in case it comes
 * first. The other overrides narrow what the base does: whom it may strike, which hits count and
 * when the camera shakes.
 */
#include "combat/skills/AISkill.h"

#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/SkillData.h"
#include "engine/base/Log.h"
#include "state/GameInfoManager.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/Stage_Table.h"
#include "tables/battle/TeamRows.h"

AISkill::AISkill() {
    _selectionRules = {.coolingRefusesStart = true,
                       .dashInterruptsInHitLag = false,
                       .asksComboInput = false,
                       .hitLagOnlyForCooling = true};
}

void AISkill::Init() {
    // IsInit is set only at the very end, so a failed binding is tried again at the next call,
    // though reported once.
    if (IsInit) return;
    if (!BindTableRow())
        return Log::ErrorOnce("{} casts nothing: there is no character \"{}\"", Name(), _tableKey);
    _animationKeyEventReciver = Get<AnimationKeyEventReciver>();
    if (_animationKeyEventReciver) _animationKeyEventReciver->Init();
    const Stage_TableData* stage =
        GameInfoManager::IsInstance() ? GameInfoManager::Instance()->GetCurrentStageData() : nullptr;
    // A stage level below 1 leaves the level as it is.
    if (stage && stage->apply_level >= 1) SetLevel(stage->apply_level);
    StatSubInit();
    if (stage) Stats().StageStatInit(*stage);
    IsInit = true;
}

bool AISkill::AttackTribeCheck(const AIModule& other, bool) const {
    const Tribe_TableData* tribe = other.TribeTableData();
    // A unit without a tribe row is never struck.
    return tribe && tribe->tid == (_isMonsterSkill ? "varuvas" : "monster");
}

int AISkill::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                        const AttackEvent& event) {
    Init();
    return IsInit ? AISkillUser::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event) : 0;
}

void AISkill::ApplySkill(const Hit& hit) {
    const Skill_Hit_TableData* row = hit.skill->GetSkillHitTableData(hit.prograssIndex, hit.hitIndex);
    // A hit with no row or a multiplier of zero is dropped here and has no effect at all.
    if (row && row->skill_multiplier != 0) AISkillUser::ApplySkill(hit);
}

// The comparison relies on the order of CHAR_TYPE: rare_mon and whatever follows it shake the
// camera.
bool AISkill::ShakesCamera() const { return Focurs() || _charType >= Consts::CHAR_TYPE::rare_mon; }

void AISkill::SkillSelectAndActive(CharacterState slot, bool) {
    // The caller's force is dropped, so a cast can't be forced.
    AISkillUser::SkillSelectAndActive(slot, false);
}

void AISkill::SkillFire(CharacterState slot, bool stateChange) {
    AISkillUser::SkillFire(slot, stateChange);
    if (stateChange) Stats().CorrectionAttack();
}

void AISkill::OnProjectileShot(ProjectileBase& projectile) { _projectileBase = ShotHandle(projectile); }

void AISkill::DisposeParticle() const { _projectileBase.ForceDisable(1); }
