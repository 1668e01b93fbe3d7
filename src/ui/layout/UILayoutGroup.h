#pragma once

#include "engine/ui/Layout.h"

// Lays out its object and everything below it at once, for screens that have changed a text and go on to use
// the new sizes.
class UILayoutGroup final : public Component {
public:
    void UpdateLayoutGroup() {
        if (ActiveInHierarchy()) RebuildLayout(RectTransform::Of(GetObject()));
    }
};
