#include "ui/WidgetComponents.h"

#include "engine/object/Registration.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterWidgetComponents() {
    REGISTER_COMPONENT(ExTMPUI, Text);
    REGISTER_COMPONENT(RecycleScroll, Component);
}
