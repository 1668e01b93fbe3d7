/*
 * Registers the component types of the help screens, each with its base class. The includes also
 * bring in the full types of widgets that the screens' headers only declare.
 */
#include "scenes/SceneComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "scenes/lobby/help/UIHelper.h"
#include "scenes/lobby/help/UIHelperCollection.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UIPaging.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterHelpComponents() {
    REGISTER_COMPONENT(HelperLayout, Component);
    REGISTER_COMPONENT(HelperLayoutController, Component);
    REGISTER_COMPONENT(UIHelper, UIBase);
    REGISTER_COMPONENT(HelperCollectionCell, ScrollCell);
    REGISTER_COMPONENT(UIHelperCollection, UIBase);
}
