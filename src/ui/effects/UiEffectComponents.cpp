/*
 * Registers the click spark, its canvas and two further effect components, each with Component as
 * its base, in a single call.
 */
#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "ui/effects/AnimationRandomPlay.h"
#include "ui/effects/RandomCloud.h"
#include "ui/effects/UIClickEffectCanvas.h"

void RegisterUiEffectComponents() {
    REGISTER_COMPONENT(AnimationRandomPlay, Component);
    REGISTER_COMPONENT(RandomCloud, Component);
    REGISTER_COMPONENT(UIClickEffect, Component);
    REGISTER_COMPONENT(UIClickEffectCanvas, Component);
}
