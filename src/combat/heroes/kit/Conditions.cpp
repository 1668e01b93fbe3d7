/*
 * Answers questions about a unit's health and active buffs. Nothing is stored: each call walks the
 * buffs anew. The two checks that take a pointer accept null and answer false for it.
 */
#include "combat/heroes/kit/Conditions.h"

#include "combat/units/AIModule.h"
#include "tables/battle/BuffRows.h"

#include <algorithm>

namespace {

constexpr float WoundedShare = 0.7f;

bool IsDebuff(const Buff* buff) { return buff->BuffTableData().buff_type == Consts::BUFF_TYPE::t_debuff; }

}  // namespace

bool Conditions::IsWounded(const AIModule* unit) {
    // With 1000 hit points at most, 690 counts as wounded and 710 doesn't.
    return unit && !unit->IsDead() && unit->CurrentHitPoint() <= WoundedShare * unit->MaxHitPoint();
}

bool Conditions::IsAfflicted(const AIModule* unit) {
    return unit && !unit->IsDead() && std::ranges::any_of(unit->GetActiveBuffs(), IsDebuff);
}

void Conditions::EndDebuffs(const AIModule& unit) {
    for (Buff* buff : unit.GetActiveBuffs())
        if (IsDebuff(buff)) buff->EndBuff();
}

Buff* Conditions::FindBuff(const AIModule& unit, const Buff_TableData* row) {
    // Rows are compared by address, so the caller must pass the table's own row, not a copy of it.
    for (Buff* buff : unit.GetActiveBuffs())
        if (&buff->BuffTableData() == row) return buff;
    return nullptr;
}

bool Conditions::IsUnder(const AIModule& unit, Consts::BUFF_EFFECT effect) {
    return std::ranges::any_of(unit.GetActiveBuffs(), [effect](const Buff* buff) {
        return buff->BuffTableData().buff_effect == effect;
    });
}
