#pragma once

#include "combat/battle/script/EventControllerNode.h"
#include "combat/battle/script/GenPrefab.h"
#include "combat/battle/script/SpawnPlaces.h"

#include <glm/gtc/quaternion.hpp>

#include <string>
#include <vector>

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

    // Endless waves (.Endless.cpp).
    void SetupInfinityData(const std::string& infinityTid);
    void StartInfinityData(const std::string& infinityTid);
    void CheckDestory();

private:
    void Create(int index, const EventControllerGenData& entry, const Stage_TableData* stage, bool forced);
    AIModule* FindUnused(const std::string& tableKey) const;
    void SetMovement(AIModule& monster, const EventControllerGenData& entry, bool isStatic) const;
    Routine WaitGen();
    void Gen();
    std::vector<AIModule*> OwnMonsters() const;
    void ActiveGenMonster(AIModule* monster);
    void LetLoose(AIModule& monster) const;
    void PrepareForRegen(AIModule& monster);
    void StartRegen();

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
