#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Dizaz is at his best while he burns: his passive buff is there exactly as long as a burn is. His active B
// is a rush that is charged first; see CH_dizazCharge. The charge says how far it carries him, and whether
// its blow is followed by a second one.
class DizazUnit final : public HeroUnit {
public:
    // From 0 to 1.
    float ChargeValue() const { return _chargeValue; }
    void SetChargeValue(float value);
    bool IsChargeAttackHit = false;  // this rush has had its second blow
    // Turns to the nearest monster ahead of him, before which the rush will stop.
    void FindEnemy(float range);
    bool IsBurning() const;

    using HeroUnit::AddVelocityGround;
    void AddVelocityGround(glm::vec3 velocity) override;
    void HitCheck(const HitReport& report) override;
    Buff* AddBuff(const BuffRequest& request) override;

    OPTIONAL_FIELDS(DizazUnit, _stopDistance, _targetAngle)

private:
    void PassiveInit() override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    void InitEnable() override;
    bool CloseStep(SkillData& skill, int prograss, bool end) override;
    void CheckBurnBuff();
    void BuffEndCheck(Buff&) { StartRoutine(BuffCheckCo()); }
    Routine BuffCheckCo();

    float _stopDistance = 3;
    float _targetAngle = 45;  // to each side

    const Buff_TableData* _passiveBuffRow = nullptr;
    float _chargeValue = 0;
    Ref<AIModule> _target;
};
