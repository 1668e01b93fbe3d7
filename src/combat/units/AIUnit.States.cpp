/*
 * Sets up a unit's state machines and makes its body match the AI state. FSMInit prepares the path
 * and applies the present state once, then FSMEnable connects the handlers that FSMDisable takes
 * off again. AiStateChangeEvent hands the focused unit over between motor and path, and
 * ForceUpdateAiState and ForceToAutomatic change the state from outside. A timed super armor for
 * PvP runs beside this as its own routine.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/AutoButtonController.h"
#include "combat/units/ScopedCounts.h"
#include "engine/navigation/PathFollower.h"
#include "engine/physics/Body.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/screens/Define_Table.h"

void AIUnit::FSMInit() {
    AiPathInit();
    TeamDataStageChange();
    AiStateChangeEvent(GetAiState());
    FSMEnable();
    ResetCounts();
    _ignoreAirBone = CharacterTableData()->ignore_airborn;
}

void AIUnit::FSMEnable() {
    // The flag keeps a second call from connecting the handlers twice, while a monster is still
    // put back to Automatic on every call.
    if (!std::exchange(_isFsmEnabled, true)) {
        _aiState.AddOnStateChangedCheckEvent(this, &AIUnit::IsChange<AiState>);
        _characterState.AddOnStateChangedCheckEvent(this, &AIUnit::StateChangerCharacterStateChangeChack);
        _controllState.AddOnStateChangedCheckEvent(this, &AIUnit::IsChange<ControllState>);
        _controllState.AddOnStateChangePreEnumEvent(ControllState::Follow, this, &AIUnit::FollowSelectModule);
        _controllState.AddOnStateChangePreEnumEvent(ControllState::Selected, this, &AIUnit::SelectEvent);
        _controllState.AddOnStateChangePreEnumEvent(ControllState::UnSelected, this, &AIUnit::UnselectEvent);
    }
    if (GetPlayState() == PlayState::Monster) _aiState.SetValue(AiState::Automatic);
}

void AIUnit::FSMDisable() {
    // Clearing the flag lets FSMEnable connect everything again, so each handler added there has
    // to be removed here.
    _isFsmEnabled = false;
    _aiState.RemoveOnStateChangedCheckEvent(this);
    _characterState.RemoveOnStateChangedCheckEvent(this);
    _controllState.RemoveOnStateChangedCheckEvent(this);
    _controllState.RemoveOnStateChangePreEnumEvent(ControllState::Follow, this, &AIUnit::FollowSelectModule);
    _controllState.RemoveOnStateChangePreEnumEvent(ControllState::Selected, this, &AIUnit::SelectEvent);
    _controllState.RemoveOnStateChangePreEnumEvent(ControllState::UnSelected, this, &AIUnit::UnselectEvent);
    _currentGlobalTime = 0;
}

void AIUnit::AiStateChangeEvent(AiState state) {
    if (!Focurs() || !_motor) return;
    // Hold leaves motor, path and combo as they are and only refreshes the button.
    if (state != AiState::Hold) {
        const bool byHand = state == AiState::Manual;
        if (byHand || CanStartWalking()) {
            // Just one of motor and path moves the unit: by hand it is the motor, otherwise the
            // path, and then only if the unit can start walking.
            _motor->SetEnabled(byHand);
            _aiPath->drivesPosition = !byHand;
            UpdateRigidbody();
        }
        if (!byHand) AddForceClear();
        IgnoreAudomatic = byHand;
        SetCombo(false);
    }
    if (Battle() && Battle()->AutoButtonController()) Battle()->AutoButtonController()->UpdateButton();
}

void AIUnit::UpdateRigidbody() {
    if (!_rigidbody || GetAiState() == AiState::Hold) return;
    const bool isLoose = IsAutomatic() && Battle() && Battle()->UseAIisKinematicFalse;
    // The body is moved by physics only when the unit is automatic and the battle asks for it;
    // gravity goes with that, so the two are switched together.
    _rigidbody->SetKinematic(!isLoose);
    _rigidbody->useGravity = isLoose;
}

void AIUnit::ForceUpdateAiState(AiState state) {
    // The value is set first because UpdateRigidbody reads the stored state and not the argument.
    // The event is then run directly, even if the state was the same before.
    _aiState.SetValue(state);
    AiStateChangeEvent(state);
}

void AIUnit::ForceToAutomatic() {
    ResetMainTarget();
    SetCombo(false);
    // With automatic control off in the battle, the unit gets SemiAutomatic instead.
    const bool byHand = Battle() && Battle()->AutoControllMode() == AutoControllState::AutoOff;
    SetAiState(byHand ? AiState::SemiAutomatic : AiState::Automatic);
}

void AIUnit::ApplyPvpSuperArmor() {
    // The table holds thousandths of a second, so 1500 gives 1.5 seconds; without the entry no
    // armor is given.
    const auto* time = TableManager::Instance()->Define_Table().TryGetData("qn_pvp_superarmor_apply_time");
    if (time)
        _pvpSuperArmorRoutine =
            StartRoutine(PvpSuperArmorRoutine(static_cast<float>(time->opt_01_int) * 0.001f));
}

Routine AIUnit::PvpSuperArmorRoutine(float seconds) {
    // The guard lives in the coroutine's frame, so it goes when the wait is over or when the
    // routine is destroyed early.
    const ScopedSuperArmor armour(*this);
    co_await UnitSeconds(seconds);
}
