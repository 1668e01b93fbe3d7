#pragma once

#include "ui/UIBase.h"

#include <functional>

// The notices of what the player's progress has brought.

class ExTMPUI;
class Image;

// The account has reached a new level. It gives way to a running tutorial.
//
// Options: Tid, EnumType and Amount (the reward).
class UIPopupAccountLvUp final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupAccountLvUp, _levelTMP, _rewardAmountTMP, _rewardImg)

private:
    Routine CheckTutorial();

    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _rewardAmountTMP;
    Ref<Image> _rewardImg;
};

// A content has opened. It gives way to a tutorial, unread, and comes back after it.
//
// Options: Message, Action (runs in the place of closing, and shows the next notice).
class UIUnlockPopup final : public UIBase {
public:
    // Shows the notices that wait, once nothing else wants anything of the player. The lobby and the map run
    // this whenever they come into sight.
    static Routine ShowWaiting();
    void Show(const UIOptions& options) override;
    void GoBack() override { OnClickClosePopup(); }
    void OnFrame() override;
    void OnClickClosePopup();

    FIELDS(UIUnlockPopup, _unlockTMP)
    OPERATIONS(UIUnlockPopup, OnClickClosePopup)

private:
    Ref<ExTMPUI> _unlockTMP;
    std::function<void()> _openNextPopup;
};

// The supplies have opened, or have reached a new level.
//
// Options: Bool (they have opened), Int and Int2 (the level before and now).
class UIPopupSupplyLvUp final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupSupplyLvUp, _titleTMP, _levelUpObj, _openTitleTMP, _prevLvTMP, _currentLvTMP)

private:
    Ref<ExTMPUI> _titleTMP;
    Ref<Object> _levelUpObj;
    Ref<ExTMPUI> _openTitleTMP;
    Ref<ExTMPUI> _prevLvTMP;
    Ref<ExTMPUI> _currentLvTMP;
};
