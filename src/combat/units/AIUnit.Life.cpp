/*
 * Takes a unit from its first values through changes of hit points and DP to its death and
 * removal. StatInit ties the Death state to StatDeathEvent, and UpdateHp enters that state through
 * Die once the hit points are gone. From there the unit stops its routines, passes on the control
 * if it was being played, and runs its death animation and dissolve. Nearly everything here does
 * nothing on a dead unit or one without stats.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/DisplayUI.h"
#include "combat/units/ScopedCounts.h"
#include "core/Consts.h"
#include "core/scene/Followers.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Object.h"
#include "state/stats/RuntimeStat.h"
#include "tables/heroes/CharacterRows.h"

#include <algorithm>

void AIUnit::PreStatInit() {
    // Each hero has a voice, and the monsters share one unless their template says otherwise.
    const std::string voice = CharType() == Consts::CHAR_TYPE::pc ? "sfx_CH_" + UnitKey() : "sfx_MN";
    // Filled only if empty, so a sound set by the template wins.
    if (_spawnSoundString.empty()) _spawnSoundString = voice + "_v_spawn_01";
    if (_deathSoundString.empty()) _deathSoundString = voice + "_v_death_01";
    SubPreStateInit();
}

// A unit with a range of its own for that lies in wait until somebody comes so near.
void AIUnit::SubPreStateInit() {
    const CharacterTableExtension& row = *CharacterTableData();
    const bool waits = row.congnitive_range != 0;
    SetRadius(static_cast<float>(waits ? row.congnitive_range : row.sensory_area));
    SetCharacterState(waits ? CharacterState::Wait : CharacterState::Idle);
    SetUnitScale(static_cast<float>(row.scale));
}

void AIUnit::SetUnitScale(float percent) {
    // The table gives percent: 150 becomes a scale of 1.5.
    if (_unitScaler) _unitScaler->SetScale(glm::vec3(std::clamp(percent / 100, 0.0f, 99.0f)));
}

void AIUnit::UpdateRadiusToSensory_Area() {
    if (_characterTableData) SetRadius(static_cast<float>(_characterTableData->sensory_area));
}

void AIUnit::StatSubInit() {
    AISkillUser::StatSubInit();
    SetAiMoveSpeedMultiply(1);
}

void AIUnit::UpdateRuntimeStat(const RuntimeStat& stat) {
    // The unit works on a copy of its own, so that its changes do not reach the stat it was given.
    auto copy = std::make_shared<RuntimeStat>(stat, this);
    copy->InitOutside = true;
    SetRuntimeStat(std::move(copy));
    RotationSpeed = Stats().Current_Rotation_Speed();
    _velocityPower = Stats().Current_Velocity_Power();
    SetAiMoveSpeedMultiply(1);
    UpdateRadiusToSensory_Area();
}

void AIUnit::StatInit() {
    StatSubInit();
    if (!IsCopyObj) BattleStat = std::make_shared<::BattleStat>();
    // Added before the first call below, so the default handler also gets the starting value.
    OnHitPointChangeRangeEvent.Add(this, &AIUnit::OnHitPointChangeRangeDefaultEvent);
    OnHitPointChangeRangeEvent(HitPointWeight());
    InitDisplay();
    AddOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &AIUnit::StatDeathEvent);
    // Heroes are done here; what follows is for monsters and the battle's list of them.
    if (CharType() == Consts::CHAR_TYPE::pc) return SetPlayState(PlayState::Player);

    _superArmor = CharacterTableData()->superarmor_use;
    _keepDistance = CharacterTableData()->keep_distance;
    SetPlayState(PlayState::Monster);
    if (Battle()) Battle()->CombatPool().Monsters.Add(GetObject().Id(), {this});
}

void AIUnit::InitDisplay() {
    if (_displayUi) _displayUi->Init(*this, static_cast<float>(CharacterTableData()->scale) / 100);
}

void AIUnit::UpdateHp(float addValue) {
    if (IsDead() || !_runtimeStat) return;
    const float before = CurrentHitPoint();
    const float wanted = before + addValue;
    // With 100 of 120 hit points, adding 50 gives 120, and taking 150 gives 0, or 1 with NeverDie.
    SetCurrentHitPoint(wanted > 0 ? std::min(wanted, MaxHitPoint()) : NeverDie ? 1 : 0);
    // Gets the value before it was limited, so it can tell how far the change went beyond the
    // bounds.
    Stats().CorrectionCheck(before, wanted);
    if (CurrentHitPoint() <= 0) Die();
    OnHitPointChangeRangeEvent(HitPointWeight());
    // Told only of losses, while the event above also hears of heals and of changes that came to
    // nothing.
    if (CurrentHitPoint() < before) OnHitPointChangeRangeNoRegenEvent(HitPointWeight());
}

void AIUnit::SetHitPointFromServer(float hp) {
    if (IsDead() || !_runtimeStat) return;
    // The value replaces the hit points instead of adding to them, and zero kills even a unit with
    // NeverDie.
    SetCurrentHitPoint(hp > 0 ? std::min(hp, MaxHitPoint()) : 0);
    if (CurrentHitPoint() <= 0) Die();
    OnHitPointChangeRangeEvent(HitPointWeight());
}

void AIUnit::Die() {
    SetCharacterState(CharacterState::Death);
    OnDeathEvent(*this);
    Stats().CorrectionDeath();
}

void AIUnit::DpChange(float value) {
    if (!_runtimeStat) return;
    // The bonus counts for gains only: with 0.2, a gain of 10 becomes 12 but a loss of 10 stays
    // 10.
    if (value > 0) value *= 1 + Stats().Current_Get_Dp_Increased();
    SetDp(std::max(std::min(CurrentDp() + value, MaxDp()), 0.0f));
}

void AIUnit::SetDPByRate(float percent) {
    if (_runtimeStat) SetDp(percent / 100 * MaxDp());
}

void AIUnit::SetDp(float dp) {
    Stats().SetCurrentDp(dp);
    OnDeltaPointChangeRangeEvent(DeltaPointWeight());
    OnDeltaPointChangeEvent(CurrentDp());
}

void AIUnit::StatUpdate() {
    if (!IsInit || IsDead()) return;
    _localStatTime += UnitDeltaTime();
    if (_localStatTime < 1) return;
    // Only the full second is taken off, so the rest carries over: 1.03 leaves 0.03. After a long
    // frame the missed seconds are made up one per update.
    _localStatTime -= 1;
    if (CurrentHitPoint() != MaxHitPoint()) UpdateHp(Stats().Current_Hp_Regen());
    if (CurrentDp() != MaxDp()) DpChange(Stats().Current_Dp_Regen());
}

void AIUnit::StatDeathEvent() {
    // Must come before the routines started below, or they would be stopped with the others.
    StopAiAndAllCoroutine();
    StopTeamCoroutine();
    AddForceClear();
    DropAim();
    CombatControllerBase* battle = Battle();
    AIModule* played = battle && GetPlayState() == PlayState::Player ? battle->SelectModule() : nullptr;
    // Control is handed over only if this unit was the one being played. For any other the answer
    // is true, so its death does not call for the end check later.
    const bool playerAllLive = played != this || HandOverControl();
    if (played && played != this && played->Changing) StartRoutine(WaitChanged(played));

    AllRemoveBuff();
    GetObject().SetLayer(Consts::Layer::Death);
    if (battle) battle->DeathMonster(this, GetPlayState() == PlayState::Monster);
    if (_displayUi) _displayUi->Dispose();
    ForceStopDissolve();
    StartRoutine(WaitDestroy(playerAllLive));
}

bool AIUnit::HandOverControl() {
    // The next unit is chosen before the battle hears of the death, and the answer tells whether
    // one was found.
    const bool anotherLives = Battle()->SetNewSelectModule(true);
    Battle()->CharacterDeath(this);
    return anotherLives;
}

// It has died while it was being swapped in, and passes the control on once it has it.
Routine AIUnit::WaitChanged(Ref<AIModule> leaving) {
    co_await Until([&] { return !leaving || !leaving->Changing; });
    co_await Until([&] { return Battle() && Battle()->SelectModule() == this; });
    // The one that leaves must be off the field or dead before control moves on, so that it is not
    // in the way of the choice.
    co_await Until([&] { return !leaving || !leaving->Active() || leaving->IsDead(); });
    if (!Battle() || !HandOverControl() || !Battle()->SelectModule()) co_return;
    // Lives until the routine ends, so the new unit has perfect defence for half a second after
    // taking over.
    const ScopedPerfectDefense grace(*Battle()->SelectModule());
    co_await Seconds(0.5f);
}

Routine AIUnit::PlayDeath() {
    _aiPath->avoids = false;
    // A unit killed in the air first falls and lands, and only then plays the end of its death.
    if (IsInAir()) {
        co_await Until([this] { return GetHitState() == HitState::None; });
        DeathAerialEnd();
        co_await UnitSeconds(_deathData.AirBornDeath);
    } else {
        DeathAnimation();
        co_await UnitSeconds(_deathData.Death);
    }
    if (CharType() == Consts::CHAR_TYPE::npc_boss && Battle()) Battle()->CloseBossBox(*this);
    EffectOff();
}

Routine AIUnit::WaitDestroy(bool playerAllLive) {
    co_await PlayDeath();
    // The clean-up waits for the dissolve to end, so the battle cannot finish while the last hero
    // is still fading.
    Dissolve(false, _deathData.DissolveOffSpeed, [this, playerAllLive] {
        if (Battle() && GetPlayState() == PlayState::Monster) Battle()->RemoveMonster(*this);
        if (Battle() && !playerAllLive) Battle()->EndCheck();
        SetActiveInBattle(false);
        // Undoes what PlayDeath switched off, so that the unit avoids others again if it is used
        // once more.
        _aiPath->avoids = true;
    });
}
