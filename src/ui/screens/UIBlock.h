#pragma once

#include "ui/UIBase.h"

// Keeps the player from pressing anything while the game waits for the server.
class UIBlock : public UIBase {
public:
    UIBlock() {
        _uiType = UIType::Top;
        _useEscClose = false;
    }
    void Show(const UIOptions&) override {}
};

// The same during a purchase.
class UIBlock_Store final : public UIBlock {};
