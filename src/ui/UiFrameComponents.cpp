/*
 * Registers the classes of the UI frame with the engine, bases before the classes derived from
 * them, and then calls the lists of the sub-folders.
 */
#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/WidgetMaker.h"
#include "ui/SceneManager.h"
#include "ui/UIBase.h"
#include "ui/UIManager.h"
#include "ui/UIPopup.h"
#include "ui/UIPopupAlert.h"
#include "ui/dialogs/MaintenanceController.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/screens/AlertInfo.h"
#include "ui/screens/DimController.h"
#include "ui/screens/FadeController.h"
#include "ui/speech/SpeechController.h"
#include "ui/toasts/ToastMessageManager.h"
#include "ui/widgets/UILog.h"

void RegisterUiFrameComponents() {
    REGISTER_COMPONENT(SceneManager, SingletonBase);
    REGISTER_COMPONENT(UIManager, SingletonBase);
    REGISTER_COMPONENT(UIBase, Component);
    // Names UIBase to the widget maker as a screen class, besides registering it as a component.
    WidgetMaker::AddScreenClass(typeid(UIBase));
    REGISTER_COMPONENT(UIPopup, UIBase);
    REGISTER_COMPONENT(UIPopupAlert, UIPopup);

    // A list registers nothing until it is called, so a new one needs its call here.
    RegisterWidgetComponents();
    RegisterLayoutComponents();
    RegisterListComponents();
    RegisterCommonScreenComponents();
    RegisterDialogComponents();
    RegisterSpeechComponents();
    RegisterToastComponents();
    RegisterCellComponents();
    RegisterPanelComponents();
    RegisterUiEffectComponents();
    RegisterOptionComponents();
}
