/*
 * Ends the stage, shows the outcome and reports the result. OnEndStage lets only the first result
 * through and starts OnEndStageRoutine, except for an endless victory short of the last floor,
 * which is reported straight away. The routine clears away what could hold it up, waits for normal
 * time, plays the slow motion with the victory or defeat view, switches the battle to its end
 * state and then reports. IsEnd is the flag that other parts of the controller check to keep late
 * events from disturbing this.
 */
#include "combat/battle/script/EventController.h"

#include "combat/battle/CombatController.h"
#include "combat/battle/hud/UIEventController.h"
#include "combat/units/AIModule.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/physics/CharacterMotor.h"
#include "state/GameInfoManager.h"
#include "state/battle/ResultData.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"

namespace {

// A sweep counts as a win here, though the closing view is chosen by Victory alone.
bool IsLoss(ResultType result) { return result != ResultType::Victory && result != ResultType::Sweep; }

}  // namespace

void EventController::EndTask(ResultType result, float waitSeconds) {
    StartRoutine(EndLater(result, waitSeconds));
}

Routine EventController::EndLater(ResultType result, float waitSeconds) {
    co_await Seconds(waitSeconds);
    // If the stage has ended during the wait, OnEndStage drops this result.
    OnEndStage(result);
}

void EventController::OnEndStage(ResultType result) {
    // The exchange sets the flag and returns its old value, so a second call leaves here.
    // PreLoadData clears it for the next stage.
    if (std::exchange(IsEnd, true)) return;
    _result = result;
    GameInfoManager::Instance()->IsEndStage = true;
    // Stops the floor's timer, which has nothing left to end.
    _infnityTimer.Stop();
    if (_isInfinity && result == ResultType::Victory && !_isRoadCleared)
        Report(result);
    else
        StartRoutine(OnEndStageRoutine(result));
}

Routine EventController::OnEndStageRoutine(ResultType result) {
    // A loss halts the units at once. After a victory they go on until StopAll at the end of the
    // routine.
    EndStageStop(result);
    CloseInteractionUI();
    // The task that would have brought the picture back after a fade never comes.
    if (FadeController* fade = UIManager::Instance()->FadeController(); fade && IsLoss(result))
        fade->FadeOff();
    for (AIModule* hero : _combatController->Players()) {
        hero->PerfectDefenseEnable();
        // Set before the waits below, because Report collects the fallen heroes only after them.
        hero->NeverDie = true;
    }
    if (UIBase* pause = UIManager::Instance()->GetUIByName("UIPause")) pause->Close(true);
    // The pause has to be lifted before the wait, which goes on until the time scale is exactly 1.
    if (_combatController->IsPause()) _combatController->Pause(false);
    co_await Until([this] { return _combatController->TimeScale() == 1; });

    _combatController->SetCombatCanvasGroupAlpha(0, false);
    SetControl(false);
    const bool isVictory = result == ResultType::Victory;
    // A stage with "prologue" anywhere in its number goes without the slow motion, as does a
    // battle already marked as ended.
    if (_stageNumber.find("prologue") == std::string::npos && !_combatController->IsEndStage) {
        if (isVictory) AudioManager::Instance()->PoolPlayAudio("sfx_ui_stage_clear");
        // This is started but not awaited, so the view moves while the two ramps run. Together
        // they take 1 + 1.35 = 2.35 real seconds.
        StartRoutine(VictoryAni(isVictory, 1.25f));
        co_await RampTimeScale(1, 0.1f, 1);
        co_await RampTimeScale(0.1f, 1, 1.35f);
    }
    EnterEndState();
    Report(result);
    // In the endless mode the routine ends with the report; the view is not hidden and the units
    // are not stopped here.
    if (_isInfinity) co_return;

    co_await Seconds(0.5f);
    ShowOverlay(isVictory, false);
    StopAll();
}

void EventController::ShowOverlay(bool victory, bool shown) {
    if (victory)
        _combatController->VictoryView(shown);
    else
        _combatController->LostView(shown);
}

Routine EventController::VictoryAni(bool victory, float duration) {
    ShowOverlay(victory, true);
    const auto animate = victory ? &CombatController::VictoryAni : &CombatController::LostAni;
    for (float elapsed = 0; elapsed < duration; co_await NextFrame()) {
        elapsed += Clock::DeltaTime();
        (_combatController.Get()->*animate)(elapsed / duration);
    }
}

Routine EventController::RampTimeScale(float from, float to, float realSeconds) {
    for (float elapsed = 0; elapsed < realSeconds; co_await NextFrame()) {
        elapsed += Clock::UnscaledDeltaTime();
        // The last step uses the target itself, so the scale lands exactly on it and comparisons
        // with 1 hold. Halfway from 1 to 0.1 the scale is 0.55. Progress is measured in unscaled
        // time, so the ramp does not slow itself down.
        const float scale = elapsed < realSeconds ? Lerp(from, to, elapsed / realSeconds) : to;
        _combatController->TimeScaleManual(scale, scale, scale);
    }
}

void EventController::EnterEndState() {
    CombatController& battle = *_combatController;
    battle.IsEndStage = true;
    if (auto* lines = UIEventController()) lines->AllClearTask();
    // The automatic mode is kept in TempAutoState before it is switched off; the other order would
    // save the switched-off state.
    battle.TempAutoState = battle.AutoControllMode();
    SetControl(false);
    battle.SetAutoControllMode(AutoControllState::AutoOff);
    battle.AiStateChange();
    UIManager::Instance()->CloseSpeech();
}

std::vector<std::string> EventController::FallenHeroes() const {
    std::vector<std::string> tids;
    // Only fallen units of the pc kind are listed.
    for (const AIModule* hero : _combatController->Players())
        if (hero->IsDead() && hero->CharType() == Consts::CHAR_TYPE::pc) tids.push_back(hero->TableKey());
    return tids;
}

bool EventController::IsAnyoneLeft() const {
    // Compares the fallen of the pc kind with all players: 2 fallen of 3 leaves someone, 3 of 3
    // does not. An empty team has no one left either.
    return FallenHeroes().size() < _combatController->Players().size();
}

// Also when a new day has begun meanwhile: its notice waits for the result.
void EventController::Report(ResultType resultType) {
    GameInfoManager& player = *GameInfoManager::Instance();
    ResultData result;
    result.StageTid = player.EnterStageTid;
    result.ResultType = resultType;
    result.RemainTime = _combatController->RemainTime();
    if (const AIModule* hero = _combatController->SelectModule()) result.SelectedSarn = hero->TableKey();
    // Without a team these three fields keep their initial values.
    if (const auto team = player.OrganizationInfo.GetTeam()) {
        result.Team = team->GetTids();
        result.TeamUseType = team->GetUseTypes();
        result.CombatPower = team->GetCombatPower();
    }
    for (const AIModule* hero : _combatController->Players())
        result.TopDamage.push_back(hero->BattleStat ? SaturatingCast(hero->BattleStat->TopDamage) : 0);
    player.Result(result, FallenHeroes());
}

void EventController::EndStageStop(ResultType result) {
    if (IsLoss(result)) StopAll();
}

void EventController::StopAll() {
    for (const auto& units : {_combatController->Players(), _combatController->Monsters()}) {
        for (AIModule* unit : units) {
            // Inactive units are passed over, and their motors stay as they are.
            if (!unit->isActive()) continue;
            CombatController::HoldUnit(*unit);
            if (CharacterMotor* motor = unit->Motor()) motor->SetEnabled(false);
        }
    }
}
