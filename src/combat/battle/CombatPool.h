#pragma once

#include "core/pools/MultiObjectPool.h"
#include "engine/base/Ordered.h"

#include <string>

class AIModule;
class BuffObject;
class EventControllerGenPrefab;
class GenParticle;
class IndicatorObject;
class ProjectileBase;

// Everything that a battle uses again and again, and the monsters that are out of their pool.
struct CombatPool {
    struct LentMonster {
        Ref<AIModule> unit;
        Ref<EventControllerGenPrefab> spawner;
    };

    MultiObjectPool<std::string, IndicatorObject> IndicatorCachPool;
    MultiObjectPool<std::string, GenParticle> GenParticleCachPool;
    MultiObjectPool<std::string, BuffObject> BuffParticleCachPool;
    MultiObjectPool<std::string, ProjectileBase> ProjectileCashPool;
    MultiObjectPool<std::string, AIModule> UnitCashPool;  // by the monster's row
    OrderedMap<int, LentMonster> Monsters;                // by the id of the unit's object

    // Destroys all copies and forgets every key.
    void Clear();
};
