/*
 * Keeps a list of units, each with a count that rises through Add and sinks through Reduce. A
 * linear search by the unit's pointer comes before each new entry, so a unit has one entry at
 * most. Nearest goes by the class stored on entry but by the unit's present state and position.
 */
#include "combat/units/AggroTable.h"

#include "combat/units/AIModule.h"
#include "tables/heroes/CharacterRows.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <limits>

namespace {

auto* EntryOf(auto& entries, const AIModule* unit) {
    const auto found = std::ranges::find(entries, unit, [](const auto& entry) { return entry.unit.Get(); });
    // Entries can outlive their units, so a search for null could match one; testing unit turns
    // that into not found.
    return unit && found != entries.end() ? &*found : nullptr;
}

}  // namespace

bool AggroTable::Contains(const AIModule* unit) const { return EntryOf(_entries, unit); }

int AggroTable::AggroOf(const AIModule* unit) const {
    const Entry* entry = EntryOf(_entries, unit);
    return entry ? entry->aggro : 0;
}

void AggroTable::Add(AIModule& unit, int aggro) {
    if (Entry* entry = EntryOf(_entries, &unit)) {
        entry->aggro += aggro;
        return;
    }
    const CharacterTableExtension* row = unit.CharacterTableData();
    // The class is fixed here. A unit without a row gets none, and a search for a particular class
    // passes it over.
    _entries.push_back({&unit, aggro, row ? row->class_type : Consts::CLASS_TYPE::none});
}

void AggroTable::Remove(const AIModule* unit) {
    std::erase_if(_entries, [&](const Entry& entry) { return entry.unit.Get() == unit; });
}

void AggroTable::Reduce(int value) {
    std::erase_if(_entries,
                  [](const Entry& one) { return !one.unit || !one.unit->Active() || one.unit->IsDead(); });
    // With counts of 30 and 5, a value of 10 leaves 20 and 1.
    for (Entry& entry : _entries) entry.aggro = std::max(entry.aggro - value, 1);
}

AIModule* AggroTable::Nearest(glm::vec3 position, Consts::CLASS_TYPE classType) const {
    AIModule* nearest = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (const Entry& entry : _entries) {
        AIModule* unit = entry.unit;
        if (classType != Consts::CLASS_TYPE::none && entry.classType != classType) continue;
        if (!unit || !unit->isActive() || unit->ChangeDisableSoon || unit->IsIgnoreMainTarget) continue;
        const glm::vec3 way = unit->Position() - position;
        // Squares keep the order of distances without a root. On a tie the earlier entry stays.
        if (const float squared = glm::dot(way, way); squared < least) {
            least = squared;
            nearest = unit;
        }
    }
    return nearest;
}
