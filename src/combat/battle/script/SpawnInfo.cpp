/*
 * Keeps one prefab of a stage hidden until its task calls for it, and then shows it in its place.
 * The constructor settles the type, hides the object and gives a monster its level, table row and
 * stats, so that a later Spawn has only to generate the unit, place it and switch it on. Unit()
 * decides which steps apply, since it yields a module for the types Pc and Monster and null for
 * the rest.
 */
#include "combat/battle/script/SpawnInfo.h"

#include "combat/units/AIModule.h"
#include "core/Cases.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_Monster_Table.h"

namespace {

// "MN01" gives Monster, for example; an unlisted prefix, or a tid shorter than two letters, gives
// Common.
SpawnType SpawnTypeOf(std::string_view tid) {
    return CaseOf<SpawnType>(
        tid.substr(0, 2),
        {{"OJ", SpawnType::Object}, {"CH", SpawnType::Pc}, {"PT", SpawnType::Pc}, {"MN", SpawnType::Monster}},
        SpawnType::Common);
}

}  // namespace

SpawnInfo::SpawnInfo(Object& prefab, std::string tid, const Setup& setup)
    : _prefab(&prefab), _tid(std::move(tid)), _type(setup.type.value_or(SpawnTypeOf(_tid))) {
    prefab.SetActive(false);
    if (_type == SpawnType::Monster) SetupMonster(setup);
}

AIModule* SpawnInfo::Unit() const {
    return _type == SpawnType::Pc || _type == SpawnType::Monster ? _prefab->Get<AIModule>() : nullptr;
}

void SpawnInfo::SetupMonster(const Setup& setup) {
    const auto* row = TableManager::Instance()->Character_Monster_Table().TryGetData(_tid);
    AIModule* monster = Unit();
    // Without a table row or an AIModule the monster gets no level, stats or Init here, but stays
    // hidden by the constructor.
    if (!row || !monster) return;
    const int level = setup.level != 0 ? setup.level : row->level;
    monster->SetLevel(level);
    monster->SetTableKey(row->tid);
    monster->SetRuntimeStat(std::make_shared<RuntimeStat>(level, *row, monster));
    monster->NeverDie = false;
    // The way point wins when a setup has both; the data is handed over before Init.
    if (setup.wayPoint)
        monster->InitData(setup.wayPoint);
    else if (setup.area)
        monster->InitData(setup.area);
    monster->Init();
    monster->SetActiveInBattle(false);
    _prefab->SetActive(false);
}

void SpawnInfo::Place(glm::vec3 position, glm::quat rotation) {
    if (AIModule* unit = Unit()) {
        unit->SetPosition(position);
        unit->SetRotation(rotation);
    }
    _prefab->GetTransform().SetPosition(position);
    _prefab->GetTransform().SetRotation(rotation);
}

void SpawnInfo::Spawn(glm::vec3 position, glm::quat rotation) {
    if (!_prefab) return;
    if (AIModule* unit = Unit()) unit->GenObject();
    Place(position, rotation);
    _prefab->SetActive(true);
}

void SpawnInfo::Spawn(const Transform* point, ManualPoint* wayPoint) {
    if (!_prefab) return;
    _prefab->SetActive(true);
    if (AIModule* unit = Unit()) {
        if (wayPoint) unit->InitData(wayPoint);
        unit->GenObject();
    }
    // A null point leaves the unit where it stands as well.
    if (point && _type != SpawnType::Object) Place(point->Position(), point->Rotation());
}
