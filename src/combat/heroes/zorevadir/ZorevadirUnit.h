#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// The second step of Zorevadir's normal attack makes her active A ready again, and her hits may wake her
// passive.
class ZorevadirUnit final : public HeroUnit {
public:
    bool SkillAnimationEnterEvent(const SkillStep& step) override;
    void HitToOther(const Hit& hit) override;

private:
    void PassiveInit() override { _passiveBuff = AddPassiveBuffs(); }

    std::shared_ptr<BaseCustomBuff> _passiveBuff;
};
