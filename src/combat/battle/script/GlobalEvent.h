#pragma once

#include "combat/battle/script/TriggerEventDetector.h"
#include "engine/base/Enum.h"
#include "engine/base/Ordered.h"
#include "engine/input/KeyCode.h"

#include <glm/gtc/quaternion.hpp>

#include <optional>
#include <string>
#include <vector>

class AIModule;
class EventControllerGenPrefab;

ENUM(GlobalEventType, FieldSceneName, PortalIndex, RewardGroupId, QuestTableTid, QuestValueCount, WarpName,
     ConditionPoint, ConditionArea, ConditionNpcTid, Target, WaitTimeSeconds, LoadPrefabName,
     InteractionCondition, ConditionClearGimmick, ConditionEnableGimmick, ConditionEnableLocalGimmick,
     ClearGimmick, ClearGimmickValue, ConditionExistItem, ActiveAcquireEffect, ConditionSpawned,
     ConditionLocalGimmickValue, ConditionDeathTid, OnShowCombatToastMessage)

// Lets an object of a stage take part in the battle without code of its own. The scene binds lists of calls
// to what can happen to it; its operations are the actions that such lists call, here or on other placed
// events. An action that lacks what it works on does nothing.
class GlobalEvent final : public TriggerEventDetector {
public:
    using ConfigValues = OrderedMap<std::string, std::string>;

    bool _essentialInterectionObject = false;  // heroes on automatic play walk to it
    std::vector<Ref<Object>> _targObjects;
    // InteractionCondition: the kinds that must be met before the prompt opens. ConditionExistItem: items and
    // their counts. ConditionDeathTid: the watched monster. OnShowCombatToastMessage: a text and its seconds.
    OrderedMap<GlobalEventType, ConfigValues> GlobalEventConfig;
    CallEvent<> _onStart, _onEnable, _onDeath, _onCompletedInteraction;
    CallEvent<> _onKeyDown, _onKeyUp;  // while the hero is inside
    CallEvent<> _onSuccessCondition, _onFailCondition, _onEndWaitTime, _onEndTimer;
    OrderedMap<std::string, CallEvent<>> _onReceiveMessage;
    KeyCode _inputKeyCode = KeyCode::F;
    FIELDS(GlobalEvent, _essentialInterectionObject, GlobalEventConfig, _onStart, _onEnable, _onDeath,
           _onCompletedInteraction, _onKeyDown, _onKeyUp, _onSuccessCondition, _onFailCondition,
           _onEndWaitTime, _onEndTimer, _onReceiveMessage, _inputKeyCode)
    OPTIONAL_FIELDS(GlobalEvent, _targObjects)

    void OnStarted() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    // The first key of a kind.
    std::optional<std::string> GetValue(GlobalEventType kind) const;
    // Only ConditionExistItem is ever met.
    bool IsSuccessCondition(GlobalEventType kind) const;
    bool IsInteractionCompleted() const { return _isInteractionCompleted; }

    // Conditions, the prompt and waits (GlobalEvent.cpp).
    void OnCheckCondition(const std::string& kind);
    void OnShowInteractionUI(const std::string& nameId);
    void OnCloseInteractionUI();
    void OnDisableInteraction() { _enableInteraction = false; }
    void OnWaitTimeSeconds(float seconds);
    void OnClearEndWaitTimeEvent() { _onEndWaitTime = {}; }
    // A countdown that the player sees.
    void OnStartTimer(float seconds);
    void StopLeftTime() { _timer.Stop(); }
    void OnForceGen(EventControllerGenPrefab* spawner);
    void OnLookAtTarget();
    void OnLookAtDefault() { _waitLookAtDefault.Restart(*this, LookBack()); }

    // The battle and its units (.Actions.cpp).
    void OnBroadcastMsg(const std::string& message);
    void OnShowCombatToastMessage();
    void OnCloseCombatToastMessage();
    void OnEndStage(bool isVictory);
    void OnAddPoint(int points);
    void OnTimeStop(bool stopped);
    void TheWorld();
    void OnPlayerAllDeath();
    void OnDeathAllMonster();
    void OnGenPrefab(const std::string& monsterTid);
    void OnAddDp(float amount);
    void OnAddBuff(const std::string& buffTid);
    // 0 is the selected hero's dash, 1 his first skill.
    void OnActiveSkill(int number);
    void OnDissolveAiModule(AIModule* unit);

    // The unit on this object.
    void OnSelfDeath();
    void OnShowBossUI();
    void OnUpdateUnitScale(float percent);
    void OnMonsterSkill(const std::string& skillTid) { Cast(skillTid, true); }
    void OnSarnSkill(const std::string& skillTid) { Cast(skillTid, false); }

    // Objects, animations, sounds and screens.
    void OnSetLink(const std::string& linkId);
    void OnEnableLinkObj(const std::string& linkId);
    void OnDisableLinkObj(const std::string& linkId);
    void OnEnableTarget(Object* target);
    void OnDisableTarget(Object* target);
    void OnEnableTargetByIndex(int index) { OnEnableTarget(TargetAt(index)); }
    void OnDisableTargetByIndex(int index) { OnDisableTarget(TargetAt(index)); }
    void OnDisableThis() { SetActive(false); }
    void OnDestroyObj(Object* target);
    void OnLoadPrefab(const std::string& key);
    void OnLoadPrefabByAIModule(const std::string& key);
    void OnSetTriggetAnimParam(const std::string& trigger);
    void OnChangeAnimatorController(const std::string& key);
    void OnChangeAnimationClip(const std::string& key);
    void OnPlayAudio(const std::string& key);
    void OnShowUIPrefab(const std::string& screen);

    OPTIONAL_OPERATIONS(GlobalEvent, OnCheckCondition, OnShowInteractionUI, OnCloseInteractionUI,
                        OnDisableInteraction, OnWaitTimeSeconds, OnClearEndWaitTimeEvent, OnStartTimer,
                        StopLeftTime, OnForceGen, OnLookAtTarget, OnLookAtDefault, OnBroadcastMsg,
                        OnShowCombatToastMessage, OnCloseCombatToastMessage, OnEndStage, OnAddPoint,
                        OnTimeStop, TheWorld, OnPlayerAllDeath, OnDeathAllMonster, OnGenPrefab, OnAddDp,
                        OnAddBuff, OnActiveSkill, OnDissolveAiModule, OnSelfDeath, OnShowBossUI,
                        OnUpdateUnitScale, OnMonsterSkill, OnSarnSkill, OnSetLink, OnEnableLinkObj,
                        OnDisableLinkObj, OnEnableTarget, OnDisableTarget, OnEnableTargetByIndex,
                        OnDisableTargetByIndex, OnDisableThis, OnDestroyObj, OnLoadPrefab,
                        OnLoadPrefabByAIModule, OnSetTriggetAnimParam, OnChangeAnimatorController,
                        OnChangeAnimationClip, OnPlayAudio, OnShowUIPrefab)

private:
    void OnDeathEvent(AIModule* unit, bool isMonster);
    void CheckReceiveMessage(const std::string& message);
    bool IsMet(const std::string& kind) const;
    void CompleteInteraction();
    Routine CheckCondition(std::string kind);
    Routine Wait(float seconds);
    Routine WaitForceGen(Ref<EventControllerGenPrefab> spawner);
    Routine LookBack();
    void Cast(const std::string& skillTid, bool isMonsterSkill);
    Object* TargetAt(int index) const;

    glm::quat _initRot{1, 0, 0, 0};
    bool _enableInteraction = true;
    bool _isInteractionCompleted = false;
    RoutineSlot _wait, _timer, _waitLookAtDefault;
};
