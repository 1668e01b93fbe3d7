/*
 * Shows a boss with two bars for hit points. The front one takes each new value at once; the other
 * is moved by a routine that waits, and then sinks to wherever the front bar stands by then.
 * Unlike the base, ImportPlayer joins the unit to no team, and it leaves the box hidden.
 */
#include "combat/battle/hud/PlayerBoxBoss.h"

#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"
#include "engine/ui/Slider.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/widgets/ExTMPUI.h"

bool PlayerBoxBoss::ImportPlayer(AIModule& boss) {
    SetActive(false);
    DisposePlayer();
    Bind(boss);
    return false;
}

// What happened while the box was hidden leaves no trail.
void PlayerBoxBoss::OnEnabled() { _bossHPBackground->SetValue(_bossHPPoint->Value()); }

void PlayerBoxBoss::HitPointUpdate(float weight) {
    _bossHPPoint->SetValue(weight);
    // A hit during a running routine doesn't renew its delay; the loop reads the front bar anew in
    // each frame.
    if (!_hitPointBackgroundUpdateRoutine.Running())
        _hitPointBackgroundUpdateRoutine.Restart(*this, HitPointBackgroundRoutine());
}

Routine PlayerBoxBoss::HitPointBackgroundRoutine() {
    const auto* trail = shorthands::Tables().Define_Table().TryGetData("qn_combat_damage_value_ui");
    if (!trail) co_return;
    float value = _bossHPPoint->Value();
    _bossHPBackground->SetValue(value);
    co_await Seconds(trail->opt_02_float * 0.001f);
    while (value >= _bossHPPoint->Value()) {
        _bossHPBackground->SetValue(value);
        co_await NextFrame();
        // opt_01_float is a share of the bar per second: at 0.5, a gap of 0.25 closes in half a
        // second.
        value -= trail->opt_01_float * Clock::DeltaTime();
    }
    // The last step may have gone below the front bar.
    _bossHPBackground->SetValue(_bossHPPoint->Value());
}

void PlayerBoxBoss::DeltaPointUpdate(float weight) { _bossDPPoint->SetValue(weight); }

void PlayerBoxBoss::LevelUpdate(int level) {
    if (!_characterLevel) return;
    const auto* row = shorthands::Tables().Character_Monster_Table().TryGetData(_aiModule->TableKey());
    // Without a table row the level stays visible.
    const bool isSecret = _aiModule->IsBoss() && row && row->level_display == 1;
    _characterLevel->SetActive(!isSecret);
    _characterLevel->SetText(std::to_string(level));
}
