/*
 * Registers the dialogs' component types in a single function, each together with the type it
 * builds on. Plain dialogs name Component, most screens name UIBase, and a few build on
 * CloseDialog or UIPopup. The function keeps no state and opens nothing. The includes also bring
 * in types such as InputField, Toggle and UITextMover, which the dialogs' own headers only
 * forward-declare.
 */
#include "ui/UiFrameComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "ui/dialogs/CloseDialog.h"
#include "ui/dialogs/MaintenanceController.h"
#include "ui/dialogs/PlaceholderScreens.h"
#include "ui/dialogs/TestPopups.h"
#include "ui/dialogs/UIAllDeath.h"
#include "ui/dialogs/UICacheClear.h"
#include "ui/dialogs/UIControllerSetting.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/dialogs/UIProvision.h"
#include "ui/dialogs/UIServerSelector.h"
#include "ui/dialogs/UISettingAccountLeavePopup.h"
#include "ui/dialogs/UIStoreBg.h"
#include "ui/dialogs/UITouchtoStart.h"
#include "ui/screens/AlertInfo.h"
#include "ui/toasts/UIToastMessage.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/UITextMover.h"

// The second argument repeats the base from the class declaration, as with UITestPopup and
// UIPopup, so a change of base there needs the same change here.
void RegisterDialogComponents() {
    // Stands before the two types that name it as their base.
    REGISTER_COMPONENT(CloseDialog, Component);
    REGISTER_COMPONENT(UIGameClose, CloseDialog);
    REGISTER_COMPONENT(UIStageClose, CloseDialog);
    REGISTER_COMPONENT(MaintenanceController, Component);
    REGISTER_COMPONENT(UIProvision, Component);
    REGISTER_COMPONENT(UIServerSelector, Component);
    REGISTER_COMPONENT(UISettingAccountLeavePopup, Component);
    REGISTER_COMPONENT(UIAllDeath, UIBase);
    REGISTER_COMPONENT(UIControllerSetting, UIBase);
    REGISTER_COMPONENT(UIPopupGameClose, UIBase);
    REGISTER_COMPONENT(UIStoreBg, UIBase);
    REGISTER_COMPONENT(UISynergyInfoPopup, UIBase);
    REGISTER_COMPONENT(UITestPopup, UIPopup);
    REGISTER_COMPONENT(UITMPTestPopup, UIBase);
    REGISTER_COMPONENT(UITouchtoStart, UIBase);
    REGISTER_COMPONENT(UIProfile, UIBase);
    REGISTER_COMPONENT(UITypeInfoPopup, UIBase);
    REGISTER_COMPONENT(UIClassInfoPopup, UIBase);
    REGISTER_COMPONENT(UICacheClear, Component);
}
