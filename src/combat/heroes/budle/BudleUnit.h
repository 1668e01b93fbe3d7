#pragma once

#include "combat/heroes/mechanics/BuffDashUnit.h"

// Budle's dash is a burst of speed. Once she is awakened, the hits of her active skills and her special carry
// no buffs any more.
class BudleUnit final : public BuffDashUnit {
private:
    void ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row) override;
};
