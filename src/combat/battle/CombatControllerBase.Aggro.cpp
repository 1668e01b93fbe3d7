/*
 * Keeps the clocks of a fight: the regular aggro events, the combat state that ends some seconds
 * after the last hit, and the time a boss's box stays open. CombatStart launches the aggro
 * routine, which raises its events for whoever listens. The combat state and the boss box each
 * have one restartable routine, and the methods around it start it, prolong it or cut it short.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/units/AIModule.h"
#include "core/input/InputManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "state/Shorthands.h"

#include <cmath>

namespace {

constexpr int SecondsInCombat = 3;  // after the last hit
constexpr int SecondsOfBossBox = 30;

// Ticks at most once a frame, and keeps what is left over.
struct AggroInterval {
    float length;
    float elapsed = 0;

    bool Advance() {
        elapsed += Clock::DeltaTime();
        // With a length of 0.5, an elapsed time of 1.2 ticks once and keeps 0.2. A length of 0
        // ticks each frame and must not reach fmod, which would give NaN.
        if (elapsed < length) return false;
        elapsed = length > 0 ? std::fmod(elapsed, length) : 0;
        return true;
    }
};

}  // namespace

void CombatControllerBase::CombatStart() {
    const auto whole = [](std::string_view key) {
        return SaturatingCast(shorthands::Define(key).opt_01_float);
    };
    // The table has thousandths of a second: 500 becomes 0.5.
    const auto seconds = [&](std::string_view key) { return static_cast<float>(whole(key)) * 0.001f; };
    _aggroReduceRateHited = whole("qn_aggro_reduce_rate_hited");
    StartRoutine(AggroRoutine(whole("qn_aggro_reduce_rate"), seconds("qn_aggro_reduce_time"),
                              seconds("qn_aggro_update_time")));
}

Routine CombatControllerBase::AggroRoutine(int reduceRate, float reduceInterval, float updateInterval) {
    AggroInterval reduce{reduceInterval};
    AggroInterval update{updateInterval};
    co_await EndOfFrame();
    while (true) {
        co_await NextFrame();
        // When both are due in one frame, the reduction goes first, so the update already sees its
        // effect.
        if (reduce.Advance()) OnAggroReduceEvent.Raise(reduceRate);
        if (update.Advance()) OnAggroUpdateEvent.Raise();
    }
}

// A countdown that is running is left as it is; RefreshRemainCombatTime prolongs it.
void CombatControllerBase::WaitNoneCombat() {
    if (_combat.routine.Running()) return;
    RefreshRemainCombatTime();
    _combat.routine.Restart(*this, CombatCountdown());
}

void CombatControllerBase::RefreshRemainCombatTime() { _combat.remaining = SecondsInCombat; }

void CombatControllerBase::RefreshRemainNoneCombatTime() { _combat.remaining = 30; }

Routine CombatControllerBase::CombatCountdown() {
    SetCombatState(true);
    // A refresh during a wait loses the rest of that second. Started at 0 s and refreshed to 3 at
    // 0.5 s, the count is 2 at 1 s and 0 at 3 s, so combat ends 2.5 s after the refresh.
    for (; _combat.remaining >= 1; --_combat.remaining) co_await Seconds(1);
    SetCombatState(false);
}

void CombatControllerBase::ForceNoneCombat() {
    _combat.routine.Stop();
    SetCombatState(false);
    _combat.remaining = 0;
}

void CombatControllerBase::SetCombatState(bool isCombat) {
    if (InputManager* input = InputManager::Instance()) input->SetIsCombat(isCombat);
    // Set before the event, so listeners who ask the controller get the new state.
    _isCombat = isCombat;
    OnCombatStateChangeEvent.Raise(isCombat);
}

// Further hits on the boss who is shown don't keep his box open any longer.
void CombatControllerBase::WaitDisplayBossBox(AIModule& boss) {
    auto* display = CombatPlayerDisplay();
    // Only the same boss, shown and still timed, is skipped. Another boss replaces him and gets
    // the full time.
    if (!display || IsBossBoxTimed(&boss)) return;
    if (_bossBox.Running()) HideBossBox();
    display->SetBossBox(boss);
    _bossBox.Restart(*this, BossBoxCountdown());
}

bool CombatControllerBase::IsBossBoxTimed(const AIModule* boss) const {
    const auto* display = CombatPlayerDisplay();
    return display && _bossBox.Running() && display->CurrentBossAIModule() == boss;
}

Routine CombatControllerBase::BossBoxCountdown() {
    co_await Seconds(SecondsOfBossBox);
    HideBossBox();
}

void CombatControllerBase::CloseBossBox(AIModule& boss) { StartRoutine(CloseBossBoxLater(&boss)); }

Routine CombatControllerBase::CloseBossBoxLater(Ref<AIModule> boss) {
    co_await Seconds(2);
    const auto* display = CombatPlayerDisplay();
    // Two seconds later the box may belong to another boss, who keeps it.
    if (display && display->CurrentBossAIModule() == boss) HideBossBox();
}

void CombatControllerBase::HideBossBox() {
    if (auto* display = CombatPlayerDisplay()) display->CloseBossBox();
    // Without this, the old countdown would close the box of a boss shown later.
    _bossBox.Stop();
}
