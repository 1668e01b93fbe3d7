#include "engine/animation/AnimationPose.h"

#include "engine/base/Smooth.h"
#include "engine/object/Object.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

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

// What the object's picture is multiplied with, in the UI or in the world.
glm::vec4* ColourOf(const Object& object) {
    const RectTransform* box = RectTransform::Find(object);
    if (Graphic* graphic = box ? box->Parts().graphic : nullptr) return &graphic->colour;
    Renderer* renderer = object.Get<Renderer>();
    return renderer ? &renderer->colour : nullptr;
}

// A group's opacity stands for everything in it.
float* OpacityOf(const Object& object) {
    const RectTransform* box = RectTransform::Find(object);
    if (CanvasGroup* group = box ? box->Parts().group : nullptr) return &group->alpha;
    glm::vec4* colour = ColourOf(object);
    return colour ? &colour->a : nullptr;
}

glm::vec4 Read(const Object& object, TrackKind kind, const std::string& name) {
    const Transform& transform = object.GetTransform();
    switch (kind) {
        case TrackKind::Position:
            if (const RectTransform* box = RectTransform::Find(object))
                return glm::vec4(box->AnchoredPosition(), 0, 0);
            return glm::vec4(transform.LocalPosition(), 0);
        case TrackKind::Rotation: return glm::vec4(transform.LocalEulerAngles(), 0);
        case TrackKind::Scale: return glm::vec4(transform.LocalScale(), 0);
        case TrackKind::Alpha:
            if (const float* opacity = OpacityOf(object)) return glm::vec4(*opacity);
            break;
        case TrackKind::Colour:
            if (const glm::vec4* colour = ColourOf(object)) return *colour;
            break;
        case TrackKind::Material:
            if (const Renderer* renderer = object.Get<Renderer>())
                return glm::vec4(renderer->GetMaterial().Float(name));
            break;
        case TrackKind::Active: return glm::vec4(object.ActiveSelf());
    }
    return glm::vec4(0);
}

void Write(Object& object, TrackKind kind, const std::string& name, glm::vec4 value) {
    Transform& transform = object.GetTransform();
    switch (kind) {
        case TrackKind::Position:
            if (RectTransform* box = RectTransform::Find(object))
                box->SetAnchoredPosition(value);
            else
                transform.SetLocalPosition(value);
            break;
        case TrackKind::Rotation: transform.SetLocalEulerAngles(value); break;
        case TrackKind::Scale: transform.SetLocalScale(value); break;
        case TrackKind::Alpha:
            if (float* opacity = OpacityOf(object)) *opacity = value.x;
            break;
        case TrackKind::Colour:
            if (glm::vec4* colour = ColourOf(object)) *colour = value;
            break;
        case TrackKind::Material:
            if (Renderer* renderer = object.Get<Renderer>()) renderer->OwnMaterial().SetFloat(name, value.x);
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
