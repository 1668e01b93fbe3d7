#pragma once

#include "combat/units/UnitStates.h"

#include <span>

class AIModule;
class RuntimeStat;

// The parts of the damage formula that are left to no chance.
namespace DamageRules {

// All bonuses and reductions of the final damage as one factor. `party` is the attacker's team.
float FinishFactor(const AIModule& attacker, const AIModule& target, std::span<AIModule* const> party,
                   bool isPvp);
// What penetration leaves of the target's defence, and the share of a blow that gets past so much: half of it
// past 5,000, a third past 10,000.
float Defence(const RuntimeStat& target, float penetration);
float ShareThrough(float defence);

// Red beats green, green beats purple, purple beats blue, and blue beats red.
struct Advantage {
    float factor = 1;
    DamageUIType type = DamageUIType::Normal;
};
Advantage Compatibility(const RuntimeStat& target, const RuntimeStat& attacker);

// The DP that a blow gives to its target. For those with a stagger gauge it is a loss.
float DpFromBlow(const RuntimeStat& target, float damage);

}  // namespace DamageRules
