/*
 * Registers the unit components, AIModule before the classes that derive from it. The search for
 * units in UnitHelpers.cpp needs AIModule's entry.
 */
#include "combat/CombatComponents.h"

#include "combat/units/AIUnit.h"
#include "combat/units/DetectArea.h"
#include "combat/units/GhostUnitToUnit.h"
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"

void RegisterUnitComponents() {
    REGISTER_COMPONENT(GhostUnitToUnit, Component);
    REGISTER_COMPONENT(AIModule, Component);
    REGISTER_COMPONENT(AISkillUser, AIModule);
    REGISTER_COMPONENT(AIUnit, AISkillUser);
    REGISTER_COMPONENT(DetectArea, Component);
}
