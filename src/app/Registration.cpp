#include "app/Registration.h"

#include "engine/animation/AnimationComponents.h"
#include "engine/render/RenderComponents.h"

void RegisterGame() {
    RegisterRenderComponents();
    RegisterAnimationComponents();
}
