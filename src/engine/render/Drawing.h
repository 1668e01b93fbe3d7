#pragma once

#include "engine/base/Enum.h"
#include "engine/object/World.h"
#include "engine/render/DrawList.h"
#include "engine/render/Material.h"

#include <glm/vec4.hpp>

#include <memory>
#include <vector>

class RenderQueue;

ENUM(FogMode, Linear = 1, Exponential = 2, ExponentialSquared = 3)

// The air of a scene. Fog begins at one distance and hides nearly everything from the other one on.
struct Surroundings {
    glm::vec4 ambient{0.42f, 0.45f, 0.52f, 1};
    bool flatAmbient = false;  // otherwise it comes from above more than from below
    bool fog = false;
    glm::vec4 fogColour{0.5f, 0.55f, 0.6f, 1};
    FogMode fogMode = FogMode::Linear;
    float fogStart = 20;
    float fogEnd = 120;
};

// Draws every frame: the view of the last camera, then the lists on the screen, then the fade. Where there is
// no window it does nothing, and everything that is set here can be read back all the same.
class Drawing : public FrameSystem {
public:
    Drawing();
    ~Drawing() override;
    static Drawing& Current() { return World::Current().System<Drawing>(); }

    // Draws a list in every frame for as long as somebody else holds it.
    void Show(const std::shared_ptr<const DrawList>& list) { _lists.push_back(list); }

    Surroundings surroundings;
    // Values that every material can read, such as "GlobalDim": 1 is bright, 0 is dark.
    MaterialValues globals;
    // Covers the whole screen, everything on it included.
    glm::vec4 fade{0};

    void OnPhase(FramePhase phase) override;

private:
    std::vector<std::weak_ptr<const DrawList>> _lists;
    std::vector<std::shared_ptr<const DrawList>> _shown;
    std::unique_ptr<RenderQueue> _queue;
};
