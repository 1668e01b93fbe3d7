/*
 * Leads a stage through its script, a list of nodes that each hold a group of tasks. PreLoadData
 * has to run first, since it finds the battle and the nodes; Setup then starts Begin, which
 * activates the first node at the end of the frame. UpdateCompleteData fills _tasks from the
 * current node, OnCompleteTask marks them done, and NextTask ends the node and goes on to the
 * following one when the group is finished. _taskNodeIndex says which node is current, and a
 * task's index is its place in _tasks.
 */
#include "combat/battle/script/EventController.h"

#include "combat/battle/CombatController.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/UIEventController.h"
#include "combat/battle/script/GlobalEvent.h"
#include "combat/units/AIModule.h"
#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "engine/object/World.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/EventController_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"

#include <algorithm>

void EventController::PreLoadData() {
    // OnEndStage ignores every result while IsEnd is set, so it has to be cleared before a new
    // stage.
    IsEnd = false;
    GameInfoManager::Instance()->IsEndStage = false;
    _combatController = World::Current().FindComponent<CombatController>();
    const auto nodes = GetObject().GetAllInChildren<EventControllerNode>();
    _taskNodeList.assign(nodes.begin(), nodes.end());
    // A stage without nodes gets no guides, task lines or spawn entries.
    if (nodes.empty()) return;

    for (EventControllerNode* node : nodes) node->Init(*this);
    _taskNodeIndex = 0;
    // Both names must be set before the loading below: LoadGuides checks the group to decide on
    // the arrow, and LoadSpawnInfos looks its names up by the stage number.
    _stageNumber = nodes.front()->StageNumber;
    _taskGroup = nodes.front()->TaskGroup;
    LoadGuides();
    if (auto* lines = UIEventController()) lines->Init(_stageNumber, _taskGroup);
    LoadSpawnInfos();
}

void EventController::LoadSpawnInfos() {
    const TableManager& tables = *TableManager::Instance();
    _spawnInfoDict.clear();
    for (const auto& [key, tid] :
         tables.EventController_Table().GetEventControllerSpawnNameList(_stageNumber)) {
        const auto* row = tables.CharacterTableCombiner().GetData(tid);
        // A character without a row or prefab gets no entry, so steps that ask for its key must
        // cope with null.
        if (!row || row->prefab_name.empty()) continue;
        if (Object* object = ResourceManager::Instance()->Create(row->prefab_name, nullptr, true))
            _spawnInfoDict.Add(key, SpawnInfo(*object, row->tid, {.level = row->level}));
    }
}

Consts::CONTENTS_TYPE_ID EventController::EnteredContentType() {
    const Stage_TableData* stage = GameInfoManager::Instance()->GetCurrentStageData();
    // Without a current stage the type is none, which Setup treats as a normal stage.
    return stage ? stage->contents_type_id : Consts::CONTENTS_TYPE_ID::none;
}

void EventController::Setup() {
    _isInfinity = EnteredContentType() == Consts::CONTENTS_TYPE_ID::infinity;
    if (_isInfinity) {
        const auto& floors =
            TableManager::Instance()->Stage_Table().GetDatas(Consts::CONTENTS_TYPE_ID::infinity);
        const auto entered = std::ranges::find(floors, GameInfoManager::Instance()->GetCurrentStageData());
        // The index is the stage's place among the endless floors. Entering the third gives 2, and
        // NextInfinity then looks for 3.
        _infinityIndex = static_cast<int>(entered - floors.begin());
    }
    _combatController->IsEndStage = false;
    SetNavigationArrowParentModule(_combatController->SelectModule());
    StartRoutine(Begin());
}

Routine EventController::Begin() {
    co_await EndOfFrame();
    for (AIModule* hero : _combatController->PlayerArray()) hero->UpdateRadiusToSensory_Area();
    UpdateCompleteData();
}

EventControllerNode* EventController::GetEventControllerNode(int index) const {
    // Any index outside the list gives null, including the one reached after the last node.
    if (index < 0 || index >= std::ssize(_taskNodeList)) return nullptr;
    return _taskNodeList[index];
}

UIEventController* EventController::UIEventController() const {
    // The battle is known only after PreLoadData, and it may have no canvas, so callers must
    // expect null.
    const CombatCanvas* canvas = _combatController ? _combatController->CombatCanvas() : nullptr;
    return canvas ? canvas->UIEventController.Get() : nullptr;
}

