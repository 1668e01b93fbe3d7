/*
 * Ties one button to the current battle. Events from the battle size the mask and switch between
 * the lit and the dim look, and a press goes back to the battle if it accepts control. Init needs
 * a running battle, for it uses it unchecked.
 */
#include "combat/battle/hud/TheWorldButton.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/KeyHint.h"
#include "core/GameManager.h"
#include "engine/ui/RectTransform.h"

void TheWorldButton::Init() {
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    battle.OnChangeTheWorldPoint.Add(this, &TheWorldButton::UpdateGage);
    battle.OnCanTheWorldPoint.Add(this, &TheWorldButton::CanTheWorld);
    battle.OnTheWorldActive.Add(this, &TheWorldButton::TheWorldActive);
    UpdateGage(battle.TheWorldRatio());
    TheWorldActive(false);
    ShowKey();
}

void TheWorldButton::ShowKey() { _keyHint->Show(GameManager::CurrentBattle()->GetTheWorldKeycode()); }

void TheWorldButton::ActiveTheWorld() {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (battle && battle->CanUseController()) battle->TheWorldEvent();
}

// The gauge's height sets both sides: at a height of 200, a share of 0.25 gives a mask of 200 by
// 50.
void TheWorldButton::UpdateGage(float share) { _mask->SetSize(_gage->Height() * glm::vec2(1, share)); }

void TheWorldButton::CanTheWorld(bool isReady) {
    // A running time stop keeps the button lit, whatever is reported about readiness.
    if (!_isActive) Light(isReady);
}

void TheWorldButton::TheWorldActive(bool isActive) {
    _isActive = isActive;
    Light(isActive);
}

void TheWorldButton::Light(bool isLit) {
    _gage->SetActive(isLit);
    _dim->SetActive(!isLit);
}
