#pragma once

#include "ui/UIBase.h"

// The small panels that open below a counter of the top menu.
//
// Options: Transform (the counter's `Object*`).

class ExTMPUI;

// How much of the player's cash was paid for, and how much was free.
class UICashInfo final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void UpdateUI();

    FIELDS(UICashInfo, _offset, _rectTransform, _freeCashTmp, _cashTmp)

private:
    glm::vec2 _offset{0};
    Ref<RectTransform> _rectTransform;
    Ref<ExTMPUI> _freeCashTmp;
    Ref<ExTMPUI> _cashTmp;
};

// How long it is until the next action point.
class UIActionPointRecovery final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void UpdateUI();

    void OnEnabled() override { StartRoutine(Timer()); }

    FIELDS(UIActionPointRecovery, _remainTimeUiTransform, _pointRecoveryTimeTmp)

private:
    Routine Timer();

    Ref<RectTransform> _remainTimeUiTransform;
    Ref<ExTMPUI> _pointRecoveryTimeTmp;  // its text takes minutes and seconds
};
