#pragma once

#include "engine/physics/Solid.h"

#include <memory>
#include <vector>

struct btDbvt;
struct btDbvtNode;

// Finds numbered things by the space that they reach over.
class BoxTree {
public:
    using Leaf = btDbvtNode*;

    BoxTree();
    ~BoxTree();

    Leaf Add(const Bounds& reach, int item);
    void Move(Leaf leaf, const Bounds& reach);
    void Remove(Leaf leaf);
    // To be called when many things were added at once.
    void Balance();

    // Appends what may reach into the bounds, in no particular order.
    void Collect(const Bounds& bounds, std::vector<int>& items) const;

private:
    std::unique_ptr<btDbvt> _tree;
};
