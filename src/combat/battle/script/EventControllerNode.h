#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/CallEvent.h"

#include <string>
#include <vector>

class AIModule;
class EventController;
class EventControllerPortal;
class ManualPoint;
struct EventController_TableData;

// What a node sets going when the boss's entrance before it has ended.
class EventControllerNodeCustomEvent {
public:
    virtual void CustomEvent() = 0;

protected:
    ~EventControllerNodeCustomEvent() = default;
};

// An object that is shown or hidden some seconds after a node is entered.
struct DelayedObject {
    Ref<Object> object;
    float delay = 0;
    FIELDS(DelayedObject, object, delay)
};

// The place in a stage where one group of its tasks happens. The script shows one node at a time; when the
// selected hero walks into its trigger, which the scene binds to EnterQuest, all tasks of the group begin.
class EventControllerNode final : public Component {
public:
    std::string StageNumber;
    std::string TaskGroup;
    Consts::EC_FUNCTION_TYPE EcFunctionType{};  // no arrow points at a `stage_end`
    OrderedMap<int, Ref<Object>> SpawnPoints;   // for spawn tasks
    Ref<ManualPoint> WayPoint;                  // which what they spawn patrols
    std::vector<DelayedObject> SpawnList;
    std::vector<DelayedObject> DespawnList;
    Ref<Object> PositionChangePoint;  // its children are the heroes' places after a change of position
    Ref<Object> _eventControllerNodeCustomEventObj;
    CallEvent<> _onDisableEvent;
    FIELDS(EventControllerNode, StageNumber, TaskGroup, EcFunctionType, SpawnPoints, SpawnList, DespawnList,
           _onDisableEvent)
    OPTIONAL_FIELDS(EventControllerNode, WayPoint, PositionChangePoint, _eventControllerNodeCustomEventObj)

    const std::vector<const EventController_TableData*>& Rows() const;
    void Init(EventController& script);
    // It has become the current one.
    void Activate();
    void EnterQuest();
    void ExitQuest();
    OPTIONAL_OPERATIONS(EventControllerNode, EnterQuest, ExitQuest)
    // The script moves on.
    void EndQuest();
    void CustomEventActive();

    void OnDisabled() override { _onDisableEvent.Raise(); }

private:
    void PrepareKills();
    void Run(int index, const EventController_TableData& row);
    void SwitchTriggerOff();
    void StopInteraction();
    void DeathEvent(AIModule* unit, bool isMonster);

    Ref<EventController> _eventController;
    Ref<EventControllerPortal> _guideObj;
    bool _isStartQuest = false;
};

// Bobs a marker up and down.
class ArrowAnimation final : public Component {
public:
    float _moveTime = 0.6f;
    FIELDS(ArrowAnimation, _moveTime)

    void OnEnabled() override { _bobbing.Restart(*this, Bob()); }
    void OnDisabled() override { _bobbing.Stop(); }

private:
    Routine Bob();

    RoutineSlot _bobbing;
};
