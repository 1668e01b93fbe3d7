/*
 * Carries out the steps a stage's script can ask for, such as stories, timelines, fades, moves,
 * spawns, boss entrances and tutorials. A step usually gets the index of its task and calls
 * OnCompleteTask with it, at once or from a callback or routine when it has finished; the script
 * moves on when the whole group is done. Steps that stop the heroes go through PlayerForceIdle or
 * SetControl, and ResumeAutomaticPlay sets those on automatic going again. A step that cannot be
 * carried out mostly still completes its task, because the script would otherwise wait for ever.
 */
#include "combat/battle/script/EventController.h"

#include "combat/battle/CombatController.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/UICombatToast.h"
#include "combat/battle/script/CombatMapSupport.h"
#include "combat/battle/script/SpawnPlaces.h"
#include "combat/battle/script/UIBossScene.h"
#include "combat/battle/script/UIInteraction.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "state/GameInfoManager.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "tables/battle/StageRows.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"
#include "ui/speech/SpeechController.h"

namespace {

void ResumeAutomaticPlay(AIModule& hero) {
    // Heroes that are not on automatic are left alone, so that no path is forced on the one the
    // player steers.
    if (hero.GetAiState() != AiState::Automatic) return;
    hero.AiPathUpdate(true, false);
    hero.MainTargetFindAndMove(true);
}

// A unit that is only hidden would still be fought.
void SwitchStageObject(Object& object, bool shown) {
    if (auto* unit = object.Get<AIModule>()) unit->SetActiveInBattle(shown);
    ExtensionMethod::AiModuleActiveCheck(object, shown);
}

UICombatToast* ToastOf(const CombatControllerBase& battle) {
    return battle.CombatCanvas() ? battle.CombatCanvas()->UICombatToast.Get() : nullptr;
}

}  // namespace

// What finishes late, while the stage's end is shown, gives the player nothing back.
void EventController::SetControl(bool toPlayer) {
    // Taking control away still works after the end; only giving it back is refused.
    if (toPlayer && IsEnd) return;
    _combatController->SetUseController(toPlayer ? ControllType::CanUse : ControllType::EventController);
}

void EventController::PlayerForceIdle() {
    for (AIModule* hero : _combatController->PlayerArray()) hero->ForceChangeToIdle();
    SetControl(false);
}

void EventController::StartSequnece(int index, const std::string& storyName) {
    PlayerForceIdle();
    _combatController->SetCombatCanvasGroupAlpha(0, false);  // the picture has yet to fade
    UpdateAudioVolume(1, 0.5f);
    // Time, radius and path finding are switched off for the length of the story. EndSequence has
    // to restore all three.
    for (AIModule* hero : _combatController->PlayerArray()) {
        hero->SetUnitTimeScale(0);
        hero->SetRadius(0);
        hero->AiPathUpdate(false, false);
    }
    // The table is named after the first six characters of the story: "abcdef_01" is looked for in
    // "Sequence_Table_abcdef". The first callback hides the combat display again, the second ends
    // the step.
    GameManager::Instance()->StoryPlay(
        "Sequence_Table_" + storyName.substr(0, 6), storyName,
        Guard(this, [this] { _combatController->SetCombatCanvasGroupAlpha(0, false); }),
        Guard(this, [this, index] { EndSequence(index); }));
}

void EventController::EndSequence(int index) {
    UpdateAudioVolume(0, 1);
    _combatController->SetCombatCanvasGroupAlpha(1, true);
    SetControl(true);
    // Completing the task may already start the next node, so the heroes restored below look for
    // their target with that node in place.
    OnCompleteTask(index);
    // The time stop may still run.
    _combatController->SetPlayerUnitTimeScale(_combatController->PlayerUnitTimeScale());
    for (AIModule* hero : _combatController->PlayerArray()) {
        hero->UpdateRadiusToSensory_Area();
        ResumeAutomaticPlay(*hero);
    }
}

void EventController::StartTimeLine(int index, const std::string& timeLineKey,
                                    std::function<void()> callback) {
    _combatController->SetCombatCanvasGroupAlpha(0, false);
    _combatController->PlayTimeLine(timeLineKey, Guard(this, [this, index, callback = std::move(callback)] {
                                        // If the stage ended while the timeline played, the
                                        // display stays hidden, as the closing routine wants it.
                                        if (!IsEnd) _combatController->SetCombatCanvasGroupAlpha(1, true);
                                        if (AIModule* hero = _combatController->SelectModule())
                                            hero->InputVelocityClear();
                                        // The task is completed before the caller's callback,
                                        // which therefore finds the script already moved on if
                                        // this was the last task of the group.
                                        OnCompleteTask(index);
                                        Call(callback);
                                    }));
}

