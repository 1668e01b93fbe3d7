/*
 * Registers the components of the shaft game together with the base class of each. The special
 * blocks name ShaftBlock as their base, the others Component.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/render/Renderer.h"
#include "minigames/MinigameComponents.h"
#include "minigames/shaft/MinigameShaft.h"
#include "minigames/shaft/ShaftBlockManager.h"
#include "minigames/shaft/ShaftCharacterControl.h"
#include "minigames/shaft/ShaftGameManager.h"
#include "minigames/shaft/ShaftItem.h"
#include "minigames/shaft/UIMinigameShaft.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void RegisterShaftComponents() {
    REGISTER_COMPONENT(MinigameShaft, Component);
    REGISTER_COMPONENT(ShaftBlock, Component);
    REGISTER_COMPONENT(ShaftBlockFlip, ShaftBlock);
    REGISTER_COMPONENT(ShaftBlockJump, ShaftBlock);
    // Derives from ShaftObject in C++ but names Component here, as ShaftCharacterControl does,
    // since ShaftObject has no entry of its own in this list.
    REGISTER_COMPONENT(ShaftBlockManager, Component);
    REGISTER_COMPONENT(ShaftBlockRunning, ShaftBlock);
    REGISTER_COMPONENT(ShaftBlockSiren, ShaftBlock);
    REGISTER_COMPONENT(ShaftCharacterControl, Component);
    REGISTER_COMPONENT(ShaftGameManager, Component);
    REGISTER_COMPONENT(ShaftItem, Component);
    REGISTER_COMPONENT(UIMinigameShaft, Component);
}
