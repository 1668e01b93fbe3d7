#pragma once

#include "combat/battle/script/EventControllerNode.h"
#include "combat/battle/script/SpawnInfo.h"
#include "core/pools/MultiObjectPool.h"
#include "engine/animation/Curve.h"
#include "state/ResultType.h"

#include <functional>
#include <span>
#include <string>
#include <vector>

class CombatController;
class EventControllerGenPrefab;
class EventControllerNavigationArrow;
class GlobalEvent;
class UIEventController;

// The script of a stage. It walks the nodes below it in their order, keeps count of the current node's tasks,
// moves on when all are done, and ends the stage. A task is known by its place in its group.
//
// Finishing the last task of a group shows the next node inside the same call, even while the node before is
// still starting its other tasks.
class EventController : public Component {
public:
    // One task of the current group. The HUD's lines only show this.
    struct Task {
        const EventController_TableData* row = nullptr;  // none on the floors of the endless mode
        int count = 0;
        int goal = 0;
        bool isReached = false;  // the count has got to the goal
        bool isDone = false;
    };

    Curve _bgmCurve;  // its length is that of the music's ramps
    // At the node of this index, heroes on automatic play walk to the placed events that ask for it.
    bool _useForceFollowGlobalEventObject = false;
    int _targetEventIndex = 0;
    Ref<GlobalEvent> _tempObject;  // at the third node they walk here until it has been used
    FIELDS(EventController, _bgmCurve, _useForceFollowGlobalEventObject, _targetEventIndex)
    OPTIONAL_FIELDS(EventController, _tempObject)

    Event<const std::string&> OnEnterTaskEvent;  // with the task's row
    Event<int> OnCompletedTaskEvent;
    Event<int, const std::string&> OnStartInteractionEvent;
    Event<> OnStopInteractionEvent;

    // Walking the nodes (EventController.cpp).
    void PreLoadData();
    // Starts the script.
    void Setup();
    bool HasTaskNode() const { return !_taskNodeList.empty(); }
    const std::string& StageNumber() const { return _stageNumber; }
    const std::string& TaskGroup() const { return _taskGroup; }
    std::span<const Task> Tasks() const { return _tasks; }
    EventControllerNode* GetEventControllerNode(int index) const;
    // Where heroes on automatic play walk to, or none.
    Transform* GetCurrentEventControllerNode() const;
    void AddForceFollowGlobalEventObject(GlobalEvent& event);
    void RemoveForceFollowGlobalEventObject(const GlobalEvent& event);
    void OnCompleteTask(int index);
    void NextTask();
    // Jumps to the first node of a group; the empty name only ends the current one.
    void ForceChangeTask(const std::string& taskGroup);
    ::UIEventController* UIEventController() const;

    void OnDisabled() override { StopAllRoutines(); }

    // Kills and points, and the floors of the endless mode (.Counts.cpp).
    void UpdateKillDict(int index, const std::vector<std::string>& monsterTids);
    void ClearKillDict() { _killCountDict.clear(); }
    void UpdateCount(const std::string& monsterTid);
    void AddPoint(int points);
    bool IsInfinity() const { return _isInfinity; }
    int InfinifyIndex() const { return _infinityIndex; }
    void RefreshInfinity(const std::string& stageTid);

    // Spawners, the arrow to the objective and the portals that mark a node (.Guides.cpp).
    void SetGenPrefab(EventControllerGenPrefab& spawner);
    // The first report of a spawner's monsters alerts them all.
    void OnDetectAll(int spawnerId, AIModule* target, const AIModule* detector);
    void OnGenObjectEvent(AIModule* unit);
    void SetNavigationArrowParentModule(AIModule* unit);
    void EnterKillTask() { ClearArrow(); }
    EventControllerPortal* PortalOn(glm::vec3 position);
    void PortalOff(EventControllerPortal& portal);
    void PortalDispose(EventControllerPortal& portal);

