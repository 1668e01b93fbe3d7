#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Value.h"
#include "engine/content/Asset.h"
#include "engine/content/FieldFormat.h"

#include <glm/vec4.hpp>

#include <string>
#include <vector>

// A call at a moment of a clip: an operation of a component on the object that plays it, by name and with at
// most one argument. The object's first component with such an operation is meant.
struct AnimationEvent {
    float time = 0;  // 0 is the start of the clip, 1 its end
    std::string operation;
    Value argument;
    FIELDS(AnimationEvent, time, operation, argument)
};

// What a track changes: the place relative to the parent (for a rectangle, its anchored position), the
// rotation in degrees, the scale, the opacity (of the whole group, where the object has one), the colour, a
// number of the material, or the object's own switch.
ENUM(TrackKind, Position, Rotation, Scale, Alpha, Colour, Material, Active)

// A visible change of one object while a clip plays. Nothing depends on it but the looks; what a game rule
// waits for is an event.
struct AnimationTrack {
    struct Key {
        float time = 0;  // 0 is the start of the clip, 1 its end
        glm::vec4 value{0};
    };

    std::string object;  // a path below the object that plays; empty for that object itself
    TrackKind kind = TrackKind::Position;
    std::string name;       // the material's number, for such a track
    std::vector<Key> keys;  // in rising order; in content [time, number] or [time, x, y, z]
    bool smooth = true;     // goes gently from key to key, or else evenly
    FIELDS(AnimationTrack, object, kind, name, keys, smooth)
};

template <>
struct FieldFormat<AnimationTrack::Key> {
    static void Read(const boost::json::value& value, AnimationTrack::Key& field, FieldReader& reader);
};

// Something that takes its time: how long it is, what happens meanwhile and what it shows.
struct AnimationClip {
    std::string clip;  // its name, by which its length can be asked for
    float length = 0;  // in seconds
    bool loop = false;
    std::vector<AnimationEvent> events;
    std::vector<AnimationTrack> tracks;
    FIELDS(AnimationClip, clip, length, loop, events, tracks)
};

// A clip in a file of its own.
class AnimationClipAsset final : public Asset {
public:
    AnimationClip clip;

    void Read(AssetFile& file) override;
};
