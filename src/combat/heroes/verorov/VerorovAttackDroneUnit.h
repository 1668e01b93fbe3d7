#pragma once

#include "combat/heroes/verorov/VerorovDroneUnit.h"

// The drone that shoots. It locks on to Verorov's target when that is near, fires at it on its quick timer
// and sends a missile on its slow one. Its great attack is a salvo of missiles.
class VerorovAttackDroneUnit final : public VerorovDroneUnit {
public:
    int ActiveBMissileCount = 5;

    AIModule* LockOnTarget() const { return _lockOnTarget; }
    // A salvo at the target that it has.
    void Salvo();

    void SummonInit(::VerorovUnit& hero) override;
    void SkillActive(CharacterState slot, bool stateChange) override;

    OPTIONAL_FIELDS(VerorovAttackDroneUnit, ActiveBMissileCount, _missileLaunchPositionOffset,
                    _aimRotateSpeed, _salvoInterval)
    OPTIONAL_OPERATIONS(VerorovAttackDroneUnit, Salvo)

private:
    // A hit of the first step of one of Verorov's skills.
    struct Missile {
        std::shared_ptr<SkillData> skill;
        int hitIndex;

        const Skill_Hit_TableData* Row() const;
    };

    void ActiveEvent(bool active) override;
    Routine ShootingModeRoutine();
    AIModule* DetectTarget(float maxDistance) const;
    void Aim();
    void AttackWhenDue(Timers& timers);
    void Shoot();
    void LaunchMissile(const Missile& missile);
    // The last one of a salvo has the row after it.
    Missile SalvoMissile() const;
    Routine SalvoRoutine(int missiles);

    glm::vec3 _missileLaunchPositionOffset{0};  // along the world's axes
    float _aimRotateSpeed = 5;
    float _salvoInterval = 0.1f;

    Ref<AIModule> _lockOnTarget;
    RoutineSlot _shootingModeRoutine, _salvoRoutine;
};
