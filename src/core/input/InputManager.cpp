#include "core/input/InputManager.h"

#include "engine/base/Log.h"

void InputManager::SetEnableInput(bool) { NOT_BUILT(); }
void InputManager::InitEnableCount() { NOT_BUILT(); }
void InputManager::SetIsCombat(bool) { NOT_BUILT(); }
