#pragma once

#include "engine/animation/Animator.h"

// A panel that stands in its scene and asks before the player leaves something. It hides after its animation
// "Close".
class CloseDialog : public Component {
public:
    virtual void OkButton() = 0;
    void CloseButton() { _closing.Restart(*this, Hide()); }

    OPTIONAL_FIELDS(CloseDialog, _uiAni)
    OPERATIONS(CloseDialog, OkButton, CloseButton)

private:
    Routine Hide();

    Ref<Animator> _uiAni;
    RoutineSlot _closing;
};

// Ends the game.
class UIGameClose final : public CloseDialog {
public:
    void OkButton() override;
};

// Leaves the stage for the lobby.
class UIStageClose final : public CloseDialog {
public:
    void OkButton() override;
};
