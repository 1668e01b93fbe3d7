#include "combat/battle/CombatControllerBase.h"

#include "combat/units/AIModule.h"
#include "core/GameManager.h"

void CombatControllerBase::OnCreated() {
    if (GameManager* game = GameManager::Instance()) game->SetCombatController(this);
}
void CombatControllerBase::OnStarted() {}
void CombatControllerBase::OnFrame() {}
void CombatControllerBase::OnLateFrame() {}
void CombatControllerBase::OnDisabled() {}
void CombatControllerBase::Clear() {}
void CombatControllerBase::SetUseController(ControllType holder) { _input.holder = holder; }
void CombatControllerBase::Pause(bool paused) { _time.isPause = paused; }
