#pragma once

#include "engine/base/Ref.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <vector>

class Object;

// Physics steps are rarer than frames on many devices. While it is on, what walks is drawn between its last
// two places: it stands there for the late hooks and the drawing only, so that game logic never reads such a
// place.
class StepGlide {
public:
    void SetOn(bool on) { _on = on; }

    // The object is about to be moved by a physics step.
    void Moves(Object& object);
    // The object was put somewhere at once.
    void Forget(const Object& object);

    void BeginFrame();
    void BeginStep();
    void Show();
    void Restore();

private:
    struct Pose {
        glm::vec3 position;
        glm::quat rotation;
    };
    struct Mover {
        Ref<Object> object;
        Pose before;
        Pose now;
        Pose shown;
    };

    bool _on = false;
    float _sinceStep = 0;
    std::vector<Mover> _movers;
};
