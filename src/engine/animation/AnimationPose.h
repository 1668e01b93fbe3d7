#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/base/Ref.h"

#include <string>
#include <vector>

class Object;

// Shows the tracks of clips on an object and those below it, and remembers what was there before.
class AnimationPose {
public:
    // Shows the clip's tracks at a time. With a weight below 1 they mix with what is shown already.
    void Show(Object& root, const AnimationClip& clip, float time, float weight, bool moveRoot);
    // Gives back what was there before the first track.
    void Restore();

private:
    struct Value {
        Ref<Object> object;
        TrackKind kind;
        std::string name;
        glm::vec4 before;
    };

    void Remember(Object& object, const AnimationTrack& track, glm::vec4 before);

    std::vector<Value> _touched;
};
