/*
 * Prepares a monster's successors before its death and releases them after it. SplitInit makes a
 * hidden unit for each split point and hooks Split to the death event; Split then starts a
 * DelaySplit for each, which places the unit at its point and activates it. Units, points and
 * delays are matched by index, so their order must agree.
 */
#include "combat/heroes/monsters/SplitUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/UnitHelpers.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_Monster_Table.h"

namespace {

// The monster that has split may be gone by then.
Routine DelaySplit(Ref<AIUnit> unit, float seconds, Ref<Object> point) {
    co_await Seconds(seconds);
    if (!unit || !point) co_return;
    unit->SetPosition(point->GetTransform().Position());
    unit->SetRotation(point->GetTransform().Rotation());
    unit->SetActiveInBattle(true);
}

void BeginInStage(AIUnit& unit) {
    Utils::InitForStage(
        unit, GameInfoManager::IsInstance() ? GameInfoManager::Instance()->GetCurrentStageData() : nullptr);
}

}  // namespace

void SplitUnit::SplitInit() {
    if (_splitTids.size() < _splitTr.size() ||
        (_totalDelaySeconds <= 0 && _splitDelaySeconds.size() < _splitTr.size()))
        return Log::ErrorOnce("{} needs a monster and a delay for each point that it splits to", TableKey());
    // A failed CreateSplit still adds its null, which keeps later units in step with their points
    // and delays.
    for (std::size_t i = 0; i < _splitTr.size(); ++i) _splitPrefabs.emplace_back(CreateSplit(_splitTids[i]));
    OnDeathEvent.Add(this, &SplitUnit::Split);
}

AIUnit* SplitUnit::CreateSplit(const std::string& tid) const {
    // A splitting monster inherits the chain above it. If A splits into B and B lists A, B carries
    // A as an ancestor and refuses it, which ends the recursion.
    if (tid == TableKey() || std::ranges::find(_ancestors, tid) != _ancestors.end()) {
        Log::ErrorOnce("{} can't split into {}: that would never end", TableKey(), tid);
        return nullptr;
    }
    const auto* row = TableManager::Instance()->Character_Monster_Table().TryGetData(tid);
    Object* object = row ? ResourceManager::Instance()->Create(row->prefab_name) : nullptr;
    AIUnit* unit = object ? object->Get<AIUnit>() : nullptr;
    if (!unit) {
        Log::ErrorOnce("{} can't split into {}: there is no such monster", TableKey(), tid);
        return nullptr;
    }
    if (auto* splitting = dynamic_cast<SplitUnit*>(unit)) {
        splitting->_ancestors = _ancestors;
        splitting->_ancestors.push_back(TableKey());
    }
    unit->SetTableKey(tid);
    unit->NeverDie = false;
    unit->IsSummon = true;
    BeginInStage(*unit);
    unit->SetActiveInBattle(false);
    return unit;
}

void SplitUnit::Split() {
    if (!Battle()) return;
    for (std::size_t i = 0; i < _splitPrefabs.size(); ++i) {
        // On the endless road, this one may have waited since a lower floor.
        if (_splitPrefabs[i]) BeginInStage(*_splitPrefabs[i]);
        const float delay = _totalDelaySeconds > 0 ? _totalDelaySeconds : _splitDelaySeconds[i];
        // The battle runs the wait, so it doesn't depend on this unit staying active.
        Battle()->StartRoutine(DelaySplit(_splitPrefabs[i], delay, _splitTr[i]));
    }
}
