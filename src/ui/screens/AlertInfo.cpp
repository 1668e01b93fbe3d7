/*
 * Fills a message panel and passes its clicks on. There are two modes, told apart by _popup: with
 * a pop-up set, clicks go to that pop-up; without one, they run the actions stored by the second
 * Show. Both modes share the default captions and the handling of the cancel button.
 */
#include "ui/screens/AlertInfo.h"

#include "core/LocalizeManager.h"
#include "engine/ui/Button.h"
#include "ui/UIPopupAlert.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

// A text that is there before the texts are.
struct DefaultText {
    const char* id;
    const char* early;

    std::string Get() const {
        const LocalizeManager* language = LocalizeManager::Instance();
        // Without a LocalizeManager the built-in text serves, so an alert can be read before the
        // language is loaded.
        return language ? language->GetString(id) : early;
    }
};

constexpr DefaultText DefaultTitle{"str_ui_pass_notice_popup_01", "알림"};
constexpr DefaultText DefaultOk{"str_ui_ok_default", "확인"};
constexpr DefaultText DefaultCancel{"str_ui_cancel_default", "취소"};

void SetText(Text& widget, const DefaultText& fallback, const std::string& text) {
    widget.SetText(text.empty() ? fallback.Get() : text);
}

}  // namespace

void AlertInfo::Show(UIPopupAlert& popup) {
    SetActive(true);
    _popup = &popup;
    _isUseDimdClose = popup.IsUseDimdClose;
    SetText(*_title, DefaultTitle, popup.Title);
    _message->SetText(popup.Message);
    SetText(*_ok, DefaultOk, popup.Ok);
    ShowCancel(popup.ButtonType, popup.Cancel);
    if (_exit) _exit->SetActive(!popup.IsExitButtonHide);
}

void AlertInfo::Show(Consts::PopupButtonType buttonType, const std::string& message, bool isShowExit,
                     const std::string& popupTitle, Action onClickOk, Action onClickCancel,
                     Action onClickClose, Action onClickExit, bool isUseDimdClose) {
    SetActive(true);
    // Must be cleared, or clicks would still go to the pop-up that used the panel before.
    _popup = nullptr;
    _isUseDimdClose = isUseDimdClose;
    SetText(*_title, DefaultTitle, popupTitle);
    _message->SetActive(!message.empty());
    _message->SetText(message);
    SetText(*_ok, DefaultOk, {});
    ShowCancel(buttonType, {});
    // All four are replaced on every call, so an action left out becomes empty and its button
    // closes the panel, instead of running one from an earlier message.
    _onClickOk = std::move(onClickOk);
    _onClickCancel = std::move(onClickCancel);
    _onClickClose = std::move(onClickClose);
    _onClickExit = std::move(onClickExit);
    if (_exit) _exit->SetActive(isShowExit);
}

void AlertInfo::ShowCancel(Consts::PopupButtonType buttonType, const std::string& text) {
    // The caption is set even if the button gets hidden, and before the sound is chosen, since
    // that choice reads the caption back.
    SetText(*_cancel, DefaultCancel, text);
    // The whole button is hidden, not just its caption; a caption without a button above it is
    // hidden itself.
    const Button* button = _cancel->GetInParent<Button>();
    (button ? button->GetObject() : _cancel->GetObject())
        .SetActive(buttonType == Consts::PopupButtonType::OK_CANCEL);
    // "Try again" or "Log out" in its place doesn't lead back.
    using enum Consts::ButtonTouchSound;
    // Compared as shown text: an empty argument, or one equal to the default caption, gets the
    // back sound, and any other the normal one.
    const bool leadsBack = _cancel->GetText() == DefaultCancel.Get();
    if (auto* heard = _cancel->GetInParent<ExButton>())
        heard->SetTouchSoundType(leadsBack ? sfx_ui_back_01 : sfx_button_01);
}

// Runs a button's own action, which decides whether the panel stays.
void AlertInfo::Run(const Action& action) {
    // Runs a copy, because the action may call Show on this same panel, which would replace the
    // stored function while it is still running.
    if (const Action run = action)
        run();
    else
        Close();
}

void AlertInfo::OnClickOk() {
    if (_popup)
        _popup->OnClickOk();
    else
        Run(_onClickOk);
}

void AlertInfo::OnClickCancel() {
    if (_popup)
        _popup->OnClickCancel();
    else
        Run(_onClickCancel);
}

void AlertInfo::OnClickExit() {
    if (_popup)
        _popup->OnClickExit();
    else
        Run(_onClickExit);
}

void AlertInfo::OnClickClose() {
    // Where the background may not close the panel, the tap ends here in both modes.
    if (!_isUseDimdClose) return;
    if (_popup)
        _popup->OnClickClosed();
    else
        Run(_onClickClose);
}
