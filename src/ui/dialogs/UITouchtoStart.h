#pragma once

#include "ui/UIBase.h"

#include <functional>

class CanvasGroup;
class ExButton;

// The title screen's "touch to start". The prompt appears when the player is signed in.
//
// Options: Action (`std::function<bool()>`: starts the game, or answers false to wait for another touch).
class UITouchtoStart final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    void GameStart();
    // Lets touches through or stops them.
    CanvasGroup* Group() const { return _group; }

    FIELDS(UITouchtoStart, _group, _touch, _button)
    OPERATIONS(UITouchtoStart, GameStart)

private:
    Routine WaitLogin();

    Ref<CanvasGroup> _group;
    Ref<Object> _touch;  // the prompt
    Ref<ExButton> _button;
    std::function<bool()> _startCallback;
    RoutineSlot _waiting;
};
