/*
 * Counts kills and points towards the goals of the running tasks and takes the endless mode from
 * floor to floor. UpdateCount passes a kill to AddCount for the tasks that list the monster, and
 * UpdateCountEnd then completes those that reached their goal and moves on to the next floor or
 * the next node. RefreshInfinity replaces _tasks with those of the current floor and restarts the
 * floor's timer, whose callback ends the stage in defeat.
 */
#include "combat/battle/script/EventController.h"

#include "combat/battle/CombatController.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/UICombatInfinity.h"
#include "combat/battle/hud/UIEventController.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "core/text/TextHelpers.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/EventController_Table.h"
#include "tables/battle/Infinity_Road_Table.h"
#include "tables/battle/Stage_Table.h"

#include <algorithm>

namespace {

constexpr float SecondsForAFloor = 60;

}  // namespace

void EventController::UpdateKillDict(int index, const std::vector<std::string>& monsterTids) {
    _killCountDict.Set(index, monsterTids);
}

// Says whether the task has reached its goal.
bool EventController::AddCount(int index, int count) {
    Task* task = TaskAt(index);
    if (!task) return false;
    // A reached task answers true again without counting further.
    if (task->isReached) return true;
    // The count stops at the goal: 8 of 10 plus 5 gives 10. A negative goal is taken as 0 here, so
    // the count never becomes negative because of it.
    task->count = std::min(task->count + count, std::max(task->goal, 0));
    task->isReached = task->count >= task->goal;
    if (auto* lines = UIEventController()) lines->AddCount(index, count);
    return task->isReached;
}

void EventController::UpdateCount(const std::string& monsterTid) {
    bool isAnyReached = false;
    // A monster listed twice for one task still counts once, but it counts for each task that
    // lists it.
    for (const auto& [index, tids] : _killCountDict)
        if (std::ranges::count(tids, monsterTid)) isAnyReached |= AddCount(index, 1);
    if (isAnyReached && !IsOver()) UpdateCountEnd();
}

void EventController::UpdateCountEnd() {
    for (const auto& [index, tids] : _killCountDict) {
        const Task* task = TaskAt(index);
        // isReached means the goal is met, isDone that the completion has been handled. Checking
        // both keeps a task from being completed a second time by a later kill.
        if (!task || task->isDone || !task->isReached) continue;
        OnCompleteEvent(index);
        _combatController->ForceNoneCombat();
    }
    // This looks at the whole group, so tasks that count no kills can still hold the script back.
    if (!IsGroupDone()) return;
    if (_isInfinity)
        NextInfinity();
    else
        NextTask();
}

void EventController::AddPoint(int points) {
    // The first task that needs points takes them. Tasks of an endless floor have no row and are
    // passed over.
    const auto task = std::ranges::find_if(_tasks, [](const Task& one) {
        return one.row && one.row->ec_function_type == Consts::EC_FUNCTION_TYPE::need_point;
    });
    if (task != _tasks.end() && AddCount(static_cast<int>(task - _tasks.begin()), points)) NextTask();
}

void EventController::RefreshInfinity(const std::string& stageTid) {
    GameInfoManager::Instance()->EnterStageTid = stageTid;
    const auto* floor = TableManager::Instance()->Infinity_Road_Table()[_infinityIndex];
    if (!floor) return Log::Error("The endless road has no floor for the stage \"{}\"", stageTid);

    auto* lines = UIEventController();
    _tasks.clear();
    const auto addTask = [&](const std::string& textId, int goal) {
        const int index = static_cast<int>(_tasks.size());
        _tasks.push_back({.goal = goal});
        if (!lines) return;
        lines->RefreshText(index, ExtensionMethod::ToTableText(textId));
        lines->RefreshCount(index, goal);
    };
    if (!floor->monster_spawn_certainly.empty())
        addTask("str_ec_kill_boss_01", 1);
    else if (lines)
        lines->CloseText(1);
    addTask("str_ec_kill_all_monster_01", floor->kill_count);

    _infnityTimer.Restart(*this, _combatController->LeftTimerRoutine(
                                     SecondsForAFloor, [this] { OnEndStage(ResultType::Defeat); }));
}

void EventController::NextInfinity() {
    const TableManager& tables = *TableManager::Instance();
    const auto* stage = tables.Stage_Table().GetData(Consts::CONTENTS_TYPE_ID::infinity, _infinityIndex + 1);
    const auto* floor = tables.Infinity_Road_Table()[_infinityIndex + 1];
    // A missing row for the next floor means that the last one has been cleared. _isRoadCleared
    // must be set before OnEndStage, which otherwise only reports an endless victory and skips the
    // closing routine.
    if (!stage || !floor) {
        _isRoadCleared = true;
        return OnEndStage(ResultType::Victory);
    }

    // Report reads EnterStageTid, so it has to run before RefreshInfinity replaces that with the
    // next floor's id.
    if (GameInfoManager::Instance()->EnteredLobby) Report(ResultType::Victory);
    ++_infinityIndex;
    RefreshInfinity(stage->tid);
    if (const CombatCanvas* canvas = _combatController->CombatCanvas(); canvas && canvas->UICombatInfinity)
        canvas->UICombatInfinity->Clear(stage->tid);
    for (const auto& [id, spawner] : _genPrefabs) {
        spawner->StartInfinityData(floor->tid);
        spawner->CheckDestory();
    }
}
