/*
 * Turns what happens to a placed object into calls that the scene has bound. The message
 * subscription lasts from start to destruction, while the death subscription and the running
 * routines end when the object is disabled. Conditions pass through IsMet, whether they choose
 * between the success and fail lists or let the interaction prompt open. The wait, the timer and
 * the turning back have a slot each, so a new request replaces the one in progress, whereas
 * condition checks and forced spawns can run side by side.
 */
#include "combat/battle/script/GlobalEvent.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "combat/battle/script/UIInteraction.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"

#include <algorithm>
#include <cmath>

void GlobalEvent::OnStarted() {
    _onStart.Raise();
    if (!_onReceiveMessage.empty())
        GameManager::Instance()->OnReceiveMessage.Add(this, &GlobalEvent::CheckReceiveMessage);
    // Taken after the start calls, so that a turn they make belongs to the rotation LookBack
    // restores.
    _initRot = GetTransform().Rotation();
}

void GlobalEvent::OnEnabled() {
    TriggerEventDetector::OnEnabled();
    _enableInteraction = true;
    _onEnable.Raise();
    CombatControllerBase* battle = GameManager::CurrentBattle();
    // The enable calls may have switched this object off again; subscribing now would come after
    // OnDisabled has cleaned up.
    if (!battle || !ActiveAndEnabled()) return;
    if (!_onDeath.Empty()) battle->OnAiDeathEvent.Add(this, &GlobalEvent::OnDeathEvent);
    // The battle may not know yet which of a map's scripts is the stage's.
    if (auto* script =
            _essentialInterectionObject ? World::Current().FindComponent<EventController>() : nullptr)
        script->AddForceFollowGlobalEventObject(*this);
}

void GlobalEvent::OnFrame() {
    if (!IsStay()) return;
    // A press counts only while time runs, but a release also counts at a time scale of 0, so a
    // key held into a pause is still let go.
    if (Input::KeyDown(_inputKeyCode) && Clock::TimeScale() > 0) _onKeyDown.Raise();
    if (Input::KeyUp(_inputKeyCode)) _onKeyUp.Raise();
}

void GlobalEvent::OnDisabled() {
    StopAllRoutines();
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    battle->OnAiDeathEvent.RemoveAll(this);
    if (battle->EventController()) battle->EventController()->RemoveForceFollowGlobalEventObject(*this);
}

void GlobalEvent::OnDestroyed() {
    if (GameManager::IsInstance()) GameManager::Instance()->OnReceiveMessage.RemoveAll(this);
}

void GlobalEvent::OnDeathEvent(AIModule* unit, bool isMonster) {
    const auto watchedTid = GetValue(GlobalEventType::ConditionDeathTid);
    // With a ConditionDeathTid any monster of that key counts; without one, only the unit on this
    // object does.
    if (!isMonster || (watchedTid ? unit->TableKey() != *watchedTid : unit != Get<AIModule>())) return;
    // First, since the calls may kill more monsters.
    GameManager::CurrentBattle()->OnAiDeathEvent.RemoveAll(this);
    _onDeath.Raise();
}

void GlobalEvent::CheckReceiveMessage(const std::string& message) {
    if (const CallEvent<>* calls = message.empty() ? nullptr : _onReceiveMessage.Find(message))
        calls->Raise();
}

std::optional<std::string> GlobalEvent::GetValue(GlobalEventType kind) const {
    const ConfigValues* values = GlobalEventConfig.Find(kind);
    return values && !values->empty() ? std::optional(values->begin()->first) : std::nullopt;
}

bool GlobalEvent::IsSuccessCondition(GlobalEventType kind) const {
    const ConfigValues* items = GlobalEventConfig.Find(kind);
    // An empty list fails here, since all_of would take it as met.
    if (kind != GlobalEventType::ConditionExistItem || !items || items->empty()) return false;
    return std::ranges::all_of(*items, [](const auto& item) {
        // An item with the value "3" asks for three of it; a value that is no number, or an item
        // missing from the table, fails the whole condition.
        const auto count = Parse<int>(item.second);
        return count && TableManager::Instance()->Item_Table().TryGetData(item.first) &&
               GameInfoManager::Instance()->IsEnoughItem(item.first, *count);
    });
}

bool GlobalEvent::IsMet(const std::string& kind) const {
    const auto known = Parse<GlobalEventType>(kind);
    if (!known) Log::Error("\"{}\" asks for the unknown condition \"{}\"", Name(), kind);
    return known && IsSuccessCondition(*known);
}

void GlobalEvent::OnCheckCondition(const std::string& kind) { StartRoutine(CheckCondition(kind)); }

// The name is taken by value, because the routine may outlive the caller's string while it waits.
Routine GlobalEvent::CheckCondition(std::string kind) {
    co_await Until(
        [] { return GameInfoManager::IsInstance() && GameInfoManager::Instance()->IsFinishedInit; });
    (IsMet(kind) ? _onSuccessCondition : _onFailCondition).Raise();
}

void GlobalEvent::OnShowInteractionUI(const std::string& nameId) {
    if (!_enableInteraction) return;
    if (const ConfigValues* conditions = GlobalEventConfig.Find(GlobalEventType::InteractionCondition))
        for (const auto& [kind, unused] : *conditions)
            if (!IsMet(kind)) return;
    const std::function<void()> complete = Guard(this, [this] { CompleteInteraction(); });
    UIManager::Instance()->Show<UIInteraction>({{UIOption::Callback, complete}, {UIOption::Tid, nameId}});
}

void GlobalEvent::CompleteInteraction() {
    _isInteractionCompleted = true;
    // The calls can already see the interaction as completed. The prompt closes after them and
    // stays barred until the object is enabled again.
    _onCompletedInteraction.Raise();
    OnCloseInteractionUI();
    _enableInteraction = false;
}

void GlobalEvent::OnCloseInteractionUI() { UIManager::Instance()->Close<UIInteraction>(); }

void GlobalEvent::OnWaitTimeSeconds(float seconds) { _wait.Restart(*this, Wait(seconds)); }

Routine GlobalEvent::Wait(float seconds) {
    // The restart has already replaced the earlier wait, so zero or less cancels it without
    // raising the calls.
    if (seconds <= 0) co_return;
    co_await Seconds(seconds);
    _onEndWaitTime.Raise();
}

void GlobalEvent::OnStartTimer(float seconds) {
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        _timer.Restart(*this, battle->LeftTimerRoutine(seconds, [this] { _onEndTimer.Raise(); }));
}

void GlobalEvent::OnForceGen(EventControllerGenPrefab* spawner) {
    if (spawner) StartRoutine(WaitForceGen(spawner));
}

Routine GlobalEvent::WaitForceGen(Ref<EventControllerGenPrefab> spawner) {
    co_await Seconds(spawner->WaitGenTime);
    // The spawner may have been destroyed during the wait.
    if (spawner) spawner->ForceGen();
}

void GlobalEvent::OnLookAtTarget() {
    const Transform* hero = GameManager::Instance()->GetModuleTransform();
    if (!hero) return;
    const glm::vec3 way = hero->Position() - GetTransform().Position();
    // Height is left out, so the object only turns about the vertical: a hero along +x gives
    // atan2(1, 0), 90 degrees, and one along +z gives 0.
    GetTransform().SetRotation(Euler({0, glm::degrees(std::atan2(way.x, way.z)), 0}));
}

Routine GlobalEvent::LookBack() {
    co_await Seconds(5);
    GetTransform().SetRotation(_initRot);
}
