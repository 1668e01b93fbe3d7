#pragma once

#include "ui/UIBase.h"

#include <functional>

class ExTMPUI;

// The name of a stage, which plays over the beginning of its battle while the player waits.
//
// Options: Tid (the stage), Action (runs at once), Callback (runs when the title has played, and then has to
// give the player his controls).
class UIStageEnterMessage final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void EndAnimation();

    FIELDS(UIStageEnterMessage, _stageNameTMP)
    OPTIONAL_OPERATIONS(UIStageEnterMessage, EndAnimation)

private:
    Ref<ExTMPUI> _stageNameTMP;
    std::function<void()> _onEndAnimCallback;
};
