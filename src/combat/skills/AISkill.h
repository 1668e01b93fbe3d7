#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "combat/units/AISkillUser.h"

// Something of a stage that casts skills without being a fighter: a trap, or a boss's gimmick. It is handed
// the skill with each cast and keeps none; its row only lends it stats, at the stage's level. Without a row
// it casts nothing.
class AISkill : public AISkillUser {
public:
    AISkill();

    // A monster's strikes the heroes, any other the monsters.
    void SetIsMonsterSkill(bool isMonsterSkill) { _isMonsterSkill = isMonsterSkill; }
    // Ends the projectile that it shot last.
    void DisposeParticle() const;

    void OnEnabled() override { Init(); }
    void OnStarted() override { Init(); }
    void Init() override;
    bool AttackTribeCheck(const AIModule& other, bool thisCheck) const override;
    using AISkillUser::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void ApplySkill(const Hit& hit) override;
    void SkillSelectAndActive(CharacterState slot, bool force) override;

    FIELDS(AISkill, _isMonsterSkill)

protected:
    CustomSkill::Owner CustomSkillOwner() const override { return CustomSkill::Owner::Caster; }
    void OnProjectileShot(ProjectileBase& projectile) override;
    void SkillFire(CharacterState slot, bool stateChange) override;
    void AllWithMoveSame(bool, SkillData&) override {}
    bool ShakesCamera() const override;
    float HitMultiplier(const Hit& hit) override { return GetLocalMultiply(*hit.skill, *hit.target); }
    // Its hits charge nothing.
    void ChargeForHit(const Skill_TableData&, const Skill_Hit_TableData&) override {}

private:
    bool _isMonsterSkill = false;
    ShotHandle _projectileBase;
};
