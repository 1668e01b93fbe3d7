/*
 * Enters its object with the game under an id, taking the object's name when that is empty.
 */
#include "combat/battle/hud/LinkObject.h"

#include "core/GameManager.h"

void LinkObject::SetLinkId(std::string id) {
    _linkId = std::move(id);
    UpdateLinkObj();
}

void LinkObject::UpdateLinkObj() {
    if (_linkId.empty()) _linkId = Name();
    if (GameManager* game = GameManager::Instance()) game->UpdateLinkObj(_linkId, &GetObject());
}
