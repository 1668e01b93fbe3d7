/*
 * Registers the components of the hero's screen with the engine: the page itself, its info panels,
 * the small widgets and the props that hang at the camera. It is one of the lists that
 * RegisterScreenComponents calls. The second name in an entry is the base class given to the
 * engine, so it has to be changed along with the class it belongs to.
 */
#include "screens/ScreenComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "screens/character/CameraProp.h"
#include "screens/character/HeroWidgets.h"
#include "screens/character/UICharacter.h"
#include "screens/character/UICharacterInfo.h"
#include "screens/character/UICharacterWidgets.h"
#include "screens/character/UnownedHero.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "screens/team/UICharacterList.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/panels/StatText.h"
#include "ui/panels/UIStatInfo.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"
#include "ui/widgets/UIToggleButtonBase.h"

void RegisterCharacterScreenComponents() {
    REGISTER_COMPONENT(UICharacterMenuTab, Component);
    REGISTER_COMPONENT(UICharacterModelTouchBox, Component);
    REGISTER_COMPONENT(UICharacterName, Component);
    REGISTER_COMPONENT(UICharacterExp, Component);
    REGISTER_COMPONENT(UICharacterMenu, Component);
    REGISTER_COMPONENT(UICharacterLevel, Component);
    REGISTER_COMPONENT(UICharacterLevelUpStatText, Component);
    REGISTER_COMPONENT(UICharacterMainOptionUI, Component);
    REGISTER_COMPONENT(UIMyeongbuIllust, Component);
    REGISTER_COMPONENT(CameraProp, Component);
    REGISTER_COMPONENT(UnownedHero, Component);
    REGISTER_COMPONENT(UICharacterBase, Component);
    REGISTER_COMPONENT(UICharacterStatusInfo, Component);
    // Its base is not Component but UICharacterBase, which has its own entry above.
    REGISTER_COMPONENT(UICharacterInfo, UICharacterBase);
    REGISTER_COMPONENT(UICharacter, UIBase);
}
