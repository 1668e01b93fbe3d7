/*
 * Calls one operation of a unit on construction and its counterpart on destruction; the derived
 * classes only choose the pair.
 */
#include "combat/units/ScopedCounts.h"

#include "combat/units/AIModule.h"

ScopedCount::ScopedCount(AIModule& unit, Operation raise, Operation lower)
    : _unit(&unit), _lower(lower), _life(unit.LifeCount()) {
    (unit.*raise)();
}

ScopedCount::~ScopedCount() {
    // Raised in life 2 and released in life 3, the count is left alone.
    if (_unit && _unit->LifeCount() == _life) (*_unit.*_lower)();
}

ScopedSuperArmor::ScopedSuperArmor(AIModule& unit)
    : ScopedCount(unit, &AIModule::SuperArmorActive, &AIModule::SuperArmorUnActive) {}

ScopedPerfectDefense::ScopedPerfectDefense(AIModule& unit)
    : ScopedCount(unit, &AIModule::PerfectDefenseEnable, &AIModule::PerfectDefenseDisable) {}

ScopedHitLag::ScopedHitLag(AIModule& unit)
    : ScopedCount(unit, &AIModule::HitLagEnable, &AIModule::HitLagDisable) {}
