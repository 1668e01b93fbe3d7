#pragma once

#include "engine/physics/Solid.h"

#include <memory>
#include <vector>

struct btDbvt;

// Finds numbered things by the space that they reach over.
class BoxTree {
public:
    BoxTree();
    ~BoxTree();

    void Add(const Bounds& reach, int item);
    // To be called when many things were added at once.
    void Balance();

    // Appends what may reach into the bounds, in no particular order.
    void Collect(const Bounds& bounds, std::vector<int>& items) const;

private:
    std::unique_ptr<btDbvt> _tree;
};
