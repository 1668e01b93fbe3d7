/*
 * Fills the monster pool from the spawners in the world, lends monsters out and takes them back.
 * FindSpawners has to run before the preloading and the lookups, which all walk _genPrefabs.
 * GetMonster notes every lent monster in _lentMonsters, which drives the count on the map;
 * GetMonsterEventController also ties it to its spawner in _combatPool.Monsters. RemoveMonster
 * undoes both and returns the unit to its pool.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/MapInfoUI.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "combat/units/AIModule.h"
#include "engine/object/World.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"

#include <algorithm>

void CombatControllerBase::FindSpawners() {
    const auto found = World::Current().FindComponents<EventControllerGenPrefab>();
    // Replaces the whole list, so spawners from an earlier search don't stay in it.
    _genPrefabs.assign(found.begin(), found.end());
}

// Each kind gets as many copies as its largest group has; spawners that need more make them as they go.
void CombatControllerBase::PreLoadMonster(bool firstOnly) {
    for (EventControllerGenPrefab* spawner : _genPrefabs) {
        for (const EventControllerGenData& entry : spawner->GenDataList)
            if (!entry.TableKey.empty())
                RegisterMonster(entry.TableKey, entry.TemplateName(), GetMaxGenCount(entry.TableKey));
        spawner->SetActive(spawner->AwakeEnable);
    }
    // A second pass, so that the kinds of all spawners are registered before the first one creates
    // anything. With firstOnly just the creating is cut short, not the registering above.
    for (EventControllerGenPrefab* spawner : _genPrefabs) {
        spawner->CreatGenData(false);
        if (firstOnly) break;
    }
}

int CombatControllerBase::GetMaxGenCount(const std::string& tid) const {
    int most = 0;
    for (const EventControllerGenPrefab* spawner : _genPrefabs)
        for (const EventControllerGenData& entry : spawner->GenDataList)
            if (entry.TableKey == tid) most = std::max(most, entry.Count);
    return most;
}

void CombatControllerBase::PreLoadSpawnParticle() {
    const auto& characters = TableManager::Instance()->CharacterTableCombiner();
    for (const EventControllerGenPrefab* spawner : _genPrefabs)
        for (const EventControllerGenData& entry : spawner->GenDataList)
            if (const auto* row = characters.GetData(entry.TableKey))
                InitializeGenParticleCache(row->spawn_fx);
}

void CombatControllerBase::RegisterMonster(const std::string& tid, const std::string& templateName,
                                           int copies) {
    // The first registration decides the number of copies, and later calls change nothing. That is
    // why PreLoadMonster passes the largest count straight away.
    if (CanGetMonster(tid)) return;
    const Object* origin = MakeOrigin(templateName);
    // Without a template or an AIModule on it nothing is registered, so CanGetMonster stays false
    // and a later call tries again.
    if (AIModule* unit = origin ? origin->Get<AIModule>() : nullptr)
        _combatPool.UnitCashPool.CashObject(tid, unit, _monsterPoolParent, copies);
}

void CombatControllerBase::AddCachMonster(const std::string& tid, const std::string& templateName) {
    RegisterMonster(tid, templateName, 0);
    // Asked again, because the registration just above may have failed.
    if (CanGetMonster(tid)) _combatPool.UnitCashPool.AddCach(tid, nullptr, _monsterPoolParent);
}

AIModule* CombatControllerBase::GetMonster(const std::string& tid, const std::string& templateName,
                                           bool forceCacsh) {
    // Registers an unknown kind on the spot, with no copies made ahead. Without the flag the pool
    // has to know the kind already.
    if (forceCacsh) RegisterMonster(tid, templateName, 0);
    AIModule* monster = _combatPool.UnitCashPool.GetObject(tid);
    if (!monster) return nullptr;
    monster->GetObject().CreateHidden();
    // Noted and counted only once there is a monster, so a failed request doesn't change the
    // number on the map.
    _lentMonsters.Add(monster->GetObject().Id());
    CountMonsters(1);
    return monster;
}

AIModule* CombatControllerBase::GetMonsterEventController(const EventControllerGenData& data,
                                                          EventControllerGenPrefab& spawner,
                                                          bool forceCacsh) {
    AIModule* monster = GetMonster(data.TableKey, data.TemplateName(), forceCacsh);
    // Lets RemoveMonster tell the spawner about the loss and SpawnerOf find it. A monster taken
    // through GetMonster alone has no entry here.
    if (monster) _combatPool.Monsters.Set(monster->GetObject().Id(), {monster, &spawner});
    return monster;
}

void CombatControllerBase::RemoveMonster(AIModule& monster) {
    const int id = monster.GetObject().Id();
    if (const auto* lent = _combatPool.Monsters.Find(id)) {
        if (!lent->spawner) return;
        // The spawner is told first, because lent points into the entry that the next line
        // removes.
        lent->spawner->RemovePrefab();
        _combatPool.Monsters.Remove(id);
    }
    // Remove reports whether the id was still noted, so removing a monster twice lowers the count
    // once.
    if (_lentMonsters.Remove(id)) CountMonsters(-1);
    monster.GetObject().SetActive(false);

    // A kind that has no pool can't be returned, so the unit is destroyed, and no dispose event is
    // raised for it.
    if (!CanGetMonster(monster.TableKey())) return monster.GetObject().Destroy();
    _combatPool.UnitCashPool.DisposeObject(monster.TableKey(), &monster);
    monster.OnDisposeEvent.Raise(monster);
    // Set last, after the listeners of OnDisposeEvent have run.
    monster.IsEndDispose = true;
}

void CombatControllerBase::CountMonsters(int change) {
    if (_mapInfoUI) _mapInfoUI->SetMonsterCount(_mapInfoUI->MonsterCount() + change);
}

// Holds just the monsters lent through a spawner, without those whose unit is gone. It is a
// separate list, so a caller can remove monsters while walking it.
CombatControllerBase::Units CombatControllerBase::Monsters() const {
    Units monsters;
    monsters.reserve(_combatPool.Monsters.size());
    for (const auto& [id, lent] : _combatPool.Monsters)
        if (lent.unit) monsters.push_back(lent.unit);
    return monsters;
}

EventControllerGenPrefab* CombatControllerBase::SpawnerOf(const AIModule& monster) const {
    const auto* lent = _combatPool.Monsters.Find(monster.GetObject().Id());
    // Null means either that the monster came without a spawner or that the spawner no longer
    // exists.
    return lent ? lent->spawner.Get() : nullptr;
}

GenPrefab* CombatControllerBase::GetGenPrefab(const std::string& taskGroup) const {
    for (EventControllerGenPrefab* spawner : _genPrefabs)
        if (spawner && spawner->TaskGroup == taskGroup) return spawner;
    return nullptr;
}

int CombatControllerBase::GetActiveMonster() const {
    // Counts what is active under the pool's parent, regardless of _lentMonsters.
    // GetPoolMonsterCount includes the inactive ones as well.
    return static_cast<int>(
        std::ranges::count_if(_monsterPoolParent->Children(), &Object::ActiveInHierarchy));
}

int CombatControllerBase::GetPoolMonsterCount() const {
    return static_cast<int>(_monsterPoolParent->Children().size());
}