void EventController::UpdateCompleteData() {
    using Consts::EC_FUNCTION_TYPE;
    EventControllerNode* node = CurrentNode();
    if (IsOver() || !node) return;
    _stageNumber = node->StageNumber;
    _taskGroup = node->TaskGroup;
    _tasks.clear();
    for (const EventController_TableData* row : node->Rows()) {
        // Rows are added in order, which makes a row's place the index that steps later complete.
        // The goal comes from ec_value_02.
        _tasks.push_back({.row = row, .goal = row->ec_value_02});
        if (row->ec_function_type == EC_FUNCTION_TYPE::stage_end) ClearArrow();
    }
    if (_tasks.empty()) {
        Log::Error("The script \"{}\" has no tasks in \"{}\"", _stageNumber, _taskGroup);
        // NextTask calls this method again, so several empty nodes in a row are passed over until
        // one has tasks or none is left.
        return NextTask();
    }
    // The floors of the endless mode write their own lines.
    const bool isFloor = _isInfinity && _tasks.front().row->ec_function_type == EC_FUNCTION_TYPE::kill_group;
    if (auto* lines = UIEventController(); lines && !isFloor) lines->Init(_stageNumber, _taskGroup);

    // _tasks and the lines must be ready before this, because a task that finishes as soon as the
    // node is activated is looked up there.
    node->Activate();
    if (node->EcFunctionType != EC_FUNCTION_TYPE::stage_end) PointArrow(*node, NodeAim);
}

EventController::Task* EventController::TaskAt(int index) {
    return index >= 0 && index < std::ssize(_tasks) ? &_tasks[index] : nullptr;
}

void EventController::OnCompleteEvent(int index) {
    ClearArrow();
    Task* task = TaskAt(index);
    if (!task) return;
    // This only marks the task. Moving on is left to the caller, so UpdateCountEnd can complete
    // several tasks and then ask once whether the group is done.
    task->isDone = true;
    // Tasks of the endless floors have no row and therefore make no sound here.
    if (task->row && task->row->ec_confirm_sfx)
        AudioManager::Instance()->PoolPlayAudio("sfx_eventcontroller_complete_02");
}

// With an empty list this is true, so a group without tasks counts as done.
bool EventController::IsGroupDone() const { return std::ranges::all_of(_tasks, &Task::isDone); }

void EventController::OnCompleteTask(int index) {
    OnCompleteEvent(index);
    if (IsGroupDone()) NextTask();
    // Raised after NextTask, so listeners may find the next group running while the index still
    // refers to the old one.
    OnCompletedTaskEvent.Raise(index);
}

void EventController::NextTask() {
    // Control is returned even when no node is left to go on to.
    SetControl(true);
    EventControllerNode* node = CurrentNode();
    if (!node) return;
    node->EndQuest();
    ++_taskNodeIndex;
    UpdateCompleteData();
}

void EventController::ForceChangeTask(const std::string& taskGroup) {
    const auto wanted = std::ranges::find(_taskNodeList, taskGroup,
                                          [](const EventControllerNode* node) { return node->TaskGroup; });
    // An unknown name is logged before anything is changed, so the current node keeps running.
    if (!taskGroup.empty() && wanted == _taskNodeList.end())
        return Log::Error("The stage has no node for the tasks \"{}\"", taskGroup);
    if (EventControllerNode* node = CurrentNode()) node->EndQuest();
    _taskGroup = taskGroup;
    // An empty name ends the current node and clears the lines without starting another;
    // _taskNodeIndex stays where it is.
    if (taskGroup.empty()) {
        if (auto* lines = UIEventController()) lines->AllClearTask();
        return;
    }
    _taskNodeIndex = static_cast<int>(wanted - _taskNodeList.begin());
    UpdateCompleteData();
}

Transform* EventController::GetCurrentEventControllerNode() const {
    // Forced events come first, but only while the script is at _targetEventIndex. The first one
    // that still exists is used.
    if (_useForceFollowGlobalEventObject && _taskNodeIndex == _targetEventIndex)
        for (const GlobalEvent* event : _forceFollowGlobalEventObject)
            if (event) return &event->GetTransform();
    // Index 2 is the third node. There the temporary object is the goal until its interaction is
    // completed, and after that the node itself.
    if (_tempObject && _taskNodeIndex == 2 && !_tempObject->IsInteractionCompleted())
        return &_tempObject->GetTransform();
    const EventControllerNode* node = CurrentNode();
    return node ? &node->GetTransform() : nullptr;
}

void EventController::AddForceFollowGlobalEventObject(GlobalEvent& event) {
    // An event is added only once, so a repeated call changes nothing.
    if (!std::ranges::count(_forceFollowGlobalEventObject, &event, &Ref<GlobalEvent>::Get))
        _forceFollowGlobalEventObject.emplace_back(&event);
}

void EventController::RemoveForceFollowGlobalEventObject(const GlobalEvent& event) {
    std::erase_if(_forceFollowGlobalEventObject, [&](const GlobalEvent* one) { return one == &event; });
}
