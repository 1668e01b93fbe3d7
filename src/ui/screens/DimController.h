#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>

class CanvasGroup;

// Gets dark and clear again, only dark, or only clear.
ENUM(DimType, Normal = 0, StartToCenter = 1, CenterToEnd = 2)

// What happens before, while it is dark, and after.
struct DimData {
    std::function<void()> dimStart;
    std::function<void()> dimActive;
    std::function<void()> dimEnd;
    DimType dimType = DimType::Normal;
};

// Darkens the screen for a moment in which something is exchanged.
class DimController final : public Component {
public:
    void Dim(const DimData& data) { StartRoutine(Run(data)); }

    FIELDS(DimController, _dim)

private:
    Routine Run(DimData data);
    Routine Fade(float from, float to);

    Ref<CanvasGroup> _dim;
};
