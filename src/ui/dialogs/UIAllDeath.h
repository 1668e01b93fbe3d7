#pragma once

#include "engine/ui/Canvas.h"
#include "ui/UIBase.h"

// Covers the battle when the whole team has fallen.
class UIAllDeath final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached) override;

private:
    static void ShowBattleCanvas(bool shown);

    Ref<Canvas> _perentCanvas;  // drawn over everything meanwhile
    CanvasMode _canvasMode = CanvasMode::Camera;
};
