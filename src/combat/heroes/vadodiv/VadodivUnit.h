#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// The hits that Vadodiv takes fill his passive. While it is full he has his second normal attack, and his own
// hits keep it so.
class VadodivUnit final : public HeroUnit {
public:
    void HitToOther(const Hit& hit) override;
    float HitFromOther(const Hit& hit) override;

private:
    void SkillInit() override;
    void PassiveInit() override { _passiveBuff = AddPassiveBuffs(); }
    void NormalSkillTotalValueUpdate(bool allowed) override;
    bool StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) override;
    void PassiveBuffCheck();

    std::shared_ptr<BaseCustomBuff> _passiveBuff;
};
