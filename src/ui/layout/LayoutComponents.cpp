/*
 * Registers the layout components in one function, pairing each class with the engine class it
 * builds on.
 */
#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Text.h"
#include "ui/layout/ButtonAlphaHitSetter.h"
#include "ui/layout/CameraScreenFovChanger.h"
#include "ui/layout/CanvasFit.h"
#include "ui/layout/SafeArea.h"
#include "ui/layout/TMPContentSizeMatch.h"
#include "ui/layout/TextMatch.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/layout/UISizeLimiter.h"

void RegisterLayoutComponents() {
    REGISTER_COMPONENT(UILayoutGroup, Component);
    REGISTER_COMPONENT(UISizeLimiter, Component);
    REGISTER_COMPONENT(CameraScreenFovChanger, Component);
    REGISTER_COMPONENT(ButtonAlphaHitSetter, Component);
    // Also derives from TextMatch, which is a plain interface and no component, so only Component
    // is named.
    REGISTER_COMPONENT(ContextBox, Component);
    // Names ContentSizeFitter as its base because it extends that fitter, unlike the others here.
    REGISTER_COMPONENT(ContentSizeFitterExtentionTextMatch, ContentSizeFitter);
    REGISTER_COMPONENT(TMPContentSizeMatch, Component);
    REGISTER_COMPONENT(CanvasFit, Component);
    REGISTER_COMPONENT(SafeArea, Component);
}
