#pragma once

#include "engine/animation/Animator.h"
#include "ui/UIBase.h"

// Asks before the game ends: what the back key opens when nothing else is left to close.
class UIPopupGameClose final : public UIBase {
public:
    void Show(const UIOptions&) override {}

    void OkButton();
    void CloseButton();

    OPTIONAL_FIELDS(UIPopupGameClose, _uiAni)
    OPERATIONS(UIPopupGameClose, OkButton, CloseButton)

private:
    Routine CloseAfterAnimation();

    Ref<Animator> _uiAni;
    RoutineSlot _closing;
};
