#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/CombatCanvas.h"
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Colour.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

namespace {

constexpr const char* PauseHold = "IngamePause";

// Gravity grows with the square of a unit's time, and slowed units need a little more to fall as usual.
void GiveTimeScale(const CombatControllerBase::Units& units, float scale, float realSpeed) {
    const float correction = Lerp(1.065f, 1, realSpeed) * (scale * scale);
    for (AIModule* unit : units) {
        unit->SetUnitTimeScale(scale);
        unit->PhysicalAccelerationCorrection = correction;
    }
}

void ColourTimer(const CombatCanvas* canvas, Colour colour) {
    if (!canvas) return;
    for (ExTMPUI* label : canvas->LeftTimes) {
        label->colour = colour;
        label->SetActive(true);
    }
}

}  // namespace

// Physics steps shrink with the time, so that slow motion is as smooth as full speed. They don't grow with
// it: in longer ones, shots would pass through those whom they should strike.
void CombatControllerBase::SetEngineTime(float scale) {
    Clock::SetTimeScale(scale);
    if (const GameManager* game = GameManager::Instance())
        Clock::SetPhysicsStep(game->FixedDeltaTime() * std::min(scale, 1.0f));
}

void CombatControllerBase::TimeScaleManual(float scale, float heroes, float monsters) {
    // While time is held all three wait, or an aim that ends in a pause would leave the units slow.
    _time.scale = scale;
    _time.heroes = heroes;
    _time.monsters = monsters;
    if (IsTimeHeld()) return;
    SetEngineTime(scale);
    _time.toReal = 1 / scale;
    SetPlayerUnitTimeScale(heroes);
    SetMonsterTimeScale(monsters);
}

void CombatControllerBase::SetPlayerUnitTimeScale(float speed) {
    _time.heroes = speed;
    if (IsTimeHeld()) return;
    _time.toHeroes = speed / _time.scale;
    GiveTimeScale(PlayerArray(), _time.toHeroes, speed);
    OnUnitTimeScaleChange.Raise(_time.toHeroes);
}

void CombatControllerBase::SetMonsterTimeScale(float speed) {
    _time.monsters = speed;
    if (IsTimeHeld()) return;
    _time.toMonsters = speed / _time.scale;
    GiveTimeScale(Monsters(), _time.toMonsters, speed);
}

void CombatControllerBase::TimeStopStart(const std::string& key) {
    _time.holds.Add(key);
    Clock::SetTimeScale(0);
}

void CombatControllerBase::TimeStopEnd(const std::string& key) {
    _time.holds.Remove(key);
    SetTimeScale(_time.scale);
}

void CombatControllerBase::Pause(bool paused) {
    _time.isPause = paused;
    if (paused) {
        TimeStopStart(PauseHold);
        AudioManager::Instance()->PauseAllAudio();
    } else {
        TimeStopEnd(PauseHold);
        AudioManager::Instance()->UnPauseAllAudio();
    }
}

Routine CombatControllerBase::LeftTimerRoutine(float totalSeconds, std::function<void()> endCallback) {
    constexpr float WarningSeconds = 5;
    ShowLeftTime();
    bool isRed = false;
    for (float elapsed = 0; elapsed < totalSeconds;) {
        if (totalSeconds - elapsed <= WarningSeconds && !std::exchange(isRed, true))
            ColourTimer(_combatCanvas, *Colour::Parse("#E54D3B"));
        elapsed += Clock::DeltaTime();
        if (elapsed > totalSeconds) break;
        const int left = RoundToInt((totalSeconds - elapsed) * 1000);
        UpdateTimerText(left / 60000 % 60, left / 1000 % 60, left % 1000 / 10);
        co_await NextFrame();
    }
    UpdateTimerText(0, 0, 0);
    Call(endCallback);
}

void CombatControllerBase::ShowLeftTime() { ColourTimer(_combatCanvas, Colour()); }

void CombatControllerBase::UpdateTimerText(int minutes, int seconds, int hundredths) {
    if (!_combatCanvas) return;
    const int values[] = {minutes, seconds, hundredths};
    const auto& labels = _combatCanvas->LeftTimes;
    for (std::size_t i = 0; i < std::min(labels.size(), std::size(values)); ++i)
        labels[i]->SetText(ToText(std::max(values[i], 0), "D2"));
}
