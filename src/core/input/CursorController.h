#pragma once

#include "engine/ui/EventSystem.h"

#include <functional>

class UICursor;

// Lets a pad work the menus: the left stick moves a cursor, faster while it is pressed in, and button A
// clicks and drags. The right stick drags what lies under the cursor, which scrolls lists. The cursor can be
// seen while this module is switched on.
class CursorController final : public InputModule {
public:
    // In pixels; (0, 0) before there is a cursor.
    glm::vec2 GetCursorPos() const;

    // Called in each frame in which button A goes down, is held or goes up.
    std::function<void()> CursorInputAction;

    void Process() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void DragWithRightStick();
    void EndDrag();

    Ref<UICursor> _uiCursor;
    PointerEvent _rightStick;
};

// Makes the pad look like a mouse to whoever asks the event system's module for one.
class CursorInputModule final : public PointerSource {
public:
    glm::vec2 MousePosition() const override;
    bool MouseDown(int button) const override;
    bool MouseHeld(int button) const override;
    bool MouseUp(int button) const override;
};
