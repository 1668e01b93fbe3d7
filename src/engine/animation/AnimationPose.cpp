/*
 * Blends the tracks of clips into channels and writes the results to objects. Mix samples each
 * track and adds it to the weighted sum of its channel, EndLayer turns the sums into values on top
 * of the layers below, and Show writes those values out. A channel reads its object's value when
 * it is made, before it has written anything itself, and Restore puts that value back. Until Show
 * nothing on the objects changes, so several clips and layers can be put together first.
 */
#include "engine/animation/AnimationPose.h"

#include "engine/base/Smooth.h"
#include "engine/object/Object.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

#include <glm/common.hpp>

namespace {

// The order x, y, z, w is the one that Write takes apart again; the constructor of glm::quat wants
// w first.
glm::vec4 PartsOf(glm::quat rotation) { return {rotation.x, rotation.y, rotation.z, rotation.w}; }

// The track must have at least one key, which Mix checks. Times before the first key give the
// first value, times from the last key on the last value.
glm::vec4 ValueAt(const AnimationTrack& track, float time) {
    const auto& keys = track.keys;
    // Finds the first key that lies strictly later. Of two keys at the same time the second thus
    // becomes the one to start from, which makes a jump.
    const auto next =
        std::find_if(keys.begin(), keys.end(), [&](const auto& key) { return key.time > time; });
    if (next == keys.begin()) return next->value;
    const auto& from = *std::prev(next);
    // A switch has nothing between on and off, so it holds the value of the last key reached.
    if (next == keys.end() || track.kind == TrackKind::Active) return from.value;
    // The later key is strictly later than the time and the earlier one is not, so the divisor is
    // above 0. With keys at 0.2 and 0.6, the time 0.3 gives 0.1 / 0.4 = 0.25.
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

// Gives a value in the form that Write takes, so that it can be kept and put back. Where the
// object lacks the part in question the result is 0, and Write then does nothing for that kind.
glm::vec4 Read(const Object& object, TrackKind kind, const std::string& name) {
    const Transform& transform = object.GetTransform();
    switch (kind) {
        case TrackKind::Position:
            if (const RectTransform* box = RectTransform::Find(object))
                return glm::vec4(box->AnchoredPosition(), 0, 0);
            return glm::vec4(transform.LocalPosition(), 0);
        case TrackKind::Rotation: return PartsOf(transform.LocalRotation());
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
        case TrackKind::Rotation:
            // A weighted sum of quaternions is mostly shorter than 1: half of no turn and half of
            // a turn by 90 degrees has a length of about 0.92. Without normalizing it would be no
            // pure rotation.
            transform.SetLocalRotation(glm::normalize(glm::quat(value.w, value.x, value.y, value.z)));
            break;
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
        // Blending can leave a switch between 0 and 1; from one half on it counts as on. An "on"
        // with weight 0.7 over an "off" gives 0.7 and shows the object.
        case TrackKind::Active: object.SetActive(value.x >= 0.5f); break;
    }
}

}  // namespace

void AnimationPose::Channel::Add(glm::vec4 more, float weight) {
    // A quaternion and its negative are one rotation; the nearer of them gives the short way.
    const bool opposed = kind == TrackKind::Rotation && glm::dot(layerSum, more) < 0;
    // The sum is not divided by the weight here; EndLayer first fills the weight up to 1. The
    // first rotation meets a sum of 0, so it is never turned round.
    layerSum += more * (opposed ? -weight : weight);
    layerWeight += weight;
}

// Gives the channel for a track, or null when its path leads to no object. The pointer is good
// only until the next call, which may make the vector grow.
AnimationPose::Channel* AnimationPose::ChannelOf(Object& root, const AnimationTrack& track) {
    // The path is looked up once for a track and again only when the object found before is gone.
    if (const auto known = _channelOfTrack.find(&track); known != _channelOfTrack.end())
        if (_channels[known->second].object) return &_channels[known->second];
    Object* object = track.object.empty() ? &root : root.Find(track.object);
    if (!object) return nullptr;
    // Tracks of different clips that change the same thing must share a channel, or a cross-fade
    // would not blend them and the last one written would win.
    const auto same = std::ranges::find_if(_channels, [&](const Channel& one) {
        return one.object.Get() == object && one.kind == track.kind && one.name == track.name;
    });
    // When none was found this is the present size, which is the place that the new channel gets
    // below. An index stays right when the vector moves its elements; a pointer would not.
    const auto place = _channelOfTrack[&track] = static_cast<std::size_t>(same - _channels.begin());
    if (same == _channels.end())
        _channels.push_back({object, track.kind, track.name, Read(*object, track.kind, track.name),
                             object == &root && track.kind == TrackKind::Active});
    return &_channels[place];
}

void AnimationPose::Mix(Object& root, const AnimationClip& clip, float time, float weight, bool moveRoot) {
    if (weight <= 0) return;
    for (const AnimationTrack& track : clip.tracks) {
        // Without moveRoot only the place and rotation of the playing object itself are left out.
        // Its other tracks, and those of objects below it, still count.
        const bool moves = track.kind == TrackKind::Position || track.kind == TrackKind::Rotation;
        if (track.keys.empty() || (moves && !moveRoot && track.object.empty())) continue;
        Channel* channel = ChannelOf(root, track);
        if (!channel) continue;
        const glm::vec4 value = ValueAt(track, time);
        // Rotations are sampled in degrees and become quaternions only afterwards, so evenly
        // spaced keys from 0 to 720 really make two turns: at a quarter of the way the angle is
        // 180.
        channel->Add(track.kind == TrackKind::Rotation ? PartsOf(Euler(value)) : value,
                     std::min(weight, 1.0f));
    }
}

// Closes the layer for the channels that its clips touched; the others keep the value from the
// layers below.
void AnimationPose::EndLayer() {
    for (Channel& channel : _channels) {
        if (channel.layerWeight == 0) continue;
        // With 8 at weight 0.25 over a value of 4, the result is 2 + 0.75 * 4 = 5. Before the
        // first finished layer, the object's earlier value takes the place of the 4.
        if (channel.layerWeight < 1)
            channel.Add(channel.value.value_or(channel.before), 1 - channel.layerWeight);
        channel.value = std::exchange(channel.layerSum, glm::vec4(0));
        channel.layerWeight = 0;
    }
}

// Showing or hiding an object runs hooks, which may restore this pose meanwhile.
void AnimationPose::Show() {
    // Counts by index and asks for the size each time, because the channels may be gone after a
    // write.
    for (std::size_t i = 0; i < _channels.size(); ++i) {
        Channel& channel = _channels[i];
        // Taken out before the write, so a channel that no clip feeds in the next round writes
        // nothing and the object stays as last shown until Restore.
        const auto value = std::exchange(channel.value, std::nullopt);
        if (value && channel.object && *value != Read(*channel.object, channel.kind, channel.name))
            Write(*channel.object, channel.kind, channel.name, *value);
    }
}

void AnimationPose::Restore() {
    // The places in this map refer to the channels that are dropped next, so it has to go with
    // them.
    _channelOfTrack.clear();
    // The channels are moved out before anything is written. A hook that comes back to this pose
    // during a write finds it empty and can't disturb the loop.
    for (const Channel& channel : std::exchange(_channels, {}))
        if (channel.object && !channel.lasts)
            Write(*channel.object, channel.kind, channel.name, channel.before);
}
