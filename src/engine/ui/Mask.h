#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// Hides whatever below its object sticks out of the object's rectangle, and keeps pointers off it there.
class Mask final : public Component {
public:
    bool showGraphic = true;  // whether the object's own graphic is drawn
    FIELDS(Mask, showGraphic)
};
