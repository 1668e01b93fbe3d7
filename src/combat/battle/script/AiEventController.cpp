/*
 * Runs a monster's script as a chain of routines. ActiveSlot clears what the last slot left behind
 * and starts WaitActiveSlot, which picks a slot, subscribes to events and checks the conditions.
 * Their results meet in UpdateCondition, which starts WaitNextSlot once the slot is decided; that
 * one fires the events, waits for a cast to end and calls ActiveSlot again. _curState and
 * _slotIndex name the slot that they work on. A change of state enters at ActiveSlot too, so it
 * cuts off whatever was running.
 */
#include "combat/battle/script/AiEventController.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/UIManager.h"

#include <algorithm>

void AiEventController::OnCreated() {
    _aiModule = Get<AIModule>();
    if (!_aiModule) return;
    _aiModule->UseAiEventController = true;
    _aiModule->OnDeathEvent.Add(this, &AiEventController::OnDie);
    _aiModule->OnCombatModeChangeFromDetectEvent.Add(this, &AiEventController::OnEnterAttack);
}

// A monster from the pool plays its script anew.
void AiEventController::OnEnabled() {
    _isEntered = false;
    if (_aiModule && IsExistState(AiStateType::OnSpawn)) OnChangeState(AiStateType::OnSpawn);
}

void AiEventController::OnDisabled() {
    if (_aiModule) Clear();
    End();
}

void AiEventController::OnEnterAttack() {
    if (!_aiModule || _aiModule->IsDead() || !IsExistState(AiStateType::On_Enter_Attack)) return;
    if (!std::exchange(_isEntered, true)) OnChangeState(AiStateType::On_Enter_Attack);
}

void AiEventController::OnDie() {
    if (IsExistState(AiStateType::On_Die))
        OnChangeState(AiStateType::On_Die);
    else
        Clear();
}

void AiEventController::ActiveFollow() { _aiModule->ActiveFollow(); }

bool AiEventController::IsNormal() const {
    return _aiModule->GetHitState() == HitState::None && !_aiModule->IsGroggy();
}

// Stops the current slot and its cast. The monster must exist, as it is used without a check.
// Following is resumed here because _handBack, which would do so after a cast, is stopped as well.
// The subscription to the selected hero is left to End.
void AiEventController::Clear() {
    _isChanged = _isCancel = false;
    ActiveFollow();
    _checkCount = 0;
    _conditionStateDict.clear();
    for (RoutineSlot* routine : {&_waitActiveRoutine, &_useSkillRoutine, &_nextSlotRoutine, &_handBack})
        routine->Stop();
    _aiModule->RemoveOnStateChangedEvent(this, &AiEventController::OnStateChangedEvent);
    if (GameManager::IsInstance()) GameManager::Instance()->OnReceiveMessage.RemoveAll(this);
}

void AiEventController::End() {
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->OnSelectModuleChangeEvent.RemoveAll(this);
}

void AiEventController::ActiveSlot(AiStateType type, std::size_t slotIndex, float waitTime) {
    Clear();
    _waitActiveRoutine.Restart(*this, WaitActiveSlot(type, slotIndex, waitTime));
}

// Lets at least one frame pass, even with no wait time. Only frames in which the monster is normal
// count towards the wait: with 1 second to wait, half a second of reeling in the middle makes it
// 1.5.
Routine AiEventController::WaitActiveSlot(AiStateType type, std::size_t slotIndex, float waitTime) {
    co_await NextFrame();
    for (float waited = 0; waited < waitTime; co_await NextFrame())
        if (IsNormal()) waited += Clock::DeltaTime();
    _curState = type;
    _slotIndex = slotIndex;
    End();
    const AiSlot* slot = GetNextSlot();
    if (!slot) co_return;

    _curSlot = slot->SlotName;
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->OnSelectModuleChangeEvent.Add(this, &AiEventController::OnChangeSelectModule);
    if (slot->Conditions.empty()) _nextSlotRoutine.Restart(*this, WaitNextSlot(true));
    // All conditions are entered as false before the first is checked. Otherwise a chance that
    // succeeds at once would stand alone in the dictionary, and the slot would complete without
    // its hit point condition.
    for (const auto& [kind, text] : slot->Conditions) _conditionStateDict.Set(kind, false);
    for (const auto& [kind, text] : slot->Conditions) ActiveCondition(kind, text);
}

AiSlot* AiEventController::CurrentSlot() {
    std::vector<AiSlot>* slots = _state.Find(_curState);
    return slots && _slotIndex < slots->size() ? &(*slots)[_slotIndex] : nullptr;
}

