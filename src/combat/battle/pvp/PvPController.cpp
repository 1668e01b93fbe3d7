/*
 * Registers the arena's positions with the game manager on creation, and withdraws them on
 * destruction.
 */
#include "combat/battle/pvp/PvPController.h"

#include "core/GameManager.h"

void PvPController::OnCreated() {
    if (GameManager* game = GameManager::Instance()) game->SetPvPController(this);
}

void PvPController::OnDestroyed() {
    if (GameManager* game = GameManager::Instance()) game->SetPvPController(nullptr);
}
