#pragma once

#include "engine/base/Ref.h"

class AIModule;

// Holds one of a unit's counts up for as long as it lives, so that the count comes down however the routine
// or state that raised it ends. A unit that was brought back to life meanwhile owes nothing any more.
//
//     const ScopedSuperArmor armour(*this);
//     co_await UnitSeconds(duration);
class ScopedCount {
public:
    ScopedCount(const ScopedCount&) = delete;
    ScopedCount& operator=(const ScopedCount&) = delete;

protected:
    using Operation = void (AIModule::*)();

    ScopedCount(AIModule& unit, Operation raise, Operation lower);
    ~ScopedCount();

private:
    Ref<AIModule> _unit;
    Operation _lower;
    int _life;
};

// Hits don't move the unit.
class ScopedSuperArmor : ScopedCount {
public:
    explicit ScopedSuperArmor(AIModule& unit);
};

// Nothing hurts the unit.
class ScopedPerfectDefense : ScopedCount {
public:
    explicit ScopedPerfectDefense(AIModule& unit);
};

// The unit's animation stands still.
class ScopedHitLag : ScopedCount {
public:
    explicit ScopedHitLag(AIModule& unit);
};
