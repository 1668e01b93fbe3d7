/*
 * Shows and hides five effect objects by comparing one running time with their delays in each
 * frame. Starting again restarts the time at zero, and the first pass hides whatever isn't due
 * yet.
 */
#include "combat/heroes/shion/ShionSpecialEffectController.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/shion/ShionUnit.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"

void ShionSpecialEffectController::EffectStart(ShionUnit& unit) {
    _effectStartCo.Restart(*this, Sequence(&unit));
}

Routine ShionSpecialEffectController::Sequence(Ref<ShionUnit> unit) {
    const float blackEnd = _blackDelay + 0.08f;
    // The delay of the wires may be left out, as they are hidden from the cut on. The defaults
    // give 1.78 seconds.
    const float end = std::max({_slashDelay, _energyDelay, blackEnd, _wireEndDelay});
    for (float time = 0;;) {
        const bool isCut = time >= _wireEndDelay;
        HeroEffects::Show(_slashObj, time >= _slashDelay);
        HeroEffects::Show(_wireObj, time >= _wireDelay && !isCut);
        HeroEffects::Show(_energyObj, time >= _energyDelay);
        HeroEffects::Show(_blackObj, time >= _blackDelay && time <= blackEnd);
        HeroEffects::Show(_wireEndObj, isCut);
        if (isCut && unit) unit->HideSpecialThreadParticle();
        // Tested after the switching, so that the last pass still hides the black flash.
        if (time > end) co_return;
        co_await NextFrame();
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        time += Clock::DeltaTime() * (battle ? battle->ConvertUnitTimeScale() : 1);
    }
}
