#pragma once

#include "engine/object/World.h"
#include "engine/physics/BoxTree.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Solid.h"
#include "engine/physics/StepGlide.h"
#include "engine/physics/StepList.h"
#include "engine/physics/TriggerPairs.h"

#include <array>
#include <vector>

class Body;
class CharacterMotor;
class Collider;

// All volumes that are switched on, and what moves in each physics step: first the motors, then the bodies;
// then the triggers tell what they met.
class CollisionWorld final : public FrameSystem {
public:
    // A collider as it stands in the world.
    struct Volume {
        Collider* collider = nullptr;
        const Transform* transform = nullptr;
        std::uint32_t version = 0;  // of the transform when the shape was taken
        Solid solid;
        BoxTree::Leaf leaf = nullptr;
    };

    static CollisionWorld& Current();
    CollisionWorld();

    void OnPhase(FramePhase phase) override;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Resized(Collider& collider);

    // Takes over what has moved since the last time.
    void Refresh();
    void Refresh(Collider& collider);
    // The volumes that may reach into the bounds, in no particular order. The list is good until the next
    // question or change.
    const std::vector<const Volume*>& Near(const Bounds& bounds, LayerMask layers, Triggers triggers);
    // Some places may be free: they have no collider.
    const std::vector<Volume>& Volumes() const { return _volumes; }

    void SetLayerTable(const OrderedMap<int, std::vector<int>>& table);
    // The layers that meet a layer.
    LayerMask Meeting(int layer) const { return _meeting[layer & 31]; }

    glm::vec3 gravity{0, -9.81f, 0};
    StepList<CharacterMotor> motors;
    StepList<Body> bodies;
    TriggerPairs pairs;
    StepGlide glide;

private:
    void Refresh(Volume& volume);

    std::vector<Volume> _volumes;
    std::vector<int> _freePlaces;
    BoxTree _tree;
    std::vector<int> _found;
    std::vector<const Volume*> _near;
    std::array<LayerMask, 32> _meeting;
};
