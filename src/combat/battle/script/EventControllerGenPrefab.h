#pragma once

#include "combat/battle/script/EventControllerNode.h"
#include "combat/battle/script/GenPrefab.h"
#include "combat/battle/script/SpawnPlaces.h"

#include <glm/gtc/quaternion.hpp>

#include <deque>
#include <string>
#include <vector>

struct Infinity_Road_TableData;
struct Stage_TableData;

// Where one monster of an entry stands.
struct ManualPointData {
    glm::vec3 Point{0};
    glm::vec3 Rotation{0};  // degrees
    bool Static = true;     // it stands still instead of roaming
    FIELDS(ManualPointData, Point, Rotation, Static)
};

// Some monsters of one kind that a spawner brings.
struct EventControllerGenData {
    std::string TableKey;  // their row among the monsters
    int Count = 1;
    std::string PrefabName;  // their template; empty: the one that their row names
    bool UseCustomNav = false;
    Ref<GenArea> NavGenArea;
    Ref<ManualPoint> NavWayPoint;
    bool UseManualPoint = false;
    std::vector<ManualPointData> ManualDatas;
    ::PositionLocationType PositionLocationType = ::PositionLocationType::World;
    FIELDS(EventControllerGenData, TableKey, Count, PrefabName, UseCustomNav, NavGenArea, NavWayPoint,
           UseManualPoint, ManualDatas, PositionLocationType)

    std::string TemplateName() const;
    // The point of a monster in the world. Beyond the last point it is the origin, and the monster roams.
    ManualPointData GetManualPoint(int index, glm::vec3 spawnerPosition) const;
    // Converts the points so that they keep their places.
    void SetPositionLocationType(::PositionLocationType type, glm::vec3 spawnerPosition);
};

// Brings the monsters of one task. It makes them all when the battle is set up, hidden and safe from harm, so
// that nothing has to be made in mid-fight: being triggered only lets them loose.
class EventControllerGenPrefab final : public Component,
                                       public GenPrefab,
                                       public EventControllerNodeCustomEvent {
public:
    std::string TaskGroup;
    bool _useRegen = false;   // endless waves: every death is replaced
    bool AwakeEnable = true;  // its object stays shown after the set-up
    bool _fsmStart = true;
    std::vector<EventControllerGenData> GenDataList;
    float WaitGenTime = 0;  // seconds from the trigger to the monsters
    Ref<ManualPoint> _baseWayPoint;
    Ref<EventControllerGenPrefab> lintEventControllerGenPrefab;  // shown when the last monster is gone
    FIELDS(EventControllerGenPrefab, TaskGroup, _useRegen, AwakeEnable, _fsmStart, GenDataList, WaitGenTime)
    OPTIONAL_FIELDS(EventControllerGenPrefab, _baseWayPoint, lintEventControllerGenPrefab)

    // Every monster that it has made, by the id of its object.
    OrderedMap<int, AIModule*> AreaObject() const override;
    int GenCount() const { return _genCount; }
    // Makes the monsters; without force only once.
    void CreatGenData(bool forced);
    // How many that would be.
    int CreatGenDataCount() const;

    // The trigger.
    void ActiveGenObject();
    // Lets the monsters loose; from the second call on, a new set of them.
    void ForceGen();
    OPTIONAL_OPERATIONS(EventControllerGenPrefab, ActiveGenObject, ForceGen)
    // One of its monsters has seen an enemy, and tells the others.
    void OnDetectAll(AIModule* target, const AIModule* detector);
    void CustomEvent() override;
    // One of its monsters has gone back to the pool.
    void RemovePrefab();

    // Endless waves (.Endless.cpp): the monsters of a floor stay on the field, each death brings one from a
    // shuffled bag, and kinds are made and destroyed one by one, so that no frame stutters.
    void SetupInfinityData(const std::string& infinityTid);
    void StartInfinityData(const std::string& infinityTid);
    // Lets the kinds go that the new floor doesn't have.
    void CheckDestory();

private:
    struct Waves {
        std::string floorTid;
        std::vector<std::string> bag;
        std::size_t nextDraw = 0;
        OrderedSet<std::string> metKinds;                            // whose deaths count
        OrderedMap<std::string, std::deque<Ref<AIModule>>> waiting;  // made, and not out yet
        std::deque<std::string> extraKinds;    // replacements that have to be made first
        std::deque<std::string> comingKinds;   // to be made for later floors
        std::vector<std::string> sparedKinds;  // the same, also when they are made
        float cachingDelay = 0;
        OrderedSet<std::string> leavingKinds;
        std::deque<Ref<AIModule>> leaving;
        RoutineSlot caching, replacing, destroying;
    };

    void Create(int index, const EventControllerGenData& entry, const Stage_TableData* stage, bool forced);
    AIModule* FindUnused(const std::string& tableKey) const;
    void SetMovement(AIModule& monster, const EventControllerGenData& entry, bool isStatic) const;
    Routine WaitGen();
    void Gen();
    std::vector<AIModule*> OwnMonsters() const;
    void ActiveGenMonster(AIModule* monster);
    void LetLoose(AIModule& monster) const;

    void UpdateSpawnDatas(const Infinity_Road_TableData& floor);
    Routine CachRoutine();
    void CreateOne(const std::string& kind);
    void PrepareForRegen(AIModule& monster);
    void StartRegen();
    std::string GetRegenData();
    bool IsOut(const std::string& kind) const;
    void Regen(AIModule& monster);
    bool DequeueRegen(const std::string& kind);
    void ActiveRegen(const std::string& wanted);
    Routine RegenRoutine();
    void AddDeleteObj(AIModule& monster);
    Routine DestroyRoutine();
    void RemoveMonster(AIModule& monster);

    Waves _waves;
    OrderedMap<int, Ref<AIModule>> _areaObject;
    OrderedMap<int, Ref<AIModule>> _newObjects;  // of the last forced pass
    bool _isCreated = false;
    int _genCount = 0;
    int _forceGenCount = 0;
    int _unitCount = 0;  // made and not yet removed
};

// The volume that triggers the spawner above it, once.
class GenCollider final : public Component {
public:
    void OnStarted() override;
    void OnTriggerEntered(Collider& other) override;
};
