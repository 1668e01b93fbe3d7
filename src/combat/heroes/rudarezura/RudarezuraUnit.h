#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Rudarezura glides. When the computer halts her, her animation doesn't drop to a stand: she keeps its last
// speed and lets that run down while she stands up. She attacks straight out of a glide, and blends into the
// attack. Every step of her skills costs DP, and only its hits charge the time stop.
class RudarezuraUnit final : public HeroUnit {
public:
    RudarezuraUnit() { _paysForEveryStep = true; }

    float GetSpeed() const { return GetFloat("Speed"); }
    void RudarezuraStandUpStart();
    void RudarezuraStandUpStop(bool lastSpeedClear);

    // While she stands up, any value is her last speed.
    void SetFloat(std::string_view key, float value, bool force = false) override;
    void SetFloatSpeed(float value) override { SetFloat("Speed", value); }
    void SkillAnimationExitEvent(int prograss, bool end) override;
    void OnDisabled() override;

private:
    void AiPathInit() override;
    void SkillCrossFade(CharacterState slot, float costDp, const Skill_TableData& row, int prograss) override;
    // An attack that is cut off never ends its animation, and she would glide on the spot.
    void ForceDisposeSkillEvent() override { RudarezuraStandUpStop(true); }

    void OnChasePass() override { RudarezuraStandUpStop(true); }
    // To the target's middle, however large it is.
    float RangeToTarget(const AIModule& target) const override;
    bool HasStoppedToAttack() const override { return true; }
    void OnTurnToTarget() override { KeepSpeed(); }
    void WaitInRange() override { RudarezuraStandUpStart(); }

    void KeepSpeed();
    Routine RunSpeedDown();

    float _lastSpeed = 0;  // 0: there is none to run down
    RoutineSlot _rudarezuraStandUp;
};
