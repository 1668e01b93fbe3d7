/*
 * Keeps the auto-play button, the battle's control mode and the stored preference in step. Presses
 * and refreshes read the mode from the battle, and both end in Switch, which writes all three. The
 * battle must already exist by then, so the first refresh waits for it.
 */
#include "combat/battle/hud/AutoButtonController.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "ui/widgets/ExButton.h"

void AutoButtonController::OnStarted() {
    _exButton->OnClick.Add(this, &AutoButtonController::AutoButtonClick);
    StartRoutine(ShowWhenReady());
}

Routine AutoButtonController::ShowWhenReady() {
    co_await Until(
        [] { return GameManager::CurrentBattle() && GameManager::CurrentBattle()->SelectModule(); });
    UpdateButton();
}

void AutoButtonController::AutoButtonClick() {
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    // The battle's mode decides, not _isOn, so a mode changed elsewhere still toggles: AutoOff
    // turns on, everything else turns off.
    Switch(battle.AutoControllMode() == AutoControllState::AutoOff);
    battle.AiStateChange();
}

void AutoButtonController::UpdateButton() {
    // Switch also writes the mode back to the battle, so this is more than a redraw.
    Switch(GameManager::CurrentBattle()->AutoControllMode() != AutoControllState::AutoOff);
}

void AutoButtonController::ToForceAutoOff() { GameManager::CurrentBattle()->ToForceAutoOff(); }

// A stage that ends takes the control from everybody. That is no choice of the player's to be remembered.
void AutoButtonController::Switch(bool on) {
    _isOn = on;
    _autoOn->SetActive(on);
    _autoOff->SetActive(!on);
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    const AutoControllState mode = on ? AutoControllState::AllAuto : AutoControllState::AutoOff;
    battle.SetAutoControllMode(mode);
    if (!battle.IsEndStage) QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(mode));
}
