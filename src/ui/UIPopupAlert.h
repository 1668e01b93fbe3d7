#pragma once

#include "ui/UIPopup.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class AlertInfo;
class ScrollAnimationStopper;

class UIPopupAlert;

// What an alert asks or says. Texts come localised; empty ones take the usual words.
//
//     UIManager::Instance()->ShowAlert({.message = text, .isUseDimdClose = true, .onClickOK = restart});
struct Alert {
    using Action = std::function<void()>;

    Consts::AlerType alerType = Consts::AlerType::Small;
    Consts::PopupButtonType buttonType = Consts::PopupButtonType::OK;
    std::string title;
    std::string message;
    std::string ok;
    std::string cancel;
    std::optional<bool> isExitHide;  // unasked, only alerts outside the screens hide their close button
    bool isUseDimdClose = false;     // a tap beside it closes it
    Action onClickOK;
    Action onClickCancel;
    Action onClickClosed;
    Action onClickExit;

    UIOptions Options() const;
    // Shows it on the pop-up of the server or the intro, which no `UIManager` opens.
    void ShowOn(UIPopupAlert& popup) const;
};

// The pop-up that asks and informs the player; `UIManager::ShowAlert` opens it. It has a panel for each size.
// A question that another one covers comes back when that is answered, unless the answer leads to another
// scene or home. Outside the screens the newest one alone counts.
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
    bool IsCoveredBy(const UIOptions& next) const;
    void StandInFrontOfTopMenu();

    Ref<AlertInfo> _small;
    Ref<AlertInfo> _middle;
    Ref<ScrollAnimationStopper> _scrollStopper;  // holds a list still while a panel moves
    std::function<void()> _onClickExit;
    std::function<void()> _onClickClosed;
    int _shows = 0;
    bool _isAnswered = false;
    UIOptions _shown;
    std::vector<UIOptions> _covered;  // the latest last
};
