#pragma once

#include "combat/heroes/kit/HeroGlow.h"
#include "combat/heroes/mechanics/PressSkillUnit.h"

// Reruz is a gunner. While her active A is held she fires a barrage from several muzzles. Her active B needs
// no cast: it is a buff, under which she glows and the barrage has better bullets. Her passive is a buff,
// too, which she earns with each bullet and each direct hit.
class ReruzUnit final : public NoCastPresesSkillUnit {
public:
    bool IsFiring() const { return _barrage.Running(); }

    void CustomUnitEvent(const std::string& arg) override;
    using NoCastPresesSkillUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void ForceDisposeSkill(bool coolTime, bool force) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(ReruzUnit, _slots, _activeAN, _activeAU, _activeANPR, _activeAUPR)

private:
    void BuffInit() override;
    void PassiveInit() override;
    void Reset() override;
    void NoCastSkillActive(CharacterState slot, SkillData& skill) override;
    void SkillStateChangeEvent(CharacterState slot) override;
    void NoCastSkillStateChangeEvent(CharacterState slot) override;
    glm::quat Rot(CharacterState) const override { return Rotation(); }
    const std::string& ProjectileKey(const SkillData& skill, const Skill_Hit_TableData& hit) const override;
    Muzzle UsualMuzzle(const SkillData& skill, const Skill_Hit_TableData& hit) const override;
    bool FollowsAtOnce() const override { return false; }
    bool StaysForSkill() const override { return IsSkillPlay() && !IsFiring(); }

    void StageChangedEvent(CharacterState from, CharacterState to);
    void DashInputEvent() { SetDashPress(1, 1); }
    void SetDashPress(float press1, float press2);
    void ActiveBStart(Buff& buff) { SetUpgraded(buff, true); }
    void ActiveBEnd(Buff& buff) { SetUpgraded(buff, false); }
    void SetUpgraded(const Buff& buff, bool isUpgraded);

    Routine ActiveADamaged();
    bool GivesBarrageUp() const;
    Routine ActiveAEndWait();
    void StopActiveAEndWait() { _activeACoroutine.Stop(); }
    void EndHold();
    void ActiveEnd();
    void ShowMuzzleFire(bool shown);

    std::vector<Ref<Object>> _slots;  // the muzzles of the barrage
    // Its muzzle fire and its bullets, normal and upgraded.
    std::string _activeAN = "CH_reruz_skill_activeA_n_fire";
    std::string _activeAU = "CH_reruz_skill_activeA_u_fire";
    std::string _activeANPR = "PR_CH_reruz_skill_activeA_n_bullet";
    std::string _activeAUPR = "PR_CH_reruz_skill_activeA_u_bullet";

    std::shared_ptr<SkillData> _activeA;
    const Buff_TableData* passiveBuffData = nullptr;
    float _activeATime = 0;    // the longest barrage; 0: as long as its hold allows
    float _activeAGap = 0.1f;  // seconds between two bullets

    int _activeACount = 0;  // bullets since the computer last asked itself whether to go on
    bool _isActiveB = false;
    HeroGlow _emissionLerp;
    RoutineSlot _barrage, _activeACoroutine;
};
