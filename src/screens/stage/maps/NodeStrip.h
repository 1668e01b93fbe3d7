#pragma once

#include "engine/object/Component.h"

class RecycleScroll;

// Stands beside the list of a map's nodes. While the side panel covers the right of the screen, it makes the
// list longer, so that the last node can still be brought into sight.
class NodeStrip final : public Component {
public:
    RecycleScroll& List() const;
    // Shows so many nodes from the first on; the cells have their records already.
    void Fill(int count);

    // Room for the panel, counted in nodes.
    void MakeRoom(float nodes);
    void GiveRoomBack();
    // Glides until a node stands this share of its own width from the left edge.
    void Focus(int index, float share);

private:
    void OnViewSizeChanged();

    int _focused = 0;
    float _share = 0;
};
