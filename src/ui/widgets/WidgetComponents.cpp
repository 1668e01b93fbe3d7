/*
 * Registers `ExTMPUI` with the engine as a component based on `Text`.
 */
#include "ui/widgets/WidgetComponents.h"

#include "engine/object/Registration.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterWidgetComponents() { REGISTER_COMPONENT(ExTMPUI, Text); }
