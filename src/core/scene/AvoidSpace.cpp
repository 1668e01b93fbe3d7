/*
 * Fades the space's renderers in and out in the battle's unit time. Showing the object restarts
 * the fade from nothing, each frame moves it by a signed direction, and a finished fade-out
 * deactivates the object. Without a battle it runs at normal speed.
 */
#include "core/scene/AvoidSpace.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"

void AvoidSpace::OnEnabled() {
    _fading = 1;
    _alpha = 0;
    _localTime = 0;
}

void AvoidSpace::OnFrame() {
    constexpr float fadesPerSecond = 5;
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const float unitTimeScale = battle ? battle->ConvertUnitTimeScale() : 1;
    const float step = Clock::DeltaTime() * unitTimeScale;

    _localTime += step;
    _alpha += _fading * fadesPerSecond * step;
    // Only a fade-in comes to rest here; a Stop already asked for keeps its -1.
    if (_alpha >= 1) _fading = std::min(_fading, 0.0f);
    // Tested before the clamp, after which the value could no longer be below 0.
    if (_alpha < 0) SetActive(false);
    _alpha = Clamp01(_alpha);

    for (const Ref<ParticleEffect>& effect : _particleSystems)
        if (effect) effect->speed = unitTimeScale;
    MaterialValues values;
    values.SetFloat("_Alpha", _alpha);
    values.SetFloat("_TimeScale", _localTime);
    for (const Ref<Renderer>& space : _spaces)
        if (space) space->SetOverrides(values);
}
