#pragma once

#include "engine/physics/Physics.h"
#include "engine/physics/Solid.h"

#include <vector>

// How far each numbered volume reaches, in columns: the processor compares several of them at once, which for
// the some thousand volumes of a scene is faster than any tree, and costs nothing when they move.
class ReachTable {
public:
    // A volume without a layer bit is never found.
    void Set(int place, const Bounds& reach);
    void SetLayer(int place, LayerMask solid, LayerMask trigger);

    // Appends the volumes that reach into the bounds, in the order of their places.
    void Collect(const Bounds& bounds, LayerMask solids, LayerMask triggers, std::vector<int>& places) const;

private:
    static constexpr int block = 32;

    std::vector<float> _low[3];
    std::vector<float> _high[3];
    std::vector<LayerMask> _solid;
    std::vector<LayerMask> _trigger;
};
