/*
 * Gathers the registration lists of the engine's parts and the game's folders into one call.
 * `Play` in main.cpp makes that call before it opens the content, so the classes are known by the
 * time the theme and the first scene load.
 */
#include "app/Registration.h"

#include "combat/CombatComponents.h"
#include "core/CoreComponents.h"
#include "dev/DevComponents.h"
#include "engine/animation/AnimationComponents.h"
#include "engine/audio/AudioComponents.h"
#include "engine/physics/PhysicsComponents.h"
#include "engine/render/RenderComponents.h"
#include "engine/ui/UiComponents.h"
#include "messenger/MessengerComponents.h"
#include "minigames/MinigameComponents.h"
#include "net/NetComponents.h"
#include "scenes/SceneComponents.h"
#include "screens/ScreenComponents.h"
#include "state/StateComponents.h"
#include "story/StoryComponents.h"
#include "tables/TableComponents.h"
#include "ui/UiFrameComponents.h"

void RegisterGame() {
    // The engine's own parts come first, the game's folders after them.
    RegisterRenderComponents();
    RegisterPhysicsComponents();
    RegisterAnimationComponents();
    RegisterAudioComponents();
    RegisterUiComponents();

    RegisterCoreComponents();
    RegisterTableComponents();
    RegisterStateComponents();
    RegisterNetComponents();
    RegisterUiFrameComponents();
    RegisterDevComponents();
    // The sub-folders of combat hang on this one call, so they aren't named here.
    RegisterCombatComponents();
    RegisterMessengerComponents();
    RegisterMinigameComponents();
    RegisterScreenComponents();
    RegisterSceneComponents();
    RegisterStoryComponents();
}
