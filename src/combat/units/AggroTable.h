#pragma once

#include "core/consts/Character.h"
#include "engine/base/Ref.h"

#include <glm/vec3.hpp>

#include <span>
#include <vector>

class AIModule;

// The enemies that a unit knows of, in the order in which it met them, and how much each has provoked it.
class AggroTable {
public:
    struct Entry {
        Ref<AIModule> unit;
        int aggro = 0;
        Consts::CLASS_TYPE classType{};
    };

    std::span<const Entry> Entries() const { return _entries; }
    bool Empty() const { return _entries.empty(); }
    bool Contains(const AIModule* unit) const;
    // 0 for a unit that isn't there.
    int AggroOf(const AIModule* unit) const;

    // Adds to what the unit has, or enters it.
    void Add(AIModule& unit, int aggro);
    void Remove(const AIModule* unit);
    void Clear() { _entries.clear(); }
    // Lowers all counts, to 1 at the least, and forgets those who have died or left the field.
    void Reduce(int value);

    // The nearest of those who can be fought, of one class or, with none, of all. Counts play no part.
    AIModule* Nearest(glm::vec3 position, Consts::CLASS_TYPE classType = Consts::CLASS_TYPE::none) const;

private:
    std::vector<Entry> _entries;
};
