/*
 * Registers the input components, each with a base class, and ControllerData as an asset. A base
 * given here has to be one that the class really has.
 */
#include "core/CoreComponents.h"

#include "core/input/ControllerData.h"
#include "core/input/CursorController.h"
#include "core/input/InputManager.h"
#include "core/input/Joystick.h"
#include "core/input/UICursor.h"
#include "engine/object/Registration.h"

void RegisterInputComponents() {
    REGISTER_COMPONENT(InputManager, SingletonBase);
    REGISTER_COMPONENT(CursorController, InputModule);
    REGISTER_COMPONENT(CursorInputModule, PointerSource);
    REGISTER_COMPONENT(Joystick, Component);
    REGISTER_COMPONENT(UICursor, Component);
    REGISTER_ASSET(ControllerData);
}
