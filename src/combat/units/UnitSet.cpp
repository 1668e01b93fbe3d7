/*
 * Keeps each unit under its address with a Ref beside it, and reads an entry whose Ref is empty as
 * no member.
 */
#include "combat/units/UnitSet.h"

#include "combat/units/AIModule.h"

bool UnitSet::Add(AIModule& unit) {
    // An entry that a gone unit left behind is empty, so a new unit at the same address can fill
    // it.
    Ref<AIModule>& member = _members[&unit];
    if (member) return false;
    member = &unit;
    return true;
}

bool UnitSet::Contains(const AIModule* unit) const {
    const Ref<AIModule>* member = _members.Find(unit);
    return member && *member;
}

std::vector<AIModule*> UnitSet::Units() const {
    std::vector<AIModule*> units;
    for (const auto& [key, member] : _members)
        if (member) units.push_back(member);
    return units;
}
