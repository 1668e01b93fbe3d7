/*
 * Wraps Bullet's dynamic bounding volume tree, storing a number in each leaf and collecting the
 * numbers whose volumes overlap a query.
 */
#include "engine/physics/BoxTree.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

namespace {

btDbvtVolume VolumeOf(const Bounds& reach) {
    return btDbvtVolume::FromMM({reach.low.x, reach.low.y, reach.low.z},
                                {reach.high.x, reach.high.y, reach.high.z});
}

struct Collector : btDbvt::ICollide {
    std::vector<int>* items;
    void Process(const btDbvtNode* leaf) { items->push_back(leaf->dataAsInt); }
};

}  // namespace

BoxTree::BoxTree() : _tree(std::make_unique<btDbvt>()) {}
BoxTree::~BoxTree() = default;

void BoxTree::Add(const Bounds& reach, int item) {
    // The number shares its storage with the leaf's data pointer, hence the null passed to insert.
    _tree->insert(VolumeOf(reach), nullptr)->dataAsInt = item;
}

void BoxTree::Balance() { _tree->optimizeTopDown(); }

void BoxTree::Collect(const Bounds& bounds, std::vector<int>& items) const {
    // Kept between calls to reuse its memory, so queries must not overlap.
    static btAlignedObjectArray<const btDbvtNode*> stack;
    Collector collector;
    collector.items = &items;
    const btDbvtVolume volume = VolumeOf(bounds);
    _tree->collideTVNoStackAlloc(_tree->m_root, volume, stack, collector);
}
