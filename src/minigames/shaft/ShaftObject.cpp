/*
 * Stores the manager before the derived Initialize runs, so that overrides can already use
 * Setting.
 */
#include "minigames/shaft/ShaftObject.h"

#include "minigames/shaft/ShaftGameManager.h"

void ShaftObject::Initialize(ShaftGameManager& manager) {
    _manager = &manager;
    Initialize();
}

ShaftGameSetting& ShaftObject::Setting() const { return _manager->GameSetting(); }
