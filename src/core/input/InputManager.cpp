#include "core/input/InputManager.h"

#include "engine/base/Log.h"

void InputManager::SetEnableInput(bool) { NOT_BUILT(); }
