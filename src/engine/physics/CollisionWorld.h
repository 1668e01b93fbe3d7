#pragma once

#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/ReachTable.h"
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
    };

    static CollisionWorld& Current();
    CollisionWorld();

    void OnPhase(FramePhase phase) override;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Reshaped(Collider& collider);

    // Takes over what has moved since the last time.
    void Refresh();
    // The places of the volumes that may reach into the bounds. The list is good until the next question.
    const std::vector<int>& Near(const Bounds& bounds, LayerMask solids, LayerMask triggers);
    const Volume& At(int place) const { return _volumes[place]; }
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
    void RefreshLayer(const Volume& volume);

    std::vector<Volume> _volumes;
    std::vector<int> _freePlaces;
    ReachTable _reach;
    std::vector<int> _near;
    std::array<LayerMask, 32> _meeting;
};
