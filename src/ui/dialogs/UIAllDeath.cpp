/*
 * Lifts its parent canvas over everything and switches the battle's interface off while it is
 * shown; Close undoes both.
 */
#include "ui/dialogs/UIAllDeath.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"

void UIAllDeath::Show(const UIOptions&) {
    // Empty unless shown, so a second Show does not save Overlay as the mode to go back to.
    if (!_perentCanvas) {
        _perentCanvas = GetInParent<Canvas>();
        if (_perentCanvas) {
            _canvasMode = _perentCanvas->Mode();
            _perentCanvas->SetMode(CanvasMode::Overlay);
        }
    }
    ShowBattleCanvas(false);
}

void UIAllDeath::Close(bool needCached) {
    if (_perentCanvas) _perentCanvas->SetMode(_canvasMode);
    _perentCanvas = nullptr;
    ShowBattleCanvas(true);
    UIBase::Close(needCached);
}

void UIAllDeath::ShowBattleCanvas(bool shown) {
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) battle->CombatControllerUISwitch(shown);
}
