/*
 * Keeps a reference to the grab that was created last, and creates a persistent one when that
 * reference is empty.
 */
#include "combat/visuals/GrabScreenFeature.h"

#include "engine/object/Object.h"
#include "engine/object/World.h"

namespace {

Ref<GrabScreenFeature> latestGrabFeature;

}  // namespace

GrabScreenFeature& GrabScreenFeature::Instance() {
    if (!latestGrabFeature) {
        Object& object = Object::Create("GrabScreenFeature");
        World::Current().MakePersistent(object);
        // OnCreated has to run within this call, as it sets the reference returned below.
        object.Add<GrabScreenFeature>();
    }
    return *latestGrabFeature;
}

void GrabScreenFeature::OnCreated() { latestGrabFeature = this; }
