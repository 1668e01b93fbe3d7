#pragma once

#include "ui/UIBase.h"

class Animator;
class ExTMPUI;

// A gauge that fills in a given time, and then closes.
//
// Options: Transform (the `Object*` that it stands on), Time (seconds).
class UIHover final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Stop();

    FIELDS(UIHover, _animator, _percentTMP)

private:
    Routine Fill(float seconds);

    Ref<Animator> _animator;
    Ref<ExTMPUI> _percentTMP;
    RoutineSlot _gauge;
};
