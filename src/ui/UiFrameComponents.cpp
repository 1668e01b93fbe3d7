#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

void RegisterUiFrameComponents() {
    REGISTER_COMPONENT(SceneManager, SingletonBase);
    REGISTER_COMPONENT(UIManager, SingletonBase);
}
