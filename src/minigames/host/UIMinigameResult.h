#pragma once

#include "core/input/InputHold.h"
#include "ui/UIBase.h"

#include <functional>

class ExTMPUI;

// What a run of a minigame has brought. Each game has a layout of its own, "UIMinigameResult_<group>". Escape
// plays again. It opens while the player still taps for the run, so it doesn't listen at once.
//
// Options: Int (score), Int2 (best score before the run), Callback (exit), Callback2 (retry).
class UIMinigameResult final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    void OnFrame() override;
    void OnDisabled() override { _inputHold.Release(); }

    void UpdateUI(int score, int best);
    void OnClickRetry();
    void OnClickExit();

    FIELDS(UIMinigameResult, _bestScoreTmp, _scoreTmp)
    OPTIONAL_FIELDS(UIMinigameResult, _bestScoreObject)
    OPERATIONS(UIMinigameResult, OnClickRetry, OnClickExit)

private:
    bool IsSeen();

    Ref<ExTMPUI> _bestScoreTmp;
    Ref<ExTMPUI> _scoreTmp;
    Ref<Object> _bestScoreObject;  // "new best"
    std::function<void()> _onRetry;
    std::function<void()> _onClose;
    InputHold _inputHold;
    double _openedAt = 0;
    double _listensFrom = 0;
};
