#pragma once

#include "engine/animation/Animator.h"

class Button;

// Opens and closes a menu that slides out.
class UINpcButton final : public Component {
public:
    void ButtonClick();

    void OnStarted() override;
    void OnDisabled() override { _isOpen = false; }

    FIELDS(UINpcButton, _animator, _navButton)

private:
    Ref<Animator> _animator;
    Ref<Button> _navButton;
    bool _isOpen = false;
};

// A drawer that closes itself.
class UIDrawerMenu final : public Component {
public:
    void OnClickClose() { SetActive(false); }

    OPERATIONS(UIDrawerMenu, OnClickClose)
};
