#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class AIModule;
enum class CharacterState : std::int32_t;

ENUM(AiStateType, None, OnSpawn, On_Enter_Attack, On_Die)
ENUM(AiConditionType, Probability, HP, ReceiveMsg, Target_Distance_Out, Target_Distance_In, Target_Class,
     Target_Attribute)
ENUM(AiEventType, Nothing, UseSkill, BroadcastMsg, Send_Toast, Send_Speech, Load_Prefab)

// One step of a monster's script: when all its conditions hold, its events happen.
struct AiSlot {
    std::string SlotName = "NewName";
    std::string NextSlot;  // which follows a completed run; empty: the next in the list
    float NextTime = 1;    // seconds until then
    int MaxFlag = 0;       // how often it may complete; 0: always
    OrderedMap<AiConditionType, std::string> Conditions;
    OrderedMap<AiEventType, std::string> Events;
    FIELDS(AiSlot, SlotName, NextSlot, NextTime, MaxFlag, Conditions, Events)

    int CurFlag = 0;  // how often it has
    bool IsExhausted() const { return MaxFlag > 0 && CurFlag >= MaxFlag; }
};

// Plays a script for the monster that it stands beside, which then casts only what the script says. Coming
// up, entering the fight and dying each start a list of slots, which is walked round and round.
//
// A slot waits until all its conditions have reported. Chance, hit points and distance do so at once, though
// Target_Distance_In only ever says yes; a message and a change of the selected hero do when they happen.
class AiEventController final : public Component {
public:
    OrderedMap<AiStateType, std::vector<AiSlot>> _state;
    FIELDS(AiEventController, _state)

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // The monster's fight begins; only the first call counts.
    void OnEnterAttack();
    bool IsEntered() const { return _isEntered; }
    bool IsExistState(AiStateType type) const { return _state.Contains(type); }
    void OnChangeState(AiStateType type) { ActiveSlot(type, 0, 0); }

    // Whether a cast of the script's is under way, and giving it up.
    bool IsWaitUseSkill() const { return _useSkillRoutine.Running(); }
    void CancelUseSKill() { _isCancel = IsWaitUseSkill(); }
    void ActiveFollow();
    // It neither reels nor is groggy.
    bool IsNormal() const;

private:
    void OnDie();
    void Clear();
    void End();
    void ActiveSlot(AiStateType type, std::size_t slotIndex, float waitTime);
    Routine WaitActiveSlot(AiStateType type, std::size_t slotIndex, float waitTime);
    AiSlot* CurrentSlot();
    AiSlot* GetNextSlot();
    Routine WaitNextSlot(bool isComplete);

    const std::string* GetValue(AiConditionType kind);
    float Number(const std::string& text) const;
    void ActiveCondition(AiConditionType kind, const std::string& text);
    void UpdateCondition(AiConditionType kind, bool isComplete);
    void ReceiveMessage(const std::string& message);
    void OnChangeSelectModule(AIModule* hero);

    void ActiveEvent(AiEventType kind, const std::string& text);
    void LoadPrefab(const std::string& key) const;
    Routine UseSkill(int number);
    void OnStateChangedEvent(CharacterState previous, CharacterState current);
    Routine HandBack();

    Ref<AIModule> _aiModule;
    AiStateType _curState = AiStateType::None;
    std::size_t _slotIndex = 0;
    std::string _curSlot;
    OrderedMap<AiConditionType, bool> _conditionStateDict;
    std::size_t _checkCount = 0;  // reports for the current slot
    bool _isEntered = false;
    bool _isChanged = false;  // the monster has left the skill that was ordered
    bool _isCancel = false;
    RoutineSlot _waitActiveRoutine, _nextSlotRoutine, _useSkillRoutine, _handBack;
};
