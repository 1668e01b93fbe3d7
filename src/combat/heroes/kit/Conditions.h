#pragma once

#include "core/Consts.h"

class AIModule;
class Buff;
struct Buff_TableData;

// What heroes want to know of a friend or a target before they heal, cleanse or strike.
namespace Conditions {

// Alive, with so few hit points that the computer's healers see to it.
bool IsWounded(const AIModule* unit);
// Alive, and under a debuff.
bool IsAfflicted(const AIModule* unit);
void EndDebuffs(const AIModule& unit);

// Whoever has given it; none when the unit has no such buff.
Buff* FindBuff(const AIModule& unit, const Buff_TableData* row);
bool IsUnder(const AIModule& unit, Consts::BUFF_EFFECT effect);

}  // namespace Conditions
