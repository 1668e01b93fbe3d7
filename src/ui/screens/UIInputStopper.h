#pragma once

#include "ui/UIBase.h"

// Takes the player's input away while it is open.
class UIInputStopper final : public UIBase {
public:
    UIInputStopper();

    void Show(const UIOptions& options) override;
    void Close(bool needCached) override;
};
