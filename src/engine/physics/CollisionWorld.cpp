#include "engine/physics/CollisionWorld.h"

#include "engine/physics/Body.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/Collider.h"

CollisionWorld& CollisionWorld::Current() { return World::Current().System<CollisionWorld>(); }

CollisionWorld::CollisionWorld() { _meeting.fill(AllLayers); }

void CollisionWorld::OnPhase(FramePhase phase) {
    switch (phase) {
        case FramePhase::Input: return glide.BeginFrame();
        case FramePhase::UnitMotion:
            glide.BeginStep();
            Refresh();
            motors.ForEach([](CharacterMotor& motor) { motor.Step(Clock::PhysicsStep()); });
            return motors.Tidy();
        case FramePhase::BodyMotion:
            bodies.ForEach([&](Body& body) { body.Step(Clock::PhysicsStep(), gravity); });
            return bodies.Tidy();
        case FramePhase::TriggerNotices: return pairs.Update(*this);
        case FramePhase::Animation: return glide.Show();
        case FramePhase::FrameEnd: return glide.Restore();
        default: return;
    }
}

void CollisionWorld::Add(Collider& collider) {
    if (_freePlaces.empty()) {
        _freePlaces.push_back(static_cast<int>(_volumes.size()));
        _volumes.emplace_back();
    }
    collider._place = _freePlaces.back();
    _freePlaces.pop_back();
    Volume& volume = _volumes[collider._place];
    volume.collider = &collider;
    volume.transform = &collider.GetTransform();
    Refresh(volume);
}

void CollisionWorld::Remove(Collider& collider) {
    if (collider._place < 0) return;
    Volume& volume = _volumes[collider._place];
    if (volume.leaf) _tree.Remove(volume.leaf);
    volume = {};
    _freePlaces.push_back(std::exchange(collider._place, -1));
}

void CollisionWorld::Resized(Collider& collider) {
    if (collider._place >= 0) Refresh(_volumes[collider._place]);
}

void CollisionWorld::Refresh() {
    for (Volume& volume : _volumes)
        if (volume.collider && volume.transform->Version() != volume.version) Refresh(volume);
}

void CollisionWorld::Refresh(Volume& volume) {
    volume.solid = volume.collider->Shape();
    volume.version = volume.transform->Version();
    if (volume.solid.IsEmpty()) {
        if (volume.leaf) _tree.Remove(std::exchange(volume.leaf, nullptr));
    } else if (volume.leaf) {
        _tree.Move(volume.leaf, volume.solid.Reach());
    } else {
        volume.leaf = _tree.Add(volume.solid.Reach(), volume.collider->_place);
    }
}

const std::vector<const CollisionWorld::Volume*>& CollisionWorld::Near(const Bounds& bounds, LayerMask layers,
                                                                       Triggers triggers) {
    _found.clear();
    _near.clear();
    _tree.Collect(bounds, _found);
    for (const int place : _found) {
        const Volume& volume = _volumes[place];
        if (!(layers >> (volume.collider->GetObject().Layer() & 31) & 1)) continue;
        if (triggers == Triggers::LeftOut && volume.collider->IsTrigger()) continue;
        _near.push_back(&volume);
    }
    return _near;
}

void CollisionWorld::SetLayerTable(const OrderedMap<int, std::vector<int>>& table) {
    LayerMask named = 0;
    for (const auto& [layer, others] : table) named |= 1u << (layer & 31);
    for (int layer = 0; layer < 32; ++layer) _meeting[layer] = named >> layer & 1 ? 0 : ~named;
    for (const auto& [layer, others] : table) {
        for (const int other : others) {
            _meeting[layer & 31] |= 1u << (other & 31);
            _meeting[other & 31] |= 1u << (layer & 31);
        }
    }
}
