#include "combat/CombatComponents.h"

#include "combat/visuals/EventControllerNavigationArrow.h"
#include "combat/visuals/UISpeech.h"
#include "engine/object/Registration.h"

void RegisterVisualComponents() {
    REGISTER_COMPONENT(EventControllerNavigationArrow, Component);
    REGISTER_COMPONENT(UISpeech, Component);
    REGISTER_COMPONENT(UISpeechBox, Component);
}
