/*
 * Registers the components of scene parts, each with its direct base class.
 */
#include "core/CoreComponents.h"

#include "core/scene/AvoidSpace.h"
#include "core/scene/EventDetector.h"
#include "core/scene/Followers.h"
#include "core/scene/SceneParts.h"
#include "engine/object/Registration.h"

void RegisterScenePartComponents() {
    REGISTER_COMPONENT(AvoidSpace, Component);
    REGISTER_COMPONENT(EventDetector, Component);
    // Its base is EventDetector and not Component, and that base is registered just before it;
    // UnitScaler and UnitScalerAnimationSink below follow the same order. A new component needs
    // its own line here.
    REGISTER_COMPONENT(DistanceEventDetector, EventDetector);
    REGISTER_COMPONENT(EventSystemSwitcher, Component);
    REGISTER_COMPONENT(MapSceneManager, Component);
    REGISTER_COMPONENT(PositionSorter, Component);
    REGISTER_COMPONENT(QuadMatchCameraSize, Component);
    REGISTER_COMPONENT(RotationObject, Component);
    REGISTER_COMPONENT(TransformSorter, Component);
    REGISTER_COMPONENT(UnitScaler, Component);
    REGISTER_COMPONENT(UnitScalerAnimationSink, UnitScaler);
}
