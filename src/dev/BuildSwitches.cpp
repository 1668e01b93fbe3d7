/*
 * Shows or hides an object once at its start; without the manager holding the setting, it is
 * hidden.
 */
#include "dev/BuildSwitches.h"

#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"

void ActiveCheat::OnStarted() {
    const GameInfoManager* player = GameInfoManager::Instance();
    SetActive(player && player->UseCheat);
}

void CheckServerType::OnStarted() {
    const RestApiManager* session = RestApiManager::Instance();
    SetActive(session && session->serverType == _type);
}
