#pragma once

#include "combat/heroes/kit/HeroUnit.h"
#include "combat/heroes/kit/PacedEffects.h"

// Vidovi keeps firing while her active A is held; CH_vidoviHoldSkill drives that. From breakthrough 5 on she
// fires and walks faster the longer it lasts. Any hit of hers may quicken her for a while.
class VidoviUnit final : public HeroUnit {
public:
    void ActiveAStart();
    // Shows the fire, and lets the hold strike.
    void DisplayActiveA();
    void ActiveAEnd();
    // Each is how far that speed has come towards its peak.
    void AddActiveASpeedValue(float atkProgress, float moveProgress);
    float ActiveAAttackSpeed() const { return _activeAAttackSpeed; }
    bool ActiveAAttackAble() const { return _activeAAttackAble; }
    // The seconds of holding at which both speeds peak.
    float Breakthrough5ReachTime() const { return _breakthrough5ReachTime; }

    void HitCheck(const HitReport& report) override;

    OPTIONAL_FIELDS(VidoviUnit, _particleSystemRenderers)

private:
    void PassiveInit() override;
    void InitTableValue();
    void EffectInit() override;
    void UpdateAnimatorPatameters() override;
    void UpdateSimulationSpeed(float timeScale) override;
    // The player sweeps the fire by steering.
    float GetRotationSpeed() const override;
    void SetActiveAAlpha(float alpha) const;
    Routine ActiveEndIEnumerator();

    std::vector<Ref<Renderer>> _particleSystemRenderers;  // of the fire
    PacedEffects _activeAEffects;
    float _lastTimeScale = 1;

    float _buffProbability = 0.025f;
    const Buff_TableData* _vidoviAtkSpdBuffData = nullptr;
    const Buff_TableData* _vidoviMoveSpdBuffData = nullptr;
    float _breakthrough5AtkSpdBonus = 1, _breakthrough5MoveSpdBonus = 1;
    float _breakthrough5ReachTime = 2;

    bool _isOnActiveA = false;
    bool _activeAAttackAble = false;
    float _activeAAttackSpeed = 1;
    RoutineSlot _aiMoveRoutine, _fadeOut;
};
