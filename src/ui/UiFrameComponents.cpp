#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopup.h"

void RegisterUiFrameComponents() {
    REGISTER_COMPONENT(SceneManager, SingletonBase);
    REGISTER_COMPONENT(UIManager, SingletonBase);

    REGISTER_COMPONENT(UIBase, Component);
    REGISTER_COMPONENT(UIPopup, UIBase);
}