void EventController::ShowInteractionUI(int index, const std::string& textId) {
    // The task is completed only through this callback, which the popup receives as an option.
    const std::function<void()> complete = Guard(this, [this, index] { OnCompleteTask(index); });
    UIManager::Instance()->Show<UIInteraction>({{UIOption::Callback, complete}, {UIOption::Tid, textId}});
    OnStartInteractionEvent.Raise(index, textId);
}

void EventController::CloseInteractionUI() {
    UIManager::Instance()->Close<UIInteraction>();
    // The stage's end calls this as well, so listeners can be told of a stop when no interaction
    // was open.
    OnStopInteractionEvent.Raise();
}

void EventController::StartPositionChange(int index, std::span<Object* const> places) {
    SetControl(false);
    // Completed before the move, so that heroes on automatic set off from their new places towards
    // the task that follows. NextTask also gives control back once the group is done.
    OnCompleteTask(index);
    const auto team = _combatController->PlayerArray();
    // Hero i goes to place i. With 3 heroes and 2 places the third stays where it is. The places
    // used must not be null.
    for (std::size_t i = 0; i < std::min(team.size(), places.size()); ++i) {
        const Transform& place = places[i]->GetTransform();
        team[i]->This().Teleport(place.Position());
        team[i]->SetRotation(place.Rotation());
        team[i]->ForceChangeToIdle();
        ResumeAutomaticPlay(*team[i]);
    }
}

void EventController::StartFadeOut(int index, const std::string& milliseconds) {
    Fade(index, milliseconds, false);
}

void EventController::StartFadeIn(int index, const std::string& milliseconds) {
    Fade(index, milliseconds, true);
}

void EventController::Fade(int index, const std::string& milliseconds, bool isIn) {
    PlayerForceIdle();
    const auto length = Parse<float>(milliseconds);
    // A text that is no number is logged and then taken as 0. The fade is still started, because
    // its end is what completes the task. "1500" gives 1.5 seconds.
    if (!length) Log::Error("\"{}\" in the script \"{}\" is no length of a fade", milliseconds, _stageNumber);
    const auto end = Guard(this, [this, index, isIn] {
        SetControl(true);
        OnCompleteTask(index);
        // After a fade-out this callback does not set the heroes going; that is left to a fade-in
        // or another later step.
        if (!isIn) return;
        for (AIModule* hero : _combatController->PlayerArray()) ResumeAutomaticPlay(*hero);
    });
    const auto start = isIn ? &FadeController::StartFadeInCurve : &FadeController::StartFadeOutCurve;
    (UIManager::Instance()->FadeController()->*start)(length.value_or(0) * 0.001f, end);
}

void EventController::ChangeTeam(int index, const std::string& teamGroupId) {
    _combatController->OnChangeTeam(teamGroupId);
    OnCompleteTask(index);
}

void EventController::SetupSpawn(int index, const std::string& spawnKey, int displaySeconds,
                                 const EventControllerNode& node) {
    SpawnInfo* entry = GetSpawnInfo(spawnKey);
    for (const auto& [number, point] : node.SpawnPoints) {
        // An unknown key or an empty point spawns nothing, yet the task is completed below.
        if (!entry || !point) continue;
        entry->Spawn(&point->GetTransform(), node.WayPoint);
        // With 0 or less the spawned object is not hidden again by this step.
        if (displaySeconds > 0)
            StartRoutine(SwitchLater(entry->Prefab(), static_cast<float>(displaySeconds), false));
    }
    OnCompleteTask(index);
}

void EventController::DeSpawn(int index, const std::string& spawnKey, int delaySeconds) {
    StartRoutine(DeSpawnLater(index, spawnKey, static_cast<float>(delaySeconds)));
}

// The key is taken by value because the routine outlives the call, and a reference could point to
// a string that is gone after the wait.
Routine EventController::DeSpawnLater(int index, std::string spawnKey, float delay) {
    co_await Seconds(delay);
    // The entry is looked up after the wait, and the task is completed even if there is none.
    if (const SpawnInfo* entry = GetSpawnInfo(spawnKey)) DeActivateObj(entry->Prefab());
    OnCompleteTask(index);
}

std::vector<Object*> EventController::GetSpawnTr(const std::string& characterTid) const {
    std::vector<Object*> places;
    for (const auto& [key, entry] : _spawnInfoDict)
        if (entry.Tid() == characterTid && entry.Prefab()) places.push_back(entry.Prefab());
    return places;
}

