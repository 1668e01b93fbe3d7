#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// The space between a list's edges and its cells.
struct ScrollOffset {
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;
    FIELDS(ScrollOffset, Left, Right, Top, Bottom)
};

// A list that shows any number of records with just the cells that fit its view.
class RecycleScroll : public Component {
public:
    ScrollOffset _padding;
    FIELDS(RecycleScroll, _padding)
};
