#pragma once

#include "engine/base/Fields.h"

// The space between a list's edges and its cells.
struct ScrollOffset {
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;
    FIELDS(ScrollOffset, Left, Right, Top, Bottom)
};
