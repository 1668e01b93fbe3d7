#pragma once

#include "engine/base/Log.h"
#include "ui/screens/UILoading.h"

// Covers the way into the arena, and shows who meets whom.
class UIPvpLoading final : public UILoading {
public:
    void PlayAnim() override { NOT_BUILT(); }
};
