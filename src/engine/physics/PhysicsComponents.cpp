/*
 * Lists the asset and component classes of physics and navigation in a single function, each
 * component together with the class it builds on.
 */
#include "engine/physics/PhysicsComponents.h"

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Registration.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/LayerTable.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/SphereCollider.h"

void RegisterPhysicsComponents() {
    REGISTER_ASSET(LayerTable);
    REGISTER_COMPONENT(Collider, Component);
    // The second name is the base class: the four shapes go through Collider, registered just
    // above them, while the other components hang directly on Component.
    REGISTER_COMPONENT(SphereCollider, Collider);
    REGISTER_COMPONENT(BoxCollider, Collider);
    REGISTER_COMPONENT(CapsuleCollider, Collider);
    REGISTER_COMPONENT(MeshCollider, Collider);
    REGISTER_COMPONENT(Body, Component);
    REGISTER_COMPONENT(CharacterMotor, Component);
    REGISTER_COMPONENT(NavMesh, Component);
    REGISTER_COMPONENT(NavObstacle, Component);
    REGISTER_COMPONENT(PathFollower, Component);
}
