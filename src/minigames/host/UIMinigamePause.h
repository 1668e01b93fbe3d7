#pragma once

#include "core/input/InputHold.h"
#include "ui/UIBase.h"

#include <functional>

// The pause of a minigame; time stands still while it is open. Each game has a layout of its own,
// "UIMinigamePause_<group>".
//
// Options: Callback (resume), Callback2 (retry), Callback3 (give up).
class UIMinigamePause final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    void OnFrame() override;
    void OnDisabled() override;

    // Without a callback there is no button.
    void UpdateUI();
    void OnClickResume() { Answer(_onResume); }
    void OnClickRetry() { Answer(_onRetry); }
    void OnClickGiveup() { Answer(_onGiveup); }

    FIELDS(UIMinigamePause, _retryButton, _giveupButton)
    OPERATIONS(UIMinigamePause, OnClickResume, OnClickRetry, OnClickGiveup)

private:
    using Action = std::function<void()>;

    void Answer(Action action);
    void HoldTime(bool hold);

    Ref<Object> _retryButton;
    Ref<Object> _giveupButton;
    Action _onResume;
    Action _onRetry;
    Action _onGiveup;
    InputHold _inputHold;
    bool _holdsTime = false;
};
