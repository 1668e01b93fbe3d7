#include "app/Registration.h"

#include "engine/render/RenderComponents.h"

void RegisterGame() { RegisterRenderComponents(); }
