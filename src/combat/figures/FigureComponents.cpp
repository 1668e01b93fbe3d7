#include "combat/CombatComponents.h"

#include "combat/figures/Figure.h"
#include "engine/object/Registration.h"

void RegisterFigureComponents() {
    REGISTER_ASSET(FigurePart);
    REGISTER_COMPONENT(Figure, Renderer);
}
