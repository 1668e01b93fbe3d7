#include "engine/animation/AnimationPose.h"

#include "engine/base/Smooth.h"
#include "engine/object/Object.h"
#include "engine/render/Renderer.h"

#include <glm/common.hpp>

namespace {

glm::vec4 ValueAt(const AnimationTrack& track, float time) {
    const auto& keys = track.keys;
    const auto next =
        std::find_if(keys.begin(), keys.end(), [&](const auto& key) { return key.time > time; });
    if (next == keys.begin()) return next->value;
    const auto& from = *std::prev(next);
    if (next == keys.end() || track.kind == TrackKind::Active) return from.value;
    const float share = (time - from.time) / (next->time - from.time);
    return glm::mix(from.value, next->value, track.smooth ? SmoothStep(share) : share);
}

glm::vec4 Read(const Object& object, TrackKind kind, const std::string& name) {
    const Transform& transform = object.GetTransform();
    const Renderer* renderer = object.Get<Renderer>();
    switch (kind) {
        case TrackKind::Position: return glm::vec4(transform.LocalPosition(), 0);
        case TrackKind::Rotation: return glm::vec4(transform.LocalEulerAngles(), 0);
        case TrackKind::Scale: return glm::vec4(transform.LocalScale(), 0);
        case TrackKind::Alpha: return glm::vec4(renderer ? renderer->colour.a : 1);
        case TrackKind::Colour: return renderer ? renderer->colour : glm::vec4(1);
        case TrackKind::Material: return glm::vec4(renderer ? renderer->GetMaterial().Float(name) : 0);
        case TrackKind::Active: return glm::vec4(object.ActiveSelf());
    }
    return glm::vec4(0);
}

void Write(Object& object, TrackKind kind, const std::string& name, glm::vec4 value) {
    Transform& transform = object.GetTransform();
    Renderer* renderer = object.Get<Renderer>();
    switch (kind) {
        case TrackKind::Position: transform.SetLocalPosition(value); break;
        case TrackKind::Rotation: transform.SetLocalEulerAngles(value); break;
        case TrackKind::Scale: transform.SetLocalScale(value); break;
        case TrackKind::Alpha:
            if (renderer) renderer->colour.a = value.x;
            break;
        case TrackKind::Colour:
            if (renderer) renderer->colour = value;
            break;
        case TrackKind::Material:
            if (renderer) renderer->OwnMaterial().SetFloat(name, value.x);
            break;
        case TrackKind::Active: object.SetActive(value.x >= 0.5f); break;
    }
}

}  // namespace

void AnimationPose::Show(Object& root, const AnimationClip& clip, float time, float weight, bool moveRoot) {
    if (weight <= 0) return;
    for (const AnimationTrack& track : clip.tracks) {
        Object* object = track.object.empty() ? &root : root.Find(track.object);
        const bool moves = track.kind == TrackKind::Position || track.kind == TrackKind::Rotation;
        if (!object || track.keys.empty() || (moves && !moveRoot && object == &root)) continue;
        const glm::vec4 before = Read(*object, track.kind, track.name);
        // What hides the playing object itself is meant to last.
        if (object != &root || track.kind != TrackKind::Active) Remember(*object, track, before);
        const glm::vec4 value = glm::mix(before, ValueAt(track, time), std::min(weight, 1.0f));
        if (value != before) Write(*object, track.kind, track.name, value);
    }
}

void AnimationPose::Remember(Object& object, const AnimationTrack& track, glm::vec4 before) {
    for (const Value& value : _touched)
        if (value.object.Get() == &object && value.kind == track.kind && value.name == track.name) return;
    _touched.push_back({&object, track.kind, track.name, before});
}

void AnimationPose::Restore() {
    for (const Value& value : std::exchange(_touched, {}))
        if (value.object) Write(*value.object, value.kind, value.name, value.before);
}
