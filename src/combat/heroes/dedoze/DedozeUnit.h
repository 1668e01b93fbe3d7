#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Dedoze is a healer. Her active B fills a gauge; a step of her normal attack that finds enough in it heals
// the whole team and sends a larger fan of homing seeds. Her active A makes the team stronger, and she glows
// during her special.
class DedozeUnit final : public HeroUnit {
public:
    static constexpr int MaxHealGage = 100;
    static constexpr int GageCost = 20;

    int HealGage() const { return _healGage; }
    // The seconds that her breakthroughs add to her field.
    float SpecialExtraTime() const { return _specialExtraTime; }
    // The hit of her active B that strikes, and the particles at the end of its ray.
    int ActiveBHitIndex() const { return Breakthrough >= 7 ? 1 : 0; }
    std::string ActiveBParticleKey() const;
    // Of the enemies among the colliders, by the way over the ground; of equal ones the first.
    AIModule* NearestEnemyAmong(const std::vector<Collider*>& colliders) const;

    void OnSelectEvent() override;
    void CustomUnitEvent(const std::string& arg) override;
    void HitCheck(const HitReport& report) override;
    using HeroUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(DedozeUnit, _particleSystemRenderers, _glowColour, _normalProjectileAngleRange,
                    _normalProjectileMinimumDistance)

private:
    void PassiveInit() override;
    void ForceDisposeSkillEvent() override;
    void StatDeathEvent() override;
    void NormalAttack(SkillData& skill, int prograssIndex, int hitIndex, int eventIndex);
    AIModule* FindTarget(const SkillData& skill);
    void HealTeam();
    void UpdateHealGauge(int delta);
    void SpecialStart();
    void SpecialEnd();
    void SetGlow(float share);

    std::vector<Ref<Renderer>> _particleSystemRenderers;  // of her weapon's light
    glm::vec4 _glowColour{0};
    float _normalProjectileAngleRange = 150;
    float _normalProjectileMinimumDistance = 1;

    const Buff_TableData* _passiveBuffTableData = nullptr;
    const Buff_TableData* _healBuffTableData = nullptr;  // only its multiplier counts
    const Buff_TableData* _activeABuffTableData = nullptr;
    float _hitGageChargeValueMultiplier = 0;
    float _specialExtraTime = 0;

    int _healGage = 0;
    bool _isGlowing = false;
    RoutineSlot _glow;
};
