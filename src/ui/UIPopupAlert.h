#pragma once

#include "ui/UIPopup.h"

#include <functional>
#include <string>

class AlertInfo;
class ScrollAnimationStopper;

// The pop-up that asks and informs the player; `UIManager::ShowAlert` opens it. It has a panel for each size.
//
// Options: Title, Message, OkButtonText, CancelButtonText (texts); EnumType (PopupButtonType); EnumType2
// (AlerType); Bool (no close button); Bool2 (a tap beside it closes it); OnClickOk, OnClickCancel,
// OnClickExit, OnClickClosed; Object (`RecycleScroll*`: a list to hold still at first).
class UIPopupAlert final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached) override;
    void GoBack() override { OnClickExit(); }

    void OnClickOk();
    void OnClickCancel();
    void OnClickExit();
    void OnClickClosed();  // the dim background

    std::string Title;
    std::string Message;
    std::string Ok;
    std::string Cancel;
    Consts::PopupButtonType ButtonType = Consts::PopupButtonType::OK;
    bool IsShow = false;
    bool IsExitButtonHide = false;
    bool IsUseDimdClose = false;

    FIELDS(UIPopupAlert, _small, _middle)
    OPTIONAL_FIELDS(UIPopupAlert, _scrollStopper)

private:
    void Answer(const std::function<void()>& action);
    void StandInFrontOfTopMenu();

    Ref<AlertInfo> _small;
    Ref<AlertInfo> _middle;
    Ref<ScrollAnimationStopper> _scrollStopper;  // holds a list still while a panel moves
    std::function<void()> _onClickExit;
    std::function<void()> _onClickClosed;
    int _shows = 0;
};
