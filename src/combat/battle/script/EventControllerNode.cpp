/*
 * Carries one group of table rows through its life as a step of a stage's script. Init binds the
 * node to the script and hides it; Activate shows it and prepares the guide light, the kill tally,
 * speeches and toasts; EnterQuest starts the task of every row; EndQuest takes these preparations
 * back and hides the node. A row's place in the group is the index by which the script knows its
 * task, both in the tally and on completion. Deaths reach DeathEvent once PrepareKills has
 * subscribed to the battle. ArrowAnimation, a separate component, moves a marker up and down.
 */
#include "combat/battle/script/EventControllerNode.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/EventControllerPortal.h"
#include "combat/battle/script/TriggerEventDetector.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/EventController_Table.h"
#include "tables/heroes/Character_Monster_Table.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

bool IsKillRow(const EventController_TableData* row) {
    return row->ec_function_type == Consts::EC_FUNCTION_TYPE::kill_single ||
           row->ec_function_type == Consts::EC_FUNCTION_TYPE::kill_group;
}

}  // namespace

const std::vector<const EventController_TableData*>& EventControllerNode::Rows() const {
    return TableManager::Instance()->EventController_Table().GetGroupList(StageNumber, TaskGroup);
}

// Meshes below a node only help whoever builds the stage.
void EventControllerNode::Init(EventController& script) {
    for (MeshRenderer* marker : GetObject().GetAllInChildren<MeshRenderer>()) marker->SetEnabled(false);
    SetActive(false);
    _eventController = &script;
}

void EventControllerNode::Activate() {
    SetActive(true);
    const auto& rows = Rows();
    // One light serves the node, however many of its rows ask for a guide.
    if (std::ranges::any_of(rows, &EventController_TableData::use_point_guide))
        _guideObj = _eventController->PortalOn(GetTransform().Position());
    if (std::ranges::any_of(rows, IsKillRow)) PrepareKills();
    for (const EventController_TableData* row : rows)
        if (!row->send_message.empty()) _eventController->StartSpeech(row->send_message);
    for (const EventController_TableData* row : rows)
        if (!row->system_message_tid.empty() && row->system_message_time > 0)
            _eventController->ShowToast(row->system_message_tid, row->system_message_time);
}

// Kills count from now on, also before the hero has come here.
void EventControllerNode::PrepareKills() {
    GameManager::CurrentBattle()->OnAiDeathEvent.Add(this, &EventControllerNode::DeathEvent);
    if (_eventController->IsInfinity())
        return _eventController->RefreshInfinity(GameInfoManager::Instance()->EnterStageTid);
    const Character_Monster_Table& monsters = TableManager::Instance()->Character_Monster_Table();
    // The index counts every row, not only the kills, so that it agrees with the one EnterQuest
    // gives to Run: with the rows walk, kill_single, the kill is entered under 1.
    for (int index = 0; const EventController_TableData* row : Rows()) {
        if (IsKillRow(row)) {
            // A task may name one monster in place of a group.
            const auto& group = monsters.GetMonsterGroupIdList(row->ec_value_01);
            _eventController->UpdateKillDict(index, group.empty() ? std::vector{row->ec_value_01} : group);
        }
        ++index;
    }
}

void EventControllerNode::EnterQuest() {
    _isStartQuest = true;
    if (!_eventController) return;
    for (int index = 0; const EventController_TableData* row : Rows()) {
        // Listeners hear of the row before it runs, since a walk row is already completed inside
        // Run.
        _eventController->OnEnterTaskEvent.Raise(row->tid);
        Run(index++, *row);
        // If several rows name a stage, the last one stays.
        if (!row->stage_tid.empty()) GameInfoManager::Instance()->EnterStageTid = row->stage_tid;
    }
    _eventController->OnActivate(SpawnList, true);
    _eventController->OnActivate(DespawnList, false);
}

