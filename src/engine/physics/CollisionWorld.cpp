/*
 * Holds the switched-on colliders in numbered places and runs the physics phases of a frame. Each
 * volume has a shape taken from its collider and an entry under the same place in the reach table,
 * which Near searches. The two must change together, so shapes are renewed through Refresh.
 * Searches don't refresh by themselves.
 */
#include "engine/physics/CollisionWorld.h"

#include "engine/content/Assets.h"
#include "engine/physics/Body.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/Collider.h"
#include "engine/physics/LayerTable.h"

CollisionWorld& CollisionWorld::Current() { return World::Current().System<CollisionWorld>(); }

CollisionWorld::CollisionWorld() {
    _meeting.fill(AllLayers);
    if (!Assets::Current().Exists("LayerTable")) return;
    if (const auto table = Assets::Current().Load<LayerTable>("LayerTable")) SetLayerTable(table->layers);
}

void CollisionWorld::OnPhase(FramePhase phase) {
    switch (phase) {
        case FramePhase::Input: return glide.BeginFrame();
        case FramePhase::UnitMotion:
            glide.BeginStep();
            // Objects may have moved since the last step, and the motors search what is stored
            // here.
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
    // Free places are used again before the list grows, so a place keeps its number while its
    // collider is on.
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
    _volumes[collider._place] = {};
    // With both masks empty, searches pass over the free place.
    _reach.SetLayer(collider._place, 0, 0);
    _freePlaces.push_back(std::exchange(collider._place, -1));
}

void CollisionWorld::Reshaped(Collider& collider) {
    // A collider that is off has no place; its shape is taken when it is added.
    if (collider._place >= 0) Refresh(_volumes[collider._place]);
}

void CollisionWorld::Refresh() {
    for (Volume& volume : _volumes) {
        if (!volume.collider) continue;
        // Taking a shape can be costly, so it waits for a new transform version. Layer and trigger
        // flag are read each time.
        if (volume.transform->Version() != volume.version)
            Refresh(volume);
        else
            RefreshLayer(volume);
    }
}

void CollisionWorld::Refresh(Volume& volume) {
    volume.solid = volume.collider->Shape();
    volume.version = volume.transform->Version();
    _reach.Set(volume.collider->_place, volume.solid.Reach());
    RefreshLayer(volume);
}

void CollisionWorld::RefreshLayer(const Volume& volume) {
    // An empty shape gets no layer, so no search by layer finds it.
    const LayerMask layer = volume.solid.IsEmpty() ? 0 : 1u << (volume.transform->GetObject().Layer() & 31);
    const bool isTrigger = volume.collider->IsTrigger();
    _reach.SetLayer(volume.collider->_place, isTrigger ? 0 : layer, isTrigger ? layer : 0);
}

const std::vector<int>& CollisionWorld::Near(const Bounds& bounds, LayerMask solids, LayerMask triggers) {
    _near.clear();
    _reach.Collect(bounds, solids, triggers, _near);
    return _near;
}

void CollisionWorld::SetLayerTable(const OrderedMap<int, std::vector<int>>& table) {
    LayerMask named = 0;
    // Only the keys count as named. With layer 8 listing 9, layer 8 meets just 9, while 9 meets
    // all layers, and 10 meets all but 8. The starting masks must be complete before the listed
    // pairs are added in both directions.
    for (const auto& [layer, others] : table) named |= 1u << (layer & 31);
    for (int layer = 0; layer < 32; ++layer) _meeting[layer] = named >> layer & 1 ? 0 : ~named;
    for (const auto& [layer, others] : table) {
        for (const int other : others) {
            _meeting[layer & 31] |= 1u << (other & 31);
            _meeting[other & 31] |= 1u << (layer & 31);
        }
    }
}
