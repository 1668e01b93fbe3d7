#pragma once

#include "ui/UIBase.h"

#include <string>

class ExImage;
class ExTMPUI;

// The page of the minigame that can be played now: best score, missions, help, start. Each game has a layout
// of its own, "UIMiniGame_<group>".
class UIMiniGame final : public UIBase {
public:
    UIMiniGame();

    void Show(const UIOptions& options) override;
    void Display() override;
    void Hide() override;

    void OnClickPlayInfoButton();
    void OnClickMissionButton();
    void OnClickStartButton();

    FIELDS(UIMiniGame, _bgmKey, _bestScoreTmp, _logoImage)
    OPTIONAL_FIELDS(UIMiniGame, _remainTimeTmp)
    OPERATIONS(UIMiniGame, OnClickPlayInfoButton, OnClickMissionButton, OnClickStartButton)

private:
    void UpdateData();
    void UpdateUI();

    std::string _bgmKey;  // empty: the lobby's music goes on
    Ref<ExTMPUI> _bestScoreTmp;
    Ref<ExImage> _logoImage;
    Ref<ExTMPUI> _remainTimeTmp;
    std::string _tid;            // empty while no game is open
    bool _isRefreshing = false;  // the record of an earlier window is being reset
};
