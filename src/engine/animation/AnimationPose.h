#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/base/Ref.h"

#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

class Object;

// Shows the tracks of clips on an object and those below it, and remembers what was there before. A pose is
// put together layer by layer: `Mix` for each clip of a layer, then `EndLayer`; `Show` when all layers are
// in.
class AnimationPose {
public:
    // Adds the clip's tracks at a time. What the weights of a layer's clips leave of 1 goes to the layers
    // below, or to what was there before.
    void Mix(Object& root, const AnimationClip& clip, float time, float weight, bool moveRoot);
    void EndLayer();
    void Show();
    // Gives back what was there before the first track.
    void Restore();

private:
    // One thing that tracks change. Rotations are held as quaternions.
    struct Channel {
        Ref<Object> object;
        TrackKind kind;
        std::string name;
        glm::vec4 before;
        bool lasts;  // what hides the playing object itself is not given back
        std::optional<glm::vec4> value;
        glm::vec4 layerSum{0};
        float layerWeight = 0;

        void Add(glm::vec4 more, float weight);
    };

    Channel* ChannelOf(Object& root, const AnimationTrack& track);

    std::vector<Channel> _channels;
    std::unordered_map<const AnimationTrack*, std::size_t> _channelOfTrack;
};