    // What the tasks do (.Tasks.cpp).
    void StartSequnece(int index, const std::string& storyName);
    void StartTimeLine(int index, const std::string& timeLineKey, std::function<void()> callback = {});
    void ShowInteractionUI(int index, const std::string& textId);
    void CloseInteractionUI();
    void StartPositionChange(int index, std::span<Object* const> places);
    void StartFadeOut(int index, const std::string& milliseconds);
    void StartFadeIn(int index, const std::string& milliseconds);
    void ChangeTeam(int index, const std::string& teamGroupId);
    void SetupSpawn(int index, const std::string& spawnKey, int displaySeconds,
                    const EventControllerNode& node);
    void DeSpawn(int index, const std::string& spawnKey, int delaySeconds);
    void StartDirecting(int index, const std::string& bossSceneKey);
    void EndDirecting(int index);
    void OnPortalOpen(const std::string& areaKey);
    void ShowCharacterGuide(int index);
    void StartTutorial(int index, const std::string& tutorialId);
    void StartSpeech(const std::string& speechId);
    void CloseSpeech(const std::string& speechId);
    void CloseSpeech();
    void ShowToast(const std::string& textId, int seconds);
    void CloseToast();
    void OnActivate(std::span<const DelayedObject> objects, bool show);
    void DeActivateObj(Object* object);
    void PlayerForceIdle();
    // Ramps the stage's music from one loudness to another.
    void UpdateAudioVolume(float from, float to) { _volumeRamp.Restart(*this, RampVolume(from, to)); }
    SpawnInfo* GetSpawnInfo(const std::string& spawnKey) { return _spawnInfoDict.Find(spawnKey); }
    // The places where a character comes up.
    virtual std::vector<Object*> GetSpawnTr(const std::string& characterTid) const;

    // The end of the stage (.End.cpp). Only the first request counts.
    bool IsEnd = false;
    // None before the end, and when the stage was left.
    std::optional<ResultType> Result() const { return _result; }
    void OnEndStage(ResultType result);
    void EndTask(ResultType result, float waitSeconds);
    // Stops every unit, unless the stage was won.
    void EndStageStop(ResultType result);
    std::vector<std::string> FallenHeroes() const;
    bool IsAnyoneLeft() const;

private:
    // The arrow hides within the distance, and a smaller priority goes first.
    struct ArrowAim {
        float disableDistance;
        int priority;
    };
    static constexpr ArrowAim NodeAim{3, 10};
    static constexpr ArrowAim SpawnAim{7, 10};
    static constexpr ArrowAim MonsterAim{0, 20};

    static Consts::CONTENTS_TYPE_ID EnteredContentType();
    // The stage has ended, or is about to, as the last hero has fallen. Nothing is achieved any more.
    bool IsOver() const { return IsEnd || !IsAnyoneLeft(); }
    EventControllerNode* CurrentNode() const { return GetEventControllerNode(_taskNodeIndex); }
    void LoadSpawnInfos();
    Routine Begin();
    void UpdateCompleteData();
    Task* TaskAt(int index);
    void OnCompleteEvent(int index);
    bool IsGroupDone() const;

    bool AddCount(int index, int count);
    void UpdateCountEnd();
    void NextInfinity();

    void LoadGuides();
    void PointArrow(const Component& target, ArrowAim aim);
    void ClearArrow();
    void OnCombatStateChange(bool isCombat);
    void OnArrowTargetMonsterDie(AIModule& monster);

    void SetControl(bool toPlayer);
    void Fade(int index, const std::string& milliseconds, bool isIn);
    void EndSequence(int index);
    Routine SwitchLater(Ref<Object> object, float delay, bool show);
    Routine DeSpawnLater(int index, std::string spawnKey, float delay);
    Routine Direct(int index, std::string bossSceneKey);
    Routine IntroduceHero(int index);
    Routine RampVolume(float from, float to);

    Routine EndLater(ResultType result, float waitSeconds);
    Routine OnEndStageRoutine(ResultType result);
    void ShowOverlay(bool victory, bool shown);
    Routine VictoryAni(bool victory, float duration);
    Routine RampTimeScale(float from, float to, float realSeconds);
    void EnterEndState();
    void Report(ResultType result);
    void StopAll();

    Ref<CombatController> _combatController;
    std::vector<Ref<EventControllerNode>> _taskNodeList;
    int _taskNodeIndex = 0;
    std::string _stageNumber;
    std::string _taskGroup;
    std::vector<Task> _tasks;
    OrderedMap<int, std::vector<std::string>> _killCountDict;  // whose deaths count for a task

    std::optional<ResultType> _result;

    bool _isInfinity = false;
    int _infinityIndex = 0;
    bool _isRoadCleared = false;
    RoutineSlot _infnityTimer;
    RoutineSlot _volumeRamp;

    OrderedMap<std::string, SpawnInfo> _spawnInfoDict;
    OrderedMap<int, Ref<EventControllerGenPrefab>> _genPrefabs;
    OrderedSet<int> _detectedGroup;
    std::vector<Ref<GlobalEvent>> _forceFollowGlobalEventObject;
    Ref<EventControllerNavigationArrow> _arrow;
    MultiObjectPool<std::string, EventControllerPortal> _portalPool;
};

class EventControllerNet final : public EventController {};
