/*
 * Registers seven component types of the options screens in one call, UISetting with UIBase beside
 * it and the other six with Component.
 */
#include "ui/UiFrameComponents.h"

#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "screens/social/profile/UIEmailLink.h"
#include "screens/social/profile/UIInputCouponPopup.h"
#include "ui/dialogs/UISettingAccountLeavePopup.h"
#include "ui/lists/UITab.h"
#include "ui/options/SeparateLocalization.h"
#include "ui/options/UISetting.h"
#include "ui/options/UISettingParts.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIDropDownButton.h"

// Each line names one type, so another component of this group needs a line of its own here and
// its header above.
void RegisterOptionComponents() {
    REGISTER_COMPONENT(SeparateLocalizationController, Component);
    REGISTER_COMPONENT(SeparateLocalizationObject, Component);
    REGISTER_COMPONENT(UISettingButtons, Component);
    REGISTER_COMPONENT(UISettingAudioList, Component);
    REGISTER_COMPONENT(UILinkage, Component);
    REGISTER_COMPONENT(ToggleItemCell, Component);
    REGISTER_COMPONENT(UISetting, UIBase);
}
