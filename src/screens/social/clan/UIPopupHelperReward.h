#pragma once

#include "ui/UIPopup.h"

class ExTMPUI;

// What a lent hero has earned.
//
// Options: Time (the seconds that he was lent), Value (his pay for them), Count (how often he was called),
// Value2 (his pay for that).
class UIPopupHelperReward final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupHelperReward, _timeTMP, _countTMP, _timeRewardTMP, _countRewardTMP)

private:
    Ref<ExTMPUI> _timeTMP;
    Ref<ExTMPUI> _countTMP;
    Ref<ExTMPUI> _timeRewardTMP;
    Ref<ExTMPUI> _countRewardTMP;
};
