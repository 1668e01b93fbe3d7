#pragma once

#include "engine/base/Ordered.h"
#include "engine/base/Ref.h"

#include <vector>

class AIModule;

// Units in the order in which they were added. One that is gone is no member any more.
class UnitSet {
public:
    // Both say whether something changed.
    bool Add(AIModule& unit);
    bool Remove(const AIModule* unit) { return _members.Remove(unit); }
    bool Contains(const AIModule* unit) const;
    void Clear() { _members.clear(); }
    // A list of its own, so the set may change while it is walked.
    std::vector<AIModule*> Units() const;

private:
    OrderedMap<const AIModule*, Ref<AIModule>> _members;
};