// From the current place once round the list.
AiSlot* AiEventController::GetNextSlot() {
    const std::vector<AiSlot>* slots = _state.Find(_curState);
    // In a list of three, an index of 3 wraps to 0; if slot 0 is exhausted, slot 1 is tried. After
    // as many tries as there are slots the result is null, and the script rests until another
    // state starts.
    for (std::size_t tries = 0; slots && tries < slots->size(); ++tries, ++_slotIndex) {
        if (_slotIndex >= slots->size()) _slotIndex = 0;
        if (!CurrentSlot()->IsExhausted()) return CurrentSlot();
    }
    return nullptr;
}

Routine AiEventController::WaitNextSlot(bool isComplete) {
    AiSlot& slot = *CurrentSlot();
    // The handle belongs to this run, so that after the events it can tell whether Clear has
    // stopped it.
    const RoutineHandle self = _nextSlotRoutine.Handle();
    if (isComplete) {
        for (const auto& [kind, text] : slot.Events) ActiveEvent(kind, text);
        if (slot.MaxFlag > 0) ++slot.CurFlag;
    }
    // An event may have started another list, by killing the monster for one.
    if (!self.Running()) co_return;
    while (IsWaitUseSkill()) co_await NextFrame();

    const std::vector<AiSlot>& slots = *_state.Find(_curState);
    const auto named = std::ranges::find(slots, slot.NextSlot, &AiSlot::SlotName);
    // NextSlot is followed after a completed run only, and an unknown name falls back to the next
    // in the list. A slot that failed skips its events and moves on without waiting for NextTime:
    // slot 2 is followed by slot 3.
    const bool jumps = isComplete && !slot.NextSlot.empty() && named != slots.end();
    // ActiveSlot calls Clear, which stops this very routine, so nothing may come after it.
    ActiveSlot(_curState, jumps ? static_cast<std::size_t>(named - slots.begin()) : _slotIndex + 1,
               isComplete ? slot.NextTime : 0);
}

const std::string* AiEventController::GetValue(AiConditionType kind) {
    const AiSlot* slot = CurrentSlot();
    return slot ? slot->Conditions.Find(kind) : nullptr;
}

float AiEventController::Number(const std::string& text) const {
    const auto number = Parse<float>(text);
    if (!number) Log::ErrorOnce("\"{}\" in the slot \"{}\" of {} is no number", text, _curSlot, Name());
    return number.value_or(0);
}