void EventController::OnActivate(std::span<const DelayedObject> objects, bool show) {
    // Each object gets a routine of its own, so the delays run side by side. A negative delay
    // counts as 0.
    for (const auto& [object, delay] : objects)
        StartRoutine(SwitchLater(object, std::max(delay, 0.0f), show));
}

Routine EventController::SwitchLater(Ref<Object> object, float delay, bool show) {
    co_await Seconds(delay);
    // The object may have gone during the wait, so it is checked only now.
    if (object) SwitchStageObject(*object, show);
}

void EventController::DeActivateObj(Object* object) {
    if (object) SwitchStageObject(*object, false);
}

void EventController::StartDirecting(int index, const std::string& bossSceneKey) {
    StartRoutine(Direct(index, bossSceneKey));
}

Routine EventController::Direct(int index, std::string bossSceneKey) {
    co_await Until([this] { return !_combatController->ActiveTimeScaleEvent(); });
    // The stage may have ended during the wait, and an entrance must not start over the result.
    if (IsEnd) co_return;
    if (UIBossScene* entrance = _combatController->UIBossScene())
        entrance->Init(bossSceneKey, Guard(this, [this, index] { EndDirecting(index); }));
    else
        EndDirecting(index);
}

void EventController::EndDirecting(int index) {
    OnCompleteTask(index);
    // The node is read after the task is completed. If that was the last task of its group, this
    // is already the following node.
    if (EventControllerNode* node = CurrentNode()) node->CustomEventActive();
}

// The map moves the script on.
void EventController::OnPortalOpen(const std::string& areaKey) {
    if (CombatMapSupport* map = _combatController->CombatMapSupport()) return map->PortalOpen(areaKey);
    // With no map to move the script on, the step is skipped here.
    Log::Error("The stage has no map with the portal \"{}\"", areaKey);
    NextTask();
}

void EventController::ShowCharacterGuide(int index) { StartRoutine(IntroduceHero(index)); }

Routine EventController::IntroduceHero(int index) {
    co_await Seconds(0.5f);
    SetControl(false);
    const auto team = GameInfoManager::Instance()->OrganizationInfo.GetTeam();
    const auto heroes = team ? team->Heroes() : SharedList<SarnInfo>();
    if (!heroes.empty()) {
        // The routine looks at the popup once a frame until it is hidden or gone. Without a team,
        // or with an empty one, no popup is shown and the task is completed directly.
        const Ref<UIBase> popup = UIManager::Instance()->Show("UIPopupCharacterIntroduction",
                                                              {{UIOption::Tid, heroes.front()->Tid}});
        while (popup && popup->ActiveSelf()) co_await NextFrame();
    }
    SetControl(true);
    OnCompleteTask(index);
}

void EventController::StartTutorial(int index, const std::string& tutorialId) {
    PlayerForceIdle();
    // Control comes back first, then the task is completed, and only then do heroes on automatic
    // look for a target, which may belong to the next node.
    const auto end = Guard(this, [this, index] {
        SetControl(true);
        OnCompleteTask(index);
        for (AIModule* hero : _combatController->PlayerArray()) ResumeAutomaticPlay(*hero);
    });
    UIManager::Instance()->StartTutorial(tutorialId, end);
}

void EventController::StartSpeech(const std::string& speechId) {
    // EnterEndState closes the speech, and a late step must not open another over the result.
    if (!IsEnd) UIManager::Instance()->ShowSpeech(speechId);
}

void EventController::CloseSpeech(const std::string& speechId) {
    // This closes one speech by its id; the overload without an id goes to the UI manager instead.
    if (SpeechController* speech = _combatController->SpeechController()) speech->CloseSpeech(speechId);
}

void EventController::CloseSpeech() { UIManager::Instance()->CloseSpeech(); }

void EventController::ShowToast(const std::string& textId, int seconds) {
    if (UICombatToast* toast = ToastOf(*_combatController)) toast->Init(textId, static_cast<float>(seconds));
}

void EventController::CloseToast() {
    if (UICombatToast* toast = ToastOf(*_combatController)) toast->ForceEndEvent();
}

Routine EventController::RampVolume(float from, float to) {
    // Only the curve's last time is used, as the length; the volume itself changes evenly, so
    // halfway from 1 to 0.5 it is 0.75. A length of 0 leaves the volume unchanged.
    const float length = _bgmCurve.LastTime();
    for (float elapsed = 0; elapsed < length; co_await NextFrame()) {
        // Capping the time at the length makes the last step land exactly on the target volume.
        elapsed = std::min(elapsed + Clock::DeltaTime(), length);
        AudioManager::Instance()->SetCurrentBGMVolume(Lerp(from, to, elapsed / length));
    }
}
