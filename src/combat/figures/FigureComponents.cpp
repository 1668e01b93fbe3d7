/*
 * Registers the figure part asset and the components for figures, palettes, scenery, strike marks
 * and unit animation, each component under its base type.
 */
#include "combat/CombatComponents.h"

#include "combat/figures/Figure.h"
#include "combat/figures/Scenery.h"
#include "combat/figures/StrikeMarks.h"
#include "combat/figures/UnitAnimator.h"
#include "engine/object/Registration.h"

void RegisterFigureComponents() {
    REGISTER_ASSET(FigurePart);
    REGISTER_COMPONENT(Figure, Renderer);
    REGISTER_COMPONENT(Palette, Component);
    REGISTER_COMPONENT(Scenery, Renderer);
    REGISTER_COMPONENT(StrikeMarks, Renderer);
    REGISTER_COMPONENT(UnitAnimator, Animator);
}
