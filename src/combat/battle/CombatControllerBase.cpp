#include "combat/battle/CombatControllerBase.h"

#include "core/GameManager.h"
#include "engine/base/Log.h"

void CombatControllerBase::OnCreated() {
    if (GameManager* game = GameManager::Instance()) game->SetCombatController(this);
}

GenPrefab* CombatControllerBase::GetGenPrefab(const std::string&) const {
    NOT_BUILT();
    return nullptr;
}

void CombatControllerBase::UseController(bool /*locked*/) { NOT_BUILT(); }
void CombatControllerBase::CombatControllerUISwitch(bool /*shown*/) { NOT_BUILT(); }
void CombatControllerBase::SetController(ControllerType /*type*/) { NOT_BUILT(); }
void CombatControllerBase::Pause(bool paused) { isPause = paused; }
void CombatControllerBase::ApplyShadows() { NOT_BUILT(); }
void CombatControllerBase::Clear() { NOT_BUILT(); }
void CombatControllerBase::HandOver(bool /*isPrologue*/) { NOT_BUILT(); }
void CombatControllerBase::SetCombatCanvasGroupAlpha(float /*alpha*/, bool /*isNextFrame*/) { NOT_BUILT(); }

void CombatControllerPvP::StartPvp() { NOT_BUILT(); }
