#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Every ten hits that Divu lands give her passive a stack. Breakthroughs let her store uses of her skills.
class DivuUnit final : public HeroUnit {
public:
    using HeroUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(std::string_view hitKey, const AttackEvent& event) override;

private:
    void PassiveInit() override;
    void ActiveEvent(bool active) override;
    void RaisePassiveCap();

    std::shared_ptr<BaseCustomBuff> _passiveBuff;
    int _comboCount = 0;
};