void AiEventController::ActiveCondition(AiConditionType kind, const std::string& text) {
    using enum AiConditionType;
    if (kind == Probability) {
        std::string digits = text;
        std::erase(digits, '.');
        UpdateCondition(kind, digits.empty() ||
                                  Number(digits) * 10'000 > static_cast<float>(Random::Range(0, 1'000'000)));
    } else if (kind == HP) {
        // Checked once, when the slot starts. With "30" it holds for a weight of 0.3 or less;
        // otherwise it reports a failure, and is asked again only when the slot starts anew.
        UpdateCondition(kind, _aiModule->HitPointWeight() * 100 <= Number(text));
    } else if (kind == ReceiveMsg) {
        GameManager::Instance()->OnReceiveMessage.Add(this, &AiEventController::ReceiveMessage);
    } else if (kind == Target_Distance_Out || kind == Target_Distance_In) {
        const Transform* hero = GameManager::Instance()->GetModuleTransform();
        if (!hero) return UpdateCondition(kind, false);
        const float distance = glm::distance(hero->Position(), _aiModule->Position());
        if (kind == Target_Distance_Out) return UpdateCondition(kind, distance > Number(text));
        if (distance < Number(text)) UpdateCondition(kind, true);
    }
}

void AiEventController::UpdateCondition(AiConditionType kind, bool isComplete) {
    const AiSlot* slot = CurrentSlot();
    // Once WaitNextSlot is running the slot is decided, and late reports are dropped.
    if (!slot || _nextSlotRoutine.Running()) return;
    // A condition that holds once more is no news, and must not count for one that has yet to report.
    if (isComplete && _conditionStateDict.Get(kind)) return;
    _conditionStateDict.Set(kind, isComplete);
    const bool holds = std::ranges::all_of(_conditionStateDict, [](const auto& one) { return one.second; });
    // The slot completes when all hold, and fails once as many reports have come in as it has
    // conditions. With two conditions, a failed chance is report 1 and changes nothing yet; when
    // the awaited message then arrives, report 2 ends the slot as failed.
    if (holds || ++_checkCount >= slot->Conditions.size())
        _nextSlotRoutine.Restart(*this, WaitNextSlot(holds));
}

void AiEventController::ReceiveMessage(const std::string& message) {
    const std::string* awaited = GetValue(AiConditionType::ReceiveMsg);
    if (message.empty() || !awaited) return;
    // The first message that isn't empty settles the condition, whether it matches or not, so the
    // subscription ends here.
    GameManager::Instance()->OnReceiveMessage.RemoveAll(this);
    UpdateCondition(AiConditionType::ReceiveMsg, message == *awaited);
}

void AiEventController::OnChangeSelectModule(AIModule* hero) {
    const CharacterTableExtension* row = hero ? hero->CharacterTableData() : nullptr;
    // Between slots there is nobody to report to.
    if (!row || _conditionStateDict.empty()) return;
    const auto check = [this]<class Enum>(AiConditionType kind, Enum value) {
        const std::string* name = GetValue(kind);
        if (const auto wanted = name ? Parse<Enum>(*name) : std::nullopt)
            UpdateCondition(kind, value == *wanted);
    };
    check(AiConditionType::Target_Attribute, row->character_style);
    if (!_conditionStateDict.empty()) check(AiConditionType::Target_Class, row->class_type);
}

void AiEventController::ActiveEvent(AiEventType kind, const std::string& text) {
    switch (kind) {
        case AiEventType::Nothing: return;
        case AiEventType::UseSkill:
            return _useSkillRoutine.Restart(*this, UseSkill(static_cast<int>(Number(text))));
        case AiEventType::BroadcastMsg: return GameManager::Instance()->BroadcastMsg(text);
        case AiEventType::Send_Speech: return UIManager::Instance()->ShowSpeechByTid(text);
        case AiEventType::Load_Prefab: return LoadPrefab(text);
        case AiEventType::Send_Toast:
            if (const auto* battle = GameManager::CurrentBattle(); battle && battle->EventController())
                battle->EventController()->ShowToast(text, 5);
    }
}

void AiEventController::LoadPrefab(const std::string& key) const {
    Object* made = ResourceManager::Instance()->Create(key, nullptr, true);
    if (!made) return;
    if (auto* unit = made->Get<AIModule>()) {
        unit->OutSideInit();
        unit->Init();
        unit->Setting();
        unit->IgnoreAudomatic = true;
    } else {
        made->GetTransform().SetPosition(_aiModule->Position());
        made->SetActive(true);
    }
}

// Waits until the monster can act, orders the skill, and ends when the cast is over or given up.
// Number 1 must pass the check for attacks, others the one for skills. If there is no such skill,
// it ends with an error and WaitNextSlot moves on.
Routine AiEventController::UseSkill(int number) {
    AIModule& unit = *_aiModule;
    co_await Until(
        [&] { return IsNormal() && (number == 1 ? unit.BuffPassAttack() : unit.BuffPassSkill()); });
    const auto slot = static_cast<CharacterState>(ToInt(CharacterState::Dash) + number);
    SkillData* skill = IsSkillSlot(slot) ? unit.GetSkillData(slot) : nullptr;
    if (!skill) co_return Log::ErrorOnce("{} has no skill {} for its script", unit.TableKey(), number);
    // It doesn't wait for the cooldown.
    if (skill->SkillUseData.LocalStack() == 0) skill->SkillUseData.SetLocalStack(1);

    _isChanged = _isCancel = false;
    unit.TargetUseSkillState = slot;
    unit.AddOnStateChangedEvent(this, &AiEventController::OnStateChangedEvent);
    unit.SetUseSkillState(UseSkillState::Available);
    unit.MoveStop();
    unit.StartFollowMainTarget(false);
    // _isChanged alone is not enough: the unit must also be back at Wait. _isCancel ends the wait
    // without either.
    co_await Until(
        [&] { return _isCancel || (_isChanged && unit.GetUseSkillState() == UseSkillState::Wait); });
    _isCancel = false;
}

void AiEventController::OnStateChangedEvent(CharacterState previous, CharacterState current) {
    // Entering the ordered skill is let pass, as the previous state is still another one; leaving
    // it for a different state is what counts.
    if (previous != _aiModule->TargetUseSkillState || current == previous) return;
    _aiModule->RemoveOnStateChangedEvent(this, &AiEventController::OnStateChangedEvent);
    _isChanged = true;
    _handBack.Restart(*this, HandBack());
}

// Holds the monster back until it is normal and may move. If the next slot starts first, Clear
// stops this routine and resumes following itself.
Routine AiEventController::HandBack() {
    while (!IsNormal() || !_aiModule->BuffPassMove()) co_await NextFrame();
    ActiveFollow();
}