void EventControllerNode::Run(int index, const EventController_TableData& row) {
    using enum Consts::EC_FUNCTION_TYPE;
    EventController& script = *_eventController;
    const std::string& text = row.ec_value_01;
    switch (row.ec_function_type) {
        case start_position:
        // Reaching the trigger is the whole task, so it is complete at once.
        case walk: return script.OnCompleteTask(index);
        case position_change:
            return script.StartPositionChange(
                index, PositionChangePoint ? PositionChangePoint->Children() : std::span<Object* const>());
        case kill_single:
        // With the collider off, walking out and back in cannot start the tasks a second time
        // during the fight.
        case kill_group: SwitchTriggerOff(); return script.EnterKillTask();
        case sequence: return script.StartSequnece(index, text);
        case interaction: return script.ShowInteractionUI(index, text);
        case timeline: return script.StartTimeLine(index, text);
        case fade_in: return script.StartFadeIn(index, text);
        case fade_out: return script.StartFadeOut(index, text);
        case change_team: return script.ChangeTeam(index, text);
        case spawn: return script.SetupSpawn(index, row.tid, row.ec_value_02, *this);
        case despawn: return script.DeSpawn(index, text, row.ec_value_02);
        case camera: return script.StartDirecting(index, text);
        case portal_open: return script.OnPortalOpen(text);
        case stage_end: {
            SwitchTriggerOff();
            return script.OnEndStage(script.IsAnyoneLeft() ? ResultType::Victory : ResultType::Defeat);
        }
        case combat_guide: SwitchTriggerOff(); return script.OnCompleteTask(index);
        case character_guide: return script.ShowCharacterGuide(index);
        case tutorial: return script.StartTutorial(index, text);
        // Events that are placed in the stage move on from these.
        case target_hp:
        case need_point: return;
    }
}

void EventControllerNode::SwitchTriggerOff() {
    const auto* detector = Get<TriggerEventDetector>();
    if (Collider* volume = detector ? detector->Collider() : nullptr) volume->SetEnabled(false);
}

void EventControllerNode::ExitQuest() {
    // Leaving closes the prompt but ends nothing: the node stays shown, and entering again opens
    // the prompt anew.
    if (_isStartQuest) StopInteraction();
}

void EventControllerNode::StopInteraction() {
    // Only a group with an interaction row closes the prompt, so that a node without one does not
    // shut a prompt opened elsewhere.
    if (_eventController && std::ranges::count(Rows(), Consts::EC_FUNCTION_TYPE::interaction,
                                               &EventController_TableData::ec_function_type))
        _eventController->CloseInteractionUI();
}

void EventControllerNode::EndQuest() {
    // The member is emptied as the light is handed over, so a second call cannot hand it over
    // twice.
    if (_guideObj) _eventController->PortalOff(*std::exchange(_guideObj, nullptr));
    // In infinity mode the subscription and the tally stay, and deaths are counted beyond the end
    // of this node.
    if (std::ranges::any_of(Rows(), IsKillRow) && !_eventController->IsInfinity()) {
        GameManager::CurrentBattle()->OnAiDeathEvent.Remove(this, &EventControllerNode::DeathEvent);
        _eventController->ClearKillDict();
    }
    StopInteraction();
    _isStartQuest = false;
    SetActive(false);
}

void EventControllerNode::DeathEvent(AIModule* unit, bool isMonster) {
    if (!isMonster) return;
    if (unit->CharType() == Consts::CHAR_TYPE::rare_mon || unit->CharType() == Consts::CHAR_TYPE::npc_boss)
        GameManager::CurrentBattle()->CloseBossBox(*unit);
    // The number of a wave is that of the monsters that the stage sends, not of those that they bring forth.
    if (!unit->IsSummon || _eventController->IsInfinity()) _eventController->UpdateCount(unit->TableKey());
    // Whether it speaks in a balloon or in a box
    _eventController->CloseSpeech(std::to_string(unit->GetObject().Id()));
    _eventController->CloseSpeech(unit->TableKey());
}

void EventControllerNode::CustomEventActive() {
    const Object* holder = _eventControllerNodeCustomEventObj;
    if (auto* event = holder ? holder->Get<EventControllerNodeCustomEvent>() : nullptr) event->CustomEvent();
}

// It goes by the time that has passed, so that it stands still in a pause and always comes back down.
Routine ArrowAnimation::Bob() {
    constexpr float unitsPerSecond = 1.2f;
    // A _moveTime of zero or less ends the routine at once, which also keeps the fmod divisor
    // above zero.
    for (float phase = 0, lifted = 0; _moveTime > 0; co_await NextFrame()) {
        phase = std::fmod(phase + Clock::DeltaTime(), 2 * _moveTime);
        // A triangle wave: with a _moveTime of 0.6 the lift is 0 at phase 0, 0.36 at 0.3, 0.72 at
        // 0.6 and 0.36 again at 0.9.
        const float lift = unitsPerSecond * (_moveTime - std::abs(phase - _moveTime));
        // Only the difference from the last frame is applied, so that movement from elsewhere is
        // kept: going from a lift of 0.36 to 0.6 moves it by 0.24.
        GetTransform().Translate({0, lift - std::exchange(lifted, lift), 0});
    }
}
