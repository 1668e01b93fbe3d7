/*
 * Registers the component classes of the crafting screens, each with its direct base, and within
 * this list a base comes before the classes built on it.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "scenes/lobby/hero/TalkBox.h"
#include "screens/ScreenComponents.h"
#include "screens/crafting/UICraft.h"
#include "screens/crafting/UICraftBg.h"
#include "screens/crafting/UICraftCook.h"
#include "screens/crafting/UIUseCookFilter.h"
#include "screens/crafting/UIUseCookPopup.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

void RegisterCraftingScreenComponents() {
    REGISTER_COMPONENT(UICraftBase, UIBase);
    REGISTER_COMPONENT(UICraft, UICraftBase);
    REGISTER_COMPONENT(UICraftCook, UICraftBase);
    REGISTER_COMPONENT(UICookFilterButton, UIFilterButtonBase);
    REGISTER_COMPONENT(UIUseCookFilter, Component);
    REGISTER_COMPONENT(UIUseCookItemCell, ScrollCell);
    REGISTER_COMPONENT(UIUseCookPopup, UIPopup);
    // The three rooms below add no fields to CraftRoom. They are separate types so that the screen
    // manager can show and close each one by its type.
    REGISTER_COMPONENT(CraftRoom, UIBase);
    REGISTER_COMPONENT(UICraftBg, CraftRoom);
    REGISTER_COMPONENT(UICraftCookBg, CraftRoom);
    REGISTER_COMPONENT(UICraftRoraRoomBg, CraftRoom);
}
