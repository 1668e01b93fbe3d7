/*
 * Finds which numbered volumes reach into given bounds by comparing plain columns of floats and
 * layer masks, one block of places at a time. Set makes room for a place and stores its bounds;
 * SetLayer gives it the masks that let Collect find it. SetLayer does not grow the columns, so a
 * new place needs Set first.
 */
#include "engine/physics/ReachTable.h"

#include <cstring>

void ReachTable::Set(int place, const Bounds& reach) {
    if (place >= std::ssize(_solid)) {
        // Rounds up to whole blocks, so place 40 makes 64 entries and Collect can read full
        // blocks. New masks are 0, which keeps unused places out.
        const std::size_t size = (place / block + 1) * block;
        for (int axis = 0; axis < 3; ++axis) {
            _low[axis].resize(size);
            _high[axis].resize(size);
        }
        _solid.resize(size);
        _trigger.resize(size);
    }
    for (int axis = 0; axis < 3; ++axis) {
        _low[axis][place] = reach.low[axis];
        _high[axis][place] = reach.high[axis];
    }
}

void ReachTable::SetLayer(int place, LayerMask solid, LayerMask trigger) {
    _solid[place] = solid;
    _trigger[place] = trigger;
}

void ReachTable::Collect(const Bounds& bounds, LayerMask solids, LayerMask triggers,
                         std::vector<int>& places) const {
    for (std::size_t start = 0; start < _solid.size(); start += block) {
        const float *lowX = &_low[0][start], *lowY = &_low[1][start], *lowZ = &_low[2][start];
        const float *highX = &_high[0][start], *highY = &_high[1][start], *highZ = &_high[2][start];
        const LayerMask *solid = &_solid[start], *trigger = &_trigger[start];
        std::uint32_t meets[block];
        std::uint32_t any = 0;
        for (int i = 0; i < block; ++i) {
            const std::uint32_t near = (lowX[i] <= bounds.high.x) & (highX[i] >= bounds.low.x) &
                                       (lowY[i] <= bounds.high.y) & (highY[i] >= bounds.low.y) &
                                       (lowZ[i] <= bounds.high.z) & (highZ[i] >= bounds.low.z);
            // near is 0 or 1, so its unsigned negative has no bits or all 32 and drops or keeps
            // the masks without a branch.
            meets[i] = -near & ((solid[i] & solids) | (trigger[i] & triggers));
            any |= meets[i];
        }
        if (!any) continue;
        for (int i = 0; i < block; ++i)
            if (meets[i]) places.push_back(static_cast<int>(start) + i);
    }
}
