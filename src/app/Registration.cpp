#include "app/Registration.h"

#include "combat/CombatComponents.h"
#include "core/CoreComponents.h"
#include "core/dev/DevComponents.h"
#include "engine/animation/AnimationComponents.h"
#include "engine/audio/AudioComponents.h"
#include "engine/physics/PhysicsComponents.h"
#include "engine/render/RenderComponents.h"
#include "engine/ui/UiComponents.h"
#include "net/NetComponents.h"
#include "scenes/SceneComponents.h"
#include "state/StateComponents.h"
#include "story/StoryComponents.h"
#include "tables/TableComponents.h"
#include "ui/ListComponents.h"
#include "ui/UiFrameComponents.h"
#include "ui/WidgetComponents.h"

void RegisterGame() {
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
    RegisterWidgetComponents();
    RegisterListComponents();
    RegisterDevComponents();
    RegisterCombatComponents();
    RegisterSceneComponents();
    RegisterStoryComponents();
}
