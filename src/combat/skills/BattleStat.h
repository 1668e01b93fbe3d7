#pragma once

#include "core/consts/Combat.h"

#include <algorithm>

// What one unit has done and suffered in this battle, for the statistics screen.
struct BattleStat {
    float AttackDamage = 0;
    float ReceiveDamage = 0;
    float Recovery = 0;
    float TopDamage = 0;
    float TopRecovery = 0;
    int KillCount = 0;

    void AddKillCount() { ++KillCount; }
    void AddRecovery(float amount) { Recovery += amount; }
    void AddReceiveDamage(float amount) { ReceiveDamage += amount; }
    // `overDamage` is the whole blow, also where the target had fewer hit points left.
    void AddAttackDamage(Consts::HIT_USE_TYPE type, float attackDamage, float overDamage) {
        if (type != Consts::HIT_USE_TYPE::damage) return;
        AttackDamage += attackDamage;
        TopDamage = std::max(TopDamage, overDamage);
    }
};
