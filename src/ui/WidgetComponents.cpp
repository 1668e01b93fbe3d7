/*
 * Registers nine widget classes with the engine: five that extend its text, image, button, input
 * field and dropdown, and four that stand directly on Component.
 */
#include "ui/WidgetComponents.h"

#include "engine/object/Registration.h"
#include "ui/lists/UITMPAddScroll.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExDropdown.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExInputField.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/MeshTMPLocalize.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

// The second name is the base, so it must change when a class gets another parent.
void RegisterWidgetComponents() {
    REGISTER_COMPONENT(ExTMPUI, Text);
    REGISTER_COMPONENT(ExImage, Image);
    REGISTER_COMPONENT(ExButton, Button);
    REGISTER_COMPONENT(ExInputField, InputField);
    REGISTER_COMPONENT(ExDropdown, Dropdown);
    REGISTER_COMPONENT(MeshTMPLocalize, Component);
    REGISTER_COMPONENT(UITMPAddScroll, Component);
    REGISTER_COMPONENT(UIContentLcok, Component);
    REGISTER_COMPONENT(UIRedDot, Component);
}
