#pragma once

#include "combat/skills/CustomSkill.h"
#include "combat/units/AIModule.h"

// The script of a skill that goes on while its button is held. The release ends it, as do its animation and
// whatever takes the hero out of the skill.
class HeldCustomSkill : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
    void CustomSkillStop() override;
    void CustomSkillOff() override { ExitCustomEvent(); }
    void ExitCustomEvent() override;

protected:
    virtual void OnHeld() = 0;
    virtual void OnReleased() = 0;
    Routine CustomSkillIEnumerator() override;
    // Whether it is held, and its rows let it grow at all.
    bool Charges() const;

    bool _ing = false;
    float _localTime = 0;  // seconds since it began
    RoutineSlot _timeCheck;
};

// One that gathers strength in its first two steps, with the animator's "Custom" off, and strikes in the
// third. The computer lets go when it is full. A change of the played hero ends it, too.
class ChargeCustomSkill : public HeldCustomSkill {
public:
    void CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                         std::shared_ptr<SkillData> skillData) override;

protected:
    static constexpr int BlowStep = 2;

    ChargeCustomSkill(float maxTime, std::string startParticleKey);
    void OnHeld() override;
    void OnReleased() override;
    void StartCharge() { _timeCheck.Restart(*_aiModule, TimeCheck()); }
    // In each frame of the charge, the last time with 1.
    virtual void OnCharged(float /*share*/) {}
    float Prograss() const { return _localTime / _maxTime; }

    const std::string _startParticleKey;

private:
    Routine TimeCheck();

    const float _maxTime;
    bool _autoFinish = false;
};
